/*
 * Draws the cages from the player's slave slots and leads a tap on the search button through its
 * checks to the request for an opponent. Server time events redraw what changes with the seconds
 * and also drive the idle count behind the search hint. The search runs through
 * onSearchClickHandle(), seekUnlessEnslaved(), seekHandle() and search(); a step may put a dialog
 * in between, which gets the next step as its callback. The seek overlay goes up just before the
 * request and comes down through an event or the request's callback.
 */
#include "client/fight/slave_view.h"

#include "client/battle/rpc_fight.h"
#include "client/channel/rpc_slaves.h"
#include "client/fight/enslaved_alert_view.h"
#include "client/fight/search_button.h"
#include "client/fight/slave_looks.h"
#include "client/fight/slave_seek_layer.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/locks.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/effects/shine.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/constants.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "engine/engine.h"
#include "engine/layout/timeline.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr int idleSecondsForHint = 31;
// Seconds for which the overlay stays after the callback of the search request has run.
constexpr double overlayAfterFailure = 2;
/// The button lies where a battle's result had its own.
constexpr double secondsOfDoubleTap = 1;

bool hasShield() { return ownPlayer().getProtectedTime().secondsLeft > 0; }

} // namespace

SlaveView::SlaveView(Ui& hub, Callback<> onCageTapped) : HubPage("interface/Layer_Slave_Enter", hub)
{
    for (int cage = 1; cage <= GameUser::cages; ++cage) {
        ui.onTap(concat("cage_", cage), onCageTapped);
        ui.child(concat("cage_", cage, "/reward")).run(getBreatheAction());
    }
    CreateBtnGuang(ui.child("btn_search/button"));
    // In front of the buttons, which keep their touches to themselves.
    add(create<Node>()).listen(TouchListener{.began = [this](const Touch&) {
        // A touch heard here counts as activity, so the idle count starts again from zero.
        hideTipTtf();
        return false;
    }});

    using namespace GameEvent;
    addEventListener(UPDATE_SERVERTIME, {this, &SlaveView::tick});
    addEventListener(EVENT_AFTER_BATTLE_SLAVE_UPDATE, {this, &SlaveView::createSlaveView});
    // Wrapped in a lambda so that the default delay of 0 applies and the overlay goes at once when
    // this event comes.
    addEventListener(GAME_QV_START_EMBATTLE, {this, [] { removeSeekLayer(); }});
    // This event has a second listener below: here it only notes the time for the check in
    // onSearchClickHandle(), there it refreshes the search button.
    addEventListener(EVENT_FIGHT_CLOSE, {this, [this] { battleLeftAt_ = theClock().now(); }});
    for (const std::string_view event : {EVENT_QV_BATTLE_NORMAL_EXIT, DEDUCT_NUM_UPDATE})
        addEventListener(event, {this, &SlaveView::onTimeProtectHandle});
    for (const std::string_view event :
         {EVENT_QV_COIN_CHANGE, GAME_QV_TROPHY_NUM_REFRESH, EVENT_FREE_SEARCH_CHANGE, EVENT_FIGHT_CLOSE,
          EVENT_QV_BATTLE_NORMAL_EXIT})
        addEventListener(event, {this, &SlaveView::setBtnNum});
}

void SlaveView::onShown()
{
    createSlaveView();
    setBtnNum();
    onTimeProtectHandle();
    ui.timeline().play();
}

void SlaveView::createSlaveView()
{
    // A full redraw also restarts the idle count, whether it comes from opening the page or from
    // the update after a battle.
    hideTipTtf();
    for (int cage = 1; cage <= GameUser::cages; ++cage) {
        // showSlave() is called only for an occupied cage, and only here. What can change from
        // second to second is left to showCage(), which tick() repeats.
        if (const record::SlaveSlot& slave = ownPlayer().getSlave(cage); !slave.uid.empty())
            showSlave(ui, concat("cage_", cage, "/"), slave);
        showCage(cage);
    }
}

