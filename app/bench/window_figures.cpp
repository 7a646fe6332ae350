// How long a player waits for a window, at 1280 x 720 and with the stand-in server in the process.

#include "app/bench/figures.h"
#include "app/bench/stopwatch.h"
#include "app/game_run.h"
#include "app/samples/sample.h"
#include "base/error.h"
#include "base/text.h"
#include "engine/draw/screen.h"
#include "engine/scene/stage.h"

#include <algorithm>
#include <cstdio>

namespace qv
{

namespace
{

/// The city and the battle load behind a screen of their own.
bool isWindow(const Sample& sample)
{
    return std::ranges::none_of(std::array{"client/city/", "client/battle/", "client/formation/"},
                                [&](const char* folder) { return sample.file.starts_with(folder); });
}

/// From the step that opens it to the end of the first frame that shows it.
double openingMs(GameRun& run, const Sample& sample)
{
    SampleShow& show = run.samples();
    double spent = milliseconds([&] { show.show(sample); });
    int steps = 0;
    const auto step = [&] {
        ensure(++steps < 1000, concat("the sample ", sample.name, " does not open"));
        run.step();
    };
    while (show.isWaiting()) { // its player logs in; the last of these steps opens it
        theScreen().draw(theStage());
        spent = milliseconds(step);
    }
    while (show.added().empty())
        spent += milliseconds(step);
    return spent + milliseconds([] { theScreen().draw(theStage()); });
}

} // namespace

double windowOpenMs()
{
    GameRun run({.drive = true});
    double slowest = 0;
    std::string name;
    auto samples = allSamples();
    std::ranges::stable_sort(samples, {}, &Sample::player); // those for anybody first, in the grown city
    for (const Sample* sample : samples) {
        if (!isWindow(*sample))
            continue;
        if (const double spent = openingMs(run, *sample); spent > slowest) {
            slowest = spent;
            name = sample->name;
        }
        run.samples().close();
        run.wait(1); // its pictures go, so the next one reads its own from the disk
    }
    ensure(slowest > 0, "there are no samples in this program");
    std::fputs(concat("the slowest window is ", name, "\n").c_str(), stderr);
    return slowest;
}

} // namespace qv
