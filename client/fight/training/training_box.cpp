/*
 * Shows the training chests in two forms, a small node and a dialog in which they are unlocked,
 * hurried and claimed. Both read the chests anew from the player's record on each tick of the
 * server time and on each training refresh, and keep only what they have drawn per slot. Taps in
 * the dialog go out through RpcCode, and the replies lead back to refresh() or on to the next
 * step. Slots count from 0 in this code but from 1 in node names and requests, hence the many slot
 * + 1.
 */
#include "client/fight/training/training_box.h"

#include "client/channel/rpc_guild.h"
#include "client/fight/training/rpc_training.h"
#include "client/kit/rewards/claim.h"
#include "client/kit/training_troops_tip.h"
#include "client/kit/ways/locks.h"
#include "client/player/game_user.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/diamond_prices.h"

namespace qv
{

namespace
{

using ConfigHelp::getTipStr;
using State = TrainingBoxes::State;

// Built anew from the record at each call, so a result should be used for one refresh and not
// kept.
TrainingBoxes ownBoxes() { return TrainingBoxes(ownPlayer().getTrainingBoxData()); }

// The whole unlocking time of a kind of chest, looked up by its id as text; it is not the time
// that remains.
int64_t unlockSecondsOf(int64_t boxId)
{
    return ownPlayer().getTraining()["box_config"][concat(boxId)].toInt();
}

int64_t priceOf(int64_t seconds) { return getDiamondsByNeedTime(static_cast<double>(seconds), "trainBox"); }

void onBoxesChange(Callback<const Event&> refresh)
{
    // The tick moves the countdown and lets a chest become ready by time alone; the other event
    // brings changes of the record.
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, refresh);
    GameEvent::addEventListener(GameEvent::EVENT_TRAINING_REFRESH, refresh);
}

/// Anew only when it is another chest, or in another state: its motion goes on.
void showChest(Ui& ui, const std::string& place, std::pair<int64_t, State> chest,
               std::pair<int64_t, State>& shown, bool hops)
{
    // The exchange stores the new chest and compares the old one in a single step. Without this
    // early return every tick would build the icon again and its hopping would start over.
    if (std::exchange(shown, chest) == chest)
        return;
    const auto [boxId, state] = chest;
    ui.child(place).removeChildren();
    if (state == State::empty)
        return;
    // The motion runs on this holder in the middle of the place, so it doesn't disturb the icon's
    // own scale.
    Node& holder = ui.child(place).add(create<Node>());
    holder.setPosition(ui.child(place).area().center());
    Node& icon = holder.add(createItemIcon(boxId).node);
    // Fitted by width: an icon of 120 in a place of 90 gets the scale 0.75.
    icon.setScale(ui.child(place).width() / icon.width());
    if (state == State::waiting)
        icon.setColor({170, 170, 185});
    if (state == State::ready && hops)
        boxCanOpen(holder);
}

void showCountdown(Ui& ui, const std::string& bar, int64_t left, int64_t whole)
{
    // The bar fills as time passes: with 900 of 3600 seconds left its share is 2700 of 3600, three
    // quarters.
    ui.setShare(bar + "/bar", whole - left, whole);
    ui.setText(bar + "/ttf", GlobalTimeFormat(left, {.isDuration = true}));
}

} // namespace

TrainingBox::TrainingBox(bool isAnimated)
    : ui_(Layout::loadNode("interface/training/Node_Training_Box")), isAnimated_(isAnimated)
{
    ui_.addTo(*this);
    ui_.onTap("btn_boxt", [] { showDialog<TrainingHallBoxView>(); });
    onBoxesChange({this, &TrainingBox::refresh});
    // Draws the chests at once instead of leaving the place blank until the first event.
    refresh();
}

void TrainingBox::refresh()
{
    const TrainingBoxes boxes = ownBoxes();
    for (int slot = 0; slot < TrainingBoxes::slotCount; ++slot)
        showChest(ui_, concat("icon_", slot + 1),
                  {boxes.slots[slot].boxId, boxes.stateOf(slot, SERVERTIME())}, shown_[slot], isAnimated_);
    // There is one countdown for all slots, so the bar and the text share the place and exclude
    // each other.
    const int64_t left = boxes.secondsLeft(SERVERTIME());
    ui_.setVisible("bar_bg", left > 0);
    ui_.setVisible("ttf_name", left == 0);
    const auto hasOne = [&boxes](State state) {
        for (int slot = 0; slot < TrainingBoxes::slotCount; ++slot)
            if (boxes.stateOf(slot, SERVERTIME()) == state)
                return true;
        return false;
    };
    // A chest that can be opened comes before one that can be unlocked; the last text stands when
    // there is neither.
    ui_.setText("ttf_name", getTipStr(hasOne(State::ready)     ? "chest_tap_open"
                                      : hasOne(State::waiting) ? "chest_tap_unlock"
                                                               : "3296"));
    // boxes.index names the slot that is being unlocked, so it is used only while a countdown
    // runs.
    if (left > 0)
        showCountdown(ui_, "bar_bg", left, unlockSecondsOf(boxes.slots[boxes.index].boxId));
}

TrainingHallBoxView::TrainingHallBoxView(bool isGuildHelp)
    : Dialog("interface/Layer_Training_Hall_Box"), isGuildHelp_(isGuildHelp)
{
    if (isGuildHelp) {
        setTitle(getTipStr("state_1028"));
        ui.setText("desc", concat(getTipStr("state_1029"), "\n", getTipStr("state_1030")));
    }
    onBoxesChange({this, &TrainingHallBoxView::refresh});
    refresh();
}

