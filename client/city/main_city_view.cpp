/*
 * Brings a city onto the screen in stages: a loading screen, the player's record, then map and
 * HUD, and at last the removal of the loading screen. The own city and a visited one share this
 * path from loadHomeView() on, but fetch their records differently and fail differently: the own
 * city offers another try, while a visit closes. The session keeps a Ref to each of the two views,
 * through which the free functions at the end find them. Once built, the view passes commands to
 * the HUD and picks the music.
 */
#include "client/city/main_city_view.h"

#include "base/log.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/outbox.h"
#include "client/channel/question.h"
#include "client/channel/rpc_account.h"
#include "client/channel/socket_model.h"
#include "client/city/loading_view.h"
#include "client/city/map/game_world_controller.h"
#include "client/city/menu/action_bar.h"
#include "client/city/menu/build_menu.h"
#include "client/city/menu/hud_routes.h"
#include "client/city/menu/menu_actions.h"
#include "client/guide/guide.h"
#include "client/hud/home_view.h"
#include "client/kit/alert_yes_no.h"
#include "client/platform/platform.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/runtime/sound/sound.h"
#include "client/runtime/start/restart.h"
#include "client/runtime/values/robot_names.h"
#include "client/social/social.h"
#include "client/tables/config_help.h"
#include "engine/draw/screen.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

// onEnter() fills these in. A visit lies over the own city, so both can be set at once.
struct OpenCities {
    Ref<MainCityView> own, visited;
};
OpenCities& cities() { return session().get<OpenCities>(); }

void closeVisitCity()
{
    if (SceneBase* scene = runningView(); scene && cities().visited)
        scene->removePopList(cities().visited);
}

} // namespace

// isOwn_ is computed from uid_, so uid_ must stay declared before it.
MainCityView::MainCityView(const Value& uid, Value args)
    : uid_(uid.toText()), isOwn_(uid_ == UID()), args_(std::move(args))
{
    setSize(theStage().size());
}

// Both tests are needed: the map exists from loadHomeView() on, while it is still being built, and
// before onEnter() there is no loading screen either.
bool MainCityView::isLoaded() const { return map_ && !loadingView_; }

GameWorldController* MainCityView::mapController() const { return map_.get(); }

HomeView* MainCityView::homeView() const { return homeView_.get(); }

void MainCityView::onEnter()
{
    (isOwn_ ? cities().own : cities().visited) = this;
    // The loading screen hangs on the parent and not on this view, because loadHomeView() makes
    // this view transparent. That is why onExit() has to remove it separately.
    loadingView_ = parent()->add(create<LoadingView>(isOwn_), Layer::aboveDialogs);
    if (!isOwn_)
        loadVisitedCity();
    else if (playerOf(uid_))
        loadHomeView();
    else // afterwards the record knows what came of all that
        outbox().resume({this, &MainCityView::loadOwnCity});
}

/// A visit ends here, by whatever road its screen is closed.
void MainCityView::onExit()
{
    NodeTool::remove(loadingView_);
    if (isOwn_ || !app())
        return;
    // Undoes what loadVisitedCity() registered. The own player's record stays, since the return
    // above spares it.
    app()->deleteObject(uid_);
    // Cleared only if it still names this city, so that the uid of another visit is not lost.
    if (VISIT_UID() == uid_)
        globals().VISIT_UID.clear();
    if (MainCityView* own = ownCityView(); own && own->running())
        own->playMusicController();
}

// --- loading ---------------------------------------------------------------------------------------------

void MainCityView::loadOwnCity()
{
    const auto take = [this](const Value& players) {
        // A reply that cannot be read is treated like a failed request, but without a reason to
        // show. The socket is created only when the player has been loaded.
        if (const Result<void> taken = loadOwnPlayer(players[0]); !taken) {
            logInfo(taken.error());
            offerToLoadAgain({});
            return;
        }
        socketModel().createSocket();
        loadHomeView();
    };
    // Shared by two callbacks: onError stores the text here, and onEnd reads it when it offers
    // another try. It stays empty if the request failed without an error code.
    const auto why = std::make_shared<std::string>(); // the server refused
    const auto ended = [this, why](Http::End end) {
        if (end == Http::End::Result)
            return;
        if (AUTH_KEY().empty()) // a login that has ended has its own notice, which must be seen
            loadingView_->setZ(Layer::belowDialogs);
        else
            offerToLoadAgain(*why);
    };
    RpcCode_getUsersInfo({uid_}, 0,
                         {.reply = {this, take},
                          .onError = {this, [why](const std::string& code) { *why = getTipStr(code); }},
                          .onEnd = {this, ended},
                          .showLoading = false});
}

