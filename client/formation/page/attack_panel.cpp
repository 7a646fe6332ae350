/*
 * Shows the player's three attack formations as cards, one of them selected, and lets him edit the
 * selected one or copy it onto another. Two values drive the whole look, the selected number and
 * the copy mode, and showState derives marks, arrows, buttons and text from them. A tap changes
 * these values first and then redraws through setCopying, which also tells the owner of the panel
 * about the mode. Game events redraw the cards but leave both values as they are.
 */
#include "client/formation/page/formation_miniature.h"
#include "client/formation/page/formation_page.h"
#include "client/formation/page/overview_panels.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "engine/ui/button.h"

namespace qv::formation
{

using namespace action;
using ConfigHelp::getTipStr;

namespace
{

class AttackPanel : public Node
{
public:
    AttackPanel(Size size, std::function<void(bool)> onCopyMode)
        : ui_(Layout::loadLayer("fight_world/embattle/Layer_Attack_Panel", size)),
          onCopyMode_(std::move(onCopyMode))
    {
        ui_.addTo(*this);
        for (const AttackCard& card : cards_) {
            ui_.onTap(card.path(), [this, number = card.number()] { tapped(number); });
            // Each arrow rises by 20 and sinks back once a second. The loop starts here for good,
            // and showState only hides or shows the arrow.
            ui_.child(card.path("arrow"))
                .run(forever(sequence(moveBy(0.4, {0, 20}), delay(0.1), moveBy(0.4, {0, -20}), delay(0.1))));
        }
        ui_.onTap("btn_edit", [this] { gotoQvEmbattle({.curIdx = curIdx_}); });
        ui_.onTap("btn_copy", [this] { onCopyClickHandle(); });
        ui_.onTap("btn_cancel", [this] { setCopying(false); });
        for (const std::string_view event :
             {GameEvent::EVENT_QV_UPDATE_EMBATTLE, GameEvent::GAME_QV_FATTING_SOLIDER_CHANGE,
              GameEvent::EVENT_HERO_RESURRECTION})
            GameEvent::addEventListener(event, {this, &AttackPanel::setAtkArmy});
        setAtkArmy();
    }

    std::string_view className() const override { return "AttackPanel"; }

private:
    // Draws the cards before showState, which asks the selected card whether it is empty.
    void setAtkArmy()
    {
        for (AttackCard& card : cards_)
            card.show(false);
        showState();
    }

    void showState()
    {
        for (const AttackCard& card : cards_) {
            ui_.setVisible(card.path("select"), card.number() == curIdx_);
            ui_.setVisible(card.path("arrow"), isCopying_ && card.number() != curIdx_);
        }
        ui_.setText("ttf_msg", isCopying_ ? getTipStr(3413) : getTipStr(3414));
        ui_.setVisible("btn_edit", !isCopying_);
        ui_.setVisible("btn_copy", !isCopying_);
        ui_.setVisible("btn_cancel", isCopying_);
        ui_.child<Button>("btn_copy")
            .setLook(selected().isEmpty() ? Button::Look::Disabled : Button::Look::Normal);
    }

    // Card numbers run from 1 to 3, array places from 0 to 2, so curIdx_ must never be 0.
    const AttackCard& selected() const { return cards_[curIdx_ - 1]; }

    void tapped(int number)
    {
        // Copying goes from the selected card to the tapped one, so this has to run before curIdx_
        // moves on. A tap on the selected card itself copies nothing and just ends the mode.
        if (isCopying_ && number != curIdx_) {
            TipLayer::play2(getTipStr(3412));
            ownPlayer().setChangeEmbattle(curIdx_, number);
            cards_[number - 1].show(false);
        }
        curIdx_ = number;
        setCopying(false);
    }

    void onCopyClickHandle()
    {
        if (selected().isEmpty())
            TipLayer::play(getTipStr(3200));
        else
            setCopying(true);
    }

    void setCopying(bool isCopying)
    {
        isCopying_ = isCopying;
        showState();
        // Called on every tap of a card as well, so the owner may hear false several times in a
        // row.
        onCopyMode_(isCopying);
    }

    Ui ui_;
    std::function<void(bool)> onCopyMode_;
    // Built from ui_, which therefore has to be declared above.
    AttackCard cards_[3]{{ui_, 1}, {ui_, 2}, {ui_, 3}};
    int curIdx_ = 1;
    bool isCopying_ = false;
};

} // namespace

std::unique_ptr<Node> createAttackPanel(Size size, std::function<void(bool)> onCopyMode)
{
    return create<AttackPanel>(size, std::move(onCopyMode));
}

} // namespace qv::formation
