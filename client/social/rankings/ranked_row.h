#pragma once

#include "client/kit/ui.h"
#include "client/social/rankings/ranking.h"

namespace qv
{

/// Fills the piece "rank": a medal for the first three, else the place.
void showRank(Ui& row, Rank rank);
/// Fills "ranking/Node_Ranking_List_item_1". A tap on another player tells what can be done with him.
void fillRankedPlayer(Ui& row, const RankedPlayer& entry);

} // namespace qv
