#include "client/formation/page/fight_read_view.h"

#include "client/kit/alert_yes_no.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;
using namespace formation;

FightReadView::FightReadView(Kind kind, Callback<int> onPick)
    : Dialog("fight_world/Layer_Fight_Read_View"), kind_(kind), onPick_(std::move(onPick))
{
    setTitle(kind_ == Kind::Read ? getTipStr(1596) : getTipStr(1497));
    ui.setText("ttf_msg", kind_ == Kind::Read ? getTipStr(3093) : getTipStr(3095));
    for (AttackCard& card : cards_) {
        card.show(true);
        ui.onTap(card.path(), [this, &card] { tapped(card); });
    }
}

void FightReadView::tapped(const AttackCard& card)
{
    const int number = card.number();
    if (kind_ == Kind::Save)
        return pick(number);
    if (card.isEmpty()) {
        TipLayer::play(getTipStr(3222));
        return onClose();
    }
    if (std::ranges::none_of(listedInAttack(ownPlayer(), number), &Listed::isMissing))
        return pick(number);
    const auto answered = [this, number](int isSure) { isSure ? pick(number) : onClose(); };
    alert_ = AlertYesNo::create(
        {.msg = getTipStr(3224), .callBackFunc = {this, answered}, .ttf_title = getTipStr(3223)});
}

void FightReadView::pick(int number)
{
    const Callback<int> onPick = onPick_;
    onClose();
    onPick(number);
}

void FightReadView::onExit()
{
    Dialog::onExit();
    if (alert_)
        alert_->remove();
}

} // namespace qv
