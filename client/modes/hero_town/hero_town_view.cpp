/*
 * Runs the tower's main window: the list of floors, the battles fought from it, the relic choices,
 * the offers and the change of seasons. HeroTownModel holds the state; refresh() redraws
 * everything from it, and fillFloor() builds one card. Events drive the rest: the server's clock
 * calls tick(), and the end of a battle merges its result into the model before the redraw. A new
 * season passes through announceSeason() to chooseDifficulty(), and both return early when their
 * dialog is already open, so several events may ask for the same step.
 */
#include "client/modes/hero_town/hero_town_view.h"

#include "client/battle/battle.h"
#include "client/channel/rpc_slaves.h"
#include "client/events/models/activity_model.h"
#include "client/kit/function_info_view.h"
#include "client/kit/items/item_popup_view.h"
#include "client/kit/pop_up_base_mask.h"
#include "client/kit/rewards/claim.h"
#include "client/kit/tips/common_tip_view.h"
#include "client/modes/hero_town/friend_heads.h"
#include "client/modes/hero_town/hero_town_box_info.h"
#include "client/modes/hero_town/hero_town_gift_or_buy_item_view.h"
#include "client/modes/hero_town/hero_town_pack.h"
#include "client/modes/hero_town/hero_town_refresh_guide.h"
#include "client/modes/hero_town/hero_town_select_diffict_view.h"
#include "client/modes/hero_town/relic_choice.h"
#include "client/modes/hero_town/reward_cards.h"
#include "client/modes/models/hero_town_model.h"
#include "client/modes/rpc_modes.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/time_format.h"
#include "client/shop/shop.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/current.h"
#include "client/tables/rows/trial_tower_row.h"
#include "engine/anim/figure.h"
#include "engine/draw/sprite.h"
#include "engine/engine.h"
#include "engine/ui/page_view.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;
using record::Guidance;

