#include "client/hud/home_view.h"

#include "client/city/menu/menu_code.h"
#include "client/goals/goals.h"
#include "client/guide/guide.h"
#include "client/hud/badges.h"
#include "client/hud/figures.h"
#include "client/hud/hud.h"
#include "client/hud/notices.h"
#include "client/hud/offer_row.h"
#include "client/hud/shown_controls.h"
#include "client/hud/status_icons.h"
#include "client/hud/visit_controls.h"
#include "client/kit/rewards/animation_controller_view.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/locks.h"
#include "client/player/game_user.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/values/constants.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "engine/engine.h"
#include "engine/scene/stage.h"

namespace qv
{
namespace
{

using ConfigHelp::getTipStr;

constexpr int pressSound = 27;
constexpr double lockSeconds = 0.2;

constexpr int codesThatKeepTheBar[] = {MenuCode::sell,   MenuCode::harvest,   MenuCode::spedUp,
                                       MenuCode::revive, MenuCode::selectRow, MenuCode::rotateRow};

/// Each is the node "btn_NAME", and passes its name on.
constexpr struct {
    const char* name;
    const char* label = nullptr; // its key
} buttons[] = {
    {"hs_protect_time"}, {"hs_vip"},
    {"hs_slave_state"},  {"hs_exp_card"},
    {"task", "1634"},    {"activity", "1545"},
    {"shop", "2320"},    {"set", "1433"},
    {"gift_bag"},        {"new_player_task", "new_player_welcome"},
    {"array", "2622"},   {"battle", "1533"},
    {"build", "2338"},   {"battle_country", "2934"},
    {"contact", "2554"}, {"group", "hud_more"},
    {"friends", "1522"}, {"pack", "1530"},
    {"hero", "1310"},    {"rank", "1685"},
    {"chat", "2339"},    {"mail", "1544"},
};

void labelButtons(Ui& ui)
{
    for (const auto& [name, label] : buttons)
        if (label)
            ui.setText(concat("btn_", name, "/label"), getTipStr(label));
    ui.setText("btn_guide_set/label", getTipStr("1433"));
}

bool btnBuildIsCanTouch(std::string_view name)
{
    const GuideController& guide = guideController();
    if (!guide.isInGuide())
        return true;
    if (name == "build")
        return guide.currentState < GuideType::finishTreasury || guide.buildShopItem();
    return name != "task" || guide.isInStep(GuideType::openCityToUpgrade) ||
           guide.isInStep(GuideType::claimAchievement) || guide.isInStep(GuideType::goToWalls);
}

/// Clear of a cut-out, and smaller where the screen is too narrow for both upper groups.
void fitCorners(Ui& ui)
{
    const float room = theStage().size().width - 2 * GlobalLiuHaiW();
    for (const std::string_view corner :
         {"top_left_ui", "bottom_left_ui", "top_right_ui", "bottom_right_ui"}) {
        ui.child(corner).setScale(std::min(1.f, room / DEVICE_DEFAULT_WIDTH));
        GlobalLiuHaiMove(ui.child(corner), corner.ends_with("right_ui"));
    }
}

} // namespace

struct HomeView::OwnParts {
    explicit OwnParts(HomeView& home) : figures(home), status(home), badges(home), offers(home), notices(home)
    {
    }

