/*
 * Draws the ground of the city in a view that can be zoomed: four large background pictures, then
 * wild plots around a free corner, then samples of floors inside that corner. Plots and floors are
 * given in tile coordinates and turned into map points by one function, so they share the same
 * slanted grid.
 */
#include "app/gallery/pages.h"
#include "base/text.h"
#include "engine/draw/pictures.h"
#include "engine/draw/sprite.h"
#include "engine/ui/zoom_view.h"

namespace qv
{

namespace
{

// Each picture is drawn at twice this size, so two by two of them fill the content of 10012 by
// 5460.
constexpr Size quarter{2503, 1365};

/// Where the upper corner of a tile of the city lies.
Point cornerOf(float x, float y) { return {5000 + (x - y) * 61.4f, 1030 + (98 - x - y) * 30.7f}; }

Sprite& put(Node& map, const std::string& picture, Point at, Point anchor)
{
    auto& sprite = map.add(std::make_unique<Sprite>(picture));
    sprite.setAnchor(anchor.x, anchor.y);
    sprite.setPosition(at);
    return sprite;
}

void layGround(Node& map)
{
    for (const int right : {0, 1})
        for (const int top : {0, 1}) {
            const Point at{static_cast<float>(right) * 2 * quarter.width,
                           static_cast<float>(top) * 2 * quarter.height};
            put(map, concat("commonbg/bg_", top ? "top" : "under", right ? "_right" : "_left", ".jpg"), at,
                {0, 0})
                .setScale(2);
        }
}

// With tile (24, 0), the top of the plot is at (6473.6, 3301.8). Number 0 puts up a sign, 1 to 10
// pick a tree picture, placed as a child within the plot's own area.
void layPlot(Node& map, float x, float y, int number)
{
    Sprite& ground = put(map, "common_build_ext_bg.png", cornerOf(x, y), {0.5f, 1});
    const bool sign = number == 0;
    put(ground, sign ? "ext_new.png" : concat("build_exland_ext_tree", number, ".png"),
        ground.area().center() + (sign ? Point{5, 20} : Point{}), {0.5f, 0.5f});
}

} // namespace

/// What the city stands on: the land, wild plots, floors.
std::unique_ptr<Node> naturePage(Size size)
{
    auto page = std::make_unique<Node>();
    page->setSize(size);
    for (const char* sheet : {"build_common", "build_floor", "build_exland"})
        thePictures().hold(*page, sheet);
    auto& view = page->add(create<ZoomView>(size));
    view.setName("nature");
    view.setPosition(page->area().center());
    view.setContentSize({4 * quarter.width, 4 * quarter.height});
    view.setZoomLimits(0.22f, 1);
    Node& map = view.content();
    layGround(map);
    // The first four rows and columns stay free, which leaves 48 plots. The formula spreads the
    // numbers 0 to 10: row 4, column 0 gives 1, and row 5, column 1 gives 0, the sign.
    for (int row = 0; row < 8; ++row)
        for (int column = 0; column < 8; ++column)
            if (row > 3 || column > 3)
                layPlot(map, static_cast<float>(column) * 6, static_cast<float>(row) * 6,
                        (row * 3 + column * 7) % 11);
    float x = 1;
    for (int tiles = 1; tiles <= 6; ++tiles) {
        put(map, concat("d_kb_", tiles, ".png"), cornerOf(x, 1), {0.5f, 1});
        put(map, concat("dk_jl_", tiles, "_1.png"), cornerOf(x, 8), {0.5f, 1});
        put(map, concat("dk_jl_", tiles, "_0.png"), cornerOf(x, 15), {0.5f, 1});
        // Leaves room for a floor of that many tiles and a gap of 0.2, so x runs 1, 2.2, 4.4, 7.6,
        // 11.8, 17.
        x += static_cast<float>(tiles) + 0.2f;
    }
    view.lookAt(cornerOf(12, 12), 0.3f);
    return page;
}

} // namespace qv
