#include "client/runtime/start/process.h"

#include "client/runtime/device/screen_fit.h"
#include "client/runtime/errors/error_reports.h"
#include "client/runtime/errors/error_trap.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/session.h"
#include "client/runtime/session/session_tables.h"
#include "client/runtime/start/app.h"
#include "client/runtime/start/start_up.h"
#include "client/runtime/start/wiring.h"
#include "engine/audio/audio.h"
#include "engine/engine.h"
#include "engine/guard.h"
#include "engine/host/host.h"
#include "engine/scene/stage.h"

namespace qv
{

namespace
{
Process* current = nullptr;
}

struct Process::State {
    Wiring wiring;
    StartUp startUp;
    ErrorReports errorReports;
    std::unique_ptr<Session> owned;
    Session* session = nullptr; // stays in place while the services of an ending session still ask for it
    std::unique_ptr<MyApp> app; // its player records may use services, so it goes before the session
    bool restarting = false;

    void endSession()
    {
        app.reset();
        owned.reset();
        session = nullptr;
    }
    void beginSession()
    {
        owned = std::make_unique<Session>();
        session = owned.get();
        session->get<SessionTables>();
    }
};

Process& theProcess()
{
    ensure(current, "there is no process");
    return *current;
}

Session& session() { return theProcess().session(); }
MyApp* app() { return theProcess().app(); }
const Wiring& wiring() { return theProcess().wiring(); }
StartUp& startUp() { return theProcess().startUp(); }

Process::Process(const Wiring& wiring) : state_(std::make_unique<State>(wiring))
{
    current = this;
    state_->startUp.GAME_VERSION = theHost().appVersion();
    setErrorTrap(onUncaughtError);
    theEngine().onBackground = [] {
        theAudio().setAway(true);
        GameEvent::dispatchEvent(GameEvent::APP_ENTER_BACKGROUND_EVENT);
    };
    theEngine().onForeground = [] {
        theEngine().setStopped(false); // a store's screen may have gone without a reply
        theAudio().setAway(false);
        GameEvent::dispatchEvent(GameEvent::APP_ENTER_FOREGROUND_EVENT);
    };
    state_->beginSession();
}

Process::~Process()
{
    theEngine().endScene(); // its views use the session until they are gone
    state_->endSession();
    theEngine().onBackground = nullptr;
    theEngine().onForeground = nullptr;
    setErrorTrap(nullptr);
    current = nullptr;
}

void Process::start()
{
    if (PRODUCT_MODE())
        restart({});
    else
        handOver({});
}

void Process::restart(const Value& params)
{
    fitScreen(); // the main scene has a measure of its own
    theStage().replaceScene(wiring().makeUpdateScene(params));
    state_->restarting = true;
}

bool Process::restarting() const { return state_->restarting; }

void Process::renewSession()
{
    state_->restarting = false;
    state_->endSession();
    state_->beginSession();
}

void Process::handOver(const Value& params)
{
    // The login has ended with the old session, so no restart arrives anywhere else than at the login.
    Value forApp = params;
    if (forApp.isMap())
        forApp.set("isRestart", false);
    state_->app = std::make_unique<MyApp>();
    state_->app->run(forApp);
}

Session& Process::session()
{
    ensure(state_->session, "there is no session");
    return *state_->session;
}

MyApp* Process::app() { return state_->app.get(); }
const Wiring& Process::wiring() const { return state_->wiring; }
StartUp& Process::startUp() { return state_->startUp; }
ErrorReports& Process::errorReports() { return state_->errorReports; }

} // namespace qv
