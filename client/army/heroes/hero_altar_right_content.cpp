/*
 * Fills the right panel with a hero's level, skills and figures, and settles which one action is
 * offered. updateView() records the hero and redraws it all; showAction() then chooses between a
 * notice, an offer to summon or raise, and a place on the altar. The buttons lead to levelUp() or
 * changeOrSummon(), which send the request and report success through the callbacks in params_.
 * Who stands on the altar is not stored but looked up in the player's record each time.
 */
#include "client/army/heroes/hero_altar_right_content.h"

#include "client/army/heroes/hero_facts.h"
#include "client/army/heroes/hero_looks.h"
#include "client/army/heroes/hero_pages.h"
#include "client/army/heroes/skill_up_view.h"
#include "client/army/rpc_heroes.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/common_bg_view.h"
#include "client/kit/price_label.h"
#include "client/kit/rewards/reward_toasts.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/locks.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/effects/count.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/second_tap.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/text/language_text.h"
#include "client/runtime/text/reading_side.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_heroes.h"
#include "engine/text/label.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

// Follows the number of changes already made, so it has to be read again after a change or a
// reset.
int64_t changePrice() { return ConfigHelp::getHeroChangeNeed(ownPlayer().getHeroChangeNum()); }

bool isAtCityCap(const HeroModel& hero)
{
    // Without a city record there is no cap to reach. With a limit of 10, a hero of level 10 is at
    // the cap and one of level 9 is not.
    const record::Building city = ownPlayer().getMainCityBuild();
    return city && hero.getLevel() >= city->getHeroLevelLimit();
}

/// The price holds only until the changes are counted anew, so the question goes then.
void countDownToReset(AlertYesNo& question)
{
    const NodeRef line = question.getSureBtn().parent()->childByName("ttf_worker");
    // The reset time is captured once: the question counts down to the moment that applied when
    // its price was shown, and does not move on to a later one.
    const auto tick = [&question, line, resetTime = ownPlayer().getHeroChangeResetTime()] {
        if (resetTime < SERVERTIME())
            return question.remove();
        GlobalLanguageHandle(line, getTipStr("hero_list_1004") + GlobalTimeFormat(resetTime),
                             {.keepAlign = true});
    };
    question.setTick({question, tick});
}

} // namespace

HeroAltarRightContent::HeroAltarRightContent(Params params)
    : params_(std::move(params)), ui_(Layout::loadNode("hero/heroInfo/Node_Altar_Right"))
{
    setSize(ui_.root().size());
    ui_.addTo(*this);
    ui_.onTap("level_block", [this] {
        params_.screen->add(create<HeroAttributeView>(currentHero(heroId_)), Layer::dialog);
    });
    ui_.onTap("btn_place", [this] { changeOrSummon(); });
}

int64_t HeroAltarRightContent::altarsHero() const
{
    // An unknown building and an altar with nobody on it both give 0, so callers need only one
    // test.
    const record::Building altar = ownPlayer().getBuildByBid(params_.altar);
    return altar ? altar->getHid() : 0;
}

void HeroAltarRightContent::updateView(const HeroModel& hero)
{
    // Tells a refresh of the same hero from a switch to another, which showStats() needs to choose
    // between counting and jumping.
    const bool isSameHero = std::exchange(heroId_, hero.getId()) == hero.getId();
    // A hero not yet summoned has level 0 and is shown as level 1.
    ui_.setNumber("ttf_level", std::max<int64_t>(hero.getLevel(), 1));
    showSkills(hero);
    showStats(hero, isSameHero);
    showAction(hero);
}

void HeroAltarRightContent::showSkills(const HeroModel& hero)
{
    for (const SkillModel& skill : hero.getSkillModels()) {
        const std::string slot = concat("skill_", skill.index);
        const SkillStep step(hero, skill);
        showSkillMedal(ui_, slot + "/medal", skill);
        ui_.setText(slot + "/ttf_skill_name", skill.getName());
        Node& arrow = ui_.child(slot + "/img_up");
        showUpArrow(arrow, step.need, step.state == SkillStep::Open);
        // The badge gives way to the arrow, so this must come after showUpArrow() has decided
        // whether the arrow is seen.
        ui_.setVisible(slot + "/medal/img_att_or_def", !arrow.visible());
        ui_.onTap(slot, [this, skillId = skill.getId()] {
            // Reads the hero afresh, since the model this slot was drawn from still holds the old
            // skill level.
            const Callback<> raised(this, [this] { updateView(currentHero(heroId_)); });
            params_.screen->add(create<SkillUpView>(heroId_, skillId, raised), Layer::dialog);
        });
    }
}

void HeroAltarRightContent::showStats(const HeroModel& hero, bool isSameHero)
{
    // The same hero at his highest level gives the full length of each bar.
    const HeroValues grown(hero.getId(), hero.getMaxLevel());
    int number = 0;
    for (const HeroStat& stat : heroStats()) {
        const std::string row = concat("stat_", ++number, "/");
        const int64_t value = (hero.*stat.figure)(false), gain = (hero.*stat.figure)(true) - value;
        const int64_t most = (grown.*stat.figure)(false);
        const bool showsGain = gain > 0 && !params_.altar;
        ui_.setPicture(row + "icon", stat.icon);
        ui_.setText(row + "ttf_stat", getTipStr(stat.title));
        ui_.setShare(row + "bar", value, most);
        // This bar covers the present value and the gain: with 300 of 1000 and a gain of 50, the
        // first bar stands at 30% and this one at 35%. While a hero is being chosen for an altar
        // it stays at 0.
        ui_.setShare(row + "bar_next", showsGain ? value + gain : 0, most);
        ui_.setText(row + "ttf_add", showsGain ? concat("+", withThousands(gain)) : "");

        auto& label = ui_.child<Label>(row + "ttf_value");
        const std::string unit = stat.isRegeneration ? regenerationUnit() : "";
        if (isSameHero) {
            numChangeEffect(label, value, {.suffix = unit});
        } else {
            // For another hero the old count must stop first, or it would go on writing over the
            // new number. The new value also becomes the start of the next count.
            label.stopAllActions();
            startCountAt(label, value);
            label.setText(withThousands(value) + unit);
        }
    }
}

