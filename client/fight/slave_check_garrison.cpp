/*
 * Lists the soldiers set over one slave, a row for each kind with its count. The constructor
 * tallies `owner_army` once, so an open dialog does not follow later changes. While the slave
 * guide is on, closing it also sends the guide an event.
 */
#include "client/fight/slave_check_garrison.h"

#include "client/fight/slave_looks.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/kit/lists/row_list.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"

namespace qv
{

namespace
{

using Guards = std::pair<int64_t, int64_t>; // soldier and count

void fillCell(Ui& cell, const Guards& guards)
{
    const auto [id, count] = guards;
    cell.put("unit", create<NodeIconView>(NodeIconView::Params{
                         .id = id, .num = count, .level = ownPlayer().getStealSoldiersLv(id)}));
}

} // namespace

SlaveCheckGarrison::SlaveCheckGarrison(const record::SlaveSlot& slave) : Dialog("interface/Layer_Reward")
{
    ui.setTyped("ttf_title", formatText(ConfigHelp::getTipStr(3309), slaveName(slave)));
    ui.onTap("btn_sure", [this] { onClose(); });
    // Units that are not soldiers are left out, and cells with the same id fall together: soldiers
    // 7, 7 and 9 give two rows, 7 with 2 and 9 with 1, in the order of their ids.
    std::map<int64_t, int64_t> counts;
    for (const auto& [cell, unit] : slave.owner_army)
        if (ConfigHelp::getItemType(unit) == ITEM_SOLDIER)
            ++counts[unit];
    RowList<Guards>(ui, {.row = "interface/Node_Garrison_Item"}, fillCell)
        .show({counts.begin(), counts.end()});
}

void SlaveCheckGarrison::onClose()
{
    if (ownPlayer().isCurrentSlaveGuide)
        GameEvent::dispatchEvent(GameEvent::Event_QV_SLAVE_GUIDE, Value::map({{"type", "garrison"}}));
    Dialog::onClose();
}

} // namespace qv
