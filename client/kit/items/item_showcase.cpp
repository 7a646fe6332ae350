/*
 * Puts an item's enlarged icon into a layout piece, keeps the rays behind it turning, and shows
 * the quality strip and text only for items whose quality is above zero.
 */
#include "client/kit/items/item_showcase.h"

#include "client/rules/item_model.h"
#include "client/runtime/navigation/item_icons.h"

namespace qv
{

void fillShowcase(Ui& ui, const Value& item)
{
    ItemIcon icon = createItemIcon(item, {.scale = 1.5f, .big = true});
    if (icon.isBuilding) { // its card has the right size already
        Node& place = ui.child("node_item");
        place.add(std::move(icon.node)).setPosition(place.area().center());
    } else {
        ui.put("node_item", std::move(icon.node));
    }
    ui.child("rays").run(action::forever(action::rotateBy(24, 360)));

    const ItemModel model(item);
    ui.setVisible("quality_cont", model.getQuality() > 0);
    // Quality 0 leaves the hidden strip untouched; quality 3 asks for the picture ending in
    // "strip_3.png".
    if (model.getQuality() > 0) {
        ui.setPicture("quality_bg",
                      concat("insufficient_resources_bg_quality_strip_", model.getQuality(), ".png"));
        ui.setText("ttf_quality", model.getQualityText());
    }
}

} // namespace qv
