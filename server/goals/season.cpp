/*
 * Counts a player's trophies and moves him through seasons of four weeks that begin at the same
 * time for everybody. Once the stored end has passed, keepSeason sends him his unclaimed awards,
 * lowers his trophies, begins the next season and tells the client. joinSeason builds the same
 * state for a player who is made with trophies. The lookups depend on the order of the award
 * tables.
 */
#include "server/goals/season.h"

#include "base/time_spans.h"
#include "client/channel/codec/socket_ids.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"
#include "server/people/mailbox.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr int64_t season = 28 * day;
constexpr int64_t firstSeason = 4 * day; // 1970 began on a Thursday

/// The highest row reached; the first of a track takes no trophies.
template <class Row>
const Row& reached(int64_t trophies)
{
    // Some row is always answered, so the table must not be empty. The last match wins, so
    // trophy_min has to rise from row to row.
    const Row* highest = &*tableOf<Row>().begin();
    for (const Row& row : tableOf<Row>())
        if (row.trophy_min <= trophies)
            highest = &row;
    return *highest;
}

Value stagesUpTo(int64_t stage)
{
    Value stages = Value::list();
    for (int64_t each = 1; each <= stage; ++each)
        stages.push(each);
    return stages;
}

/// Nothing is celebrated that he has when it begins.
void beginSeason(Player& player)
{
    // On day 40 the end is ((40 - 4) / 28 + 1) * 28 + 4, day 60. On day 60 itself it is already
    // day 88, so one end is never handled twice.
    const int64_t trophies = player["trophy_num"].toInt();
    const auto set = [&player](const char* field, Value value) {
        player.setIn({"activity_slave", field}, std::move(value));
    };
    set("activity_end_time", ((player.now() - firstSeason) / season + 1) * season + firstSeason);
    set("activity_max_trophy_num", trophies);
    set("activity_awards", Value::map());
    set("tip_stage_info", stagesUpTo(reached<SeasonAwardRow>(trophies).stage_index));
}

/// What waits for him on the track.
Awards leftOnTrack(const Player& player)
{
    // Goes by his present trophies and claims, so it must run before either is changed for the
    // next season.
    Awards left;
    for (const SeasonAwardRow& row : tableOf<SeasonAwardRow>())
        if (row.type != 1 && row.trophy_min <= player["trophy_num"].toInt() &&
            !player["activity_slave"]["activity_awards"].has(row.key))
            left.push_back(awardOf(row));
    return left;
}

/// A season's end takes him to where the stage below his own begins.
int64_t trophiesAfter(int64_t trophies)
{
    // From stage 5 he falls to the first row of stage 4. The minimum keeps a season's end from
    // raising his count.
    const int64_t stage = reached<SeasonAwardRow>(trophies).stage_index;
    for (const SeasonAwardRow& row : tableOf<SeasonAwardRow>())
        if (row.stage_index >= stage - 1)
            return std::min<int64_t>(row.trophy_min, trophies);
    return trophies;
}

} // namespace

Award awardOf(const SeasonAwardRow& row)
{
    // Each row gives one award, the first that is set in this order: the front item, coin, wood,
    // credits.
    if (!row.award_item.empty())
        return row.award_item.front();
    if (row.coin > 0)
        return {"coin", row.coin};
    return row.wood > 0 ? Award{"wood", row.wood} : Award{"credits", row.credits};
}

int64_t changeTrophies(Player& player, int64_t change)
{
    // With 10 trophies a change of -30 stops at 0 and answers -10.
    const int64_t before = player["trophy_num"].toInt(), trophies = std::max<int64_t>(before + change, 0);
    player.set("trophy_num", trophies);
    player.setIn({"player_slave", "trophy_num"}, trophies);
    const auto keepBest = [&](const std::vector<std::string>& place) {
        if (player.at(place).toInt() < trophies)
            player.setIn(place, trophies);
    };
    keepBest({"max_trophy_num"});
    if (player["activity_slave"].isMap())
        keepBest({"activity_slave", "activity_max_trophy_num"});
    return trophies - before;
}

