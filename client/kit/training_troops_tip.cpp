/*
 * Shows an offer to do something at once, paid with diamonds or with an hourglass, and runs the
 * opener's callback when it is accepted. The constructor decides between the two once, in
 * hourglass_, and the texts, the price and confirm() follow that choice. The price is drawn again
 * when the player's credits change or the opener sets a new one. Nothing is deducted here.
 */
#include "client/kit/training_troops_tip.h"

#include "client/channel/rpc_items.h"
#include "client/kit/icons/icon_view.h"
#include "client/kit/price_label.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/rules/speed_up.h"
#include "client/runtime/builders/icons.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/text/reading_side.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "engine/text/label.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr int64_t reviveHourglass = 50003;

// The title and the message are keys for getTipStr().
struct Wording {
    const char *title, *message;
    const char* resource = ""; // that is bought
};

/// By kind, for those that cost diamonds.
constexpr Wording wordings[] = {
    {"2938", "2939"}, {"2942", "2943"}, {"3086", "2941", "wood"}, {"3087", "3022", "coin"},
    {"3049", "3050"}, {"3051", "3052"}, {"3341", "3342"},         {"3086", "3164", "wood"},
    {"2097", "3203"}, {"3343", "3344"}, {"3315", "3316"},
};

/// 0 where diamonds are paid.
int64_t hourglassFor(TrainingTroopsTip::Kind kind)
{
    // In the order of the kinds from TrainingHourglass on, which must stay the last ones in Kind.
    // Reviving a hero uses an hourglass only while the player owns one, and else costs diamonds.
    constexpr int64_t hourglasses[] = {trainingHourglass, battleItemHourglass, soldierItemHourglass,
                                       workLineHourglass};
    if (kind >= TrainingTroopsTip::TrainingHourglass)
        return hourglasses[kind - TrainingTroopsTip::TrainingHourglass];
    return kind == TrainingTroopsTip::ReviveHero && ownPlayer().getResurrectionHourglassNum() > 0
               ? reviveHourglass
               : 0;
}

} // namespace

TrainingTroopsTip::TrainingTroopsTip(Offer offer)
    : Dialog("alert/Layer_Alert_Soldier", {.dim = 0.4f}),
      offer_(std::move(offer)),
      hourglass_(hourglassFor(offer_.kind))
{
    if (hourglass_) {
        setTitle(getTipStr(concat("item_", hourglass_)));
        ui.setText("ttf",
                   formatText(getTipStr(concat("item_", hourglass_, "_tip")), hourglassFactor(hourglass_)));
        ui.put("node_item", create<IconView>(hourglass_));
        ui.setText("ttf_amount", shopNum(ownPlayer().getItemNum(hourglass_)));
        ui.setPicture("icon", concat(hourglass_, ".png"));
    } else {
        // Kinds begin at 1 and the table at 0: BuyWood is 3 and reads entry 2, the first with
        // "wood". A new diamond kind needs its entry at the same place in the table.
        const Wording& wording = wordings[offer_.kind - SpeedUpTraining];
        const bool namesSomebody = offer_.kind == FinishSlaveWork || offer_.kind == FinishTrainingBox;
        const std::string amount = numberToThousands(offer_.nums),
                          heap = getCurrencyIcon(wording.resource, offer_.nums);
        setTitle(getTipStr(wording.title));
        // The message has one gap, which takes a name for these two kinds and the amount for the
        // others.
        ui.setText("ttf", formatText(getTipStr(wording.message), namesSomebody ? offer_.other : amount));
        const std::string picture = !heap.empty()               ? heap + ".png"
                                    : offer_.kind == ReviveHero ? "btn_resur.png"
                                                                : "btn_speed_up.png";
        ui.put("node_item", create<IconView>(Value(), IconOptions{.frame = picture}));
        ui.setText("ttf_amount", heap.empty() ? "" : "+" + amount);
    }
    showPrice();
    ui.onTap("btn_sure", [this] { confirm(); });
    GameEvent::addEventListener(GameEvent::EVENT_QV_CREDITS_CHANGE, {this, &TrainingTroopsTip::showPrice});
}

void TrainingTroopsTip::onEnter()
{
    const GameUser& player = ownPlayer();
    // Filling the store exactly is allowed: with 900 of 1000, an offer of 100 is shown and one of
    // 101 is not. BuyWoodForCure is not held to the limit.
    const bool coinOverflows =
        offer_.kind == BuyCoin && offer_.nums + player.getCoin() > player.getGoldLimit();
    const bool woodOverflows =
        offer_.kind == BuyWood && offer_.nums + player.getWood() > player.getWoodLimit();
    if (!coinOverflows && !woodOverflows)
        return Dialog::onEnter();
    // The dialog goes before Dialog::onEnter() has run, and a message about the full store takes
    // its place.
    remove();
    RpcCode::tellStorageFull(coinOverflows ? "max_coin" : "max_wood");
}

void TrainingTroopsTip::setDiamonds(int64_t diamonds)
{
    // confirm() reads the same field, so the price shown is the price checked. With an hourglass
    // the number stays 1.
    offer_.diamonds = diamonds;
    showPrice();
}

void TrainingTroopsTip::showPrice()
{
    // An hourglass is never marked as short, whatever diamonds the offer names.
    const bool isShort = !hourglass_ && offer_.diamonds > ownPlayer().getCredits();
    auto& number = ui.child<Label>("num");
    ui.setNumber("num", hourglass_ ? 1 : offer_.diamonds);
    showAffordable(number, !isShort);
    // Comes after the number is set, because its width decides where the icon and the number stand
    // to be centred on the button.
    lineUp({ui.child("icon"), number}, ui.child("btn_sure").area().center() + Point{0, 3}, 4);
}

void TrainingTroopsTip::confirm()
{
    // The callback and the price are copied out first, since remove() may end this dialog and its
    // members with it. After that line only the locals are used.
    const Callback<> deed = offer_.func;
    const int64_t price = hourglass_ ? 0 : offer_.diamonds;
    remove();
    if (hasDiamonds(price))
        deed();
}

} // namespace qv
