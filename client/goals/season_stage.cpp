/*
 * Builds the rows of heroes, items or badge and frame that a stage shows, and the stage's title
 * and picture. Each row is made the same way: a layout is loaded and filled per entry, then
 * lineUpEntries() places them all around the middle of the given node. The nodes are handed back
 * so that the caller can animate them.
 */
#include "client/goals/season_stage.h"

#include "client/kit/items/item_popup_view.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

std::vector<NodeRef> lineUpEntries(Node& place, std::vector<Ui> entries, float gap)
{
    // Clears the place even when there are no entries, so a node can be filled again for another
    // stage.
    place.removeChildren();
    std::vector<NodeRef> nodes;
    if (entries.empty())
        return nodes;
    // The first entry's width stands for all of them, so a row must consist of entries of one
    // width.
    const float width = entries.front().root().width();
    // No gap follows the last entry: three of width 100 with a gap of 24 take 3 * 124 - 24 = 348.
    // In a place 174 wide they are scaled by 0.5; a wider place never enlarges them.
    const float all = static_cast<float>(entries.size()) * (width + gap) - gap;
    const float scale = std::min(1.0f, place.width() / all);
    // The middle of the first entry, as the anchors are centred. In a place 348 wide those three
    // start at 174 - (348 - 100) / 2 = 50 and end at 298.
    float x = place.width() / 2 - scale * (all - width) / 2;
    for (Ui& entry : entries) {
        Node& node = entry.addTo(place);
        node.setAnchor(0.5f, 0.5f);
        node.setScale(scale);
        node.setPosition(x, place.height() / 2);
        nodes.emplace_back(node);
        x += scale * (width + gap);
    }
    return nodes;
}

} // namespace

std::string stageTitle(int64_t hero, const SeasonTier& stage)
{
    return hero == 0 ? formatText(getTipStr("state_1065"), stage.stage_index)
                     : formatText(getTipStr("state_1066"), stage.stage_index - 1);
}

std::string stagePicture(int64_t hero, const SeasonTier& stage)
{
    // The third stage gives "task_saiji_new_level_3.png" for the player, but
    // "task_saiji_hero_badge2.png" for a hero, in step with the title.
    return hero == 0 ? concat("task_saiji_new_level_", stage.stage_index, ".png")
                     : concat("task_saiji_hero_badge", stage.stage_index - 1, ".png");
}

std::vector<NodeRef> showStageHeroes(Node& place, const SeasonTier& stage,
                                     const std::function<void(Node&, int64_t hero)>& tapped)
{
    std::vector<Ui> entries;
    for (const int64_t hero : stage.show_hero) {
        Ui entry = Layout::loadNode("task_saiji/Node_Stage_Hero");
        entry.setPicture("img_icon", concat("icon_avatar_", hero, ".png"));
        setCommonQualityBg(entry.child("img_quality"), hero);
        entry.setText("ttf_title", ConfigHelp::getConfigName(hero));
        // The handler outlives this call, so it keeps its own copy of `tapped` and a reference to
        // the icon.
        if (tapped)
            entry.onTap("img_icon",
                        [tapped, hero, node = NodeRef(entry.child("img_icon"))] { tapped(*node, hero); });
        entries.push_back(std::move(entry));
    }
    return lineUpEntries(place, std::move(entries), 24);
}

std::vector<NodeRef> showStageItems(Node& place, const SeasonTier& stage)
{
    std::vector<Ui> entries;
    for (const Value& item : stage.show_items) {
        Ui entry = Layout::loadNode("task_saiji/Node_Stage_Item");
        entry.put("layout_icon", createItemIcon(item).node);
        setCommonQualityBg(entry.child("img_quality"), item);
        entry.setText("ttf_title", ConfigHelp::getConfigName(item));
        entry.onTap("img_bg", [item] { ItemPopupView::show(item); });
        entries.push_back(std::move(entry));
    }
    return lineUpEntries(place, std::move(entries), 40);
}

std::vector<NodeRef> showBadgeAndFrame(Node& place, int64_t hero, const SeasonTier& stage)
{
    // Two values are needed, the first for the badge and the second for the frame. With fewer the
    // place is left as it is, not even cleared.
    if (stage.head_bg.size() < 2)
        return {};
    std::vector<Ui> entries;
    Ui badge = Layout::loadNode("task_saiji/Node_Stage_Badge");
    badge.setPicture("img_icon", concat("task_saiji_hero_", stage.head_bg[0], ".png"));
    badge.setText("ttf_title", getTipStr("state_1068"));
    entries.push_back(std::move(badge));

    // The same layout as the badge, switched from its plain icon to the portrait with the hero
    // inside.
    Ui frame = Layout::loadNode("task_saiji/Node_Stage_Badge");
    frame.setVisible("img_icon", false);
    frame.setVisible("portrait", true);
    frame.setPicture("img_bg_icon", concat("head_bg_", stage.head_bg[1], ".png"));
    frame.setPicture("img_frame", concat("head_", stage.head_bg[1], ".png"));
    frame.put("layout_icon", createItemIcon(hero).node);
    frame.setText("ttf_title", getTipStr("state_1067"));
    entries.push_back(std::move(frame));
    return lineUpEntries(place, std::move(entries), 60);
}

} // namespace qv
