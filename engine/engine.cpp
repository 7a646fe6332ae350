/*
 * Builds the engine's parts, moves them on step by step and gives the rest of the program access
 * to them through free functions such as theStage(). Those work through one global pointer, which
 * is set for the life of the single Engine. step() advances the clock, then answers, timers and
 * actions, and changes scenes only at its end. runWindow() takes the window's events, makes up the
 * steps that are due and draws once, in each round until the engine is ended.
 */
#include "engine/engine.h"

#include "engine/audio/audio.h"
#include "engine/audio/sound_card.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/engine_settings.h"
#include "engine/guard.h"
#include "engine/host/host.h"
#include "engine/input/input.h"
#include "engine/layout/pieces.h"
#include "engine/net/http_client.h"
#include "engine/scene/action_runner.h"
#include "engine/scene/stage.h"
#include "engine/scene/timer.h"
#include "engine/scene/timer_queue.h"
#include "engine/store/credential_store.h"
#include "engine/store/key_value_store.h"
#include "engine/store/update_manifest.h"
#include "engine/ui/theme.h"

#include <chrono>
#include <optional>
#include <thread>
#include <utility>

namespace qv
{

namespace
{

/// In the order in which they may need each other: the last one dies first.
struct Parts {
    // Members are built in the order of their declaration, not of this list: `files` must stay
    // above `audio`, which gets it here. Without a window no sound card is opened.
    Parts(Engine& engine, EngineSettings& settings)
        : engine(engine),
          clock(settings.deviceTime),
          random(settings.seed),
          files(std::move(settings.roots)),
          store(settings.storeFile),
          credentials(std::move(settings.credentials)),
          host(std::move(settings.host)),
          audio(files, settings.window ? SoundCard::open() : nullptr),
          screen(settings.frame, settings.window)
    {
        stage.setFrameSize(settings.frame);
    }

    Engine& engine;
    Clock clock;
    TimerQueue timers;
    Random random;
    Files files;
    KeyValueStore store;
    std::unique_ptr<CredentialStore> credentials;
    std::unique_ptr<Host> host;
    Audio audio;
    HttpClient http;
    Screen screen;
    Pictures pictures;
    std::optional<Theme> theme; // read when first asked for
    LayoutFiles layouts;
    ActionRunner actions;
    Input input;
    Stage stage;