namespace
{

// Chests stand on floors 8, 16 and 24.
constexpr int64_t floorCount = 24, chestEvery = 8;
constexpr double betweenStarts = 2;             // seconds, so that a double tap starts one battle
constexpr int64_t reloadsAfter[] = {2, 12, 72}; // seconds after the end of the season
constexpr Color dimmed{120, 120, 140};

HeroTownModel& town() { return HeroTownModel::getInstance(); }
bool hasBegun() { return town().getDifficulty() != HeroTownModel::noDifficulty; }
const Value& stageOf(int64_t floor) { return town().getHeroTownLevelInfo()[concat(floor)]; }

const Awards& chestOf(int64_t floor)
{
    // Static, because the function returns a reference that has to outlive the call.
    static const Awards empty;
    const TrialTowerRow* row = tableOf<TrialTowerRow>().find(checkint(stageOf(floor)["tid"]));
    return row ? row->awards : empty;
}

/// With the tutor's arrow, or no longer.
void pointAt(Node& button, bool points)
{
    // A card can be filled again, so the old arrow is found by its tag and removed first;
    // otherwise arrows would pile up on the button.
    constexpr int arrowTag = 1003;
    if (Node* arrow = button.childByTag(arrowTag))
        arrow->remove();
    if (!points)
        return;
    Node& arrow = guideArrowAction().addTo(button);
    arrow.setTag(arrowTag);
    arrow.setPosition(button.width() / 2, button.height());
}

/// It shrinks on its way into a button, which rocks when it arrives.
void flyInto(Node& button, Node& thing)
{
    using namespace action;
    // The button is held weakly, since it may be gone by the time the flight of 0.8 seconds ends.
    const auto rock = [button = NodeRef(button)] {
        if (button)
            button->run(repeat(sequence(rotateTo(0.1, 8), rotateTo(0.1, 0)), 3));
    };
    // moveTo counts in the coordinates of the thing's parent, so the button's centre is converted
    // into them. The thing must already have been added to a parent.
    const Point goal = thing.parent()->toLocal(button.worldBox().center());
    thing.run(sequence(together(moveTo(0.8, goal, ease::sineOut), scaleTo(0.8, 0.05f, ease::in(2))),
                       call(rock), removeSelf()));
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
    // Jumps without motion, so that the window opens on the current floor.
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
    ui.onTap("btn_gift", [this] { merchants_ = showDialog<HeroTownGiftOrBuyItemView>(); });
    // Both arrows do the same: the current floor lies in the direction of whichever one
    // showWayBack() has made visible.
    for (const auto& [arrow, turn] : {std::pair("btn_up", -90.f), {"btn_down", 90.f}}) {
        ui.child(concat(arrow, "/icon")).setRotation(turn);
        ui.onTap(arrow, [this] { scrollTo(town().getCurrentFloor(), 0.2); });
    }
    floors_.view().onScroll([this](ScrollNotice) { showWayBack(); });
    // The lambda is mutable and keeps the tip between taps, so that toggle() gets the same
    // reference at the second tap.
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
    // Floor 24 is row 0 and floor 1 is row 23. scrollTo() and showWayBack() rely on this order
    // when they compute a row as floorCount - floor.
    std::vector<int64_t> fromTheTop;
    for (int64_t floor = floorCount; floor >= 1; --floor)
        fromTheTop.push_back(floor);
    floors_.show(std::move(fromTheTop));
    showWayBack();
    showOffers();
    tick();
}

// --- floors ----------------------------------------------------------------------------------------------

void HeroTownView::fillFloor(Ui& card, int64_t floor)
{
    const bool isCleared = town().isCleared(floor);
    // At most one floor is next. There is none before a difficulty is chosen, nor when the current
    // floor is itself cleared.
    const bool isNext = hasBegun() && floor == town().getCurrentFloor() && !isCleared;
    card.setNumber("ttf_floor", floor);
    card.child("item_bg").setColor(isCleared || isNext ? Color{} : dimmed);
    card.setVisible("lock", !isCleared && !isNext);
    card.setVisible("img_pass_bg", isCleared);
    card.setVisible("btn_start", isNext);
    card.onTap("btn_start", [this, floor] { startBattle(floor); });
    pointAt(card.child("btn_start"),
            isNext && floor == 1 && !ownPlayer().isGuideSignComplete(Guidance::HEROTOWNSTARTGUIDESIGN));
    // Other floors pass an empty value, which clears the figures left from an earlier filling.
    showGarrison(card.child("layout_soldier"), isNext ? stageOf(floor)["soldier"] : Value());
    showTreasure(card, floor);
    showGuildGift(card, floor);
    showFriends(card, floor);
}

void HeroTownView::showGarrison(Node& place, const Value& soldiers)
{
    place.removeChildren();
    const auto count = static_cast<float>(soldiers.size());
    // Spreads the soldiers evenly: three of them in a width of 400 stand at 100, 200 and 300. One
    // without a figure is skipped before x moves on, so the next takes its place.
    float x = place.width() / (count + 1);
    for (const Value& soldier : soldiers.items()) {
        const std::string name = record::readName(ConfigHelp::getItemConfig(soldier)["className"]);
        if (!Figure::exists(name))
            continue;
        Figure& figure = place.add(create<Figure>(name));
        figure.play("stop", Loop::Yes);
        // Scales each figure to the height of the place; the maximum keeps a figure without height
        // from dividing by zero. The negative x scale mirrors it.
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
    // A chest that was ready on the last filling may be caught in mid-breath, so the motion is
    // stopped and the size reset before it is decided anew.
    card.child("box_bg").stopActionsByTag(breatheTag);
    card.child("box_bg").setScale(1);
    if (hasChest && isReady)
        boxCanOpen(card.child("box_bg"));
    if (hasChest)
        card.setPicture("box_bg", floor == floorCount ? "59952.png" : "59951.png");
    // A ready chest is claimed, and the server's answer redraws the floors. One that is not ready
    // shows its contents, if the table lists some. isReady dates from the filling of the card,
    // which is why the refresh after a claim matters.
    card.onTap("box_bg", [this, floor, isReady] {
        if (isReady)
            claimWithRoom(chestOf(floor),
                          {this, [this, floor] {
                               RpcCode::onHeroTowerAchieveAwards(floor, {this, &HeroTownView::refresh});
                           }});
        else if (const Awards& contents = chestOf(floor); !contents.empty())
            showDialog<HeroTownBoxInfo>(contents);
    });

    const bool hasChoice = !stageOf(floor)["choseBox"].isNone();
    card.setVisible("box_yiwu_bg", hasChoice);
    card.setVisible("yiwu_light", hasChoice);
    card.onTap("box_yiwu_bg", [this, floor] { openChoice(floor); });
}

/// It waits for whoever clears this floor.
void HeroTownView::showGuildGift(Ui& card, int64_t floor)
{
    const TrialTowerRow* row = tableOf<TrialTowerRow>().find(checkint(stageOf(floor)["tid"]));
    // The gift shows on floors still ahead, including the current one until it is cleared.
    const bool isThere =
        row && !row->sociaty_gift.empty() && floor >= town().getCurrentFloor() && !town().isCleared(floor);
    card.child("gift").removeChildren();
    card.setVisible("gift", isThere);
    if (!isThere)
        return;
    const Value gift = row->sociaty_gift.front();
    const Point treasure = card.child("box_bg").position();
    // Where the floor has awards of its own, the gift moves 140 to the left of the chest: with the
    // chest at 500 it stands at 360. Without awards it takes the chest's place.
    card.child("gift").setPosition(treasure - Point{row->awards.empty() ? 0.f : 140.f, 0});
    card.put("gift", createItemIcon(gift).node);
    card.onTap("gift", [gift] { ItemPopupView::show(gift); });
}

void HeroTownView::showFriends(Ui& card, int64_t floor)
{
    card.child("layout_rank").removeChildren();
    const Value::Items& there = town().getStageFriendInfo()[concat(floor)].items();
    card.setVisible("layout_rank", !there.empty());
    // The tap holds a reference to these heads; a new filling replaces both the heads and the
    // handler.
    Ref<FriendHeads> heads = card.child("layout_rank").add(create<FriendHeads>(there));
    card.onTap("layout_rank", [heads] { heads->turn(); });
}

void HeroTownView::showWayBack()
{
    // Finds the topmost row that the list holds at the moment. If it holds none, inSight ends at
    // floorCount and both arrows stay hidden.
    int inSight = 0;
    while (inSight < floorCount && !floors_.view().row(inSight))
        ++inSight;
    // On floor 10 the current row is 14. With rows 18 to 23 in sight, 14 is less than 18 and the
    // up arrow shows; with rows 0 to 5 it is the down arrow.
    const int current = static_cast<int>(floorCount - town().getCurrentFloor());
    const bool isAway = hasBegun() && inSight < floorCount && !floors_.view().row(current);
    ui.setVisible("btn_up", isAway && current < inSight);
    ui.setVisible("btn_down", isAway && current > inSight);
}

void HeroTownView::scrollTo(int64_t floor, double seconds)
{
    floors_.view().scrollToRow(static_cast<int>(floorCount - floor), seconds);
}

// --- battles ---------------------------------------------------------------------------------------------

void HeroTownView::startBattle(int64_t floor)
{
    // A relic still to be chosen comes before the next battle: the player is told which floor it
    // waits on and taken there.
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
    // The result belongs to a season that is over, so nothing of it is merged. announceSeason()
    // returns at once while a battle screen exists, and it is called a little later rather than
    // from within this event.
    if (data.has("seasonSign") && checkint(data["seasonSign"]) != town().getSeasonSign()) {
        after(0.1, [this] { announceSeason(); });
        return;
    }
    if (!event["isWin"].toBool())
        return;
    // Read before the merge, which can move the current floor on. After a victory on floor 9 the
    // relic choice has to be stored and opened for 9, not for 10.
    const int64_t floor = town().getCurrentFloor();
    town().mergeFloors(data["stage_info"], data["stage_friend_data"]);
    // Stored after the merge, so that the merged floor data cannot overwrite it, and before
    // openChoice(), which reads it from the model.
    if (data.has("choice_box_awards"))
        town().setFloorField(floor, "choseBox", data["choice_box_awards"]);
    if (floor == 1 && !ownPlayer().isGuideSignComplete(Guidance::HEROTOWNSTARTGUIDESIGN))
        RpcCode::slaveGuideSign(Guidance::HEROTOWNSTARTGUIDESIGN, 1);
    refresh();
    scrollTo(town().getCurrentFloor(), 1);
    if (data.has("choice_box_awards"))
        openChoice(floor);
    offerGift(data);
}

void HeroTownView::offerGift(const Value& answer)
{
    if (!answer.has("pay_shop_gift"))
        return;
    const Value& gifts = answer["player_gift_cart"];
    // The answer names the gift by its id alone; the record comes from the cart beside it. If the
    // cart lacks it, the player's own cart stays as it was.
    const auto gift = std::ranges::find(gifts.items(), checkint(answer["pay_shop_gift"]),
                                        [](const Value& one) { return checkint(one["giftId"]); });
    if (gift == gifts.items().end())
        return;
    // Runs when the offer is turned down. showOffers() comes first, so that the button is up to
    // date before the parcel flies into it.
    const auto left = [this] {
        showOffers();
        Sprite& parcel = add(create<Sprite>(), 1);
        showFromAnySheet(parcel, "59952.png");
        parcel.setPosition(area().center());
        flyInto(ui.child("btn_gift"), parcel);
    };
    // The cart is stored before the offer opens, because showOffers() in the callback counts on
    // finding the gift there.
    ownPlayer().setPlayerGiftCart(gifts);
    openPersonalOffer({.record = *gift}, {this, left});
}

/// He found in the formation that a new season had begun.
void HeroTownView::battleLeft(const Event& event)
{
    // Leaving anything but the formation changes nothing here. With isOpenSign the difficulty is
    // asked for directly; otherwise a differing season sign brings the notice first.
    if (!event["isEmbattle"].toBool())
        return;
    if (event["isOpenSign"].toBool())
        chooseDifficulty();
    else if (event.fields.has("seasonSign") && checkint(event["seasonSign"]) != town().getSeasonSign())
        announceSeason();
}

void HeroTownView::openChoice(int64_t floor)
{
    const Value choice = stageOf(floor)["choseBox"];
    if (choice.isNone())
        return;
    // The card starts where the relic lay in the dialog, converted into this view's coordinates.
    // It is added to the view before flyInto(), which needs its parent.
    const auto taken = [this](const TakenRelic& relic) {
        Ui card = Layout::loadNode("shilianta/Node_HeroTown_YiWu_Select_Item");
        showTowerReward(card, TowerReward::ofRelic(relic.id));
        card.addTo(*this, 1).setPosition(toLocal(relic.place));
        flyInto(ui.child("btn_pack"), card.root());
    };
    // Takes away a choice that is still open, so that two never lie on each other.
    NodeTool::remove(choice_);
    choice_ = showDialog<HeroTownYiWuSelectView>(floor, choice, Callback<TakenRelic>{this, taken});
}

// --- the season ------------------------------------------------------------------------------------------

void HeroTownView::tick()
{
    const int64_t left = town().getHeroTownEndTime() - SERVERTIME();
    ui.setText("ttf_time", timeFormatNumber(std::max<int64_t>(left, 0)));
    // Once the time is up, the season is loaded again 2, 12 and 72 seconds after its end, with
    // reloads_ as the index of the next wait. After the third attempt it stops, until a season
    // with time left sets the count back to 0.
    if (left > 0)
        reloads_ = 0;
    else if (!isReloading_ && reloads_ < std::ssize(reloadsAfter) && -left >= reloadsAfter[reloads_])
        reloadSeason();
    showOffers();
    // While the notice is open this is skipped, because closing the notice calls
    // chooseDifficulty() itself.
    if (!notice_)
        chooseDifficulty(); // it waited while another window lay above this one
}

void HeroTownView::reloadSeason()
{
    // Counted when the request is sent, so an attempt that fails uses up its wait too.
    // isReloading_ holds back further requests until the second callback clears it.
    ++reloads_;
    isReloading_ = true;
    const auto loaded = [this] {
        announceSeason();
        GameEvent::dispatchEvent(GameEvent::EVENT_QV_HERO_TOWN_REFRESH);
    };
    RpcCode::enterHeroTownView({this, loaded}, {this, [this] { isReloading_ = false; }});
}

void HeroTownView::announceSeason()
{
    // One notice at a time, and none over a battle.
    if (notice_ || battleScreen())
        return;
    // An open relic choice and the merchants' window still show the last season, so they go before
    // the notice comes.
    for (const NodeRef& ofLastSeason : {NodeRef(choice_), NodeRef(merchants_)})
        NodeTool::remove(ofLastSeason);
    notice_ = showDialog<HeroTownRefreshGuide>(Callback<>{this, &HeroTownView::chooseDifficulty});
}

void HeroTownView::chooseDifficulty()
{
    // Callers need not check anything: tick() calls this again and again, and it returns if a
    // difficulty is set, the dialog is already open or this view is not on show.
    if (hasBegun() || difficulty_ || !running() || !shown())
        return;
    // Without a difficulty there is no tower to show, so a refusal closes the view as well. After
    // a choice the list starts from floor 1, where the new climb begins.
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
    // The button shows the time left of the first offer, and the dots show how many there are.
    const std::vector<Value> offers = openTowerOffers();
    ui.setVisible("btn_gift", !offers.empty());
    ui.child<PageDots>("dots").show(0, static_cast<int>(offers.size()));
    if (!offers.empty())
        ui.setText("btn_gift/ttf_left",
                   timeFormatNumber(checkint(offers.front()["end_time"]) - SERVERTIME()));
}

/// A newcomer sees the first great chest, before he is shown where to begin.
void HeroTownView::showWayIn()
{
    if (ownPlayer().isGuideSignComplete(Guidance::HEROTOWNMOVEGUIDESIGN))
        return;
    // Marked as done before the tour starts, so that it is not repeated if the player leaves
    // halfway.
    RpcCode::slaveGuideSign(Guidance::HEROTOWNMOVEGUIDESIGN, 1);
    // The list takes 2 seconds to reach floor 8, rests there until 3.5 and is back at floor 1 by
    // 5.5. The mask lies over the view for all of that and goes just after.
    constexpr double untilHeStandsBelow = 5.6;
    add(create<BaseMaskLayer>(0), 1)
        .run(action::sequence(action::delay(untilHeStandsBelow), action::removeSelf()));
    scrollTo(chestEvery, 2);
    after(3.5, [this] { scrollTo(1, 2); });
}

} // namespace qv
