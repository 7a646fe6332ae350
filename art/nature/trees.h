#pragma once

#include "art/solid/scene.h"

namespace qv
{

// What grows and lies on the ground. `at` is its foot; `seed` makes each one a little different.

void pine(Scene& s, const Place& at, double height = 1.9, int seed = 0);
void leafTree(Scene& s, const Place& at, double height = 1.7, Color crown = {120, 180, 60}, int seed = 0);
/// With fruits or flowers.
void fruitTree(Scene& s, const Place& at, double height, Color crown, Color fruit, int seed = 0);
void birch(Scene& s, const Place& at, double height = 2, int seed = 0);
void poplar(Scene& s, const Place& at, double height = 2.3, int seed = 0);
void deadTree(Scene& s, const Place& at, double height = 1.5, int seed = 0);
void bush(Scene& s, const Place& at, double size = 0.3, Color color = {110, 172, 56}, int seed = 0);
void boulder(Scene& s, const Place& at, double size = 0.4, int seed = 0);
void stump(Scene& s, const Place& at, double size = 0.25);
void fallenTrunk(Scene& s, const Place& at, double length = 1.4);
void toadstools(Scene& s, const Place& at);
void reeds(Scene& s, const Place& at, int seed = 0);
void flowers(Scene& s, const Place& at, Color petals, int seed = 0);
void haystack(Scene& s, Vec at, double size = 0.35);

} // namespace qv
