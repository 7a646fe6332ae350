// Who has the most trophies: players, heroes, friends and guilds.

#include "client/channel/codec/command_codes.h"
#include "server/guild/guild_views.h"
#include "server/people/friends.h"
#include "server/players/make_player.h"

#include <algorithm>

namespace qv::server
{

namespace
{

// Cuts the list that is sent; the player's own place is found beforehand and may lie beyond it.
constexpr size_t mostListed = 100;
// Five first and eight last names give 40 different pairs, since 5 and 8 have no common divisor.
// With more robots the names would repeat.
constexpr int robots = 40;

/// Lords whom nobody plays fill the list. They can be neither looked at nor visited.
Value robotRow(int number)
{
    constexpr std::string_view first[] = {"Baron", "Lady", "Count", "Old", "Dame"},
                               last[] = {"Ashdown", "Tarn",       "Wickering", "Moss",
                                         "Quill",   "Harrowgate", "Oxley",     "Bell"};
    const Profile looks{.nation = number % 3, .variant = number / 3};
    // The last part makes the steps uneven: each robot has 21 or 164 trophies more than the one
    // before. Number 7 is "Count Bell", level 12, with 11 + 511 + 65 = 587.
    const int64_t trophies = 11 + 73 * number + 13 * (number * 7 % 11);
    return Value::map(
        {{"uid", concat("npc", number)},
         {"name", concat(first[number % std::ssize(first)], " ", last[number % std::ssize(last)])},
         {"portrait", portraitOf(looks)},
         {"nation_id", looks.nation},
         {"level", 3 + number * 4 / 3},
         {"trophy_num", trophies}});
}

/// Adds its place to the own row, and cuts the list.
Value rank(Value::Items rows, const char* by, const char* idField, const Value& own)
{
    // Highest first. Rows with equal numbers keep the order in which they came.
    std::ranges::stable_sort(rows, std::greater(), [by](const Value& row) { return row[by].toInt(); });
    // Ids are compared as text, so it does not matter whether a row holds them as number or text.
    const auto mine =
        std::ranges::find(rows, own.toText(), [&](const Value& row) { return row[idField].toText(); });
    Value myInfo = Value::map();
    if (mine != rows.end()) {
        // Copied before the list is cut, which may drop the row and makes the iterator useless.
        // Places count from 1, so the first row gets `myIndex` 1. If he has no row, `myInfo` stays
        // an empty map.
        myInfo = *mine;
        myInfo.set("myIndex", mine - rows.begin() + 1);
    }
    rows.resize(std::min(rows.size(), mostListed));
    return Value::map({{"ranking", Value::list(rows)}, {"myInfo", myInfo}});
}

Value rankPlayers(Call& call)
{
    Value::Items rows;
    for (const std::string& uid : call.everybody())
        rows.push_back(playerRow(call, uid));
    // The robots come after the players, so on equal trophies a player stands before a robot.
    for (int number = 0; number < robots; ++number)
        rows.push_back(robotRow(number));
    return rank(std::move(rows), "trophy_num", "uid", call.me().uid());
}

// The result points into `record`, which must live as long as it is used.
const Value& heroTrophies(const Value& record) { return record["player_slave"]["hero_trophy"]; }

/// Who has none is not listed, but told so.
Value rankByHero(Call& call)
{
    // The trophies are kept under the hero's number written as text.
    const std::string hero = std::to_string(call.number("hid", 1, 99'999));
    Value::Items rows;
    for (const std::string& uid : call.everybody())
        if (const Value record = call.glanceAt(uid); heroTrophies(record)[hero].toInt() > 0) {
            rows.push_back(playerRow(call, uid));
            // Puts the trophies won with this hero in place of the player's total, so that `rank`
            // sorts by them.
            rows.back().set("trophy_num", heroTrophies(record)[hero]);
        }
    Value answer = rank(std::move(rows), "trophy_num", "uid", call.me().uid());
    // An empty map means that `rank` did not find him. He gets his usual row with 0 trophies, and
    // -1 for no place.
    if (answer["myInfo"].empty()) {
        Value me = playerRow(call, call.me().uid());
        me.set("trophy_num", 0);
        me.set("myIndex", -1);
        answer.set("myInfo", me);
    }
    return answer;
}

Value tellFriends(Call& call)
{
    Value::Items uids = call.me()["friends"].items();
    // The list is a copy, so adding himself does not make him his own friend. The rows are sent
    // unsorted and uncut, without places.
    uids.push_back(call.me().uid());
    Value rows = Value::list();
    for (const Value& uid : uids) {
        Value row = playerRow(call, uid.toText());
        row.set("hero_trophy", heroTrophies(call.glanceAt(uid.toText())));
        rows.push(row);
    }
    return Value::map({{"data", rows}});
}

Value rankGuilds(Call& call)
{
    Value::Items rows;
    for (const int64_t sid : allGuilds(call))
        rows.push_back(guildSummary(call, Guild(call, sid)));
    // Guilds use other field names than players, hence "trophyNum" and "sid". If no guild matches
    // his, `myInfo` stays empty.
    return rank(std::move(rows), "trophyNum", "sid", call.me()["mySociatyID"]);
}

} // namespace

void addRankings(Handlers& handlers)
{
    handlers.commands.insert({
        {ACT_RANK_DATE_CODE, rankPlayers},
        {ACT_RANK_HERO_DATE_CODE, rankByHero},
        {ACT_RANK_FRIEND_DATE_CODE, tellFriends},
        {ACT_COUNTRY_RANK_DATE_CODE, rankGuilds},
    });
}

} // namespace qv::server
