/*
 * Names three samples that open the window of the rankings: as it starts, on the friends' page and
 * on the guilds' page.
 */
#include "app/samples/sample.h"
#include "client/social/rankings/ranking_view.h"

namespace qv
{

namespace
{

const Sample players("rankings", [] { showWindow<RankingView>(); });
const Sample friends("rankings_friends", [] { showWindow<RankingView>()->changePage(RankingView::friends); });
const Sample guilds("rankings_guilds", [] { showWindow<RankingView>()->changePage(RankingView::guilds); });

} // namespace

} // namespace qv
