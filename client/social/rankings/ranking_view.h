#pragma once

#include "client/kit/common_bg_view.h"
#include "client/kit/tabs.h"
#include "client/social/rankings/rank_list.h"

namespace qv
{

/// The window of the rankings: of all players, of friends, and of guilds. A column of heroes ranks players by
/// the trophies of one of them. What was fetched is kept as long as the window.
class RankingView : public CommonBgView
{
public:
    enum Page : size_t { players, friends, guilds, pageCount };

    RankingView();

    void changePage(Page page) { tabs_.choose(page); }

private:
    void turned(size_t page);
    void fillHero(Ui& cell, int64_t hero);
    void chooseHero(int64_t hero);
    void showPlayers();
    void showFriends();
    void fetchGuilds();

    int64_t hero_ = 0;                               // 0: all trophies count
    std::map<int64_t, Ranking<RankedPlayer>> known_; // of all players, by hero
    std::optional<Value> friends_;
    bool areGuildsAsked_ = false;

    RankList<RankedPlayer> players_;
    RankList<RankedGuild> guilds_;
    RowList<int64_t> heroes_;
    Tabs tabs_{ui, {{"btn_1"}, {"btn_2"}, {"btn_3"}}, std::bind_front(&RankingView::turned, this)};
};

} // namespace qv
