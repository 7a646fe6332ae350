// What a battle of 160 units costs the game's only thread, up to where the graphics driver takes over.

#include "app/bench/figures.h"
#include "app/bench/stopwatch.h"
#include "app/game_run.h"
#include "client/battle/view/shown_battle.h"
#include "client/city/city.h"
#include "engine/draw/batcher.h"
#include "engine/draw/painter.h"
#include "engine/draw/recording_gpu.h"

namespace qv
{

/// In the thick of it: from the fourth second to the fourteenth.
double battleFrameMs()
{
    constexpr int frames = 10 * battle::stepsPerSecond;
    GameRun run({.drive = true});
    run.playAs("full");
    while (!shownCityView() || !shownCityView()->isLoaded())
        run.step();
    ShownBattle& shown = theStage().scene()->add(create<ShownBattle>(crowdedBattle()));
    RecordingGpu gpu;
    Batcher canvas(gpu);
    const auto frame = [&] {
        run.step();
        gpu.forget();
        canvas.start(1280, 720);
        paintTree(shown, canvas, {theStage().toPixels()});
        canvas.finish();
    };
    while (shown.battle.clock() < 4)
        frame();
    return milliseconds([&] {
               for (int i = 0; i < frames; ++i)
                   frame();
           }) /
           frames;
}

} // namespace qv
