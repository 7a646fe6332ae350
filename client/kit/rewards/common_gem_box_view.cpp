/*
 * Plays opened chests as a chain of steps: showChest drops one in, openChest bursts it, revealNext
 * turns up its rewards, and sumUp opens a RewardView whose closing leads back to showChest. A step
 * that needs the player is parked in `next_` until a tap runs it, while the others follow by delay
 * or callback. `chest_` and `revealed_` mark the progress. Skipping cuts the chain and shows one
 * sum of what is left.
 */
#include "client/kit/rewards/common_gem_box_view.h"

#include "client/kit/animate_figures.h"
#include "client/kit/rewards/chest_card.h"
#include "client/kit/rewards/purse_news.h"
#include "client/kit/rewards/reward_view.h"
#include "client/player/game_user.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_items.h"
#include "engine/layout/timeline.h"

namespace qv
{

using namespace action;

namespace
{

std::string figureOf(const Chest& chest) { return ConfigHelp::getItemConfig(chest.item)["effects"].toText(); }
bool hasFigure(const Chest& chest) { return !figureOf(chest).empty(); }

} // namespace

CommonGemBoxView::CommonGemBoxView(const Value& answer, Callback<> onDone)
    : Dialog("Layer_Box_Open", {.closesEasily = false, .popsIn = false}), chests_(readChests(answer))
{
    removeFunc = std::move(onDone);
    // The partition returns the chests without a figure, now at the end, so the difference is the
    // number that can be played: 3 chests, 1 of them without, give 2.
    figures_ = chests_.size() - std::ranges::stable_partition(chests_, hasFigure).size();
    const Value gains = unseen(&Chest::awards);
    // The gains are already in the player's stock, so they are taken off again to let the card
    // count up from the old number: 12 held and 5 gained start at 7. The floor of 0 covers gains
    // larger than what is held now.
    for (const auto& [key, gained] : gains.entries())
        owned_[key] = std::max<int64_t>(ownPlayer().getItemNum(key) - gained.toInt(), 0);

    card_ = ui.child("card").add(create<ChestCard>());
    ui.child("btn_next")
        .listen(TouchListener{.began = [](const Touch&) { return true; },
                              .ended = [this](const Touch&) { tapped(); }});
    ui.onTap("btn_skip", [this] { skip(); });
    GlobalLiuHaiMove(ui.child("btn_skip"), true);
    ui.child("ttf_dian").run(forever(sequence(fadeTo(0.6, 130), fadeTo(0.6, 255))));
    awaitTap(nullptr);
}

Value CommonGemBoxView::unseen(const Value Chest::*part) const
{
    Value sum = Value::map();
    // sumUp moves `chest_` on before its pop-up opens, so a chest that was summed up is left out
    // from then on.
    for (size_t chest = chest_; chest < chests_.size(); ++chest)
        addCounts(sum, chests_[chest].*part);
    return sum;
}

void CommonGemBoxView::onEnter()
{
    if (figures_ > 0)
        return showChest();
    announcePurses();                // nothing flies
    after(0, [this] { onClose(); }); // not while its opener is still adding it
}

void CommonGemBoxView::setAllReturn(bool allReturn)
{
    allReturn_ = allReturn;
    ui.setVisible("btn_skip", allReturn);
}

void CommonGemBoxView::awaitTap(Step step, bool hints)
{
    next_ = step;
    ui.setVisible("prompt", hints);
    // Unless skipping is allowed from the start, the button needs both a waiting step and one
    // chest already summed up.
    ui.setVisible("btn_skip", allReturn_ || (step && chest_ > 0));
}

void CommonGemBoxView::tapped()
{
    const Step step = next_;
    if (step) {
        // Cleared before the step runs: a step may set its own successor, which clearing
        // afterwards would wipe out, and a quick second tap must not run the same step twice.
        awaitTap(nullptr);
        (this->*step)();
    } else if (card_) {
        card_->finish();
    }
}

void CommonGemBoxView::showChest()
{
    // Chests with a figure come first, so reaching `figures_` means that none is left to play.
    if (chest_ == figures_) {
        if (chest_ < chests_.size()) // what chests without a figure held does not fly
            announcePurses();
        return onClose();
    }
    revealed_ = 0;
    if (figure_)
        figure_->remove();
    figure_ = ui.child("figure").add(QuorvaleAnimate::playBoxOpenAnimation(figureOf(chests_[chest_])));
    ui.setText("ttf_chest", ConfigHelp::getConfigName(chests_[chest_].item));
    createTipNum(0, ui.child("tip_num"));

    Node& chest = ui.child("chest");
    // The node is used again for the next chest. Its endless bobbing must stop, and the place and
    // scale that openChest gave it must be undone.
    chest.stopAllActions();
    chest.setPosition(ui.child("card").position());
    chest.setScale(1);
    ui.setVisible("stage", true);
    awaitTap(nullptr);
    ui.timeline().play("drop");
    after(0.2, [this] { awaitTap(&CommonGemBoxView::openChest, true); });
}

void CommonGemBoxView::openChest()
{
    figure_->play("OPEN");
    figure_->queue("Standby");
    ui.timeline().play("burst");
    after(0.5, [] { SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec59); });
    after(1, [this] {
        Node& chest = ui.child("chest");
        const Point aside{0.8f * width(), height() / 2 - 50};
        chest.run(together(scaleTo(0.2, 0.7f), moveTo(0.2, aside, ease::sineOut)));
        // The bobbing waits for the 0.2 seconds of the move, since both change the position.
        chest.after(0.2, [&chest] {
            chest.run(forever(
                sequence(moveBy(0.6, {0, -28}, ease::sineInOut), moveBy(0.6, {0, 28}, ease::sineInOut))));
        });
        revealNext();
    });
}

