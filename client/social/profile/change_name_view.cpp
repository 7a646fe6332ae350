#include "client/social/profile/change_name_view.h"

#include "client/kit/layout_format_prices.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/rules/profile.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "engine/ui/text_field.h"

namespace qv
{

using ConfigHelp::getTipStr;

ChangeNameView::ChangeNameView(NameChange change)
    : Dialog("playInfo/Layer_Change_name", {.dim = 0.6f}), change_(std::move(change))
{
    auto& field = ui.child<TextField>("input_bg");
    field.setMaxLength(longestPlayerName);
    field.setText(change_.current);
    field.setPlaceholder(getTipStr(change_.prompt));
    ui.onTap("btn_sure", [this] { send(); });
    showPrice();
}

void ChangeNameView::showPrice()
{
    shownPrice_ = change_.price();
    const bool isFree = shownPrice_ == 0;
    ui.setVisible("btn_sure", isFree);
    ui.setVisible("ttf_tip", isFree);
    ui.setVisible("btn_pay", !isFree);
    if (!isFree)
        LayoutFormat::ButtonPayCoin({.target = ui.child("btn_pay"),
                                     .isEnough = ownPlayer().getCredits() >= shownPrice_,
                                     .num = shownPrice_,
                                     .ttf = getTipStr(3329),
                                     .icon = "gold.png",
                                     .click = [this](Node&) { send(); }});
}

void ChangeNameView::send()
{
    if (isPriceNew_)
        return;
    if (change_.price() != shownPrice_)
        return showNewPrice();
    const std::string name = ui.child<TextField>("input_bg").text();
    if (!hasDiamonds(shownPrice_))
        return;
    if (name.empty())
        TipLayer::code(change_.prompt);
    else
        change_.send(name, {this, &ChangeNameView::changed});
}

/// A double tap must not pay what he has not read.
void ChangeNameView::showNewPrice()
{
    showPrice();
    isPriceNew_ = true;
    after(0.8, [this] { isPriceNew_ = false; });
}

void ChangeNameView::changed(const Value& answer)
{
    const Callback<const Value&> onChanged = change_.onChanged;
    onClose();
    onChanged(answer);
}

} // namespace qv
