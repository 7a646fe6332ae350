#pragma once

#include "art/book.h"

namespace qv::items
{

inline const Material gold = metal(rgb(0xF2B632)), silver = metal(rgb(0xB9C4D2)),
                      bronze = metal(rgb(0xC47A3A)), iron = metal(rgb(0x6F7785)),
                      brownWood = wood(rgb(0x8A5530)), boards = plank(rgb(0xB5743F)),
                      leather = hide(rgb(0x9A5F33)), paper = plaster(rgb(0xF4E3BC)),
                      rope = fur(rgb(0xD9B877));

/// Adds a picture of the sheet "item". The thing stands before the viewer, who sees it from the front and a
/// little from above: x runs to the right, y towards him, z up.
void addItem(Book& book, const std::string& name, std::function<void(Scene&)> build);
/// The same for what is seen from a corner, as the buildings are: x to the lower right, y to the lower left.
void addCornerItem(Book& book, const std::string& name, std::function<void(Scene&)> build);

// Flat things that face y. `middle` is the middle of them.
Solid& disc(Scene& s, Vec middle, double radius, double thick, const Material& material);
Solid& hoop(Scene& s, Vec middle, double radius, double thick, const Material& material);
void star(Scene& s, Vec middle, double radius, double thick, const Material& material, int points = 5);
/// The shape of a knight's shield, at this distance along y.
void shieldPlate(Scene& s, double wide, double high, double y, const Material& material);
/// Adds something `count` times around a middle; each stands as if it were on top of it.
void around(Scene& s, Vec middle, int count, const std::function<void(int)>& add, float start = 0);
void heart(Scene& s, Vec middle, double size, const Material& material);
void ribbon(Scene& s, Vec knot, double size, const Material& material);
void present(Scene& s, const Material& wrapping, const Material& band);

/// Stands on its tip or, with `lying`, on its side.
void brilliant(Scene& s, const Place& at, double radius, const Material& material);
/// Leans back a little, so that metal catches the light of the sky.
void leaningBack(Scene& s, const std::function<void()>& add);
void coinFacing(Scene& s, Vec middle, double radius, const Material& material);
/// Lies on `at`.
void coinLying(Scene& s, const Place& at, double radius, const Material& material);
/// Points up; `at` is the middle of its guard.
void sword(Scene& s, const Place& at, double length, const Material& blade, const Material& hilt);
void feather(Scene& s, const Place& at, double length, const Material& vane);
/// Of lightning.
void bolt(Scene& s, Vec at, double size, const Material& material);
/// A flame on `at`, made of light.
void flame(Scene& s, Vec at, double size, Color outside, Color inside);
void sack(Scene& s, Vec at, double size, const Material& cloth);
void coinHeap(Scene& s, Vec at, double radius, double high, int count);
void gemHeap(Scene& s, Vec at, double radius, double high, int count, double size = 0.24);
/// `lowest` logs in the lowest row, which lie along y.
void logPile(Scene& s, Vec at, int lowest, int rows, double length = 1.1);

/// Of a door: its bow above, its bit below.
void key(Scene& s, const Material& material, const Material& stone);
/// Round; what floats or shines in front of it tells the brew.
void flask(Scene& s, Color brew, const std::function<void()>& sign = nullptr);
/// Two bulbs of glass in a frame; sand runs.
void hourglass(Scene& s, const Material& frame, Color sand, const std::function<void()>& sign = nullptr);

struct ChestLook {
    Material boards, bands, lock;
};
/// Its front faces x; `open` from 0 to 1, and `squeezed`, which makes it lower and wider.
void chest(Scene& s, const ChestLook& look, float open = 0, double squeezed = 0);

} // namespace qv::items
