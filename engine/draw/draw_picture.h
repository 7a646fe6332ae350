#pragma once

#include "engine/draw/canvas.h"

namespace qv
{

struct Picture;

/// Draws a picture into `place`. With insets only its middle stretches, else it is scaled as a whole.
void drawPicture(Canvas& canvas, const Picture& picture, const Rect& place, Blend blend = Blend::Normal);
/// Fills `place` with the picture in its own size, again and again, from the upper left corner.
void drawTiles(Canvas& canvas, const Picture& picture, const Rect& place);
/// Draws a bar that is full at the width of `place`, as far as `length`. Its ends keep their shape, its
/// middle repeats. `fromRight`: it is its own mirror image.
void drawBar(Canvas& canvas, const Picture& picture, const Rect& place, float length, bool fromRight = false);

} // namespace qv
