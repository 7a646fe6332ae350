#include "app/game_run.h"

#include "app/better_pictures.h"
#include "app/gallery/gallery_bar.h"
#include "app/gallery/gallery_scene.h"
#include "app/samples/sample.h"
#include "base/error.h"
#include "base/log.h"
#include "base/places.h"
#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_account.h"
#include "client/entry/game_wiring.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"
#include "client/runtime/start/start_up.h"
#include "client/tables/config_help.h"
#include "engine/draw/bitmap.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite.h"
#include "engine/engine_settings.h"
#include "engine/host/desktop_host.h"
#include "engine/host/keyring.h"
#include "engine/host/recording_host.h"
#include "engine/net/http_client.h"
#include "engine/store/credential_store.h"
#include "engine/store/key_value_store.h"
#include "engine/store/password_hash.h"
#include "server/stand_in.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>

namespace qv
{

namespace
{

namespace fs = std::filesystem;

constexpr const char* appVersion = "1.0.0";
/// Driven runs begin on Monday, 5 January 2026, at 12:00 UTC.
constexpr double drivenStart = 1767614400;
/// Real seconds without any news for which a step waits for an answer that the server does not hold back.
constexpr int longestWait = 10;

double deviceTime() // the one place where the client asks the system
{
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

// An empty variable counts as unset. Without XDG_DATA_HOME the folder lies below HOME, and without
// that below /tmp.
fs::path playersHome()
{
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data)
        return fs::path(data) / "quorvale";
    const char* home = std::getenv("HOME");
    return fs::path(home && *home ? home : "/tmp") / ".local/share/quorvale";
}

fs::path makeFreshHome()
{
    // mkdtemp() writes the final name over the X's in this buffer, so the string must be writable;
    // it gives null when it fails.
    std::string name = (fs::temp_directory_path() / "quorvale-XXXXXX").string();
    ensure(mkdtemp(name.data()), "no folder for the device's storage");
    return name;
}

std::unique_ptr<Host> makeHost(const Options& options)
{
    // A driven run is fixed to English, so that its screens do not depend on the device's
    // language.
    if (!options.phone)
        return std::make_unique<DesktopHost>(appVersion, options.drive ? "en" : "");
    auto phone = std::make_unique<RecordingHost>();
    phone->version = appVersion;
    phone->cutoutReport = options.cutout;
    return phone;
}

/// A driven run repeats; a window has the device's own time, chance and keyring.
EngineSettings settingsFor(const Options& options, const fs::path& home)
{
    EngineSettings settings;
    settings.roots = {dataFolder(), artFolder(), home};
    settings.storeFile = home / "settings.db";
    settings.host = makeHost(options);
    settings.frame = options.frame;
    settings.window = !options.drive;
    if (options.drive) {
        settings.credentials = std::make_unique<MemoryCredentials>();
        settings.deviceTime = drivenStart;
        settings.seed = options.seed;
    } else {
        settings.credentials = std::make_unique<Keyring>();
        settings.deviceTime = deviceTime();
        settings.seed = static_cast<uint64_t>(deviceTime() * 1000);
    }
    return settings;
}

/// A text key; empty when all is well.
std::string_view noticeOf(KeyValueStore::Fault fault)
{
    using Fault = KeyValueStore::Fault;
    // Any fault other than damage, a store already in use among them, gives "home_not_kept".
    return fault == Fault::none ? "" : fault == Fault::damaged ? "home_mended" : "home_not_kept";
}

/// `server`: where the client finds it.
void describeBuild(const Options& options, const Value& server)
{
    StartUp& start = startUp();
    start.GAME_VERSION = appVersion;
    // "sdk" sets the flag but leaves the channel's id empty; another name sets both.
    start.IS_SDK = !options.channel.empty();
    start.CHANNEL_ID = options.channel == "sdk" ? "" : options.channel;
    start.SERVER_URL = server["http"].toText();
    start.SERVER_STATE_URL = server["version"].toText();
    start.LOG_URL = server["log"].toText();
    start.channelKey = server["key"].toText();
}

/// The castle, as the game itself shows it.
void showIcon()
{
    // The holder keeps the pictures and the sprite just for this function, so the icon is set
    // before it goes.
    Node holder;
    thePictures().hold(holder, "new_build_icon");
    if (const auto picture = theScreen().pictureOf(holder.add(create<Sprite>("build009_icon.png"))))
        theScreen().setIcon(*picture);
}

} // namespace

GameRun::GameRun(const Options& options)
    : seed_(options.seed), stepSeconds_(1 / options.stepsPerSecond), nation_(options.nation)
{
    fs::path home = options.home;
    // A given home comes first. Otherwise driven runs and sample players get a fresh folder, whose
    // path is also kept in freshHome_ so that the destructor removes it; a given home is never
    // removed.
    if (home.empty())
        home = options.drive || !options.player.empty() ? freshHome_ = makeFreshHome() : playersHome();
    std::error_code unwritable; // the store then says so
    fs::create_directories(home, unwritable);

    engine_ = std::make_unique<Engine>(settingsFor(options, home));
    // Remembered here because it decides twice below: no server is started on the occupied home,
    // and the notice replaces every other start.
    const bool isSecondStart = theStore().fault() == KeyValueStore::Fault::inUse;
    if (!options.language.empty())
        theStore().setText("default_lang", options.language);
    if (!theFiles().existsInHome("ErrorLog.xml")) // errors are written only where it exists
        if (const auto made = theFiles().write("ErrorLog.xml", ""); !made)
            logError(made.error());

    if (options.server.isNone() && !isSecondStart) {
        server_ = std::make_unique<StandInServer>(theClock(), home / "server.db");
        const auto listening = server_->listen(0);
        ensure(listening.ok(), listening.error());
    }
    // server_ is null when the options name a server or when the home is in use.
    engine_->onPoll([this, pictures = BetterPictures(artFolder())]() mutable {
        pictures.poll();
        if (server_)
            server_->poll();
        samples_.poll();
    });
    if (!options.drive)
        showIcon();
    process_ = std::make_unique<Process>(gameWiring());
    chooseServer(5, {});
    describeBuild(options, server_ ? server_->address() : options.server);
    // Two stores but one notice: the fault that ranks higher in the enum is told.
    startUp().storageNotice = noticeOf(
        std::max(theStore().fault(), server_ ? server_->storageFault() : KeyValueStore::Fault::none));
    // The order is the precedence: a gallery page wins over a sample player, and without either
    // the game starts as usual.
    if (isSecondStart)
        tellThatItRuns();
    else if (options.gallery)
        openGallery(options.page);
    else if (options.player.empty())
        process_->start();
    else
        playAs(options.player);
}

GameRun::~GameRun()
{
    // The process goes first, since it works with the server and the engine. The folder goes last,
    // when neither store has files open in it. The error code keeps remove_all() from throwing out
    // of a destructor.
    process_.reset();
    server_.reset();
    engine_.reset();
    std::error_code none;
    if (!freshHome_.empty())
        fs::remove_all(freshHome_, none);
}

/// Of two on one home, each with its server, the later would undo what the other has paid for.
void GameRun::tellThatItRuns()
{
    process_->handOver({});
    app()->enterScene([] { return create<SceneBase>(); });
    // A step of no time lets the new scene take its place before the dialog is created.
    engine_->step(0);
    const auto notice = AlertYesNo::create({.msg = ConfigHelp::getTipStr("game_is_running"),
                                            .callBackFunc = withSession([] { theHost().endApplication(); }),
                                            .isOnlySure = true});
    // With one button and no other way to close it, the dialog can only end the application.
    notice->isFreeClose(false);
}

void GameRun::openGallery(const std::string& page)
{
    process_->handOver({});
    // "windows" and the names of samples open the sample browser; other names go to the gallery
    // scene.
    if (page == "windows" || findSample(page))
        browseSamples(samples_, page);
    else
        app()->enterScene([&] { return create<GalleryScene>(page); });
}

// Shared by playAs() and playAgain(): the old scene ends before the session is renewed, and the
// samples hear of it last, before the login is sent.
void GameRun::startAtLogin()
{
    engine_->endScene();
    process_->renewSession();
    process_->handOver({});
    samples_.loginBegan();
}

void GameRun::playAs(std::string_view player, std::string_view nation)
{
    startAtLogin();
    // By the ordinary commands, so that it works with ./serve too.
    account_ = "sample " + randomKey().substr(0, 12);
    password_ = randomKey();
    // An empty `nation` falls back to the one from the options.
    const Value sample = Value::map({{"player", player}, {"nation", nation.empty() ? nation_ : nation}});
    const Value data = Value::map(
        {{"account_name", account_}, {"password1", password_}, {"password2", password_}, {"sample", sample}});
    Http::post(ACT_REGISTER_NEW_CODE, data, {.reply = withSession([this] { logIn(); })});
}

bool GameRun::playAgain()
{
    // No account means that playAs() has not run, so there is nobody to log in.
    if (account_.empty())
        return false;
    startAtLogin();
    logIn();
    return true;
}

void GameRun::logIn()
{
    Http::post(ACT_LOGIN_CODE, Value::map({{"account_name", account_}, {"password", password_}}),
               {.reply = withSession([](const Value& answer) { RpcCode::onLoginCallback(answer); })});
}

// Pumps server and client until nothing more can happen now: the server is idle and the requests
// still waiting are just those it holds back. With 3 waiting and 3 held back it returns; with 2
// held back it goes on. Another server holds nothing back as far as is known here, so all requests
// must be answered.
void GameRun::settle()
{
    auto lastNews = std::chrono::steady_clock::now();
    for (;;) {
        const bool busy = server_ && server_->poll();
        const size_t waiting = theHttpClient().pump();
        if (!busy && waiting == (server_ ? server_->heldBack() : 0))
            return;
        const auto now = std::chrono::steady_clock::now();
        if (busy) { // on a machine with much else to do, one command may take that long
            // The limit counts from the last sign of work and not from the start, so a long chain
            // of commands does not run into it.
            lastNews = now;
        } else if (now - lastNews > std::chrono::seconds(longestWait)) {
            if (server_) // another server may take its time
                logError(concat(waiting, " requests wait, ", server_->heldBack(), " are held back"));
            return;
        }
    }
}

void GameRun::step(double seconds)
{
    // Settling first delivers the answers before the engine moves, so they fall into the same step
    // however fast the machine is.
    settle();
    engine_->step(seconds);
}

void GameRun::wait(double seconds)
{
    // Comparing with half a step rounds to the nearest number of steps and absorbs the error of
    // repeated subtraction: with steps of 0.1, a wait of 1 takes ten and 0.24 takes two.
    for (double left = seconds; left > stepSeconds_ / 2; left -= stepSeconds_) // the game's clock may stand
        step();
}

} // namespace qv
