/*
 * Turns the server's records of stolen soldiers into a sorted list of rows. show() reads each
 * record into a Theft and gives them all to rows_, which calls fillRow() for each row; every row
 * holds a smaller list of its own for the soldiers.
 */
#include "client/army/barracks/steal_journal.h"

#include "base/text.h"
#include "client/kit/icons/guild_flag.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/values/time_format.h"
#include "client/social/social.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

void fillSoldier(Ui& cell, const Batch& batch)
{
    cell.put("unit", create<NodeIconView>(
                         NodeIconView::Params{.id = batch.soldierId,
                                              .num = batch.count,
                                              .level = ownPlayer().getStealSoldiersLv(batch.soldierId)}));
}

} // namespace

// rows_ is built on ui_, so ui_ has to stay declared before it in the class.
StealJournal::StealJournal()
    : ui_(Layout::loadNode("barracks/Node_List")),
      rows_(ui_, {.row = "barracks/Node_Theft_Row"}, std::bind_front(&StealJournal::fillRow, this))
{
    ui_.addTo(*this);
    ui_.setVisible("ttf_empty", false); // until the server has said so
}

// An opt_type of 1 is a gain, any other value a loss. Each call hands rows_ a whole new list, so
// records must be complete.
void StealJournal::show(const Value& records)
{
    std::vector<Theft> thefts;
    for (const Value::Entry& entry : record::entriesOf(records)) {
        const Value& player = entry.value["player"];
        Theft theft{.time = entry.value["time"].toInt(),
                    .isGain = entry.value["opt_type"].toInt() == 1,
                    .soldiers = batchesOf(entry.value["list"]),
                    .uid = record::readText(player["uid"]),
                    .name = record::readText(player["name"]),
                    .guildId = player["sid"].toInt(),
                    .guildName = record::readText(player["sociatyName"]),
                    .flag = record::readName(player["sociatyFlag1"]),
                    .emblem = record::readName(player["sociatyFlag"])};
        // A player who is there without a name gets a substitute text; without a player the name
        // stays empty.
        if (theft.name.empty() && player.isMap())
            theft.name = getTipStr(1211);
        // Other kinds of items are dropped. A theft left with no soldiers still gets its row.
        std::erase_if(theft.soldiers, [](const Batch& batch) {
            return ConfigHelp::getItemType(batch.soldierId) != ITEM_SOLDIER;
        });
        std::ranges::reverse(theft.soldiers);
        thefts.push_back(std::move(theft));
    }
    // Stable, so that thefts of the same time keep the order in which they were read.
    std::ranges::stable_sort(thefts, std::greater(), &Theft::time);
    rows_.show(std::move(thefts));
}

// Both tags, the flag and the button are set either way, so nothing of these depends on what the
// row showed before.
void StealJournal::fillRow(Ui& row, const Theft& theft)
{
    row.setVisible("tag_gain", theft.isGain);
    row.setVisible("tag_loss", !theft.isGain);
    row.setText("ttf_ago", GlobalTimeFormat(theft.time, {.ago = true}));
    row.setTyped("ttf_name", theft.name);
    row.setTyped("ttf_guild", theft.guildName);
    row.setVisible("flag", !theft.flag.empty());
    showGuildFlag(row, "flag", theft.emblem, theft.flag);
    row.setVisible("btn_player", !theft.uid.empty());
    // The theft is captured by value, because the tap comes long after this reference has ended.
    row.onTap("btn_player", [theft, button = NodeRef(row.child("btn_player"))] {
        PlayerActions({theft.uid, theft.name, theft.guildId})
            .look()
            .visit()
            .unfriend()
            .guild()
            .showAt(button);
    });
    RowList<Batch>(row, {.row = "barracks/Node_Loot", .list = "loot"}, fillSoldier).show(theft.soldiers);
}

} // namespace qv
