#include "client/modes/hero_town/hero_town_view.h"

#include "client/battle/battle.h"
#include "client/channel/rpc_slaves.h"
#include "client/events/models/activity_model.h"
#include "client/kit/function_info_view.h"
#include "client/kit/icons/player_head.h"
#include "client/kit/tips/common_tip_view.h"
#include "client/modes/hero_town/hero_town_box_info.h"
#include "client/modes/hero_town/hero_town_gift_or_buy_item_view.h"
#include "client/modes/hero_town/hero_town_pack.h"
#include "client/modes/hero_town/hero_town_refresh_guide.h"
#include "client/modes/hero_town/hero_town_select_diffict_view.h"
#include "client/modes/hero_town/relic_choice.h"
#include "client/modes/models/hero_town_model.h"
#include "client/modes/rpc_modes.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/current.h"
#include "client/tables/rows/trial_tower_row.h"
#include "engine/anim/figure.h"
#include "engine/engine.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;
using record::Guidance;

namespace
{

constexpr int64_t floorCount = 24, chestEvery = 8;
constexpr double betweenStarts = 2;             // seconds, so that a double tap starts one battle
constexpr int64_t reloadsAfter[] = {2, 12, 72}; // seconds after the end of the season
constexpr Color dimmed{120, 120, 140};

HeroTownModel& town() { return HeroTownModel::getInstance(); }
bool hasBegun() { return town().getDifficulty() != HeroTownModel::noDifficulty; }
const Value& stageOf(int64_t floor) { return town().getHeroTownLevelInfo()[concat(floor)]; }

const Awards& chestOf(int64_t floor)
{
    static const Awards empty;
    const TrialTowerRow* row = tableOf<TrialTowerRow>().find(checkint(stageOf(floor)["tid"]));
    return row ? row->awards : empty;
}

} // namespace

HeroTownView::HeroTownView()
    : CommonBgView({.layout = "shilianta/Layer_ShiLianTa_View",
                    .title = getTipStr("trial_1001"),
                    .purses = Purses::AllAndVouchers}),
      floors_(ui, {.row = "shilianta/Node_ShiLianTa_item"}, std::bind_front(&HeroTownView::fillFloor, this))
{
    wireButtons();
    refresh();
    using namespace GameEvent;
    addEventListener(UPDATE_SERVERTIME, {this, &HeroTownView::tick});
    addEventListener(EVENT_QV_BATTLE_GAME_END, {this, &HeroTownView::battleEnded});
    addEventListener(EVENT_QV_BATTLE_NORMAL_EXIT, {this, &HeroTownView::battleLeft});
    for (const std::string_view event : {GAME_QV_HERO_TOWN_SELECT_BOX_CALLBACK, EVENT_QV_HERO_TOWN_REFRESH})
        addEventListener(event, {this, &HeroTownView::refresh});
    for (const std::string_view event :
         {GAME_QV_HERO_TOWN_GIFT_OR_BUY_ITEM_DATA_UPDATE, GAME_QV_HERO_TOWN_GIFT_OR_BUY_ITEM_ISVISIBLE})
        addEventListener(event, {this, &HeroTownView::showOffers});
}

void HeroTownView::onEnter()
{
    CommonBgView::onEnter();
    scrollTo(town().getCurrentFloor(), 0);
    if (hasBegun())
        showWayIn();
    else
        after(0.3, [this] { chooseDifficulty(); });
}

void HeroTownView::wireButtons()
{
    ui.onTap("btn_tip", [] { showDialog<FunctionInfoView>("heroTown"); });
    ui.onTap("btn_pack", [] { showWindow<HeroTownPack>(); });
    ui.onTap("btn_shop", [] { GameEvent::dispatchEvent(ActivityModel::GOTO_ACTIVITY_SHOP); });
    ui.onTap("btn_gift", [] { showDialog<HeroTownGiftOrBuyItemView>(); });
    ui.onTap("difficulty", [this, tip = Ref<CommonTipView>()]() mutable {
        const TrialTowerDifficultyRow* row = tableOf<TrialTowerDifficultyRow>().find(town().getDifficulty());
        if (!row || row->lv_limit.empty())
            return;
        CommonTipView::toggle(tip, *this,
                              {.value = formatText(getTipStr("trial_1029"),
                                                   concat(row->lv_limit.front(), "-", row->lv_limit.back())),
                               .type = CommonTipView::Type::LEFT,
                               .posNode = ui.child("difficulty"),
                               .touchNode = ui.child("difficulty"),
                               .width = 220});
    });
}