    std::function<void()> poll;
    bool stepping = false;
    bool ended = false;
    // While this is set, a step moves only the device's time and polls the host; timers, actions
    // and scenes stand still.
    bool stopped = false;
};

// Set by the constructor once all parts exist and cleared by the destructor after the last is
// gone.
Parts* current = nullptr;

Parts& parts()
{
    ensure(current, "there is no engine");
    return *current;
}

} // namespace

struct Engine::State : Parts {
    using Parts::Parts;
};

Engine::Engine(EngineSettings settings)
{
    ensure(!current, "there is an engine already");
    ensure(settings.host && settings.credentials, "an engine needs a host and a store for passwords");
    state_ = std::make_unique<State>(*this, settings);
    // Gets the files handed over, because theFiles() does not work before the next line.
    dropDamagedUpdate(state_->files);
    current = state_.get();
    // A window without a card means that none could be opened, so the audio is told the same as
    // when a card is pulled out.
    if (settings.window && !state_->audio.hasCard())
        state_->audio.cardGone();
}

Engine::~Engine()
{
    // Nodes and callbacks go while everything that they may use is still there.
    endScene();
    state_->timers.clear();
    // The pointer is cleared only after this, so parts can still reach each other through the free
    // functions while they are destroyed.
    state_.reset();
    current = nullptr;
}

void Engine::endScene()
{
    Parts& p = *state_;
    p.stage.exitScene();
    // A scene that was still waiting for its turn is dropped without being entered.
    p.stage.next_.reset();
    p.actions.sweep();
    p.stage.destroyRemoved();
}

void Engine::step(double seconds)
{
    Parts& p = *state_;
    // Callbacks run inside a step, and one that called step() would run timers and actions in the
    // midst of their own round.
    ensure(!p.stepping, "a step began within a step");
    p.stepping = true;
    if (p.stopped) {
        p.clock.setDeviceTime(p.clock.deviceTimeExact() + seconds);
        guard("answer", [&p] { p.host->poll(); });
        p.stepping = false;
        return;
    }
    // First, so that everything below sees the same new time.
    p.clock.advance(seconds);
    p.actions.stepPlayers(seconds);
    if (p.poll)
        guard("poll", p.poll);
    guard("answer", [&p] { p.http.poll(p.clock.now()); });
    guard("answer", [&p] { p.host->poll(); });
    guard("answer", [&p] { p.credentials->poll(); });
    p.timers.run(p.clock.now());
    p.actions.stepActions(p.clock.now(), seconds);
    p.actions.callUpdates(seconds);
    if (!p.input.touched()) // what is pressed stays lit
        p.input.hover().step();
    p.audio.poll();
    // Settled before the cleanup: if no scene waits now, one that the cleanup asks for is left to
    // the next step.
    const bool changesScene = p.stage.next_ != nullptr;
    if (changesScene)
        p.stage.exitScene();
    p.actions.sweep();
    p.stage.destroyRemoved();
    // The new scene enters after the old one's actions and nodes were cleared away, so the two do
    // not mix.
    if (changesScene)
        p.stage.enterNextScene();
    p.stepping = false;
}

void Engine::draw() { state_->screen.draw(state_->stage); }

Result<void> Engine::savePicture(const std::string& file)
{
    return state_->screen.savePicture(state_->stage, file);
}

void Engine::runWindow()
{
    using SteadyClock = std::chrono::steady_clock;
    constexpr std::chrono::nanoseconds stepLength = std::chrono::nanoseconds(std::chrono::seconds(1)) / 30;
    // More steps than that, before what was touched meanwhile is heard, would make each tap a long press.
    constexpr std::chrono::milliseconds longestDelay(200);

    Parts& p = *state_;
    // `due` is when the next step should happen. It follows the steady clock, so setting the
    // system's clock changes the device time below but not the pace.
    for (auto due = SteadyClock::now(); !p.ended;) {
        std::this_thread::sleep_until(due);
        const auto now = SteadyClock::now();
        // After a stall of 500 ms `due` moves up to 200 ms ago, and the loop below makes 7 steps
        // instead of about 15.
        due = std::max(due, now - longestDelay); // on a slow machine the game goes slower, and does not race
        const std::chrono::duration<double> unixTime = std::chrono::system_clock::now().time_since_epoch();
        p.clock.setDeviceTime(unixTime.count());
        // Before the steps, so that they already work with the newest input.
        p.screen.takeEvents();
        for (; due <= now && !p.ended; due += stepLength)
            step(1.0 / 30);
        draw();
    }
}

void Engine::reloadLooks()
{
    // Only dropped; theTheme() reads it anew when next asked. References that it gave out before
    // end here.
    state_->theme.reset();
    state_->layouts.forget();
    state_->pictures.reload();
}

void Engine::onPoll(std::function<void()> poll) { state_->poll = std::move(poll); }

void Engine::setStopped(bool stopped) { state_->stopped = stopped; }

void Engine::end() { state_->ended = true; }

bool Engine::ended() const { return state_->ended; }

Engine& theEngine() { return parts().engine; }
Clock& theClock() { return parts().clock; }
Random& theRandom() { return parts().random; }
Files& theFiles() { return parts().files; }
KeyValueStore& theStore() { return parts().store; }
CredentialStore& theCredentials() { return *parts().credentials; }
Host& theHost() { return *parts().host; }
Audio& theAudio() { return parts().audio; }
HttpClient& theHttpClient() { return parts().http; }
ActionRunner& theActionRunner() { return parts().actions; }
Screen& theScreen() { return parts().screen; }
Input& theInput() { return parts().input; }
Stage& theStage() { return parts().stage; }

Pictures& thePictures()
{
    theTheme(); // its sheets are there for everybody
    return parts().pictures;
}

LayoutFiles& theLayoutFiles() { return parts().layouts; }

Theme& theTheme()
{
    std::optional<Theme>& theme = parts().theme;
    if (!theme) {
        // readTheme() comes back here through thePictures(). The empty theme that is already in
        // place ends that circle, which would otherwise never close.
        theme.emplace(); // it asks for pictures while it is read
        theme = readTheme();
    }
    return *theme;
}

// --- timers of services ------------------------------------------------------------------------

Timer every(double seconds, std::function<void()> callback)
{
    // The queue owns the callback; the Timer holds just its number and needs no engine to exist.
    return Timer(parts().timers.add(seconds, true, std::move(callback)));
}

Timer after(double seconds, std::function<void()> callback)
{
    return Timer(parts().timers.add(seconds, false, std::move(callback)));
}

// A timer may outlive the engine.

void Timer::stop()
{
    if (current && number_)
        current->timers.stop(number_);
    // Zero stands for no timer, so a second stop() does nothing.
    number_ = 0;
}

// Once the engine is gone no timer counts as running.
bool Timer::running() const { return current && current->timers.has(number_); }

} // namespace qv
