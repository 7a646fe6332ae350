#pragma once

#include "base/log.h"
#include "base/places.h"
#include "engine/engine.h"
#include "engine/engine_settings.h"
#include "engine/host/recording_host.h"
#include "engine/scene/stage.h"
#include "engine/store/credential_store.h"
#include "tests/temp_folder.h"

#include <doctest/doctest.h>

#include <string>
#include <utility>

namespace qv
{

/// An engine without a window, with an empty running scene, that keeps what it stores in memory:
///     TEST_CASE_FIXTURE(EngineFixture, "a dialog closes itself") { scene().add(create<Dialog>()); wait(1); }
/// An error that no one took from the log fails the test. The scene dies after the test's own variables: what
/// it still needs then must not be one of them.
class EngineFixture
{
public:
    /// `pictures`: where the made pictures lie.
    explicit EngineFixture(Size frame = {1280, 720}, const std::filesystem::path& pictures = artFolder())
        : engine(settings(frame, pictures))
    {
        takeLoggedErrors();
        theStage().replaceScene(create<Scene>());
        engine.step(0);
    }
    ~EngineFixture() { CHECK(takeLoggedErrors() == std::vector<std::string>{}); }

    Scene& scene() { return *theStage().scene(); }
    /// Lets time pass, in steps of 1/30 s unless told otherwise.
    void wait(double seconds, double step = 1.0 / 30)
    {
        for (double end = theClock().now() + seconds; theClock().now() < end - step / 2;)
            engine.step(step);
    }

private:
    EngineSettings settings(Size frame, const std::filesystem::path& pictures)
    {
        EngineSettings made;
        made.roots = {dataFolder(), pictures, home_.path()};
        made.host = std::make_unique<RecordingHost>();
        made.credentials = std::make_unique<MemoryCredentials>();
        made.frame = frame;
        return made;
    }
    TempFolder home_;

public:
    Engine engine;
};

} // namespace qv
