/*
 * Puts a bounty's title, text and awards into the nodes of a layout. `showBountyTask` builds on
 * the others: it sets the title, makes one piece per award and hands them all to `layInRow`, which
 * places them.
 */
#include "client/modes/bounties/bounty_looks.h"

#include "client/kit/items/item_popup_view.h"
#include "client/kit/text/ribbon_text.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "engine/text/label.h"

namespace qv
{

using ConfigHelp::getTipStr;

void showBountyTitle(Ui& ui, std::string_view label, const RewardTask& task)
{
    ui.setText(label, getTipStr(task.name));
    showOnRibbon(ui.child<Label>(label), bountyQualityColor(task.quality));
}

void showBountyAward(Ui& ui, const std::string& path, const Value& thing, int64_t count)
{
    ui.put(path + "/cont", createItemIcon(thing).node);
    setCommonQualityBg(ui.child(path + "/img_quality"), thing);
    ui.setText(path + "/ttf_num", shopNum(count));
    // `thing` is copied into the handler, since the tap comes long after this call has returned.
    ui.onTap(path, [thing] { ItemPopupView::show(thing); });
}

void showBountyTask(Ui& ui, const RewardTask& task)
{
    showBountyTitle(ui, "ttf_name", task);
    ui.setText("ttf_desc", getTipStr(task.desc));
    std::vector<std::unique_ptr<Node>> awards;
    for (const auto& [thing, count] : task.awards.entries()) {
        Ui award = Layout::loadNode("xuanshang/Node_RewardOffer_Award_Item");
        showBountyAward(award, "award", Value(thing), checkint(count));
        // The node is taken out of `award`, which ends with this turn of the loop.
        awards.push_back(award.takeRoot());
    }
    layInRow(ui.child("awards"), std::move(awards));
}

void layInRow(Node& place, std::vector<std::unique_ptr<Node>> nodes, float gap)
{
    place.removeChildren();
    // Starts one gap short, as there is one gap fewer than nodes: three of 100 with a gap of 14
    // make 328, and start at 36 in a place of 400. A row wider than its place sticks out equally
    // on both sides.
    float width = -gap;
    for (const auto& node : nodes)
        width += node->width() + gap;
    float x = (place.width() - width) / 2;
    for (auto& node : nodes) {
        const Point anchor = node->anchor();
        // Allows for each node's own anchor, so that its left edge falls on `x` and its middle on
        // the middle of the place.
        node->setPosition(x + anchor.x * node->width(),
                          place.height() / 2 + (anchor.y - 0.5f) * node->height());
        // Before the move below, after which `node` is empty.
        x += node->width() + gap;
        place.add(std::move(node));
    }
}

} // namespace qv
