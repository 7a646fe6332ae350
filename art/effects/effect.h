#pragma once

#include "art/book.h"

namespace qv
{

/// An effect with one clip; its place is the middle of its frames. `frameAt` gets the share of its time that
/// has passed.
void addEffect(Book& book, const std::string& name, int frames, double seconds,
               const std::function<Recipe(float time)>& frameAt);
/// The same for what is only drawn.
void addEffect(Book& book, const std::string& name, int frames, double seconds, Size size,
               void (*draw)(Drawing&, float time));

/// On a circle, clockwise from its top; a whole `turn` is 1.
Point around(Point middle, float radius, float turn);
/// From -1 to 1, once up and down in a `turn`.
float wave(float turn);
/// A star of four rays.
Path sparkle(Point at, float length);

} // namespace qv
