// What the answer to a login costs the game's only thread.

#include "app/bench/bench_engine.h"
#include "app/bench/figures.h"
#include "app/bench/stopwatch.h"
#include "base/error.h"
#include "client/entry/game_wiring.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/process.h"
#include "engine/engine.h"
#include "server/players/make_player.h"

namespace qv
{

double loginApplyMs()
{
    constexpr int64_t now = 1'700'000'000;
    const Engine engine(benchSettings());
    Process process(gameWiring());
    process.handOver({});
    globals().UID = "100001";
    SET_SERVER_TIME(now);

    const std::string text =
        writeJson(server::makePlayer(UID(), *server::sampleProfile("full", "human"), now));
    const auto apply = [&text] { ensure(loadOwnPlayer(*parseJson(text)).ok(), "the record was refused"); };
    apply(); // reads the tables, which have a figure of their own
    app()->deleteObject(UID());
    return milliseconds(apply);
}

} // namespace qv
