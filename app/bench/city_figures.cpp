// What a frame of the city costs with the graphics driver, in all its threads. Only CityOnScreen knows which
// city that is: the rest plays it with a finger.

#include "app/bench/bench_engine.h"
#include "app/bench/figures.h"
#include "app/bench/stopwatch.h"
#include "app/bench/trial_city.h"
#include "base/error.h"
#include "engine/draw/screen.h"
#include "engine/input/input.h"

#include <cmath>
#include <numbers>

namespace qv
{

namespace
{

/// A full city at its first zoom, at 1280 x 720.
struct CityOnScreen {
    CityOnScreen() { theStage().replaceScene(trialCity()); }
    void step() { engine.step(1.0 / 30); }

    Engine engine{benchSettings()};
};

/// The mean of a frame while a finger leads the map once round an oval, at about 12 pixels a frame.
double scrollingFrameMs(CityOnScreen& city)
{
    constexpr int frames = 90;
    const auto fingerAt = [](int frame) {
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(frame) / frames;
        return theStage().center() + Point{220 * std::sin(angle), 120 * std::cos(angle)};
    };
    theInput().press(0, fingerAt(0));
    const double spent = processMilliseconds([&] {
        for (int frame = 1; frame <= frames; ++frame) {
            theInput().move(0, fingerAt(frame));
            city.step();
            ensure(theScreen().draw(theStage()) || frame < 3, "the city does not scroll");
        }
    });
    theInput().cancel(0);
    return spent / frames;
}

/// After a first round, in which its pictures are read.
double keptFrameMs(CityOnScreen& city)
{
    city.step();
    scrollingFrameMs(city);
    return scrollingFrameMs(city);
}

} // namespace

double cityScrollCpuMs()
{
    CityOnScreen city;
    return keptFrameMs(city);
}

double cityScrollRatio()
{
    CityOnScreen city;
    const double kept = keptFrameMs(city);
    theScreen().keepPictures(false);
    return kept / scrollingFrameMs(city);
}

} // namespace qv
