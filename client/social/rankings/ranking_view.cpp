/*
 * Runs the window of the rankings. Turning a page shows its list and either resets the hero filter
 * or fetches the guilds; choosing a hero marks him and shows players or friends by him. A ranking
 * is drawn from what is kept, and otherwise asked for; the answer is stored first and then shown
 * by the same method. The pages share one tip for an empty list, so an answer that comes late must
 * check which page is open.
 */
#include "client/social/rankings/ranking_view.h"

#include "client/kit/icons/guild_flag.h"
#include "client/kit/icons/icon_view.h"
#include "client/kit/ways/social_ways.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/constants.h"
#include "client/social/rankings/ranked_row.h"
#include "client/social/rankings/rpc_rankings.h"
#include "client/tables/config_help.h"
#include "client/tables/config_heroes.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

void fillGuild(Ui& row, const RankedGuild& guild)
{
    showRank(row, guild.rank);
    row.setVisible("own", guild.id == ownPlayer().getMySociatyId());
    showGuildFlag(row, "flag", guild.emblem, guild.shield);
    row.setTyped("ttf_name", guild.name);
    row.setText("ttf_members", concat(getTipStr(3261), " ", guild.members, "/", guild.mostMembers));
    row.setNumber("ttf_trophy", guild.trophies);
    row.onTap("bg", [id = guild.id] { GlobalCheckCountryView(id); });
}

/// All trophies, then the player's heroes, then those whom he lacks.
std::vector<int64_t> heroFilters()
{
    std::vector<int64_t> heroes;
    for (const Value& hero : getOnLineHero())
        heroes.push_back(checkint(hero["id"]));
    // Stable, so that within the owned and the lacking heroes the order of the source stays.
    std::ranges::stable_partition(heroes, [](int64_t id) { return ownPlayer().getHeroInfo(id) != nullptr; });
    heroes.insert(heroes.begin(), 0);
    return heroes;
}

} // namespace

RankingView::RankingView()
    : CommonBgView({.layout = "ranking/Layer_Ranking", .title = getTipStr(1685), .purses = Purses::None}),
      players_(ui, {.row = "ranking/Node_Ranking_List_item_1", .list = "players"}, fillRankedPlayer),
      guilds_(ui, {.row = "ranking/Node_Ranking_List_item_2", .list = "guilds"}, fillGuild),
      heroes_(ui, {.row = "ranking/Node_Hero", .list = "heroes"},
              std::bind_front(&RankingView::fillHero, this))
{
    // The column is filled before the page is chosen, since turning a page refreshes it.
    heroes_.show(heroFilters());
    changePage(players);
}

void RankingView::turned(size_t page)
{
    ui.setVisible("ttf_tip", false);
    ui.setVisible("hero_box", page != guilds);
    players_.setVisible(page != guilds);
    guilds_.setVisible(page == guilds);
    // Players and friends share one list, so each turn between them must fill it anew, beginning
    // with all trophies.
    if (page != guilds)
        chooseHero(0);
    else
        fetchGuilds();
}

void RankingView::fillHero(Ui& cell, int64_t hero)
{
    cell.setVisible("all", hero == 0);
    // The cell for all trophies gets an empty node, so that "icon" is there for the colour set
    // below.
    cell.put("icon", hero == 0 ? create<Node>() : std::unique_ptr<Node>(create<IconView>(hero)));
    const bool isOwned = hero == 0 || ownPlayer().getHeroInfo(hero);
    cell.child("icon").setColor(isOwned ? COLOR_WHITE : COLOR_GARY_3);
    cell.setVisible("img_select", hero == hero_);
    cell.onTap("cell", [this, hero] { chooseHero(hero); });
}

void RankingView::chooseHero(int64_t hero)
{
    // Set before the refresh, because fillHero() compares each cell with it to place the mark.
    hero_ = hero;
    heroes_.refresh();
    // Relies on the tabs naming the new page already when turned() runs.
    if (tabs_.chosen() == players)
        showPlayers();
    else
        showFriends();
}

void RankingView::showPlayers()
{
    if (const auto known = known_.find(hero_); known != known_.end()) {
        ui.setVisible("ttf_tip", known->second.entries.empty());
        return players_.show(known->second);
    }
    // The hero is captured by value, as another may be chosen before the answer comes. It is
    // stored under the hero asked for, and shown only if page and hero still match; the second
    // call then finds it in the map and sends nothing.
    const auto fetched = [this, hero = hero_](const Value& answer) {
        known_[hero] = readPlayerRanking(answer);
        if (tabs_.chosen() == players && hero_ == hero)
            showPlayers();
    };
    if (hero_ == 0)
        RpcCode::onRequestRankDateHandle({this, fetched});
    else
        RpcCode::onRequestRankHeroDateHandle(hero_, {this, fetched});
}

void RankingView::showFriends()
{
    // One answer serves all heroes: the raw rows are kept and ranked again at each choice.
    if (friends_) {
        const Ranking<RankedPlayer> ranking = rankFriends(*friends_, hero_, UID());
        ui.setVisible("ttf_tip", ranking.entries.empty());
        return players_.show(ranking);
    }
    const auto fetched = [this](const Value& answer) {
        // Nothing is kept from such an answer, so the next call asks again.
        if (!answer.has("data"))
            return;
        friends_ = answer["data"];
        if (tabs_.chosen() == friends)
            showFriends();
    };
    RpcCode::onRequestRankFriendDateHandle({this, fetched});
}

void RankingView::fetchGuilds()
{
    // Set before the answer is there, so that turning back to the page meanwhile sends no second
    // request.
    if (std::exchange(areGuildsAsked_, true))
        return;
    const auto fetched = [this](const Value& answer) {
        const Ranking<RankedGuild> ranking = readGuildRanking(answer);
        guilds_.show(ranking);
        ui.setVisible("ttf_tip", tabs_.chosen() == guilds && ranking.entries.empty());
    };
    RpcCode::onRequestCountryRankDateHandle({this, fetched});
}

} // namespace qv
