/*
 * Makes icons through the functions that the features put into Screens, and replaces a missing
 * view by an empty node, so that callers can add the result unchecked. Buildings take a path of
 * their own, as a shrunken store card.
 */
#include "client/runtime/navigation/item_icons.h"

#include "client/runtime/screen/display.h"
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"

namespace qv
{

namespace
{
std::unique_ptr<Node> orEmptyNode(Screens::View view) { return view ? std::move(view) : create<Node>(); }
} // namespace

ItemIcon createItemIcon(const Value& id, const IconOptions& options)
{
    if (ConfigHelp::getItemType(id) != ITEM_BUILD)
        return {orEmptyNode(screens().itemIcon(id, options))};
    std::unique_ptr<Node> card = createBuildIcon(checkint(id)).node;
    // Cards of buildings two tiles wide shrink less: with an option scale of 2 they end at 0.84,
    // others at 0.6.
    const bool isSmall = ConfigHelp::getItemConfig(checkint(id))["numTileX"] == 2;
    card->setScale((isSmall ? 0.42f : 0.3f) * options.scale);
    card->setPosition(card->position().x, -10);
    return {std::move(card), true};
}

BuildIcon createBuildIcon(int64_t buildingId, std::shared_ptr<BuildItemModel> model)
{
    const Value record =
        Value::map({{"cid", buildingId}, {"map_id", MapId(buildingId, "isShop").text()}, {"map_pos", 0}});
    BuildIcon icon = screens().buildCard(record, std::move(model));
    // Screens' default buildCard hands the model back without a node.
    icon.node = orEmptyNode(std::move(icon.node));
    return icon;
}

void setCommonQualityBg(NodeRef image, const Value& id)
{
    if (!image)
        return;
    const int quality = ConfigHelp::getQuality(id);
    // Set both ways, so a strip hidden for one id shows again for the next.
    image->setVisible(quality != 0);
    if (quality == 0)
        return;
    GlobalUpdateSpriteFrame(image, concat("insufficient_resources_item_quality_strip_", quality, ".png"),
                            image->width() > 0);
}

} // namespace qv
