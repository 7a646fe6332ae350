#pragma once

#include "art/buildings/builder.h"

namespace qv
{

// What stands around a building and tells what it is for. Things with a front
// face y.

void barrel(Scene& s, Vec at, double size = 1);
void crate(Scene& s, const Place& at, double size = 0.26);
void sack(Scene& s, Vec at, double size = 0.13);
/// Lying along y; `lowest` logs in the lowest of the rows.
void logPile(Scene& s, const Place& at, int lowest, int rows, double length = 1.1);
/// Lies along y, with its middle at `at`, and shows its rings.
void log(Scene& s, const Place& at, double radius, double length);
/// Faces y.
void wheel(Scene& s, const Place& at, double radius, const Material& material);
/// Of cloth in two colours, open towards y.
void tent(Scene& s, const Place& at, Vec size, const Material& first, const Material& second);
void fire(Scene& s, Vec at, double size);
void stumpWithAxe(Scene& s, Vec at);
/// A mast with an arm, from which a load hangs.
void crane(Scene& s, const Place& at, double height);
void cart(Scene& s, const Place& at, const Material& load, bool full = true);
/// A heap of coins with a few that rolled away.
void coinHeap(Scene& s, Vec at, double radius);
void anvil(Scene& s, const Place& at, double size = 1);
void potion(Scene& s, Vec at, double size, const Material& brew);
void crystal(Scene& s, Vec at, double size, const Material& material);
void trough(Scene& s, const Place& at);
void fence(Builder& b, Vec from, Vec to, double height = 0.4);
void herbBed(Scene& s, const Place& at);
void well(Builder& b, Vec at);
void bench(Builder& b, const Place& at);
void signpost(Builder& b, const Place& at);

void swordUp(Scene& s, const Place& at, double length, const Material& blade, const Material& hilt);
void shieldWith(Builder& b, const Place& at, double size);
void weaponRack(Builder& b, const Place& at);
void dummy(Scene& s, const Place& at);

/// The bush of each nation's gardens.
void plant(Builder& b, Vec at, double size);
/// Full of coins; `open` and `squeezed` as in items::chest.
void treasureChest(Scene& s, const Material& boards, const Material& bands, float open = 0,
                   double squeezed = 0, double raised = 0);

} // namespace qv
