/*
 * Checks how a design is scaled to a frame, in which order timers call back within a step, and
 * that an engine can end while callbacks still own timers and requests. The strings of notes
 * record the exact order of calls.
 */
#include "engine/net/http_client.h"
#include "engine/scene/timer.h"
#include "tests/engine_fixture.h"

#include <doctest/doctest.h>

#include <string>
#include <vector>

using namespace qv;

TEST_CASE_FIXTURE(EngineFixture, "the design fits by height or by width")
{
    theStage().setFrameSize({2560, 1080});
    // 1080 / 720 gives 1.5 pixels per unit, and 2560 / 1.5 the width of 1706.67.
    CHECK(theStage().pixelsPerUnit() == 1.5f);
    CHECK(scene().height() == doctest::Approx(720));
    CHECK(scene().width() == doctest::Approx(1706.67));
    theStage().setFrameSize({1024, 768});
    theStage().setDesign({1280, 960}, Fit::Width);
    CHECK(scene().size() == Size{1280, 960});
}

TEST_CASE_FIXTURE(EngineFixture, "timers of services keep left-over time and may stop themselves")
{
    std::string notes;
    Timer often = every(0.01, [&] { notes += "o"; });
    Timer once = after(0.025, [&] {
        notes += "1";
        once = after(0, [&] { notes += "2"; });
    });
    // The step covers 0.0333 s: often is due at 0.01, 0.02 and 0.03, once at 0.025. The timer
    // started inside once begins at this very moment, so its 2 waits for the next step.
    engine.step(1.0 / 30);
    CHECK(notes == "oo1o");
    often.stop();
    engine.step(1.0 / 30);
    CHECK(notes == "oo1o2");
    CHECK(!once.running());

    Timer own = every(0, [&] {
        notes += "s";
        own.stop();
        notes += "!";
    });
    wait(1);
    CHECK(notes == "oo1o2s!");
}

TEST_CASE("an engine ends while scenes, timers and requests are alive")
{
    // Each callback shares the Service that holds its own Timer, a cycle that lasts until the
    // callbacks are dropped.
    struct Service { // owned by the callbacks that it ends
        ~Service()
        {
            for (const uint64_t request : requests)
                theHttpClient().cancel(request);
        }
        std::vector<Timer> timers;
        std::vector<uint64_t> requests;
    };
    Timer left;
    std::unique_ptr<Node> held;
    {
        EngineFixture fixture;
        auto service = std::make_shared<Service>();
        for (int i = 0; i < 3; ++i) {
            service->timers.push_back(every(1, [service] {}));
            service->requests.push_back(
                theHttpClient().send({.url = "http://127.0.0.1:1/"}, [service](const HttpAnswer&) {}));
        }
        left = after(1, [] {});
        fixture.scene().every(1, [service] {});
        held = create<Node>();
        held->every(1, [service] {});
        held->setUpdating(true);
    }
    CHECK(!left.running());
}