void TrainingHallBoxView::refresh()
{
    const TrainingBoxes boxes = ownBoxes();
    for (int slot = 0; slot < TrainingBoxes::slotCount; ++slot)
        setItemStyle(slot, boxes);
}

void TrainingHallBoxView::setItemStyle(int slot, const TrainingBoxes& boxes)
{
    const std::string item = concat("item_", slot + 1);
    // left belongs to whichever chest is being unlocked, whole to the chest in this slot. They
    // describe the same chest only when isCounting holds.
    const int64_t boxId = boxes.slots[slot].boxId, left = boxes.secondsLeft(SERVERTIME()),
                  whole = unlockSecondsOf(boxId);
    const State state = boxes.stateOf(slot, SERVERTIME());
    // A waiting chest is queued while another one is being unlocked: it can't be started then,
    // only finished for diamonds.
    const bool isCounting = state == State::unlocking, isQueued = state == State::waiting && left > 0;
    const bool paysToFinish = !isGuildHelp_ && (isCounting || isQueued);
    // A chest being unlocked with 900 of its 3600 seconds left is priced for 900. A waiting one is
    // priced for its full 3600, and its bar stands at 3600 - 3600 = 0.
    const int64_t seconds = isCounting ? left : whole;

    showChest(ui, item + "/chest", {boxId, state}, shown_[slot], true);
    ui.setText(item + "/ttf_name",
               state == State::empty ? getTipStr(3297) : ConfigHelp::getConfigName(boxId));
    ui.setVisible(item + "/none", state == State::empty);
    ui.setVisible(item + "/item_light", state == State::ready);
    ui.setVisible(item + "/bar_bg", isCounting || state == State::waiting);
    showCountdown(ui, item + "/bar_bg", seconds, whole);
    ui.setText(item + "/ttf_status", paysToFinish ? getTipStr(isCounting ? 3343 : 3377) : "");
    // Help can be asked for once per countdown, as isHelp hides the button. From the guild's
    // screen the main button below takes over this task.
    ui.setVisible(item + "/btn_help", isCounting && !isGuildHelp_ && !boxes.isHelp);
    ui.onTap(item + "/btn_help", [this] { askForHelp(); });
    ui.setVisible(item + "/btn_pay", paysToFinish);
    ui.setNumber(item + "/ttf_gold", priceOf(seconds));
    // The handler holds the seconds of this refresh and is set again at the next one, so the offer
    // is priced like the number on the button.
    ui.onTap(item + "/btn_pay", [=, this] { offerToFinish(slot, boxId, seconds); });

    // The main button does one thing at a time: claim a ready chest, start a waiting one if no
    // other is running, or ask for help from the guild's screen. In all other cases it is hidden,
    // among them an empty slot and a queued chest.
    if (state == State::ready)
        showButton(item, 3378, [this, slot] { claim(slot); });
    else if (state == State::waiting && !isQueued)
        showButton(item, isGuildHelp_ ? "state_1033" : "2089", [this, slot] { unlock(slot); });
    else if (isCounting && isGuildHelp_ && !boxes.isHelp)
        showButton(item, "state_1031", [this] { askForHelp(); });
    else
        ui.setVisible(item + "/btn", false);
}

void TrainingHallBoxView::showButton(const std::string& item, const Value& text, std::function<void()> tapped)
{
    ui.setVisible(item + "/btn", true);
    // The text's key may be a number or a string, which is why it comes as a Value.
    ui.setText(item + "/btn", getTipStr(text));
    ui.onTap(item + "/btn", std::move(tapped));
}

void TrainingHallBoxView::offerToFinish(int slot, int64_t boxId, int64_t seconds)
{
    // Paying only finishes the unlocking. The reply then calls claim(), so the player gets the
    // contents without another tap.
    const auto finish = [this, slot] {
        RpcCode::onRequestTrainBoxCompleteHandle(slot + 1, {this, [this, slot] { claim(slot); }});
    };
    showDialog<TrainingTroopsTip>(TrainingTroopsTip::Offer{.kind = TrainingTroopsTip::FinishTrainingBox,
                                                           .diamonds = priceOf(seconds),
                                                           .func = {this, finish},
                                                           .other = ConfigHelp::getConfigName(boxId)});
}

void TrainingHallBoxView::claim(int slot)
{
    // claim() is also reached from the reply to a paid finish, so the row is redrawn from the
    // record before the chest is opened.
    refresh();
    claimUnseen({this, [this, slot] {
                     RpcCode::onRequestTrainBoxRewardHandle(slot + 1, {this, &TrainingHallBoxView::refresh});
                 }});
}

void TrainingHallBoxView::unlock(int slot)
{
    // The last argument makes the request ask the guild too once the chest is unlocked. That is
    // why the reply goes to helpAsked() in that mode, while otherwise a redraw is enough.
    RpcCode::onRequestTrainBoxUnlockHandle(
        slot + 1, {this, [this] { isGuildHelp_ ? helpAsked() : refresh(); }}, isGuildHelp_);
}

void TrainingHallBoxView::askForHelp()
{
    constexpr int trainingChest = 3;
    // Without a guild no request is sent; the player is shown the lock instead.
    if (ownPlayer().isInSociaty())
        RpcCode::onCountryApplyHelpHandle(trainingChest, {this, &TrainingHallBoxView::helpAsked});
    else
        showGuildLock();
}

void TrainingHallBoxView::helpAsked()
{
    TipLayer::play2(ConfigHelp::getTipStr("state_1032"));
    // Opened from the guild's screen the dialog has done its work and closes. Otherwise it stays
    // and redraws, because the chests can still be used.
    if (isGuildHelp_)
        onClose();
    else
        refresh();
}

} // namespace qv