void HeroTownView::refresh()
{
    ui.setVisible("difficulty", hasBegun());
    ui.setText("difficulty/ttf", difficultyName(town().getDifficulty()));
    std::vector<int64_t> fromTheTop;
    for (int64_t floor = floorCount; floor >= 1; --floor)
        fromTheTop.push_back(floor);
    floors_.show(std::move(fromTheTop));
    showOffers();
    tick();
}

// --- floors ----------------------------------------------------------------------------------------------

void HeroTownView::fillFloor(Ui& card, int64_t floor)
{
    const bool isCleared = town().isCleared(floor);
    const bool isNext = hasBegun() && floor == town().getCurrentFloor() && !isCleared;
    card.setNumber("ttf_floor", floor);
    card.child("item_bg").setColor(isCleared || isNext ? Color{} : dimmed);
    card.setVisible("lock", !isCleared && !isNext);
    card.setVisible("img_pass_bg", isCleared);
    card.setVisible("btn_start", isNext);
    card.onTap("btn_start", [this, floor] { startBattle(floor); });
    showGarrison(card.child("layout_soldier"), isNext ? stageOf(floor)["soldier"] : Value());
    showTreasure(card, floor);
    showFriends(card, floor);
}

void HeroTownView::showGarrison(Node& place, const Value& soldiers)
{
    place.removeChildren();
    const auto count = static_cast<float>(soldiers.size());
    float x = place.width() / (count + 1);
    for (const Value& soldier : soldiers.items()) {
        const std::string name = record::readName(ConfigHelp::getItemConfig(soldier)["className"]);
        if (!Figure::exists(name))
            continue;
        Figure& figure = place.add(create<Figure>(name));
        figure.play("stop", Loop::Yes);
        const float scale = place.height() / std::max(figure.height(), 1.f);
        figure.setScale(-scale, scale);
        figure.setPosition(x, 0);
        x += place.width() / (count + 1);
    }
}

/// A chest on some floors, on others what is left to choose.
void HeroTownView::showTreasure(Ui& card, int64_t floor)
{
    const bool hasChest = floor % chestEvery == 0;
    const bool isTaken = checkint(stageOf(floor)["isAward"]) == 1, isReady = town().isChestReady(floor);
    card.setVisible("box_bg", hasChest && !isTaken);
    card.setVisible("box_light", hasChest && isReady);
    if (hasChest)
        card.setPicture("box_bg", floor == floorCount ? "59952.png" : "59951.png");
    card.onTap("box_bg", [this, floor, isReady] {
        if (isReady)
            RpcCode::onHeroTowerAchieveAwards(floor, {this, &HeroTownView::refresh});
        else if (const Awards& contents = chestOf(floor); !contents.empty())
            showDialog<HeroTownBoxInfo>(contents);
    });

    const bool hasChoice = !stageOf(floor)["choseBox"].isNone();
    card.setVisible("box_yiwu_bg", hasChoice);
    card.setVisible("yiwu_light", hasChoice);
    card.onTap("box_yiwu_bg", [this, floor] { openChoice(floor); });
}

void HeroTownView::showFriends(Ui& card, int64_t floor)
{
    constexpr size_t mostHeads = 3;
    constexpr float apart = 40, headSize = 52;
    Node& place = card.child("layout_rank");
    place.removeChildren();
    const Value::Items& there = town().getStageFriendInfo()[concat(floor)].items();
    for (size_t index = 0; index < std::min(there.size(), mostHeads); ++index)
        place.add(create<PlayerHead>(there[index]["portrait"].toText(), Size{headSize, headSize}))
            .setPosition(headSize / 2 + apart * static_cast<float>(index), place.height() / 2);
}

void HeroTownView::scrollTo(int64_t floor, double seconds)
{
    floors_.view().scrollToRow(static_cast<int>(floorCount - floor), seconds);
}

// --- battles ---------------------------------------------------------------------------------------------