void SlaveView::showCage(int cage)
{
    const record::SlaveSlot& slave = ownPlayer().getSlave(cage);
    const std::string path = concat("cage_", cage, "/");
    const bool isEmpty = slave.uid.empty(), works = isWorking(slave);
    ui.setPicture(path + "front", isEmpty ? "cage_open.png" : "cage_shut.png");
    ui.setVisible(path + "vacant", isEmpty);
    ui.setVisible(path + "desc", !isEmpty);
    ui.setVisible(path + "working", works);
    ui.setVisible(path + "finished", !works);
    ui.setVisible(path + "reward", slave.is_award);
    // Work comes before the reward: a slave who is working gets "wakuang" even if is_award is set,
    // and "despair" needs the reward without the work. An empty name is passed when neither holds.
    showPrisoner(ui.child(path + "figure"),
                 works            ? "wakuang"
                 : slave.is_award ? "despair"
                                  : "",
                 nationOf(slave));
    // The bar and the time are written only during work; otherwise they keep their last values.
    if (works) {
        showWork(ui, path + "bar", slave);
        ui.setText(path + "ttf_time", timeLeftText(slave.secondsLeft()));
    }
}

void SlaveView::setBtnNum()
{
    showSearchButton(ui.child("btn_search"), getTipStr(3389), [this] { onSearchClickHandle(); });
}

void SlaveView::onTimeProtectHandle()
{
    ui.setVisible("protection", hasShield());
    // The deduction is counted in hours, so 3 is formatted as a duration of 3 * oneHour.
    const std::string cost = GlobalTimeFormat(ownPlayer().getDeductNum() * oneHour, {.isDuration = true});
    ui.setText("protection/ttf", concat(getTipStr(3462), " ", cost));
}

void SlaveView::tick()
{
    // A slave's work ends by the clock, so every cage is drawn again on each tick rather than only
    // on a change of the record.
    for (int cage = 1; cage <= GameUser::cages; ++cage)
        showCage(cage);
    // The shield also runs out by time alone. Its cost text does not, and is left to
    // onTimeProtectHandle().
    ui.setVisible("protection", hasShield());

    // The count grows only while the page is shown, the city is the player's own and a cage is
    // free. If one of these fails it drops to 0 rather than pausing, so the hint needs 31 ticks in
    // a row: at 30 it is still hidden, at 31 it appears.
    const bool couldSearch = shown() && ownPlayer().checkCityIsMine() && !ownPlayer().getIsFullSlave();
    residenceTime_ = couldSearch ? residenceTime_ + 1 : 0;
    ui.setVisible("hint", residenceTime_ >= idleSecondsForHint);
}

void SlaveView::hideTipTtf()
{
    residenceTime_ = 0;
    ui.setVisible("hint", false);
}

// --- the search ------------------------------------------------------------------------------------------

void SlaveView::onSearchClickHandle()
{
    // A tap within a second of leaving a battle is dropped: after leaving at 50.0, one at 50.6
    // does nothing and one at 51.0 counts. The initial -1 puts the limit at 0, so before the first
    // battle no tap is held back.
    if (theClock().now() < battleLeftAt_ + secondsOfDoubleTap)
        return;
    constexpr int sign = GameUser::SLAVEPROTECTTIMEGUIDESIGN;
    // The question is asked only of a player who has a shield and whose guide sign is still unset;
    // everybody else goes straight on.
    if (!hasShield() || !ownPlayer().getGuideSign(sign).isNone())
        return seekUnlessEnslaved();
    AlertYesNo::confirm({.msg = getTipStr("cage_1013"), .ttf_title = getTipStr(3379)},
                        {this, &SlaveView::seekUnlessEnslaved});
    // Sent as soon as the question is up, without waiting for the answer, so declining counts as
    // having seen it too.
    RpcCode::slaveGuideSign(sign, 1);
}

void SlaveView::seekUnlessEnslaved()
{
    // In a city that is not his own the player first gets the alert, which receives seekHandle()
    // as its callback and so can still lead to the search.
    if (ownPlayer().checkCityIsMine())
        seekHandle();
    else
        showDialog<EnslavedAlertView>(Callback<>{this, &SlaveView::seekHandle});
}

void SlaveView::seekHandle()
{
    // The army is checked before the coins, so nobody is asked to buy coins for a search that he
    // has no soldiers for.
    if (ownPlayer().isEmptyArmy())
        showLack(getTipStr(3276), [] { goToSoldierProduction(); });
    else if (const int64_t price = RpcCode::searchPrice(); ownPlayer().getCoin() < price)
        goShopBuy({.kind = "coin", .need = price, .onDone = {this, &SlaveView::search}});
    else
        search();
}

void SlaveView::search()
{
    // The overlay is up before the request leaves, so that its callback and the embattle event
    // both find something to remove.
    showSeekLayer();
    RpcCode::onFightOccupyHandle({}, withSession([] { removeSeekLayer(overlayAfterFailure); }));
}

} // namespace qv
