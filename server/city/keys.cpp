/*
 * Counts keys by elapsed time instead of by a timer: `bankKeys` turns the time since `start_time`
 * into whole rounds of two hours and adds their yield, up to the stored limit. A `start_time` of 0
 * means that nothing is produced. `growKeyStore` and `followDefence` bank first and only then
 * change the limit or the start, so the time already passed is settled under the old terms.
 */
#include "server/city/keys.h"

#include "client/battle/rules/unit_config.h"

namespace qv::server
{

namespace
{
constexpr int64_t secondsForKeys = 2 * 3600;
constexpr int64_t roundsInStore = 6;

const BuildRow::Growth& cityOf(Player& player) { return player.buildings("city").at(0).row().growth; }

int64_t keysOfRound(Player& player)
{
    return atLevel(cityOf(player).yield_key, player.getMainCityBuildLevel());
}
} // namespace

void bankKeys(Player& player)
{
    Value yield = player["defend_produce"];
    const int64_t start = yield["start_time"].toInt(), limit = yield["produce_limit_num"].toInt();
    // Five hours after the start give 18000 / 7200 = 2 rounds; the start then moves on by four
    // hours, and the fifth counts towards the next round.
    const int64_t rounds = start > 0 ? (player.now() - start) / secondsForKeys : 0;
    const int64_t keys = std::min(yield["box_key_num"].toInt() + rounds * keysOfRound(player), limit);
    yield.set("box_key_num", keys);
    if (start > 0) // a round that has begun is kept, unless the limit had stopped it
        yield.set("start_time", keys == limit ? player.now() : start + rounds * secondsForKeys);
    player.set("defend_produce", yield);
}

void growKeyStore(Call&, Player& player)
{
    if (player["defend_produce"]["start_time"].toInt() == 0)
        return;
    const int64_t limit = roundsInStore * keysOfRound(player);
    if (player["defend_produce"]["produce_limit_num"].toInt() >= limit)
        return;
    // Has to come before the new limit is set, or the time in which a full store stood still would
    // yield keys after all.
    bankKeys(player);
    player.setIn({"defend_produce", "produce_limit_num"}, limit);
}

void followDefence(Player& player)
{
    int64_t cells = 0;
    for (const Value& unit : player["defence_army"].items())
        if (unit.toInt() != 0) {
            const battle::UnitConfig config(static_cast<int>(unit.toInt()));
            cells += config.numTilesX * config.numTilesY;
        }
    const bool produces = cells >= atLevel(cityOf(player).open_yield, player.getMainCityBuildLevel());
    // While the answer stays the same the start is left alone, so rearranging the defence does not
    // cost him the running round.
    if (produces == (player["defend_produce"]["start_time"].toInt() > 0))
        return;
    bankKeys(player);
    player.setIn({"defend_produce", "start_time"}, produces ? player.now() : 0);
    if (produces)
        player.setIn({"defend_produce", "produce_limit_num"}, roundsInStore * keysOfRound(player));
}

} // namespace qv::server
