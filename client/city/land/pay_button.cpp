/*
 * Shows a price as picture and number, marks whether the player owns enough, and centres the pair
 * in the number's parent.
 */
#include "client/city/land/pay_button.h"

#include "client/kit/price_label.h"
#include "client/kit/ui.h"
#include "client/player/game_user.h"
#include "client/runtime/text/reading_side.h"
#include "engine/text/label.h"

namespace qv
{

void showPayButton(Ui& ui, const MenuPrice& price)
{
    Label& number = ui.child<Label>("ttf_cost");
    // Credits are the exception; other pictures bear the thing's name, as "wood.png" for wood.
    ui.setPicture("node_icon", price.thing == "credits" ? "gold.png" : price.thing + ".png");
    ui.setNumber("ttf_cost", price.amount);
    showAffordable(number, ownPlayer().getItemNum(price.thing) >= price.amount);
    lineUp({ui.child("node_icon"), number}, number.parent()->area().center() + Point{0, 3}, 6);
}

} // namespace qv