void MainCityView::offerToLoadAgain(std::string_view why)
{
    const auto answered = [this](int answer) {
        // Answer 1 is the retry; any other answer restarts the game.
        if (answer != 1) {
            reStartGame(false);
            return;
        }
        loadingView_->setZ(Layer::aboveDialogs);
        loadOwnCity();
    };
    // The loading screen otherwise lies above dialogs and would cover the question. A retry lifts
    // it again.
    loadingView_->setZ(Layer::belowDialogs);
    const auto question =
        AlertYesNo::create({.msg = concat(getTipStr("load_city_failed"), why.empty() ? "" : "\n", why),
                            .callBackFunc = {this, answered}});
    // The question has to be answered, because no request is running that could take the player
    // off the loading screen.
    question->isFreeClose(false);
    question->setCloseBtnState(false);
    question->setSureText(getTipStr("retry"));
    question->setCancelText(getTipStr(3176));
}

void MainCityView::loadVisitedCity()
{
    const auto take = [this](const Value& players) {
        Value record = players[0];
        if (record["name"] == "") // a robot, whom this client has named
            record.set("name", ConfigHelp::getNPCName(uid_));
        const Result<std::shared_ptr<GameUser>> player = GameUser::create(record);
        // A record of another player is refused as well, because everything below files it under
        // uid_.
        if (!player || (*player)->getUid() != uid_) {
            refuseVisit("visit_failed");
            return;
        }
        // Record and VISIT_UID are set before loadHomeView(), which looks up the player by uid_
        // and uses him without a test.
        app()->setObject(uid_, *player);
        globals().VISIT_UID = uid_;
        runningView()->setMapControlVisible(false);
        loadHomeView();
    };
    const auto ended = [this](Http::End end) {
        if (end != Http::End::Result)
            refuseVisit("visit_failed");
    };
    constexpr int ofCity = 3;
    Http::ask(ACT_GET_USER_INFO_CODE,
              Value::map({{"type", ofCity}, {"userId", Value::list({uid_})}, {"visit", 1}}),
              {.reply = {this, take},
               .onError = {this, &MainCityView::refuseVisit},
               .onEnd = {this, ended},
               .showLoading = false});
}

void MainCityView::refuseVisit(const std::string& why)
{
    // Closing the visit takes this view off the scene's stack, and the tip then appears over what
    // lay beneath.
    closeVisitCity();
    TipLayer::playErrorCode(why);
}

// Needs the player's record to be registered under uid_. The map is added before the HUD, and
// events are heard only when both exist.
void MainCityView::loadHomeView()
{
    if (GuideController& guide = guideController(); isOwn_ && guide.isInGuide() && guide.getStep() > 0)
        guide.startUp(guide.getStep());

    auto map = create<GameWorldController>(uid_);
    // Both callbacks are set before the map is added, so they are in place when it starts to load.
    map->onLoading = {loadingView_, [this](int step, int of) { loadingView_->setPercentage(step, of); }};
    map->onLoaded = {this, &MainCityView::loaded};
    map_ = add(std::move(map));
    setOpacity(0); // behind the loading screen, drawing would only cost time
    // The timer belongs to the loading screen and so ends with it. Until then it prepares this
    // view for drawing 30 times a second.
    loadingView_->every(1.0 / 30, [this] { theScreen().prepareWithin(*this); });

    // The HUD keeps this function, so it holds the map by a Ref and tests it on each call.
    const auto harvest = [map = map_](const MapId& building) {
        if (map)
            map->buildHarvest(building);
    };
    // homeView_ is still empty here; homeView() is asked only when a bar is made.
    const auto makeBar = [this](const MapId& building, const MenuCodes& codes) {
        auto bar = create<HomeBottomEjectBtnView>(building, codes);
        bar->onPress = {homeView(), &HomeView::pressBar};
        return bar;
    };
    homeView_ = add(create<HomeView>(HomeView::City{menu_click, makeBar, harvest, onGoHome}, uid_));
    if (isOwn_)
        hudHints().onGetKeyCartoon = {homeView(), &HomeView::onGetKeyCartoon};

    listenToEvents();

    GameUser& player = *playerOf(uid_);
    player.checkBuff();
    player.today_sign = true;
}

void MainCityView::loaded()
{
    // The city is made visible before its cover goes, so no empty frame shows between them.
    setOpacity(255);
    NodeTool::remove(loadingView_);
    playMusicController();
    if (!isOwn_) // the own HUD would tell its news behind the visit
        return;
    GameEvent::dispatchEvent(GameEvent::Event_QV_CITY_LOADING_COMPLETE);
    GameEvent::dispatchEvent(GameEvent::GAME_QV_EVENT_LOAD_CLOSE);
    if (args_.has("error_msg")) // why the player is back in the city
        TipLayer::playErrorCode(args_["error_msg"]);
    JniUtil::dealWithUncompleted();
    JniUtil::checkProductInfo();
}

// --- what it hears ---------------------------------------------------------------------------------------

