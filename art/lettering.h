#pragma once

#include "art/paint.h"

#include <string>

namespace qv
{

/// The outline of a text as polygons, so that it can be filled, edged and bent like any other shape.
/// The origin is the start of the base line.
class Lettering
{
public:
    /// `font` as Pango writes it, of those in data/fonts: "Quorvale Display", "Quorvale Text Bold". `size` in
    /// design units.
    Lettering(const std::string& text, const std::string& font, float size);

    /// Moves every point of the outline.
    Lettering& bend(const std::function<Point(Point)>& move);
    /// Around what is visible.
    Rect bounds() const;
    Path path() const;
    /// Without the holes in letters like "o".
    Path solid() const;
    /// The text with its visible middle at `middle` from left to right, and its base line at `middle.y`.
    Path centred(Point middle) const;

private:
    std::vector<std::vector<Point>> loops_;
};

/// Makes the game's own fonts known. Call it before cores share the work.
void offerFonts();
/// Gives back what the font libraries keep for the next text, or the leak check would report it.
/// No drawing may be alive.
void releaseFonts();

} // namespace qv
