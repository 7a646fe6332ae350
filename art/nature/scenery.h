#pragma once

#include "art/book.h"

#include <mutex>
#include <vector>

namespace qv
{

/// Trees, stones, a bridge and farms around the land, small as the map shows them. Its parts are made once,
/// for all pictures that they stand on.
class Scenery
{
public:
    /// `pointOf`: where a place of the country lies on the drawing.
    void draw(Drawing& drawing, const std::function<Point(Point place)>& pointOf);

private:
    struct Sprite {
        Drawing drawing;
        Point foot; // from the upper left of the drawing
    };
    void make(float scale);

    std::once_flag made_;
    std::vector<Sprite> sprites_;
};

} // namespace qv
