#include "server/battle/fight.h"

namespace qv::server
{

Fight Fight::of(const Player& attacker)
{
    const Value& kept = attacker.secret("fight");
    return {.id = kept["id"].toText(),
            .type = static_cast<BattleType>(kept["type"].toInt()),
            .stake = kept["stake"],
            .army = readCounts(kept["army"]),
            .fallen = readCounts(kept["fallen"]),
            .dead = kept["dead"].toInt(),
            .itemsUsed = readCounts(kept["itemsUsed"]),
            .loansUsed = readCounts(kept["loansUsed"]),
            .guildArmy = kept["guildArmy"]};
}

void Fight::keepFor(Player& attacker) const
{
    attacker.setSecret("fight", Value::map({{"id", id},
                                            {"type", type},
                                            {"stake", stake},
                                            {"army", writeCounts(army)},
                                            {"fallen", writeCounts(fallen)},
                                            {"dead", dead},
                                            {"itemsUsed", writeCounts(itemsUsed)},
                                            {"loansUsed", writeCounts(loansUsed)},
                                            {"guildArmy", guildArmy}}));
}

int starsFor(const Counts& army, const Counts& survivors)
{
    const int64_t all = populationOf(army), lost = all - populationOf(survivors);
    if (lost * 100 <= all * 25)
        return 3;
    return lost * 100 <= all * 60 ? 2 : 1;
}

} // namespace qv::server
