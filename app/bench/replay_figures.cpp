#include "app/bench/bench_tables.h"
#include "app/bench/figures.h"
#include "app/bench/stopwatch.h"
#include "base/codec.h"
#include "client/battle/rpc_fight.h"
#include "client/battle/rules/fight_item.h"
#include "client/battle/rules/replay/playback.h"
#include "client/battle/rules/replay/sample_replay.h"

namespace qv
{

/// From the server's text to a playback that stands ready: of 160 units who fight until the time is over.
double replayOpenMs()
{
    const BenchTables tables;
    battle::BattleStart start = battle::sampleOccupation(80, 0);
    start.attacker.cityHp = start.defender.cityHp = 100'000'000;
    battle::Battle fought(std::move(start));
    for (const battle::Unit* unit : fought.units())
        fought.unit(unit->serial)->defBuildAddHp(1'000'000); // so that all of them last
    const std::string text = urlDecode(RpcCode::encodeReplay(battle::recordSample(fought)));
    ensure(fought.outcome()->reason == battle::EndReason::timeOut, "the measured battle ended early");

    return milliseconds([&] {
        const battle::Playback playback(
            std::make_shared<battle::Replay>(*battle::readReplay(*RpcCode::decodeReplay(text))));
    });
}

} // namespace qv