void MainCityView::listenToEvents()
{
    using namespace GameEvent;
    const auto command = [this](const Event& event) {
        std::vector<int> list;
        for (const Value& code : event["list"].items())
            list.push_back(static_cast<int>(checkint(code)));
        // During a visit the own city's view listens as well. Only the view that is seen acts, so
        // a command is not carried out twice.
        if (shownCityView() == this)
            event_adapter(static_cast<CityCommand>(checkint(event["etype"])), MapId(event["bid"].toText()),
                          list);
    };
    addEventListener(GAME_QV_FUNC_EVENT_ADAPTER, {this, command});
    // What follows concerns the own player, and a visited city must not react to it.
    if (!isOwn_)
        return;

    const auto battleLeft = [this](const Event& event) {
        playMusicController();
        if (event["gotoModel"].isText())
            runningView()->goTo(event["gotoModel"].textView());
    };
    const auto battleEnded = [this] {
        ownPlayer().checkBuff();
        playMusicController();
    };
    const auto guildChanged = [this] {
        if (const auto hall = ownPlayer().getCountryBuild(); hall && !isInVisitCity())
            event_adapter(CityCommand::OpenMenu, hall->mapId());
    };
    const auto ownerChanged = [this] {
        // map_ is used below, and it exists only once the city has loaded.
        if (!isLoaded() || runningView()->isInFightView())
            return;
        playMusicController();
        if (const auto city = ownPlayer().getMainCityBuild(); city && map_->selected() == city->mapId())
            map_->cancelBuildClick(); // its buttons are others now
    };
    addEventListener(EVENT_QV_MAIN_CITY_CHANGE, {this, ownerChanged});
    addEventListener(EVENT_QV_BATTLE_NORMAL_EXIT, {this, battleLeft});
    addEventListener(EVENT_QV_BATTLE_GAME_END, {this, battleEnded});
    addEventListener(EVENT_QV_BATTLE_GAME_END_REPLAY, {this, &MainCityView::playMusicController});
    addEventListener(EVENT_COUNTRY_STATE_CHANGE, {this, guildChanged});
    addEventListener(EVENT_FIGHT_EMBATTLE_CLOSE,
                     {this, [this](const Event& event) { reopenMenu(event.fields); }});
}

void MainCityView::reopenMenu(const Value& closedEditor)
{
    // Does nothing without a building or during the tutorial. The altar below is opened directly
    // and so is not held back by the tutorial.
    const auto openOutsideTutorial = [this](const std::shared_ptr<BuildItemModel>& building) {
        if (building && !guideController().isInGuide())
            map_->alertMenuByBid(building->mapId());
    };
    if (closedEditor["isMineCity"].toBool()) {
        if (const MapId altar = takeGarrisonBid())
            map_->alertMenuByBid(altar);
        else
            openOutsideTutorial(ownPlayer().getMainCityBuild());
    }
    // Tested apart from the case above, so an event with both marks opens both menus, the guild's
    // last.
    if (closedEditor["isCountry"].toBool() && !closedEditor["isChat"].toBool())
        openOutsideTutorial(ownPlayer().getCountryBuild());
}

void MainCityView::event_adapter(CityCommand etype, const MapId& building, std::vector<int> list)
{
    // Here the id is a plot number, so "12" calls extendLand(12), and the HUD hears nothing of it.
    if (etype == CityCommand::ExtendLand) {
        extendLand(checkint(building.text()));
        return;
    }
    // For the two menu commands the given list is only the input to getBuildMenu(), whose result
    // replaces it. Other commands pass their list on unchanged.
    if (etype == CityCommand::OpenMenu || etype == CityCommand::OpenMenuNoHarvest)
        list = getBuildMenu(building, list);
    // Before the record has come there is no HUD, and the command is dropped.
    if (HomeView* hud = homeView())
        hud->event_adapter(etype, building, list);
}

void MainCityView::playMusicController()
{
    if (runningView() && runningView()->isInFightView()) // the next battle has followed at once
        return;
    // A visit plays "home" whoever holds that city; "captured" is heard only in the own city while
    // checkCityIsMine() is false.
    continueMusic(isInVisitCity() || ownPlayer().checkCityIsMine() ? "home" : "captured");
}

// --- the cities of the running scene ----------------------------------------------------------------------

MainCityView* ownCityView() { return cities().own.get(); }

// During a visit this does not fall back on the own city: it is nullptr if the visited view is not
// there.
MainCityView* shownCityView() { return isInVisitCity() ? cities().visited.get() : ownCityView(); }

GameWorldController* ownMap() { return ownCityView() ? ownCityView()->mapController() : nullptr; }

void visit(const Value& uid)
{
    SceneBase* scene = runningView();
    if (!scene || uid.toText() == UID())
        return;
    // Ids that begin with "npc" have no city to visit; the player gets a tip, and a visit already
    // open stays.
    if (uid.toText().starts_with("npc")) {
        TipLayer::playTipCode(3278);
        return;
    }
    // The earlier visit is closed first, since cities() has room for one and the new view's
    // onEnter() would overwrite it.
    closeVisitCity();
    scene->addToPopList(create<MainCityView>(uid));
}

// Also the HUD's way home, handed to HomeView in loadHomeView(). The temporary friends and the
// friend panel go with the visit.
void onGoHome()
{
    ownPlayer().setTemporaryFriend(Value::list());
    if (FriendPanel* friends = friendPanel())
        friends->remove();
    closeVisitCity();
}

} // namespace qv
