/*
 * Enters the scenes of one session and keeps the player records by id. The constructor starts the
 * services, and run() then picks the first scene. Each scene entered here passes through
 * enterScene(), which builds the view, notes it in the session as the running one and gives it to
 * the stage inside a new scene. Battles open no scene here: they are handed to the view that
 * runningView() reads back from that note.
 */
#include "client/runtime/start/app.h"

#include "base/log.h"
#include "base/text.h"
#include "client/runtime/device/screen_fit.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/frame_statistics.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/process.h"
#include "client/runtime/start/restart.h"
#include "client/runtime/start/start_up.h"
#include "client/runtime/start/wiring.h"
#include "engine/scene/stage.h"

namespace qv
{

namespace
{
/// The view last entered.
struct RunningView {
    // Does not own the view: the scene does, and this reads as nullptr once the view is gone.
    Ref<SceneBase> view;
};
} // namespace

MyApp::MyApp()
{
    if (startUp().DEBUG > 1)
        logInfo(concat("server set ", SERVER_ID(), " at ", SERVER_URL(), ", store ", CHANNEL_ID()));
    wiring().startServices();
}

MyApp::~MyApp() = default;

void MyApp::run(const Value& params)
{
    GameEvent::addCustomEventListener(GameEvent::APP_ENTER_FOREGROUND_EVENT,
                                      withSession(appGlobalfunctionOnResume));
    GameEvent::addCustomEventListener(GameEvent::APP_ENTER_BACKGROUND_EVENT,
                                      withSession(appGlobalfunctionOnPause));
    // The record goes first, since VISIT_UID is its key and is cleared on the next line.
    deleteObject(VISIT_UID());
    globals().VISIT_UID.clear();
    // Absent counts as false, so a run without params arrives at the login.
    if (!params["isRestart"].toBool()) {
        enterLoginScene(params);
        return;
    }
    enterQvMainScene();
    deleteObject(UID()); // the main scene loads the player afresh
}

void MyApp::enterLoginScene(const Value& params)
{
    enterScene([&] { return wiring().makeLoginScene(params); });
}

void MyApp::enterQvMainScene(const Value& args)
{
    enterScene([&] { return wiring().makeMainScene(args); });
}

void MyApp::enterQvGuildWelcomeScene(const Value& args)
{
    enterScene([&] { return wiring().makeWelcomeScene(args); });
}

void MyApp::enterQvFightScene(const FightEntry& entry, bool isAuto)
{
    SceneBase* view = runningView();
    if (!view)
        return;
    if (isAuto)
        view->onAutoBattleHandle(entry);
    else
        view->gotoQvFightScene(entry);
}

void MyApp::enterScene(const std::function<std::unique_ptr<SceneBase>()>& make)
{
    // The update scene has already been put on the stage in this step, and another scene would
    // push it out. `make` is not even called then.
    if (theProcess().restarting())
        return;
    fitScreen(); // the window may have another shape by now
    std::unique_ptr<SceneBase> view;
    // The error is only noted here and goes on to the caller; nothing has been replaced yet, so
    // the old scene and the old note stay.
    try {
        view = make();
    } catch (const std::exception& error) {
        startUp().ERROR_REPORT_HEAD = concat(error.what(), "\n"); // explains the errors that follow from it
        throw;
    }
    // Must come before the move into the scene, which leaves `view` empty; the name is read before
    // it for the same reason.
    session().get<RunningView>().view = view;
    auto scene = std::make_unique<Scene>();
    scene->setName(view->getName());
    scene->add(std::move(view));
    if (startUp().frameStatistics)
        scene->add(create<FrameStatistics>(), 1);
    theStage().replaceScene(std::move(scene));
}

void MyApp::setObject(const Value& id, std::shared_ptr<AppObject> object)
{
    // An absent id or an empty object leaves an entry that is already there untouched.
    if (!id.isNone() && object)
        objects_[id.toText()] = std::move(object);
}

std::shared_ptr<AppObject> MyApp::getObject(const Value& id) const
{
    const auto found = objects_.find(id.toText());
    return id.isNone() || found == objects_.end() ? nullptr : found->second;
}

void MyApp::deleteObject(const Value& id) { objects_.erase(id.toText()); }

// Undoes the two listeners of run(); the player records stay.
void MyApp::clear()
{
    GameEvent::removeCustomEventListener(GameEvent::APP_ENTER_FOREGROUND_EVENT);
    GameEvent::removeCustomEventListener(GameEvent::APP_ENTER_BACKGROUND_EVENT);
}

SceneBase* runningView() { return session().get<RunningView>().view.get(); }

NodeRef getRunningScene()
{
    // A view that has gone, or none entered yet in this session, leaves the stage's own scene as
    // the answer.
    if (SceneBase* view = runningView())
        return view;
    return theStage().scene();
}

} // namespace qv