void CommonGemBoxView::revealNext()
{
    const Rewards& rewards = chests_[chest_].rewards;
    if (revealed_ == rewards.size()) // an empty chest
        return sumUp();
    // Raised before the lines below use it: of 3 rewards the first leaves 2 on the counter, and
    // the third leaves 0 and is the last.
    const Reward& reward = rewards[revealed_++];
    const bool isLast = revealed_ == rewards.size();
    figure_->play("continuous");
    figure_->queue("Standby");
    createTipNum(static_cast<int64_t>(rewards.size() - revealed_), ui.child("tip_num"));
    // The card gets the old number while `owned_` takes the new one: 7 held and 5 gained pass 7
    // and store 12, from where a later chest with the same key goes on.
    card_->reveal(reward, std::exchange(owned_[reward.key], owned_[reward.key] + reward.count),
                  [this, isLast] {
                      if (isLast)
                          after(0.8, [this] { sumUp(); });
                      else
                          awaitTap(&CommonGemBoxView::revealNext);
                  });
}

void CommonGemBoxView::sumUp()
{
    const Chest& chest = chests_[chest_++];
    ui.setVisible("stage", false);
    ui.setVisible("btn_skip", false);
    card_->setVisible(false);
    RewardView::show(Value::map({{"awards", chest.awards}}),
                     {.onClosed = {this, &CommonGemBoxView::showChest}, .limits = chest.limits});
}

void CommonGemBoxView::skip()
{
    // Ends the delayed steps, or a pending sumUp would open a second pop-up over the total.
    stopAllActions();
    card_->remove(); // and with it the step that it would start
    ui.root().setVisible(false);
    next_ = nullptr;
    // Equal keys are merged: chests with 4 and 5 of one item show 9. The hidden view stays until
    // this pop-up closes, and then closes itself.
    RewardView::show(Value::map({{"awards", unseen(&Chest::awards)}}),
                     {.onClosed = {this, &CommonGemBoxView::onClose}, .limits = unseen(&Chest::limits)});
}

} // namespace qv
