#include "server/battle/opponents.h"

#include "client/rules/training_bonus.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/rows/battle_matching_row.h"
#include "server/battle/cages.h"
#include "server/battle/robots.h"
#include "server/guild/guild_views.h"
#include "server/players/residents.h"

#include <algorithm>
#include <cmath>

namespace qv::server
{

namespace
{

constexpr int64_t firstRobotId = 9'000'000;
constexpr double shareOfRobots = 0.5;
/// So many cities are looked at before a robot steps in.
constexpr int mostLooks = 4;
/// Of the attacker's strength. A defence has its wall and buildings beside it.
constexpr double weakestDefence = 0.35, strongestDefence = 0.8;
/// With fewer he meets only the weakest robots.
constexpr int64_t trophiesOfBeginner = 100;
/// Of what a main city of the opponent's level stores by itself, above what any city has.
constexpr double shareAsLoot = 0.08, lootOfAnyCity = 1200;

bool isNearInTrophies(const Player& me, const Player& other)
{
    const int64_t mine = me["trophy_num"].toInt(), his = other["trophy_num"].toInt();
    for (const BattleMatchingRow& band : tableOf<BattleMatchingRow>()) {
        const auto widened = [&band](const std::string& way) {
            return band.figures.at("trophy_extend_" + way) *
                   band.figures.at("trophy_extend_" + way + "_count");
        };
        if (mine <= band.figures.at("trophy_max"))
            return his >= band.figures.at("trophy_min") - widened("reduce") &&
                   his <= band.figures.at("trophy_max") + widened("add");
    }
    return true;
}

/// The army's part of a defence.
double defendersOf(Player& city) { return defenceStrength(city) / usualWorthOfCity; }

bool fits(const Player& me, Player& other)
{
    const double ratio = defendersOf(other) / attackStrength(me);
    return isOpenToAttack(other) && isNearInTrophies(me, other) && !cageOf(me, other.uid()) &&
           std::abs(other.getMainCityBuildLevel() - me.getMainCityBuildLevel()) <= 1 &&
           ratio >= weakestDefence && ratio <= strongestDefence;
}

/// Not he himself, nor the one whom he has just turned down.
std::vector<std::string> neighboursOf(Call& call)
{
    const Player& me = call.me();
    std::vector<std::string> uids = call.everybody();
    std::erase_if(uids, [&](const std::string& uid) {
        const bool isFar =
            isResident(uid) && std::abs(mainLevelOfResident(uid) - me.getMainCityBuildLevel()) > 1;
        return isFar || uid == me.uid() || me.secret("paid_match")["uid"] == uid;
    });
    return uids;
}

Player* findCity(Call& call, int looks)
{
    std::vector<std::string> uids = neighboursOf(call);
    for (; looks > 0 && !uids.empty(); --looks) {
        const std::string uid = call.random().pick(uids);
        std::erase(uids, uid);
        if (Player& other = call.player(uid); fits(call.me(), other))
            return &other;
    }
    return nullptr;
}

/// The harder the opponent, the more is won and the less is lost.
Value prizeFor(Call& call, int64_t mainLevel, double strength, const Value& leastLoot = {})
{
    Player& me = call.me();
    const double ratio = std::min(strength / std::max(attackStrength(me), 1.0), 1.0);
    const BuildRow::Growth& city = me.buildings("city").at(0).row().growth;
    const auto loot = [&](const PerLevel<int64_t>& store, int64_t least) {
        const double luck = 0.4 + ratio * 0.6 + call.random().real() * 0.5;
        const double full = lootOfAnyCity + static_cast<double>(store.at(mainLevel)) * shareAsLoot;
        return std::max<int64_t>(std::llround(full * luck / 10) * 10, least);
    };
    const int64_t coin = loot(city.goldLimit, leastLoot["coin"].toInt());
    const int64_t wood = loot(city.woodLimit, leastLoot["wood"].toInt());
    const int64_t trophies = std::llround(10 + 24 * ratio);
    const double bonus = lootBonusOf(me);
    return Value::map({{"coin", coin},
                       {"wood", wood},
                       {"trophyNum", trophies},
                       {"loseTrophyNum", std::min(38 - trophies, me["trophy_num"].toInt())},
                       {"win_coin_add", std::llround(static_cast<double>(coin) * bonus)},
                       {"win_wood_add", std::llround(static_cast<double>(wood) * bonus)},
                       {"trainingRate", bonus}});
}

Standing standingOf(Player& player)
{
    Standing standing{.level = player.getLevel(), .mainLevel = player.getMainCityBuildLevel()};
    for (const Building& barracks : player.buildings("soldier"))
        standing.barracksLevel = std::max(standing.barracksLevel, barracks.level());
    int64_t levels = 0;
    for (const auto& [soldier, level] : player["soldier_level"].entries())
        levels += level.toInt();
    standing.soldierLevel =
        std::max<int64_t>(levels / std::max<int64_t>(std::ssize(player["soldier_level"]), 1), 1);
    standing.heroes = std::ssize(player.buildings("hero"));
    return standing;
}

Match findRobot(Call& call)
{
    Random& random = call.random();
    Standing standing = standingOf(call.me());
    standing.heroes = random.whole((standing.heroes + 1) / 2, standing.heroes);
    const double range = call.me()["trophy_num"].toInt() < trophiesOfBeginner ? 0.3 : 1;
    const double share = weakestDefence + random.real() * range * (strongestDefence - weakestDefence);
    const double strength = attackStrength(call.me()) * share;

    // An id of its own for each: the client keeps their names by it, and two may sit in his cages.
    const int64_t number = call.me().secret("robots").toInt() + 1;
    call.me().setSecret("robots", number);
    return {.uid = std::to_string(firstRobotId + number),
            .mainLevel = standing.mainLevel,
            .robot = makeRobot(standing, strength, random),
            .prize = prizeFor(call, standing.mainLevel, strength)};
}

} // namespace

Match Match::of(const Value& kept)
{
    return {kept["uid"].toText(), kept["mainLevel"].toInt(), kept["robot"], kept["prize"],
            kept["report"].toText()};
}

Value Match::kept() const
{
    return Value::map(
        {{"uid", uid}, {"mainLevel", mainLevel}, {"robot", robot}, {"prize", prize}, {"report", report}});
}

Value ledArmyFor(Player& player, double strength, int64_t leader, Random& random)
{
    Standing standing = standingOf(player);
    standing.leader = leader;
    return makeRobot(standing, strength, random);
}

Match findOpponent(Call& call)
{
    const std::string ordered = call.me().secret("next_opponent").toText();
    call.me().setSecret("next_opponent", {});
    if (!call.lookAt(ordered).isNone())
        return matchWith(call, call.player(ordered));

    const bool asksCities = ordered.empty() ? call.random().real() >= shareOfRobots : ordered == "player";
    Player* city = asksCities ? findCity(call, ordered.empty() ? mostLooks : 100) : nullptr;
    return city ? matchWith(call, *city) : findRobot(call);
}

Match matchWith(Call& call, Player& opponent, const Value& leastLoot)
{
    const int64_t mainLevel = opponent.getMainCityBuildLevel();
    return {.uid = opponent.uid(),
            .mainLevel = mainLevel,
            .prize = prizeFor(call, mainLevel, defendersOf(opponent), leastLoot)};
}

Value armyOf(Call& call, const Match& match)
{
    Value army = match.isRobot() ? match.robot : defenceOf(call.player(match.uid));
    army.set("slave_arards", match.prize);
    if (match.isRobot())
        return army;
    Player& city = call.player(match.uid);
    for (const char* field : {"uid", "portrait", "defence_sociaty_army"})
        army.set(field, city[field]);
    const Value guild = guildSign(call, city);
    army.set("sociatyName", guild["sName"]);
    army.set("sFlag", guild["sFlag"]);
    return Value::list({army});
}

bool isOpenToAttack(const Player& city)
{
    return !isEnslaved(city) && city["protected_time"].toInt() <= city.now();
}

double lootBonusOf(const Player& player) { return starBonusOf(player["training"]["sum_star"].toInt()); }

} // namespace qv::server
