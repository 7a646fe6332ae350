#pragma once

#include "base/geometry.h"

#include <functional>
#include <vector>

namespace qv
{

struct TextLayout;

/// Between two characters of a text, in front of the one with this index.
struct CursorPlace {
    size_t index = 0;
    bool endsLine = false; // where a line is wrapped: at its end, not at the start of the next one
};

// All places on the screen count from the upper left corner of the text, as those in the layout do. The
// layout has a line at least.

size_t lineOf(const TextLayout& layout, CursorPlace cursor);
/// Its width is 0.
Rect boxOf(const TextLayout& layout, CursorPlace cursor);
/// The nearest of those that `mayStand` at their index.
CursorPlace cursorNear(const TextLayout& layout, Point at, const std::function<bool(size_t)>& mayStand);
/// Likewise, but stays in this line.
CursorPlace cursorNear(const TextLayout& layout, size_t line, float x,
                       const std::function<bool(size_t)>& mayStand);
/// What the characters from `start` to `end` fill; several boxes in a line whose parts run in both
/// directions.
std::vector<Rect> boxesOf(const TextLayout& layout, size_t start, size_t end);

} // namespace qv
