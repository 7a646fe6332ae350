#pragma once

#include "base/clock.h"
#include "base/random.h"
#include "base/result.h"

#include <functional>
#include <memory>
#include <string>

namespace qv
{

struct EngineSettings;

/// The platform, made once in main, in each driven run, or in a test; the functions theStage(), theStore()
/// ... reach its parts while it lives.
class Engine
{
public:
    explicit Engine(EngineSettings settings);
    ~Engine();

    /// One step of the game, in this order: input; figures and timelines; answers and finished loads; timers;
    /// actions; updates; destruction and change of scene.
    void step(double seconds);
    /// Draws the running scene and shows it in the window.
    void draw();
    /// The running scene as PNG.
    Result<void> savePicture(const std::string& file);
    /// A hot update brought new files: reads pictures and theme anew.
    void reloadLooks();
    /// Runs in each step, after input: how the built-in server gets its turn.
    void onPoll(std::function<void()> poll);

    /// The window's loop: takes its events, steps 30 times a second, draws; returns when the application
    /// ends.
    void runWindow();
    /// While a screen of the host application covers the game: its clock stands, and nothing arrives but what
    /// the host application answers.
    void setStopped(bool stopped);
    /// Destroys the running scene at once, between steps, and leaves none: for owners of what its nodes use.
    void endScene();
    /// The application is to end after this step.
    void end();
    bool ended() const;

    /// Notices of the platform; the window and the driver raise them.
    std::function<void()> onBackground;
    std::function<void()> onForeground;

private:
    struct State;
    std::unique_ptr<State> state_;
};

Engine& theEngine();
Clock& theClock();
Random& theRandom();

} // namespace qv
