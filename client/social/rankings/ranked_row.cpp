#include "client/social/rankings/ranked_row.h"

#include "client/runtime/session/globals.h"
#include "client/social/player_actions.h"
#include "client/tables/config_help.h"

namespace qv
{

void showRank(Ui& row, Rank rank)
{
    constexpr Rank lastMedal = 3, highestShown = 10'000;
    const bool hasMedal = rank >= 1 && rank <= lastMedal;
    row.setVisible("medal", hasMedal);
    if (hasMedal)
        row.setPicture("medal", concat("medal_", rank, ".png"));
    row.setText("ttf_rank", hasMedal              ? ""
                            : rank < 0            ? ConfigHelp::getTipStr(2226)
                            : rank > highestShown ? concat(highestShown, "+")
                                                  : concat(rank));
}

void fillRankedPlayer(Ui& row, const RankedPlayer& entry)
{
    const bool isOwn = entry.player.uid == UID();
    showPlayer(row, entry.player);
    showRank(row, entry.rank);
    row.setVisible("own", isOwn);
    row.onTap("bg", [player = entry.player, isOwn, head = NodeRef(row.child("head"))] {
        if (!isOwn)
            PlayerActions({player.uid, player.name, player.guildId}).look().visit().guild().showAt(head);
    });
}

} // namespace qv
