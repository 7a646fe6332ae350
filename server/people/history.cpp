/*
 * Gives a sample player a past: battles, friends, friend requests, treatments and letters, all
 * dated before the call. inventHistory first ranks the residents as neighbours, then takes the
 * trophies of all the battles off his count and replays them oldest first, so that the count
 * climbs back to what he has. Opponents, friends and askers are picked by their place in that
 * ranking, which must therefore hold at least 13 residents. welcome stands apart and only mails a
 * gift to a newcomer.
 */
#include "server/people/history.h"

#include "base/time_spans.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/soldier_row.h"
#include "server/battle/conquest.h"
#include "server/goals/season.h"
#include "server/guild/resident_guilds.h"
#include "server/people/friends.h"
#include "server/people/mailbox.h"
#include "server/players/residents.h"

#include <algorithm>
#include <cstdlib>

namespace qv::server
{

namespace
{

/// Those outside his guild, and first those whose cities are most like his.
std::vector<std::string> neighboursOf(const Player& player)
{
    const int64_t level = player.getMainCityBuildLevel();
    std::vector<std::string> uids = residentIds();
    // Guild 0 means none, so residents without a guild stay in the list even when the player has
    // none himself.
    std::erase_if(uids, [&](const std::string& uid) {
        return guildOfResident(uid) != 0 && player["mySociatyID"] == guildOfResident(uid);
    });
    // Sorted by distance in main city level. The sort is stable: equals keep the order of
    // residentIds, and the same data gives the same neighbours.
    std::ranges::stable_sort(
        uids, {}, [&](const std::string& uid) { return std::abs(mainLevelOfResident(uid) - level); });
    return uids;
}

/// A few of its weaker soldiers.
Counts armyOfNation(int nation)
{
    Counts army;
    // Takes the first six soldiers of the faction in table order. The count lies between 4 and 16:
    // for number 7, 35 % 13 is 9, which makes 13.
    for (const SoldierRow& soldier : tableOf<SoldierRow>())
        if (soldier.faction == FACTIONS.at(static_cast<size_t>(nation)) && army.size() < 6)
            army[soldier.number] = 4 + soldier.number * 5 % 13;
    return army;
}

struct OldBattle {
    const char* list;
    int hoursAgo;
    int stars; // of the attacker; 0: he lost
    int strikeBack = 0;
    BattleType type = TYPE_OCCUPY;
};
/// Oldest first.
constexpr OldBattle battles[] = {
    {"defenseReport", 260, 0, -2},
    {"attackReport", 190, 1},
    {"attackReport", 120, 3},
    {"defenseReport", 96, 3, 0, TYPE_RESIST},
    {"defenseReport", 71, 2, 1},
    {"attackReport", 70, 2},
    {"attackReport", 50, 0, 0, TYPE_RESIST},
    {"defenseReport", 31, 1, -1},
    {"attackReport", 26, 0},
    {"defenseReport", 9, 0, -2},
    {"attackReport", 7, 3},
    {"defenseReport", 3, 2, 0},
};

// Compares the text; a bare == on the two pointers would compare addresses.
bool isDefence(const OldBattle& battle) { return std::string_view(battle.list) == "defenseReport"; }

int64_t trophiesFrom(const OldBattle& battle, const Player& player)
{
    // Stars belong to the attacker, so a defender wins at 0 stars and an attacker with at least
    // one. With a main city of level 10, an attack with 3 stars brings 18 trophies and a defence
    // with 3 stars costs 7.
    const bool isWon = isDefence(battle) == (battle.stars == 0);
    return isWon ? 8 + player.getMainCityBuildLevel() : -7;
}

void invent(Call& call, Player& player, const OldBattle& battle, const Value& other)
{
    const bool defends = isDefence(battle);
    // The army in the report is the attacker's: made up from the other's nation when the player
    // defends, else one of his own.
    const Counts army = defends ? armyOfNation(static_cast<int>(other["nation_id"].toInt()))
                                : unitsIn(player.at({"cust_army_list", "list", "4", "army"}));
    Counts levels;
    // An attacker of level 20 gets 20 / 3 = 6 and up to 2 more, depending on the unit's number.
    for (const auto& [unit, count] : army)
        levels[unit] = defends ? other["level"].toInt() / 3 + unit % 3 : levelOf(player, unit);
    const bool isWon = defends == (battle.stars == 0);
    // Nothing is looted where the attacker failed. Otherwise a main city of level 5 and 2 stars
    // make 4000 coin and 2000 wood. This function only writes them into the report; of his
    // possessions it changes just the trophies.
    const int64_t level = player.getMainCityBuildLevel(),
                  loot = isWon == defends ? 0 : 400 * level * battle.stars;

    const int64_t trophies = trophiesFrom(battle, player);
    player.set("trophy_num", player["trophy_num"].toInt() + trophies);
    Value awards = Value::map({{"trophy", trophies}});
    if (loot > 0) {
        awards.set("coin", loot);
        awards.set("wood", loot / 2);
    }
    Value profile = Value::map({{"uid", other["uid"]}});
    for (const char* field : {"name", "portrait", "level", "nation_id"})
        profile.set(field, other[field]);
    // The opponent's uid shifts the battle back by 0 to 59 minutes, so the times look less
    // regular. The shift stays below an hour, so battles 71 and 70 hours ago keep their order.
    const int64_t time = call.now() - battle.hoursAgo * hour - Value(other["uid"]).toInt() % 60 * 60;
    // The hours make the id unique for this player, as no two entries of `battles` share them.
    Value report = Value::map({{"id", concat(player.uid(), "h", battle.hoursAgo)},
                               {"time", time},
                               {"status", battle.type},
                               {"result", isWon ? 1 : 0},
                               {"starNum", battle.stars},
                               {"awards", awards},
                               {"army", writeCounts(army)},
                               {"armyLv", writeCounts(levels)}});
    if (defends)
        report.set("strike_back", battle.strikeBack);
    fileReport(call, player, battle.list, profile, report);
}

/// Some of each kind that he has.
Value woundedOf(const Player& player)
{
    Value wounded = Value::map();
    // Below 4 the division would give 0, so such kinds are passed over. Of 11 soldiers, 2 are
    // wounded.
    for (const auto& [soldier, count] : player["soldiers"].entries())
        if (count.toInt() >= 4 && wounded.size() < 6)
            wounded.set(soldier, count.toInt() / 4);
    return wounded;
}

} // namespace

void welcome(Call& call, Player& newcomer)
{
    // This overload pushes nothing to a client; the letter and its sign are only in the record.
    sendMail(newcomer, "welcome", {{"coin", 1000}, {"wood", 1000}, {"credits", 20}}, call.now());
}

void inventHistory(Call& call, Player& player, const Profile& profile)
{
    inventVictories(player, profile);
    joinSeason(player); // he has celebrated what they brought
    const std::vector<std::string> neighbours = neighboursOf(player);
    // Read after the victories and the season, so that whatever they change in the trophies is
    // part of the final count.
    int64_t before = player["trophy_num"].toInt();
    // Six battles are won and six lost: at main city level 10 that is 6 * 18 - 6 * 7 = 66, so 500
    // trophies start from 434.
    for (const OldBattle& battle : battles)
        before -= trophiesFrom(battle, player);
    player.set("trophy_num", before); // the battles lead to what he has
    size_t next = 0;
    for (const OldBattle& battle : battles)
        invent(call, player, battle, call.glanceAt(neighbours[next++]));
    player.setIn({"new_sign", "report_sign"}, 1);

    // These places and those of the askers below do not overlap, so nobody is both a friend and
    // asking to become one.
    for (const size_t friendOfHis : {1, 3, 4, 7, 9, 12})
        befriend(call, player, neighbours[friendOfHis]);
    for (const size_t asker : {2, 5, 6})
        addFriendRequest(call, player, neighbours[asker]);

    // The older one goes first, since noteTreatment puts each new report in front.
    for (const int daysAgo : {5, 1})
        noteTreatment(player, Value::map({{"time", call.now() - daysAgo * day},
                                          {"cost", Value::map({{"wood", 340 * daysAgo}})},
                                          {"soldier", woundedOf(player)}}));

    // Sent from oldest to newest, because letters are numbered and appended in the order of
    // sending.
    sendMail(player, "harvest", {{"coin", 2000}, {"50017", 5}, {"50004", 1}}, call.now() - 9 * day);
    sendMail(player, "roads", {}, call.now() - 2 * day);
    sendMail(player, "relief", {{"coin", 1500}, {"wood", 2500}, {"50018", 3}}, call.now() - 3 * hour);
}

} // namespace qv::server