void HeroTownView::startBattle(int64_t floor)
{
    if (const int64_t waiting = town().floorWithChoice()) {
        TipLayer::play(formatText(getTipStr("trial_1015"), waiting));
        return scrollTo(waiting, 0.2);
    }
    if (theClock().now() < startedAt_ + betweenStarts)
        return;
    startedAt_ = theClock().now();
    onHeroTowerBattle(floor);
}

void HeroTownView::battleEnded(const Event& event)
{
    const Value& data = event["data"];
    if (data.has("seasonSign") && checkint(data["seasonSign"]) != town().getSeasonSign()) {
        after(0.1, [this] { announceSeason(); });
        return;
    }
    if (!event["isWin"].toBool())
        return;
    const int64_t floor = town().getCurrentFloor();
    town().mergeFloors(data["stage_info"]);
    if (floor == 1)
        RpcCode::slaveGuideSign(Guidance::HEROTOWNSTARTGUIDESIGN, 1);
    refresh();
    scrollTo(town().getCurrentFloor(), 1);
    if (data.has("choice_box_awards"))
        openChoice(floor);
}

/// He found in the formation that a new season had begun.
void HeroTownView::battleLeft(const Event& event)
{
    if (!event["isEmbattle"].toBool())
        return;
    if (event["isOpenSign"].toBool())
        chooseDifficulty();
    else if (event.fields.has("seasonSign") && checkint(event["seasonSign"]) != town().getSeasonSign())
        announceSeason();
}

void HeroTownView::openChoice(int64_t floor)
{
    if (const Value choice = stageOf(floor)["choseBox"]; !choice.isNone())
        showDialog<HeroTownYiWuSelectView>(floor, choice);
}

// --- the season ------------------------------------------------------------------------------------------

void HeroTownView::tick()
{
    const int64_t left = town().getHeroTownEndTime() - SERVERTIME();
    ui.setText("ttf_time", timeFormatNumber(std::max<int64_t>(left, 0)));
    if (left > 0)
        reloads_ = 0;
    else if (!isReloading_ && reloads_ < std::ssize(reloadsAfter) && -left >= reloadsAfter[reloads_])
        reloadSeason();
    showOffers();
}

void HeroTownView::reloadSeason()
{
    ++reloads_;
    isReloading_ = true;
    const auto loaded = [this] {
        GameEvent::dispatchEvent(GameEvent::EVENT_QV_HERO_TOWN_REFRESH);
        announceSeason();
    };
    RpcCode::enterHeroTownView({this, loaded}, {this, [this] { isReloading_ = false; }});
}

void HeroTownView::announceSeason()
{
    if (notice_ || battleScreen())
        return;
    notice_ = add(create<HeroTownRefreshGuide>(Callback<>{this, &HeroTownView::chooseDifficulty}));
}

void HeroTownView::chooseDifficulty()
{
    if (hasBegun() || difficulty_)
        return;
    const auto closed = [this](bool isChosen) {
        if (!isChosen)
            return onClose();
        refresh();
        scrollTo(1, 0);
        showWayIn();
    };
    difficulty_ = showDialog<HeroTownSelectDiffictView>(Callback<bool>{this, closed});
}

void HeroTownView::showOffers()
{
    const std::vector<Value> offers = openTowerOffers();
    ui.setVisible("btn_gift", !offers.empty());
    if (!offers.empty())
        ui.setText("btn_gift/ttf_left",
                   timeFormatNumber(checkint(offers.front()["end_time"]) - SERVERTIME()));
}

/// A newcomer sees the first great chest, and then where to begin.
void HeroTownView::showWayIn()
{
    const auto pointAtStart = [this] {
        if (Node* first = floors_.view().row(floorCount - 1);
            first && !ownPlayer().isGuideSignComplete(Guidance::HEROTOWNSTARTGUIDESIGN) &&
            !town().isCleared(1))
            if (Node* button = first->childByName("btn_start"))
                guideArrowAction().addTo(*button).setPosition(button->width() / 2, button->height());
    };
    if (ownPlayer().isGuideSignComplete(Guidance::HEROTOWNMOVEGUIDESIGN))
        return pointAtStart();
    RpcCode::slaveGuideSign(Guidance::HEROTOWNMOVEGUIDESIGN, 1);
    scrollTo(chestEvery, 2);
    after(3.5, [this, pointAtStart] {
        scrollTo(1, 2);
        after(2.1, pointAtStart);
    });
}

} // namespace qv
