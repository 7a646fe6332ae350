#include "server/battle/raids.h"

#include "base/time_spans.h"
#include "server/battle/cages.h"
#include "server/battle/conquest.h"
#include "server/battle/opponents.h"
#include "server/goals/deeds.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

/// For so long after his last command his city is left in peace.
constexpr int64_t grace = 600;
constexpr int64_t lowestMainCity = 3; // beginners are left in peace
/// Of the last so many hours, each brings an attack with this chance.
constexpr int64_t mostHours = 24;
constexpr double chanceInAnHour = 0.12;

/// Residents never collect, so their cages would fill up for good.
void clearServedCages(Player& raider)
{
    for (size_t cage = 0; cage < cagesOf(raider).size(); ++cage)
        if (cagesOf(raider)[cage]["is_award"] == 1)
            emptyCage(raider, cage);
}

/// One of his level with room for him, else any of them.
Player& pickRaider(Call& call, const Player& city, Random& random)
{
    std::vector<std::string> uids = residentIds();
    std::erase_if(uids, [&](const std::string& uid) {
        return mainLevelOfResident(uid) != city.getMainCityBuildLevel();
    });
    while (true) {
        Player& raider = call.player(random.pick(uids));
        std::erase(uids, raider.uid());
        clearServedCages(raider);
        if (uids.empty() || (canTakeSlave(raider) && !cageOf(raider, city.uid())))
            return raider;
    }
}

void raid(Call& call, Player& city, Player& raider, int64_t time, int stars)
{
    Counts fallen = unitsIn(city["defence_army"]);
    for (auto& [unit, count] : fallen)
        count /= stars > 0 ? 3 : 8;
    const int64_t number = city.secret("raids").toInt() + 1;
    city.setSecret("raids", number);
    const Value prize = Value::map({{"coin", city.count("coin") / 20},
                                    {"wood", city.count("wood") / 20},
                                    {"trophyNum", 24},
                                    {"loseTrophyNum", 14}});
    sufferAssault(call, city, raider,
                  {concat(city.uid(), "r", number), time, stars,
                   unitsIn(raider.at({"cust_army_list", "list", "4", "army"})), fallen, prize});
    if (stars > 0 && canTakeSlave(raider) && !cageOf(raider, city.uid())) {
        enslave(call, raider, {city.uid(), profileOf(city), time, stars + 1}, {});
        endDueTerms(call, city); // it may be long ago
    }
}

} // namespace

void raidWhileAway(Call& call, Player& city)
{
    if (city.secret("seen").isNone() || city.getMainCityBuildLevel() < lowestMainCity)
        return;
    Random random(static_cast<uint64_t>(call.now() + Value(city.uid()).toInt()));
    const int64_t left = std::max(city.secret("seen").toInt() + grace, call.now() - mostHours * hour);
    for (int64_t time = left + hour; time <= call.now() && !isEnslaved(city); time += hour) {
        if (random.real() >= chanceInAnHour || city["protected_time"].toInt() > time)
            continue;
        Player& raider = pickRaider(call, city, random);
        const double attack = attackStrength(raider), defence = defenceStrength(city);
        const bool falls = random.real() * (attack * attack + defence * defence) < attack * attack;
        raid(call, city, raider, time, falls ? static_cast<int>(random.whole(1, 3)) : 0);
    }
    city.setSecret("seen", call.now());
}

void raidNow(Call& call, Player& city, bool falls)
{
    require(!isEnslaved(city));
    raid(call, city, pickRaider(call, city, call.random()), call.now(), falls ? 2 : 0);
}

} // namespace qv::server
