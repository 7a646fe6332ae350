/*
 * Builds a map of 20 by 12 coloured fields in a view that can be zoomed, with five signs on it. A
 * click on a sign moves the view there. Fields go in before the signs, so the signs lie on top.
 */
#include "app/gallery/pages.h"
#include "client/runtime/screen/click.h"
#include "client/tables/config_help.h"
#include "engine/draw/shapes.h"
#include "engine/scene/map_layer.h"
#include "engine/ui/button.h"
#include "engine/ui/zoom_view.h"

namespace qv
{

/// Fields to draw and zoom; a click on one takes the view there.
std::unique_ptr<Node> mapPage(Size size)
{
    constexpr float field = 200;
    constexpr int columns = 20, rows = 12;
    auto page = create<Node>();
    page->setSize(size);
    auto& map = page->add(create<ZoomView>(size));
    map.setName("map");
    map.setPosition(page->area().center());
    map.setContentSize({columns * field, rows * field});
    makeMap(map.content());
    map.setZoomLimits(0.5f, 2);
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            // Neighbours differ by one in row + column, so the two greens alternate like a
            // chessboard.
            const Color grass = (row + column) % 2 ? Color{126, 168, 82} : Color{138, 180, 92};
            auto& ground = map.content().add(std::make_unique<ColorBox>(grass, Size{field, field}));
            ground.setPosition((static_cast<float>(column) + 0.5f) * field,
                               (static_cast<float>(row) + 0.5f) * field);
        }
    const Point middle = map.content().area().center();
    // Offsets from the middle at (2000, 1200). The last sign is at (3400, 2000), far from the
    // others.
    for (const Point at :
         {Point{0, 0}, Point{-300, 150}, Point{300, 150}, Point{0, -200}, Point{1400, 800}}) {
        auto& sign = map.content().add(
            create<Button>("common_btn_new_single_2.png", ConfigHelp::getTipStr("city_welcome")));
        sign.setSize(160, 56);
        sign.setPosition(middle + at);
        addClickEventListenerAndMoveCancel(sign, [&map](Node& clicked) {
            // A view zoomed out below 1 goes to 1.2, while a closer one keeps its zoom: 0.5
            // becomes 1.2, but 1.5 stays.
            map.lookAt(clicked.position(), map.zoom() < 1 ? 1.2f : map.zoom(), 0.4);
        });
    }
    map.lookAt(middle);
    return page;
}

} // namespace qv
