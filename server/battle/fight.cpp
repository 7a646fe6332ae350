/*
 * Stores a fight under the attacker's secret, restores it, returns its costs and rates its losses.
 * keepFor and of must use the same keys, or a field is lost on the way.
 */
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
            .itemsPaid = readCounts(kept["itemsPaid"]),
            .loansUsed = readCounts(kept["loansUsed"]),
            .guildArmy = kept["guildArmy"],
            .guildCalled = kept["guildCalled"]};
}

void Fight::keepFor(Player& attacker) const
{
    // Replaces the whole entry, so an attacker has one kept fight at a time.
    attacker.setSecret("fight", Value::map({{"id", id},
                                            {"type", type},
                                            {"stake", stake},
                                            {"army", writeCounts(army)},
                                            {"fallen", writeCounts(fallen)},
                                            {"dead", dead},
                                            {"itemsUsed", writeCounts(itemsUsed)},
                                            {"itemsPaid", writeCounts(itemsPaid)},
                                            {"loansUsed", writeCounts(loansUsed)},
                                            {"guildArmy", guildArmy},
                                            {"guildCalled", guildCalled}}));
}

void Fight::giveBack(Player& attacker) const
{
    // Goes by itemsPaid, not by itemsUsed.
    for (const auto& [item, count] : itemsPaid)
        attacker.setIn({"items", std::to_string(item)}, attacker.count(item) + count); // he knows them
    // Each entry is one soldier, so they return one by one, with both numbers of the pair.
    for (const Value& soldier : guildCalled.items())
        attacker.set("sociaty_soldier",
                     withMore(attacker["sociaty_soldier"], soldier[0].toInt(), 1, soldier[1].toInt()));
}

int starsFor(const Counts& army, const Counts& survivors)
{
    // Losses are measured in population, not heads. Of 200, up to 50 lost give three stars, up to
    // 120 two, and 121 one. An empty army gets three, and the answer is never 0, so a defeat must
    // be told apart elsewhere.
    const int64_t all = populationOf(army), lost = all - populationOf(survivors);
    if (lost * 100 <= all * 25)
        return 3;
    return lost * 100 <= all * 60 ? 2 : 1;
}

} // namespace qv::server
