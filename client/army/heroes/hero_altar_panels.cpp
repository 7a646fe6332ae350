/*
 * Draws the middle and the left panel of the hero window: the portrait with its light and effects,
 * and the hero's identity, state, trophies and sharing. Both panels are filled by updateView(),
 * which has to run first, as the portrait and the hero's id that the other methods use are set
 * there. Each panel compares the new id with the one it holds, so a refresh of the same hero keeps
 * the portrait or the share card, and a change of hero discards it.
 */
#include "client/army/heroes/hero_altar_panels.h"

#include "client/army/heroes/hero_facts.h"
#include "client/army/heroes/hero_looks.h"
#include "client/army/heroes/hero_pages.h"
#include "client/army/rpc_heroes.h"
#include "client/goals/goals.h"
#include "client/kit/share_node_view.h"
#include "client/kit/tips/common_tip_view.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/layout.h"
#include "client/tables/config_help.h"
#include "engine/draw/sprite.h"

#include <algorithm>

namespace qv
{

using namespace action;

HeroAltarCenterContent::HeroAltarCenterContent(Callback<int> turn)
    : ui_(Layout::loadNode("hero/heroInfo/Node_Altar_Center"))
{
    setSize(ui_.root().size());
    ui_.addTo(*this);
    ui_.child("img_last").setScale(-1, 1);
    ui_.onTap("layout_btn_left", [turn] { turn(-1); });
    ui_.onTap("layout_btn_right", [turn] { turn(1); });
    ui_.child("rays").run(forever(rotateBy(40, 360)));
    letSparksRise();
}

void HeroAltarCenterContent::letSparksRise()
{
    constexpr int count = 9;
    for (int i = 0; i < count; ++i) {
        Sprite& spark = ui_.child("sparks").add(create<Sprite>("hero_altar_spark.png"));
        // Steps of 4 modulo 9 visit each of the nine columns once, from -152 to 152, without two
        // neighbours in a row: the first sparks start at -152, 0, 152 and -38.
        const Point start{static_cast<float>(i * 4 % count - count / 2) * 38, 0};
        // Lengths run from 2.6 to 4.44 seconds, so the sparks fall out of step and do not rise as
        // one row.
        const double seconds = 2.6 + 0.23 * i;
        spark.setOpacity(0);
        spark.setScale(0.6f + 0.2f * static_cast<float>(i % 3));
        // The delay is inside the loop, so it also lengthens each later round. place() brings the
        // spark back down before it rises again, and the two fades together last just as long as
        // the move. A spark from -152 drifts outwards to -190.
        spark.run(forever(sequence(
            delay(0.15 * i), place(start),
            together(moveBy(seconds, {start.x / 4, 330}), sequence(fadeIn(0.5), fadeOut(seconds - 0.5))))));
    }
}

void HeroAltarCenterContent::updateView(const HeroModel& hero, bool hasNeighbours)
{
    ui_.setVisible("layout_btn_left", hasNeighbours);
    ui_.setVisible("layout_btn_right", hasNeighbours);
    ui_.setVisible("sparks", hero.getLevel() > 0);
    ui_.child("rays").setOpacity(hero.getLevel() > 0 ? 255 : 90);
    // The same hero keeps his portrait, so a refresh does not cut off a running animation. What
    // depends on his level is set above, before this return.
    if (std::exchange(shownId_, hero.getId()) == hero.getId())
        return;
    ui_.child("layout_hero").removeChildren();
    portrait_ = ui_.child("layout_hero").add(heroPortrait(hero));
}

void HeroAltarCenterContent::enterFrom(int side)
{
    // Starts 70 to the side he comes from and slides to the origin. The portrait must already be
    // that of the new hero, so updateView() comes before this.
    portrait_->setPosition(70 * static_cast<float>(side), 0);
    portrait_->setOpacity(0);
    portrait_->run(together(moveTo(0.25, {}, ease::backOut), fadeIn(0.15)));
}

void HeroAltarCenterContent::heroLevelUp(const HeroModel& before, const HeroModel& now)
{
    successAniFunc();
    if (portrait_->hasClip("idle")) {
        // "idle" plays first and "stop" then repeats behind it; a portrait that has no "idle" clip
        // is left as it is.
        portrait_->play("idle");
        portrait_->queue("stop", Loop::Yes);
    }
    int count = 0;
    for (const HeroStat& stat : heroStats()) {
        // Both models are asked for the same figure with the same flag, so the difference is what
        // this one raise brought. Figures that did not grow are skipped and leave no gap, since
        // `count` rises only for those shown.
        const int64_t gain = (now.*stat.figure)(false) - (before.*stat.figure)(false);
        if (gain <= 0)
            continue;
        Ui words = Layout::loadNode("hero/heroInfo/Node_Altar_Gain");
        words.setPicture("icon", stat.icon);
        words.setText("ttf_gain", concat("+", withThousands(gain)));
        Node& rising = words.addTo(ui_.child("gains"), 2);
        // Alternates sides and moves down by 60: the first stands at -170, 250, the second at 130,
        // 190, the third at -170, 130.
        rising.setPosition(count % 2 == 0 ? -170 : 130, 250 - 60 * static_cast<float>(count));
        rising.setScale(0);
        // `count` goes up only here, after the position has used it; the delays are 0, 0.15, 0.3
        // seconds and so on.
        rising.run(sequence(delay(0.15 * count++), scaleTo(0.25, 1, ease::backOut),
                            together(moveBy(1.5, {0, 110}, ease::sineOut), fadeTo(1.5, 0, ease::in(4))),
                            removeSelf()));
    }
}

// Runs as part of a raise, and also alone when a hero has been put on the altar.
void HeroAltarCenterContent::successAniFunc()
{
    playLevelUpBurst(ui_.child("gains"), {}, 2.1f);
    portrait_->run(sequence(moveTo(0.22, {0, 40}, ease::sineOut), moveTo(0.45, {}, ease::bounceOut)));
}

HeroAltarLeftContent::HeroAltarLeftContent(Node& screen)
    : screen_(screen),
      ui_(Layout::loadNode("hero/heroInfo/Node_Altar_Left")),
      shared_(ownPlayer().getHeroShare())
{
    setSize(ui_.root().size());
    ui_.addTo(*this);
    // The handlers read heroId_ when tapped, so wiring them once is enough for whichever hero is
    // shown later.
    ui_.onTap("img_nation", [this] { explain("img_nation", nationTextOf(currentHero(heroId_))); });
    ui_.onTap("img_type", [this] { explain("img_type", typeTextOf(currentHero(heroId_))); });
    ui_.onTap("cup", [this] { openSeason(heroId_); });
    ui_.onTap("img_btn_info", [this] {
        const Rect button = ui_.child("img_btn_info").worldBox();
        screen_.add(
            create<HeroInfoView>(Point{button.center().x, button.y}, currentHero(heroId_).getInfoHandle()),
            Layer::dialog);
    });
    ui_.child("node_share")
        .add(create<ShareNodeView>(
            ShareNodeView::Params{.getShowView = [this] { return getShowView(); },
                                  .callBack = {this, [this] { RpcCode::onHeroShareSuccess(heroId_); }}}));
}

void HeroAltarLeftContent::updateView(const HeroModel& hero)
{
    // The exchange stands first in the condition so that heroId_ is updated even when there is no
    // card. A card made for the hero before must not stay on the screen.
    if (std::exchange(heroId_, hero.getId()) != hero.getId() && shareCard_)
        shareCard_->remove();
    showIdentity(ui_, hero);
    showState(hero);
    ui_.setNumber("ttf_cup", ownPlayer().getHeroTrophy(heroId_));
    // Hidden for a hero the player does not own, and for one who was already in the list read when
    // the panel was made.
    ui_.setVisible("node_share", hero.getLevel() > 0 && std::ranges::count(shared_, heroId_) == 0);
}

void HeroAltarLeftContent::showState(const HeroModel& hero)
{
    const auto show = [this](const char* sign, const char* text) {
        ui_.setPicture("img_state", sign);
        ui_.setText("ttf_state", ConfigHelp::getTipStr(text));
    };
    ui_.setVisible("state", !hero.isNormal());
    // The first match wins, so a hero who is home is shown as a guard even if a later state holds
    // as well.
    if (hero.isHome())
        show("hero_altar_sign_1.png", "altar_guards");
    else if (hero.isRewardOffer())
        show("hero_altar_sign_3.png", "altar_on_bounty");
    else if (hero.isDeadSleep())
        show("hero_altar_sign_2.png", "altar_sleeps");
}

void HeroAltarLeftContent::explain(std::string_view icon, std::string text)
{
    Node& node = ui_.child(icon);
    CommonTipView::toggle(tip_, screen_,
                          {.value = std::move(text),
                           .posNode = node,
                           .touchNode = node,
                           .width = 200,
                           .alignment = Align::Center});
}

NodeRef HeroAltarLeftContent::getShowView()
{
    // The old card goes before a new one is made, so repeated requests do not pile cards up on the
    // screen.
    if (shareCard_)
        shareCard_->remove();
    return shareCard_ = screen_.add(create<HeroAltarShareView>(currentHero(heroId_)), -1);
}

} // namespace qv
