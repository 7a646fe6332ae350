/*
 * Leads the player from the start to the application. After the health notice, which iOS skips,
 * the main view is built and the version check sent; its answer ends in an alert, in the hand-over
 * or in a hot update. During an update each notice of the updater becomes an UpdateStep, which is
 * shown first and then carried out after a pause or a press of the player. Texts come from the
 * scene's own tables, whose language must be set before the main view is built.
 */
#include "client/entry/update/update_scene.h"

#include "base/codec.h"
#include "base/log.h"
#include "base/text.h"
#include "client/entry/update/update_alert.h"
#include "client/entry/update/version_check.h"
#include "client/kit/layout_format.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session_tables.h"
#include "client/runtime/start/process.h"
#include "client/runtime/start/start_up.h"
#include "client/runtime/text/language_text.h"
#include "client/runtime/values/constants.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite.h"
#include "engine/engine.h"
#include "engine/guard.h"
#include "engine/host/host.h"
#include "engine/net/http_client.h"
#include "engine/store/files.h"
#include "engine/text/label.h"
#include "engine/ui/progress_bar.h"

namespace qv
{

using namespace action;

namespace
{
constexpr int overseas = 4; // the server set that shows no notices

// Each call makes a new one: checkVersion() needs it just to read the local version and drops it,
// startUpdate() keeps it in updater_.
std::unique_ptr<AssetUpdater> makeUpdater()
{
    return std::make_unique<AssetUpdater>("res/project.manifest", startUp().SERVER_STATE_URL, theFiles(),
                                          theHttpClient());
}
} // namespace

UpdateScene::UpdateScene(const Value& params) : params_(params), texts_(tableFiles()) {}
UpdateScene::~UpdateScene() = default;

void UpdateScene::onEnter()
{
    theProcess().renewSession();
    texts_.setLanguage(LANGUAGE());
    if (theHost().platform() == "ios")
        showMainView();
    else
        showHealthNotice();
}

// The handlers of the version request and of the updater both hold `this`, so neither may be left
// running once the scene is gone.
void UpdateScene::onExit()
{
    theHttpClient().cancel(versionRequest_);
    updater_.reset();
}

// --- what the player sees ------------------------------------------------------------------------

void UpdateScene::showHealthNotice()
{
    const bool chinese = LANGUAGE() == "cn" || LANGUAGE() == "tw";
    constexpr Color paper{234, 210, 156}; // of the picture's edges, for screens of another shape
    auto& notice = add(std::make_unique<ColorBox>(paper, size()), 1);
    notice.setPosition(area().center());
    auto& picture = notice.add(std::make_unique<Sprite>(chinese && !startUp().IS_CHECK_PRODUCT_INFO_RETURN
                                                            ? "update2/update_login_alert.jpg"
                                                            : "update2/update_login_alert_en.jpg"));
    // Gives the smaller length over the larger, so at most 1. An 800x600 picture in a 1000x600
    // scene yields 0.8 and 1; the larger one wins, the picture keeps its size and 100 of paper
    // shows on each side.
    const auto fit = [](float a, float b) { return std::min(a, b) / std::max(a, b); };
    picture.setScale(std::max(fit(width(), picture.width()), fit(height(), picture.height())));
    picture.setPosition(notice.area().center());
    // What comes next is read while it stands.
    Node& next = notice.add(std::make_unique<Node>());
    // Hidden, as it is there just to have its picture prepared in small portions, 30 times a
    // second.
    next.setVisible(false);
    next.add(std::make_unique<Sprite>("commonbg/account_bg.png"));
    next.every(1.0 / 30, [&next] { theScreen().prepareWithin(next); });
    // Fading themselves, paper and picture would show a seam.
    Node& dark = notice.add(std::make_unique<ColorBox>(Color{0, 0, 0}, size()));
    dark.setPosition(notice.area().center());
    // The black sheet clears, leaves the notice in view for 2 seconds and closes again, 3.6
    // seconds in all. The main view is built after the notice has gone.
    dark.run(sequence(delay(0.1), fadeOut(1), delay(2), fadeIn(0.5), call([this, &notice] {
                          notice.remove();
                          showMainView();
                      })));
}

void UpdateScene::showMainView()
{
    // Back is claimed and other keys are passed on.
    listen(KeyListener{[this](Key key) {
        if (key == Key::Back)
            onBackKey();
        return key == Key::Back;
    }});
    // A hot update may have brought a broken file. Then the next one must still come through.
    guard("main view", [this] { buildMainView(); });
    // Stands outside the guard, so the check is sent even if the view could not be built. Without
    // PRODUCT_MODE() there is neither check nor update.
    if (PRODUCT_MODE())
        checkVersion();
    else
        handOver();
}

void UpdateScene::buildMainView()
{
    GlobalFun::loadLang(this, "logo");
    layout_ = Layout::loadLayerAuto("update/Layer_Update_View");
    layout_.addTo(*this);
    LayoutFormat::logo(layout_.child("logo"));

    const auto show = [this](std::string_view label, const std::string& words, bool visible) {
        Label& node = layout_.child<Label>(label);
        GlobalLanguageHandle(node, words);
        node.setVisible(visible);
    };
    // The items are text keys; one is drawn at random each time the view is built.
    const Value& hints = texts_.requireConfig("system")["Welcome_Loading"]["value_array"];
    // Switches the four notices together. The welcome hint does not depend on it.
    const bool notices = SERVER_ID() != overseas;
    show("ttf_welcome", text(theRandom().pick(hints.items()).textView()), true);
    show("ttf_desc", text("UPDATE_DESC"), notices);
    show("ttf_publisher", text("UPDATE_PUBLISHET"), notices);
    show("ttf_age", text("UPDATE_AGE_OF_USE"), notices);
    show("ttf_healthy", text("notice_1") + text("notice_2") + text("notice_3") + text("notice_4"), notices);
    showProgress(0);
}

void UpdateScene::showProgress(int percent)
{
    layout_.child<ProgressBar>("bar").setPercent(static_cast<float>(percent));
    GlobalLanguageHandle(layout_.child<Label>("ttf_progress"), concat(percent, "%"), {.alt = true});
}

void UpdateScene::showStatus(std::string_view key)
{
    GlobalLanguageHandle(layout_.child<Label>("ttf_status"), text(key));
}

// --- version check ---------------------------------------------------------------------------------

void UpdateScene::checkVersion()
{
    // Has to come before the address is built, because versionCheckAddress() puts the IMEI into
    // it. On a desktop host it may stay empty.
    if (IMEI().empty() && !theHost().isDesktop())
        startUp().IMEI = theHost().deviceId();
    const std::string address = versionCheckAddress(makeUpdater()->localVersion());
    if (theHost().isDesktop())
        logInfo(concat("version check: ", address));
    // The id is kept so that onExit() can cancel the request.
    versionRequest_ =
        theHttpClient().send({.url = address}, [this](const HttpAnswer& answer) { onVersionAnswer(answer); });
}

void UpdateScene::onVersionAnswer(const HttpAnswer& answer)
{
    StartUp& start = startUp();
    // One https address of the two is enough. From then on an answer that names a plain http
    // server is read as NoConnection, and the player is asked to try again.
    const bool secure =
        start.SERVER_STATE_URL.starts_with("https:") || start.SERVER_URL.starts_with("https:");
    const VersionAnswer version = readVersionAnswer(answer, secure);
    switch (version.kind) {
    case VersionAnswer::Kind::NoConnection:
        askToTryAgain([this] { checkVersion(); });
        break;
    case VersionAnswer::Kind::NewPackage:
        // Either button ends the application; the sure button opens the address first. The url is
        // copied, since `version` is gone by the time of the press.
        ask("UPDATE_NEW_VERSION_FOUND", "UPDATE_NEW_VERSION_TO_DOWNLOAS", "UPDATE_CONFIRM", "UPDATE_CANCEL",
            [url = version.url] {
                theHost().openAddress(url);
                theHost().endApplication();
            });
        break;
    case VersionAnswer::Kind::Maintenance:
        showMaintenance(version.left);
        break;
    case VersionAnswer::Kind::OtherServer:
        start.SERVER_URL = version.url + "/";
        start.LOG_URL = version.url + "/HttpController/dotLog";
        handOver();
        break;
    case VersionAnswer::Kind::Start:
        showProgress(100);
        handOver();
        break;
    case VersionAnswer::Kind::HotUpdate:
        startUpdate();
        break;
    }
}

// --- hot update --------------------------------------------------------------------------------------

void UpdateScene::startUpdate()
{
    // Replaces the updater of an earlier try. That is never done from within the updater's own
    // callback, because goOn() runs from a timer or a button.
    updater_ = makeUpdater();
    versionBefore_ = updater_->localVersion();
    versionAfter_ = updater_->remoteVersion();
    // The remote version may not be known yet, so this entry can carry an empty "after_version".
    postLog("start");
    updater_->start([this](const UpdateNotice& notice) {
        // Read again at each notice, so that the "end" entry names the version the server really
        // offered.
        versionAfter_ = updater_->remoteVersion();
        // The new looks are loaded before the step is carried out, since a finished update leads
        // to the hand-over.
        if (notice.kind == UpdateNotice::Kind::Finished)
            theEngine().reloadLooks();
        onUpdateStep(steps_.after(notice));
    });
}

void UpdateScene::onUpdateStep(const UpdateStep& step)
{
    showStatus(step.status);
    if (step.percent)
        showProgress(*step.percent);
    // Also logged when the updater found everything up to date, as that gives the same step.
    if (step.next == UpdateStep::Next::HandOver)
        postLog("end");
    // Takes a copy of `next`, because `step` is a reference that does not last until the timer or
    // the press.
    const auto next = [this, next = step.next] { goOn(next); };
    // A step with GoOn that asks nothing ends here, and the scene waits for the next notice.
    if (step.askPlayer)
        askToTryAgain(next, step.isFull);
    else if (step.next != UpdateStep::Next::GoOn)
        after(step.wait, next);
}

// StartAnew begins with a new updater and reads the manifest again; AskForFiles keeps the present
// one and what it knows.
void UpdateScene::goOn(UpdateStep::Next next)
{
    if (next == UpdateStep::Next::StartAnew)
        startUpdate();
    else if (next == UpdateStep::Next::AskForFiles)
        updater_->retry();
    else if (next == UpdateStep::Next::HandOver)
        handOver();
}

void UpdateScene::handOver() { theProcess().handOver(params_); }

// --- alerts ------------------------------------------------------------------------------------------

void UpdateScene::ask(std::string_view title, std::string_view message, std::string_view sure,
                      std::string_view cancel, std::function<void()> onSure)
{
    // One alert at most stands at a time. A refusal ends the application, whatever was asked.
    NodeTool::remove(alert_);
    alert_ = add(create<UpdateAlert>(UpdateAlert::Options{
                     .title = text(title),
                     .msg = text(message),
                     .sure = text(sure),
                     .cancel = text(cancel),
                     .onSure = std::move(onSure),
                     .onCancel = [] { theHost().endApplication(); },
                 }),
                 100);
}

// A full device changes title and message; the buttons stay the same.
void UpdateScene::askToTryAgain(std::function<void()> retry, bool isFull)
{
    ask(isFull ? "UPDATE_NO_ROOM_TITLE" : "UPDATE_NOT_NETWORK",
        isFull ? "UPDATE_NO_ROOM" : "UPDATE_CONNECT_ERROR", "UPDATE_RECONNECT", "UPDATE_EXIT",
        [this, retry = std::move(retry)] {
            NodeTool::remove(alert_);
            retry();
        });
}

void UpdateScene::showMaintenance(int64_t secondsLeft)
{
    // The message is left empty because show() fills it at once. The button restarts the process,
    // which brings a new version check.
    ask("UPDATE_RECONNECT_RETRY_TIME_TITLE", "", "UPDATE_RECONNECT_RETRY_BTN", "",
        [] { theProcess().restart(Value::map()); });
    // Keeps the end and not a counter, so late ticks do not add up. With 120 seconds left, a tick
    // 30 seconds later shows 90 however many came between.
    const auto show = [this, end = theClock().deviceTime() + secondsLeft] {
        alert_->setMessage(maintenanceMessage(end - theClock().deviceTime(), texts_));
    };
    show();
    // The timer hangs on the alert and so does not outlive the message it writes.
    alert_->every(1, show);
}

// --- leaving -------------------------------------------------------------------------------------------

void UpdateScene::onBackKey()
{
    const int64_t now = theClock().deviceTime();
    // Two presses within a second leave the application. After one at 100, another at 101 ends it,
    // while one at 102 shows the tip again and counts anew from there.
    if (now <= backKeyAt_ + 1)
        theHost().endApplication();
    else
        showLeaveTip();
    backKeyAt_ = now;
}

void UpdateScene::showLeaveTip()
{
    // A tip that still stands is used again, and just its time starts over.
    if (!leaveTip_) {
        auto& tip = add(std::make_unique<Sprite>("update_tip_bg.png"), Layer::aboveDialogs);
        auto& words = tip.add(std::make_unique<Label>("", 20));
        GlobalLanguageHandle(words, text("UPDATE_LEAVE"));
        // The words must be set by now, as their width decides: 230 wide gives 250, and short ones
        // get the least width of 200.
        tip.setSize(std::max(200.f, words.width() + 20), 60);
        words.setPosition(tip.area().center());
        tip.setPosition(width() / 2, 0.13f * height());
        tip.run(moveBy(0.2, {0, 50}));
        leaveTip_ = tip;
    }
    constexpr int fading = 1;
    // Stops the earlier countdown, which would otherwise remove the tip too soon. The upward move
    // runs without this tag and goes on. The opacity is reset because the tip may be half faded.
    leaveTip_->stopActionsByTag(fading);
    leaveTip_->setOpacity(255);
    leaveTip_->run(sequence(delay(2), fadeOut(0.2), removeSelf()), fading);
}

// --- log -------------------------------------------------------------------------------------------------

void UpdateScene::postLog(std::string_view kind)
{
    const Value data = Value::map({{"after_version", versionAfter_},
                                   {"before_version", versionBefore_},
                                   {"event_type", kind},
                                   {"imei", IMEI()},
                                   {"interval", 0}});
    // Nobody waits for the answer, so a silent log server holds up no update. The handler keeps
    // nothing of the scene, and onExit() does not cancel this request.
    theHttpClient().send(
        {.url = startUp().LOG_URL, .body = concat("logType=update&data=", urlEncode(writeJson(data)))},
        [](const HttpAnswer&) {});
}

} // namespace qv