void HeroAltarRightContent::showAction(const HeroModel& hero)
{
    // All three are hidden first, because each branch below shows only its own.
    for (const char* part : {"offer", "awakening", "notice"})
        ui_.setVisible(part, false);
    const bool isOwned = hero.getLevel() > 0;
    // Only an owned hero can take the altar. One who is not owned goes on to the offer below, even
    // while a hero is being chosen, and can be summoned from here.
    if (isOwned && params_.altar)
        return altarsHero() == heroId_
                   ? showRaiseNotice(ui_, "btn_b_confirm.png", getTipStr("altar_stands_here"))
                   : showAwakening();
    // Tested before the city's cap, because a larger city does nothing for a hero who is already
    // at the maximum.
    if (hero.getLevel() >= globals().HERO_MAX_LEVEL)
        return showRaiseNotice(ui_, "btn_maximum.png", getTipStr(3098));
    if (isAtCityCap(hero))
        return showRaiseNotice(
            ui_, "icon_lock.png",
            getTipStr("altar_next_needs") + "\n" +
                formatText(getTipStr(3099), ownPlayer().getMainCityBuild()->getHeroNextUpLevel()),
            [] { goToUpgrade(ownPlayer().getMainCityBuild()->mapId()); });
    ui_.setVisible("offer", true);
    showRaiseOffer(ui_, Requirement(hero.needToLvup()), hero.getUpExp(),
                   isOwned ? getTipStr(1507) : getTipStr("build_altar_1000"),
                   {this, &HeroAltarRightContent::levelUp});
}

void HeroAltarRightContent::showAwakening()
{
    // An empty altar costs nothing. If someone stands on it, the price is that of a change, which
    // may itself be 0; the sign and the number are then hidden.
    const int64_t earlier = altarsHero(), price = earlier ? changePrice() : 0;
    ui_.setVisible("awakening", true);
    ui_.setText("ttf_place_hint", earlier
                                      ? formatText(getTipStr("altar_replaces"), HeroValues(earlier).getName())
                                      : getTipStr("altar_is_empty"));
    ui_.setPicture("img_place", earlier ? "hero_altar_replace_sign.png" : "hero_altar_awaken_sign.png");
    ui_.setText("ttf_place", earlier ? getTipStr("build_altar_1001") : getTipStr(1655));
    ui_.setVisible("img_price", price > 0);
    ui_.setVisible("ttf_price", price > 0);
    ui_.setNumber("ttf_price", price);
    showAffordable(ui_.child<Label>("ttf_price"), price <= ownPlayer().getCredits());
    // Comes last, once the texts, the picture and what is visible are settled.
    lineUp({ui_.child("img_place"), ui_.child("ttf_place"), ui_.child("img_price"), ui_.child("ttf_price")},
           ui_.child("btn_place").area().center() + Point{0, 3});
}

void HeroAltarRightContent::levelUp()
{
    // A copy from before the raise. It goes into the callback below, where the record may already
    // hold the new level.
    const HeroModel hero = currentHero(heroId_);
    // levelUp itself is passed along as what to do next, so it has to work from the start again
    // and reads the hero anew.
    if (!canPayOrOffer(Requirement(hero.needToLvup()), {this, &HeroAltarRightContent::levelUp},
                       {this, removeAllSceneChild}))
        return;
    const auto raised = [this, hero](const Value& answer) {
        if (hero.getLevel() == 0)
            changeMeaning(ui_.child("btn_up")); // from "Summon" to "Level up"
        RewardViewExp::show(answer, getGuideButton());
        pulse(ui_.child("img_hero_level"));
        params_.heroUp(hero);
    };
    // The altar goes with the request only while nobody stands on it. A hero summoned when it is
    // taken does not push out the one who is there.
    RpcCode::onRequestHeroUpHandle(altarsHero() == 0 ? params_.altar : MapId(), heroId_, {this, raised});
}

void HeroAltarRightContent::changeOrSummon()
{
    // With nobody to replace there is no price and no question.
    if (altarsHero() == 0)
        return awaken();
    const int64_t price = changePrice();
    const auto question = AlertYesNo::confirm({.msg = getTipStr("hero_list_1002"),
                                               .ttf_title = getTipStr(1643),
                                               .sureText = price > 0 ? "" : getTipStr("shop_1005"),
                                               .isAwaken = true},
                                              {this, [this, price] {
                                                   // The amount checked is the one the question showed,
                                                   // since the price was captured when it opened.
                                                   if (hasDiamonds(price))
                                                       awaken();
                                               }});
    // The question may be absent, hence the test. A free change keeps its worded button and needs
    // no countdown.
    if (question && price > 0) {
        question->onDouBi2Handle({}, price);
        countDownToReset(*question);
    }
}

void HeroAltarRightContent::awaken()
{
    RpcCode::onRequestHeroAwakenHandle(params_.altar, heroId_, params_.changeOrSummon);
}

} // namespace qv
