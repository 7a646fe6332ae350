/*
 * Lets a player take idle soldiers from a friend's city within daily limits. lootFor decides what
 * is on offer, and both showLoot and stealSoldiers ask it, so a visitor is shown by the same rule
 * that the theft is checked against. What was taken today is kept among the thief's secrets under
 * "today", and keepDay is called before each reading of it.
 */
#include "server/people/stealing.h"

#include "client/rules/building_values.h"
#include "server/battle/cages.h"
#include "server/people/friends.h"

#include <algorithm>
#include <cstdlib>

namespace qv::server
{

namespace
{

constexpr size_t mostKinds = 4;
constexpr int64_t mostOfAKind = 2, mostLevelsApart = 3;

BuildingValues cityOf(Player& player)
{
    const Building city = player.buildings("city").at(0);
    return BuildingValues(city.row().number, city.finishedLevel());
}

Value::Items takenToday(Player& thief, const std::string& victim)
{
    keepDay(thief);
    return thief.secret("today")["stolen"][victim].items();
}

/// What is left of his strongest soldiers for this thief.
Counts lootFor(Player& thief, const Player& victim)
{
    const Value::Items taken = takenToday(thief, victim.uid());
    Counts loot;
    const Counts idle = readCounts(victim["soldiers"]);
    // Goes from the highest soldier number down and offers at most 2 of each of four kinds.
    for (auto kind = idle.rbegin(); kind != idle.rend() && loot.size() < mostKinds; ++kind)
        if (kind->second > 0)
            loot[kind->first] = std::min(kind->second, mostOfAKind);
    // Removed only after the four were chosen, so that no weaker kind moves up: with plenty of
    // kinds 1 to 6, the offer is 6, 5, 4 and 3, and after a theft of 6 only 5, 4 and 3.
    for (const Value& soldier : taken)
        loot.erase(soldier.toInt());
    return loot;
}

int64_t stolenToday(Player& thief)
{
    keepDay(thief);
    return thief.secret("today")["stolenPopulation"].toInt();
}

// Called once for each side; `other` is the one whom the entry shows. The newest stands first and
// the oldest beyond 20 drop out.
void noteTheft(Call& call, Player& player, const Player& other, bool isGain, const Value& loot)
{
    constexpr size_t mostThefts = 20;
    Value::Items thefts = player.secret("thefts").items();
    thefts.insert(thefts.begin(), Value::map({{"time", player.now()},
                                              {"opt_type", isGain ? 1 : 2},
                                              {"list", loot},
                                              {"player", playerRow(call, other.uid())}}));
    thefts.resize(std::min(thefts.size(), mostThefts));
    player.setSecret("thefts", Value::list(thefts));
}

} // namespace

bool hasSoldiersFor(Player& thief, const std::string& friendUid)
{
    // Looks only at the mark that stealSoldiers leaves after the last kind. True is no promise:
    // the friend may have no idle soldiers at all.
    keepDay(thief);
    return !thief.secret("today")["emptied"].has(friendUid);
}

void showLoot(Call& call, Value& record)
{
    Value loot = Value::list();
    if (isFriend(call.me(), record["uid"].toText()))
        for (const auto& [soldier, count] : lootFor(call.me(), Player(record, call.now())))
            loot.push(Value::list({soldier, count}));
    record.set("beStolenSoldierList", loot);
    record.set("stolen_soldiers_population", 0);
}

Value stealSoldiers(Call& call, const std::string& friendUid, int64_t soldier)
{
    Player& me = call.me();
    require(isFriend(me, friendUid));
    Player& victim = call.player(friendUid);
    Counts loot = lootFor(me, victim);
    // Must come before loot[soldier], which would add a missing kind with a count of 0.
    require(loot.contains(soldier));
    const int64_t count = loot[soldier], population = populationOf({{soldier, count}});
    // A main city of level 10 can steal from levels 7 to 13.
    require(std::abs(me.getMainCityBuildLevel() - victim.getMainCityBuildLevel()) <= mostLevelsApart);
    // All conditions are checked before the first soldier moves, so a refusal leaves both armies
    // as they were.
    require(troopsOf(me) + population <= me.sumOf(&BuildRow::Growth::person), Refused::noRoom);
    const int64_t sum = stolenToday(me) + population;
    require(sum <= cityOf(me).getStealSoldiersAllPopulation());

    // Cannot fall short, since lootFor capped the count at what the victim has.
    victim.pay(soldier, count);
    me.give(soldier, count);
    me.setIn({"secret", "today", "stolenPopulation"}, sum);
    Value::Items taken = takenToday(me, friendUid);
    taken.push_back(soldier);
    me.setIn({"secret", "today", "stolen", friendUid}, Value::list(taken));
    me.set("steal_soldiers_population", sum);
    // Asked again after the kind was noted as taken; before that, it would still be on offer and
    // the city would never count as emptied.
    const bool isLast = lootFor(me, victim).empty();
    if (isLast)
        me.setIn({"secret", "today", "emptied", friendUid}, 1);
    noteTheft(call, me, victim, true, Value::list({Value::list({soldier, count})}));
    noteTheft(call, victim, me, false, Value::list({Value::list({soldier, count})}));
    return done({{"awards", Value::map({{std::to_string(soldier), count}})},
                 {"steal_soldiers_population", sum},
                 {"soldier_stealing", isLast ? 0 : 1}});
}

} // namespace qv::server
