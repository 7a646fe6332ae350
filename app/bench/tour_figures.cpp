// Whether the game jerks: a tour through start, login, city, 30 windows and a battle of 160.

#include "app/bench/figures.h"
#include "app/bench/stopwatch.h"
#include "app/driver/driver.h"
#include "app/game_run.h"
#include "app/samples/sample.h"
#include "base/text.h"
#include "client/battle/view/shown_battle.h"
#include "client/city/city.h"
#include "engine/draw/screen.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"

#include <cmath>
#include <cstdio>

namespace qv
{

namespace
{

constexpr double tooLong = 50; // ms

// Plays the game frame by frame and counts the frames that take too long. The longer moves go
// through frame(), so the numbers it prints run on through the whole tour.
class Tour
{
public:
    void frame(std::string_view place)
    {
        double own = 0;
        const auto makeFrame = [&] {
            run.step();
            theScreen().draw(theStage());
        };
        const double all = processMilliseconds([&] { own = milliseconds(makeFrame); });
        // What other threads spent is halved, as if two of them shared it evenly: 30 ms here and
        // 50 ms in the whole process count as 40 ms.
        const double spent = own + (all - own) / 2; // two threads draw
        ++frames;
        if (spent <= tooLong)
            return;
        ++slow;
        std::fputs(concat(place, ", frame ", frames, ": ", std::lround(spent), " ms\n").c_str(), stderr);
    }
    void stay(std::string_view place, int count)
    {
        for (int i = 0; i < count; ++i)
            frame(place);
    }
    void scroll(Point way)
    {
        constexpr int steps = 60;
        // The drag is centred on the screen: it starts half the way before the centre and ends
        // half the way after it.
        const Point start = theStage().center() - way * 0.5f;
        theInput().press(0, start);
        for (int i = 1; i <= steps; ++i) {
            theInput().move(0, start + way * (static_cast<float>(i) / steps));
            frame("scrolling");
        }
        theInput().cancel(0);
    }
    void zoom(int notches)
    {
        player.order(concat("wheel 640 360 ", notches));
        stay("zooming", 30);
    }
    void open(const Sample& window)
    {
        SampleShow& show = run.samples();
        show.show(window);
        // These steps are neither drawn, timed nor counted, so a login cannot appear as a slow
        // frame.
        while (show.isWaiting()) // for the login of its player
            run.step();
        stay(window.name, 45);
        show.close();
        stay("city", 5);
    }

    // Declared before the driver, which is built from it.
    GameRun run{{.drive = true}};
    Driver player{run};
    int frames = 0, slow = 0;
};

/// So many from all features, for players that are in the city by now.
std::vector<const Sample*> someWindows(size_t count)
{
    std::vector<const Sample*> all = allSamples(), some;
    std::erase_if(all, [](const Sample* one) {
        return !one->player.empty() || one->file.starts_with("client/city/") ||
               one->file.starts_with("client/battle/");
    });
    // Picks at even distances over the whole list: 30 out of 100 gives 0, 3, 6 and so on to 96.
    // With fewer samples than asked for, some come twice.
    for (size_t i = 0; i < count; ++i)
        some.push_back(all[i * all.size() / count]);
    return some;
}

} // namespace

/// Of 3,000 frames.
double tourSlowFrames()
{
    Tour tour;
    tour.run.step();
    theScreen().draw(theStage()); // opens the graphics, before there is anything that could jerk
    tour.stay("start", 200);
    tour.run.playAs("full");
    // There may be no city view at first, so each check tests for one before asking whether it has
    // loaded.
    do
        tour.frame("loading");
    while (!shownCityView() || !shownCityView()->isLoaded());
    tour.stay("city", 150);
    // The notches add up to zero, and so do the vertical drags of 50 per notch; the horizontal
    // drag is 500 each time.
    for (const int notches : {-6, 6, 6, -6}) {
        tour.scroll({500, static_cast<float>(50 * notches)});
        tour.zoom(notches);
    }
    for (const Sample* window : someWindows(30))
        tour.open(*window);
    ShownBattle& battle = theStage().scene()->add(create<ShownBattle>(crowdedBattle()));
    // Ends by the battle's own clock, not after a fixed number of frames.
    while (battle.battle.clock() < 20)
        tour.frame("battle");
    return tour.slow;
}

} // namespace qv