void keepSeason(Call& call, Player& player)
{
    if (isResident(player.uid()) || player["activity_slave"]["activity_end_time"].toInt() > player.now())
        return;
    const bool isFirst = player["activity_slave"]["activity_end_time"].isNone();
    const int64_t before = player["trophy_num"].toInt();
    // The awards come first, while his old trophies and claims still stand; beginSeason comes
    // after the fall, so that the new best starts from the lowered count. Seasons missed in
    // between cost him only one fall.
    if (!isFirst) {
        sendUnclaimed(call, player, "unclaimed_season", leftOnTrack(player));
        changeTrophies(player, trophiesAfter(before) - before);
    }
    beginSeason(player);
    if (isFirst || before == 0)
        return;
    const Value over = Value::list({before, player["trophy_num"]});
    player.setIn({"activity_slave", "activity_over"}, over); // until he has seen it
    call.push(player, PushId::seasonOver, Value::map({{"activity_over", over}}));
    constexpr int ofSeason = 6;
    call.push(player, PushId::resync, ofSeason);
}

void joinSeason(Player& player)
{
    const int64_t trophies = player["trophy_num"].toInt();
    player.set("max_trophy_num", std::max(player["max_trophy_num"].toInt(), trophies));
    beginSeason(player);
    const int64_t stage = reached<SeasonAwardRow>(trophies).stage_index;
    // beginSeason has emptied the claims, so this must follow it. At stage 4 the awards of the
    // stages below are marked as claimed and its own are left open.
    for (const SeasonAwardRow& row : tableOf<SeasonAwardRow>())
        if (row.type != 1 && row.stage_index < stage)
            player.setIn({"activity_slave", "activity_awards", row.key}, 1);

    const Value heroes = player["heroes"];
    for (const Value& hero : heroes.items()) {
        const std::string id = hero["hid"].toText();
        const int64_t won = player["player_slave"]["hero_trophy"][id].toInt();
        // A hero without trophies of his own gets 25 for each level: 300 at level 12.
        const int64_t his = won > 0 ? won : hero["level"].toInt() * 25;
        const int64_t heroStage = reached<SeasonAwardHeroRow>(his).stage_index;
        player.setIn({"player_slave", "hero_trophy", id}, his);
        player.setIn({"activity_slave", "tip_hero_stage_info", id}, stagesUpTo(heroStage));
        for (const SeasonAwardHeroRow& row : tableOf<SeasonAwardHeroRow>())
            if (row.type != 1 && row.stage_index < heroStage)
                player.setIn({"activity_slave", "hero_activity_awards", id, row.key}, 1);
    }
}

Value seasonTrack()
{
    constexpr size_t mostItems = 4;
    std::vector<int64_t> heroes;
    for (const HeroRow& hero : tableOf<HeroRow>())
        if (!hero.hide)
            heroes.push_back(hero.number);
    Value track = tables().requireConfig(SeasonAwardRow::table);
    // The last row must belong to the highest stage; its number is the step below and must not be
    // 0.
    const int64_t stages = std::prev(tableOf<SeasonAwardRow>().end())->stage_index;
    for (const SeasonAwardRow& header : tableOf<SeasonAwardRow>()) {
        if (header.type != 1)
            continue;
        Value row = track[header.key], shownHeroes = Value::list(), shownItems = Value::list();
        // With 10 stages, stage 3 shows the visible heroes at positions 2, 12 and 22, counted from
        // 0.
        for (size_t i = static_cast<size_t>(header.stage_index - 1); i < heroes.size();
             i += static_cast<size_t>(stages))
            shownHeroes.push(heroes[i]);
        // Something the stage has already shown is passed over and takes no place.
        for (const SeasonAwardRow& pays : tableOf<SeasonAwardRow>())
            if (pays.type != 1 && pays.stage_index == header.stage_index && shownItems.size() < mostItems &&
                std::ranges::count(shownItems.items(), awardOf(pays).thing) == 0)
                shownItems.push(awardOf(pays).thing);
        row.set("show_hero", shownHeroes);
        row.set("show_items", shownItems);
        track.set(header.key, row);
    }
    return track;
}

} // namespace qv::server