    hud::Figures figures;
    hud::StatusIcons status;
    hud::Badges badges;
    hud::OfferRow offers;
    hud::Notices notices;
};

HomeView::HomeView(City city, std::string uid) : city_(std::move(city)), uid_(std::move(uid)) {}

HomeView::~HomeView() = default;

bool HomeView::isVisit() const { return uid_ != UID(); }

GameUser& HomeView::gameUser() const
{
    const std::shared_ptr<GameUser> player = playerOf(uid_);
    return player ? *player : ownPlayer();
}

void HomeView::init()
{
    setSize(theStage().size());
    ui_ = Layout::loadLayer("home/Layer_Home_View");
    ui_.addTo(*this);
    fitCorners(ui_);
    addButtonEventInterval(ui_.child("btn_head"), "monarchInfo");
    GameEvent::addEventListener(GameEvent::EVENT_QV_BATTLE_NORMAL_EXIT, {this, [this] { refreshMenu(); }});
    if (isVisit())
        showVisit();
    else
        showOwnCity();
}

void HomeView::showOwnCity()
{
    for (const auto& button : buttons)
        addButtonEventInterval(ui_.child(concat("btn_", button.name)), button.name);
    addButtonEventInterval(ui_.child("btn_season"), "bg_season");
    labelButtons(ui_);
    GameEvent::addEventListener(GameEvent::EVENT_QV_CHANGE_LANGUAGE, {this, [this] { labelButtons(ui_); }});
    look_ = std::make_unique<hud::ShownControls>(*this); // before the others, which ask it
    own_ = std::make_unique<OwnParts>(*this);
    AnimationControllerView::addPoints(ui_);
}

void HomeView::showVisit()
{
    for (const char* corner : {"bottom_left_ui", "top_right_ui", "bottom_right_ui"})
        ui_.setVisible(corner, false);
    constexpr std::string_view shown[] = {"btn_head", "head_level_bg", "label_name", "bg_season_friend"};
    for (const auto& child : ui_.child("top_left_ui").children())
        child->setVisible(std::ranges::count(shown, child->name()) > 0);
    hud::showPlayer(ui_, gameUser());
    ui_.setNumber("bg_season_friend/ttf", gameUser().getTropyNum());
    add(create<hud::VisitControls>(*this, city_.goHome));
}

void HomeView::addButtonEventInterval(NodeRef node, std::string name, int code, MapId building, int sound)
{
    const auto clicked = [self = Ref<HomeView>(this), name, code, building, sound](Node&) {
        if (self)
            self->setButtonInterval([&] { self->pressed(name, code, building, sound); });
    };
    addClickEventListenerNew(std::move(node), clicked, {.sound = pressSound});
}

void HomeView::pressBar(int code, const MapId& building)
{
    setButtonInterval([&] { pressed("build_menu", code, building, 0); });
}

void HomeView::setButtonInterval(const std::function<void()>& action)
{
    constexpr double rounding = 1e-6;
    if (theClock().now() + rounding < lockedUntil_)
        return;
    lockedUntil_ = theClock().now() + lockSeconds;
    action();
}

void HomeView::pressed(const std::string& name, int code, const MapId& building, int sound)
{
    if (!btnBuildIsCanTouch(name))
        return;
    if (sound != 0)
        SoundTypeQV::QUORVALE_EFFECT(sound);
    // First, so that what the button opens or selects is not closed with it.
    if (std::ranges::count(codesThatKeepTheBar, code) == 0)
        closeBuildMenu();
    if (name != "group" && name != "build_menu")
        closeBuildClick();
    menu_click(name, code, building);
    if (own_)
        own_->notices.pressed(name);
}

void HomeView::menu_click(std::string_view name, int code, const MapId& building)
{
    const GameUser& player = ownPlayer();
    const int64_t shieldLeft = player.getProtectedTime().secondsLeft;
    if (name == "group" && own_)
        own_->badges.onGroupControlHandle();
    else if (name == "bg_season")
        openSeason();
    else if (name == "hero" && player.getMainCityBuildLevel() < hud::mainCityForHeroes)
        gotoMainCityUp(hud::mainCityForHeroes);
    else if (code == MenuCode::occupy && shieldLeft > 0)
        TipLayer::play(formatText(getTipStr("fcec0099"), serverFormatNumber6(shieldLeft)));
    else if (city_.menu_click)
        city_.menu_click(name, code, building);
}

void HomeView::event_adapter(CityCommand etype, const MapId& building, const std::vector<int>& codes)
{
    if (etype != CityCommand::OpenMenu && etype != CityCommand::OpenMenuNoHarvest)
        return closeBuildMenu(building);
    openBuildMenu(building, codes, etype);
    guideController().buildMenuBtn();
    hintAtMenuButton();
}

bool HomeView::harvestsAtOnce(const MapId& building)
{
    const record::Building model = isVisit() ? nullptr : ownPlayer().getBuildByBid(building);
    if (!model || !city_.harvest || model->getProductionState() != BuildState::complete)
        return false;
    if (model->isBuildType("collect"))
        model->setIsHide(true);
    city_.harvest(building);
    return true;
}

void HomeView::openBuildMenu(const MapId& building, const std::vector<int>& codes, CityCommand etype)
{
    if (etype == CityCommand::OpenMenu && harvestsAtOnce(building))
        return;
    if (building == showBid_ && buildMenu_ &&
        !guideController().isInGuide()) // which may want other buttons now
        return;
    closeBuildMenu();
    showBid_ = building;
    if (std::unique_ptr<Node> bar = building && city_.makeBar ? city_.makeBar(building, codes) : nullptr) {
        bar->setPosition(width() / 2, 0);
        buildMenu_ = add(std::move(bar), 1);
    }
}

void HomeView::closeBuildMenu(const MapId& building)
{
    const bool resets = building && !guideController().isInGuide();
    if (resets && building != showBid_)
        return;
    const MapId closed = std::exchange(showBid_, {});
    if (const NodeRef bar = std::exchange(buildMenu_, {}))
        bar->remove();

    const record::Building model = resets ? gameUser().getBuildByBid(closed) : nullptr;
    const bool isPassing =
        !model || model->getBid() == LandBuildId || model->isBox() || model->isBuildType("landBox");
    if (!isPassing && !model->getConfig().menu.empty())
        dispatchFEA(CityCommand::OpenMenu, closed, model->getConfig().menu);
}

void HomeView::showControl(std::string_view name, bool isShown) { look_->setShown(name, isShown); }

void HomeView::onGetKeyCartoon(int64_t count)
{
    if (own_)
        own_->status.onGetKeyCartoon(count);
}

} // namespace qv
