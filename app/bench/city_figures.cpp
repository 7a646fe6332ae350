// What the city of the sample player "full" costs, at 1280 x 720 and with the stand-in server in the process.

#include "app/bench/figures.h"
#include "app/bench/stopwatch.h"
#include "app/driver/driver.h"
#include "app/game_run.h"
#include "base/error.h"
#include "base/text.h"
#include "client/city/city.h"
#include "engine/draw/batcher.h"
#include "engine/draw/painter.h"
#include "engine/draw/recording_gpu.h"
#include "engine/draw/screen.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"

#include <cmath>
#include <fstream>
#include <numbers>

#include <unistd.h>

namespace qv
{

namespace
{

constexpr int framesOfARound = 90, stepsPerSecond = 30;

class CityRun
{
public:
    /// Logged in; the city is not loaded yet.
    CityRun()
    {
        run_.playAs("full");
        while (!ownCityView())
            step();
    }

    void step()
    {
        ensure(theClock().now() < 3600, "the game does not go on");
        run_.step();
    }
    void frame()
    {
        step();
        theScreen().draw(theStage());
    }
    void awaitCity()
    {
        do
            frame();
        while (!shownCityView() || !shownCityView()->isLoaded());
    }
    /// With nothing in front of it.
    void settle()
    {
        awaitCity();
        do
            run_.wait(2);
        while (player_.order("tap btn_close")["ok"].toBool());
    }

    /// A finger leads the map once round an oval, at about 12 pixels a frame.
    void scroll(const std::function<void()>& makeFrame)
    {
        const auto fingerAt = [](int frame) {
            const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(frame) / framesOfARound;
            return theStage().center() + Point{220 * std::sin(angle), 120 * std::cos(angle)};
        };
        const Point before = mapPlace();
        theInput().press(0, fingerAt(0));
        for (int frame = 1; frame <= framesOfARound; ++frame) {
            theInput().move(0, fingerAt(frame));
            makeFrame();
            ensure(frame != framesOfARound / 4 || mapPlace() != before, "the city does not scroll");
        }
        theInput().cancel(0);
    }
    /// In all threads, those of the graphics driver among them; after a round in which its pictures are read.
    double scrollingFrameMs()
    {
        const auto round = [this] { scroll([this] { frame(); }); };
        round();
        return processMilliseconds(round) / framesOfARound;
    }
    /// Likewise, while nobody touches it.
    double standingFrameMs()
    {
        const auto second = [this] {
            for (int i = 0; i < stepsPerSecond; ++i)
                frame();
        };
        second();
        return processMilliseconds([&] {
                   for (int i = 0; i < 5; ++i)
                       second();
               }) /
               (5 * stepsPerSecond);
    }
    void open(std::string_view sample)
    {
        const Value opened = player_.order(concat("open ", sample));
        ensure(opened["ok"].toBool(), opened["error"].toText());
        run_.wait(1);
    }
    void zoom(int notches)
    {
        player_.order(concat("wheel 640 360 ", notches));
        for (int i = 0; i < 20; ++i)
            frame();
    }

private:
    static Point mapPlace() { return ownMap()->childByName("map")->children().front()->position(); }

    GameRun run_{{.drive = true}};
    Driver player_{run_};
};

double residentMb()
{
    double size = 0, pages = 0;
    std::ifstream("/proc/self/statm") >> size >> pages;
    return pages * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

} // namespace

double cityScrollCpuMs()
{
    CityRun city;
    city.settle();
    return city.scrollingFrameMs();
}

double cityScrollRatio()
{
    CityRun city;
    city.settle();
    const double kept = city.scrollingFrameMs();
    theScreen().keepPictures(false);
    return kept / city.scrollingFrameMs();
}

/// A scrolling frame up to where the graphics driver takes over.
double cityStepMs()
{
    CityRun city;
    city.settle();
    RecordingGpu gpu;
    Batcher canvas(gpu);
    const auto frame = [&] {
        city.step();
        gpu.forget();
        canvas.start(1280, 720, {.keepsMaps = true});
        paintTree(*theStage().scene(), canvas, {theStage().toPixels()});
        canvas.finish();
    };
    city.scroll(frame);
    return milliseconds([&] { city.scroll(frame); }) / framesOfARound;
}

/// Of a core, in a minute of a city that just stands there.
double cityMinuteS()
{
    CityRun city;
    city.settle();
    return city.standingFrameMs() * 60 * stepsPerSecond / 1000;
}

/// With a large window over the city, in which soldiers move.
double windowFrameMs()
{
    CityRun city;
    city.settle();
    city.open("barracks_army_full");
    return city.standingFrameMs();
}

/// From the login until the loading screen lets the city be seen.
double cityLoadMs()
{
    CityRun city;
    return processMilliseconds([&] { city.awaitCity(); });
}

/// The most at any zoom, after 20 visits.
double clientMemoryMb()
{
    constexpr int firstResident = 1001;
    CityRun city;
    city.settle();
    for (int i = 0; i < 20; ++i) {
        visit(firstResident + 3 * i);
        city.awaitCity();
        ensure(isInVisitCity(), "a visit did not begin");
        onGoHome();
        city.frame();
    }
    double most = 0;
    for (const int notches : {-20, 3, 3, 20}) {
        city.zoom(notches);
        city.scroll([&] { city.frame(); });
        most = std::max(most, residentMb());
    }
    return most;
}

} // namespace qv
