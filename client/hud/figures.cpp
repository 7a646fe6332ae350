#include "client/hud/figures.h"

#include "client/guide/guide.h"
#include "client/hud/home_view_work_line.h"
#include "client/kit/icons/player_head.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/effects/count.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "engine/layout/timelines.h"
#include "engine/text/label.h"
#include "engine/ui/progress_bar.h"

namespace qv::hud
{
namespace
{

using namespace GameEvent;

TipRow row(const Value& key, int64_t value)
{
    return {colonLink(ConfigHelp::getTipStr(key)), numberToThousands(value)};
}

std::vector<TipRow> storageRows(int64_t limit, int64_t perHour)
{
    std::vector<TipRow> rows{row("tip_1000", limit)};
    if (perHour > 0)
        rows.push_back(row("tip_1001", perHour));
    return rows;
}

} // namespace

void showPlayer(Ui& ui, const GameUser& player)
{
    ui.put("img_head_icon", create<PlayerHead>(player.getPortrait()));
    ui.setTyped("label_name", player.getName());
    ui.setNumber("head_label_level", player.getLevel());
    const auto [gained, needed] = player.getExpStr();
    const bool isAtTop = player.isPlayerLevelLimit();
    ui.setShare("exp_slider", isAtTop ? 1 : gained, isAtTop ? 1 : needed);
    ui.child<Label>("label_exp")
        .setText(isAtTop ? "" : concat(numberToThousands(gained), "/", numberToThousands(needed)));
}

Figures::Figures(HomeView& view) : Part(view)
{
    follow({EVENT_QV_CHANGE_HEAD, EVENT_QV_CHANGE_NAME, EVENT_QV_EXP_CHANGE, EVENT_QV_LEVEL_UPGRADE},
           [this] { showPlayer(ui, ownPlayer()); });
    follow({GAME_QV_SEASON_RESET, GAME_QV_TROPHY_NUM_REFRESH, EVENT_SEASON_CHANGE_AWARD,
            EVENT_QV_BATTLE_GAME_END},
           [this] { refreshSeason(); });
    followPurses();
    followCity();
    followWorkers();
    on(GAME_QV_TIME_LINE_PLAY, [this](const Event& event) { changeItemAniPlay(event["key"].textView()); });
    isShown_ = true;
}

void Figures::count(std::string_view label, int64_t value, const char* sign)
{
    if (isShown_)
        numChangeEffect(ui.child<Label>(label), value, {.prefix = sign});
    else
        startCountAt(ui.child<Label>(label), value, {.prefix = sign});
}

void Figures::followPurses()
{
    const auto showCoin = [this] {
        count("label_coin", ownPlayer().getCoin());
        ui.setShare("coin_slider", ownPlayer().getCoin(), ownPlayer().getGoldLimit());
    };
    const auto showWood = [this] {
        count("label_wood", ownPlayer().getWood());
        ui.setShare("wood_slider", ownPlayer().getWood(), ownPlayer().getWoodLimit());
    };
    follow({EVENT_QV_COIN_CHANGE, EVENT_BUILD_BUILD_OR_UP_COMPLETE, EVENT_CLEAN_ONE_WORK_LINE}, showCoin);
    follow({EVENT_QV_WOOD_CHANGE, EVENT_BUILD_BUILD_OR_UP_COMPLETE, EVENT_CLEAN_ONE_WORK_LINE}, showWood);
    follow({EVENT_QV_CREDITS_CHANGE}, [this] { count("label_diamonds", ownPlayer().getCredits()); });

    explain("coin_box",
            [] { return storageRows(ownPlayer().getGoldLimit(), ownPlayer().getGoldTotalProAddition()); });
    explain("wood_box",
            [] { return storageRows(ownPlayer().getWoodLimit(), ownPlayer().getWoodTotalProAddition()); });
    const auto buyDiamonds = [](Node&) {
        if (!guideController().isInGuide())
            goShopBuy({.page = "recharge"});
    };
    Node& diamonds = ui.child("diamonds_box");
    const Rect withIconAndPlus{-24, -6, diamonds.width() + 40, diamonds.height() + 12};
    addClickEventListenerNew(diamonds, buyDiamonds, {.sound = 27, .customRect = withIconAndPlus});
}

void Figures::followCity()
{
    const auto showPopulation = [this] { // how many more he can have
        count("label_population", ownPlayer().getPersonCanAdd(), "+");
    };
    const auto show = [this, showPopulation] {
        showPopulation();
        count("label_citydief", ownPlayer().get_maxHp());
    };
    follow({EVENT_QV_CURRENT_PERSON_CHANGE}, [showPopulation] {
        ownPlayer().setPersonCur();
        showPopulation();
    });
    show();

    // What a building adds first flies here; what is sold goes at once.
    constexpr double flightSeconds = 1;
    for (const std::string_view event : {EVENT_QV_MAX_PERSON_CHANGE, EVENT_QV_DEFENSE_CHANGE,
                                         EVENT_BUILD_BUILD_OR_UP_COMPLETE, Event_QV_CITY_LOADING_COMPLETE})
        on(event, [this, show](const Event& change) {
            home.after(change["isSell"].toBool() ? 0 : flightSeconds, show);
        });

    explain("bg_citydief", [] { return std::vector{row(2920, ownPlayer().get_maxHp())}; });
    explain("bg_population", [] {
        return std::vector{row("tip_1002", ownPlayer().personMax()),
                           row("tip_1003", ownPlayer().getPersonCur())};
    });
}

void Figures::followWorkers()
{
    follow({EVENT_CLEAN_ONE_WORK_LINE, UPDATE_SERVERTIME}, [this] {
        const GameUser& player = ownPlayer();
        ui.child<Label>("woker_box/ttf")
            .setText(concat(player.getFreeConstructionWorker().free, "/", player.getWorkerLineNum()));
    });
    ui.onTap("woker_box", [this] { toggleWorkLines(); });

    // The shop's offers depend on the day and on the main city.
    on(EVENT_TO_REFRESH_TIME, [] {
        ownPlayer().setShopData(Value::map());
        ownPlayer().setShopSign({});
        ownPlayer().setShopSignApply({.isFree = true}); // each day has its gift
        GameEvent::dispatchEvent(EVENT_QV_SHOP_SIGN_CHANGE);
    });
    on(EVENT_CLEAN_ONE_WORK_LINE, [](const Event& event) {
        if (event["isCity"].toBool())
            ownPlayer().setShopData(Value::map());
    });
}

void Figures::toggleWorkLines()
{
    home.closeBuildMenu();
    if (workLines_)
        workLines_->remove();
    else
        workLines_ = home.add(create<HomeViewWorkLine>(ui.child("woker_box")), 1);
}

void Figures::refreshSeason()
{
    const GameUser& player = ownPlayer();
    ui.child<ProgressBar>("bg_season/bar")
        .setPercent(static_cast<float>(100 * player.getSeasonDifferNum().share));
    count("bg_season/ttf", player.getTropyNum());
    Timeline& trophy = timelineOn(ui.child("icon_season_1"), GlobalFun::layout("obtain", "anim_qv_trophy"));
    if (player.getSeasonCanRewardNum() > 0)
        trophy.play(Loop::Yes);
    else
        trophy.goTo(0);
}

void Figures::explain(std::string_view box, std::function<std::vector<TipRow>()> rows)
{
    ui.onTap(box, [this, node = NodeRef(ui.child(box)), rows] {
        CommonTipView::toggle(tip_, home,
                              {.type = CommonTipView::Type::UP,
                               .posNode = node,
                               .touchNode = node,
                               .width = 50,
                               .extraHeight = 10,
                               .special = rows()});
    });
}

void Figures::changeItemAniPlay(std::string_view reward)
{
    const bool isPackShown = ui.child("btn_pack").shown();
    const struct {
        std::string_view reward, node, animation;
    } landings[] = {
        {"coin", "icon_coin", "coin"},
        {"wood", "icon_wood", "wood"},
        {"gold", "icon_diamonds", "gold"},
        {"workline", "anim_woker", "worker"},
        {"exp", "head_level_bg", "grade"},
        {"renkou", "population", "population"},
        {"chengfang", "anim_citydief", "city"},
        {"item", isPackShown ? "btn_pack/icon" : "btn_group", isPackShown ? "backpack" : "more"},
        {"voucher_num", "btn_activity", "activity"},
        {"build", "btn_build/icon", "build"},
    };
    for (const auto& landing : landings)
        if (landing.reward == reward)
            PlayTimelineByLayout(ui.child(landing.node),
                                 GlobalFun::layout("obtain", concat("anim_qv_", landing.animation)));
}

} // namespace qv::hud
