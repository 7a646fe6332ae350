/*
 * Shows the hero cards with their energy and turns touches on them into casts. The constructor
 * fills in what stays the same, and refresh() then compares each card of the field's hand with the
 * copy last shown. A touch runs from press() through the move handler to lift() or letGo(), with
 * touched_ holding its card and isSelected_ telling whether that card may be cast. Skills that
 * need a point go through Aiming; those that answer isCenter() are cast by a tap. Without a give_
 * nothing can be touched, and the cards are only watched.
 */
#include "client/battle/skills/hero_list.h"

#include "client/battle/models/battle_model.h"
#include "client/battle/rules/field.h"
#include "client/battle/skills/aiming.h"
#include "client/player/game_user.h"
#include "client/player/record/modes.h"
#include "client/rules/hero_values.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_help.h"
#include "engine/draw/shapes.h"
#include "engine/draw/sprite.h"
#include "engine/store/key_value_store.h"
#include "engine/ui/progress_bar.h"

#include <algorithm>

namespace qv
{
namespace
{

using namespace action;
using State = battle::Card::State;

constexpr float paleOpacity = 185; // the light plate shines through

std::string cardName(int place) { return concat("hero", place + 1); }
SkillModel skillOf(const battle::Card& card) { return SkillModel(card.skill, card.level); }

/// Whichever is longer: until the last cast is digested, or until the energy is there. From 1 to 0.
double waitFor(const battle::Card& card, double energy)
{
    // With 3 energy for a card that costs 4 the second part is 0.25; if half the cooldown is still
    // to run, 0.5 wins.
    return std::max(card.cooldown / battle::cardCooldown, card.isLit ? 0 : 1 - energy / card.cost);
}

} // namespace

HeroList::HeroList(Ui& ui, const battle::Field& field, Aiming& aiming, GiveCommand give)
    : ui_(ui), field_(field), aiming_(aiming), give_(std::move(give))
{
    Node& bar = ui_.child("hero_skill");
    GlobalLiuHaiMove(&bar, true);
    const bool hasCards = std::ranges::any_of(field_.hand().cards, &battle::Card::skill);
    const bool hasHeroes = hasCards || !ownPlayer().getHeroInfo().empty(); // else it would only puzzle him
    // A replay goes by the cards that were dealt, since the heroes of whoever watches say nothing
    // about it.
    bar.setVisible(field_.kind() == TYPE_REPLAY ? hasCards : hasHeroes && BattleModel::isSkillVisible());
    addNotches();
    setUpChangeButton();
    for (int place = 0; place < cardCount; ++place) {
        fillCard(place);
        if (give_)
            part(place).listen(TouchListener{.began = std::bind_front(&HeroList::press, this, place),
                                             .moved =
                                                 [this](const Touch& touch) {
                                                     // Harmless for a tapped or refused card: follow()
                                                     // moves no marks while no aim is active.
                                                     press_.follow(touch);
                                                     aiming_.follow(touch);
                                                 },
                                             .ended = std::bind_front(&HeroList::lift, this),
                                             .cancelled = [this](const Touch&) { letGo(); }});
    }
    refresh();
}

// Reads the hand afresh on each call, so a card can have changed between press() and lift().
const battle::Card& HeroList::card(int place) const { return field_.hand().cards[place]; }

Node& HeroList::part(int place, std::string_view path)
{
    // An empty path means the whole card: place 0 is hero1, and its mask is hero1/skill/mask.
    return ui_.child(path.empty() ? cardName(place) : concat(cardName(place), "/", path));
}

// --- looks

void HeroList::fillCard(int place)
{
    // Looks that depend on the skill are set here alone; what changes during the battle is left to
    // showCard().
    const battle::Card& dealt = card(place);
    const bool hasSkill = dealt.skill != 0;
    part(place).setVisible(dealt.state != State::hidden);
    part(place).setOpacity(hasSkill ? 255 : 150);
    for (const char* name : {"skill/skill_icon", "skill/sign", "skill/icon", "head"})
        part(place, name).setVisible(hasSkill);
    part(place, "skill/lock").setVisible(dealt.state == State::locked);
    if (!hasSkill)
        return;

    const bool isTapped = skillOf(dealt).isCenter();
    const std::string skill = concat(cardName(place), "/skill/");
    ui_.setPicture(skill + "skill_icon", concat("skill_", dealt.skill, ".png"));
    ui_.setPicture(skill + "sign", isTapped ? "qv_fight_icon_click.png" : "qv_fight_icon_move.png");
    ui_.setPicture(skill + "color_bg", isTapped ? "qv_fw_click_item_2.png" : "qv_fw_touch_item_2.png");
    ui_.setNumber(skill + "icon/ttf_level", dealt.cost);
    ui_.put(concat(cardName(place), "/head/head_clip"),
            create<Sprite>(concat("icon_hero_head_", HeroValues(dealt.hero).getClassName(), ".png")), -3);
}

void HeroList::showCard(int place)
{
    const battle::Card& now = card(place);
    // Stores the new state and keeps the old one for comparison, so each change is acted on once.
    const battle::Card before = std::exchange(shown_[place], now);
    const auto isPlayable = [](const battle::Card& c) { return c.isLit && c.cooldown <= 0; };
    // The mask shrinks steadily, so it is drawn on each call, ahead of the return below.
    if (now.state == State::usable)
        showCooldown(part(place, "skill/mask"), waitFor(now, field_.hand().energy));
    // Without this the card would pop on each refresh for as long as it is playable. A lit card
    // whose cooldown runs out changes only in isPlayable(), hence the third comparison.
    if (now.state == before.state && now.isLit == before.isLit && isPlayable(now) == isPlayable(before))
        return;

    part(place, "skill/skill_icon").setColor(now.isLit ? Color{} : spentTint);
    part(place, "skill/skill_icon").setOpacity(now.isLit ? 255 : paleOpacity);
    part(place, "skill/light").setVisible(isPlayable(now));
    if (isPlayable(now))
        popTool(part(place));
    if (now.state == State::locked)
        darkNode(&part(place, "skill/skill_icon"));
    // Comes last, so that it lies over the tint and opacity set above.
    if (now.state == State::dead) {
        darkNode(&part(place));
        part(place).setOpacity(190);
    }
}

void HeroList::addNotches()
{
    Node& notches = ui_.child("notches");
    // From 1 to below the full energy, so both ends of the bar stay bare.
    for (int energy = 1; energy < battle::fullEnergy; ++energy) {
        Node& notch = notches.add(create<ColorBox>(Color{43, 16, 40, 190}, Size{2, 16}));
        notch.setPosition(notches.width() * static_cast<float>(energy / battle::fullEnergy), 0);
    }
}

void HeroList::showEnergy()
{
    // Energy below zero is shown as an empty bar.
    const double energy = std::max(0.0, field_.hand().energy);
    ui_.child<ProgressBar>("progress_bg_three/bar")
        .setPercent(static_cast<float>(100 * energy / battle::fullEnergy));
    const int wholeEnergy = battle::whole(energy * 10) / 10; // as the cards light up
    // The number pops only when its whole part changes, up or down: 3.5 shows as 3, and nothing
    // happens until it reaches another whole number.
    if (std::exchange(shownEnergy_, wholeEnergy) != wholeEnergy) {
        ui_.setNumber("ttf_progress", wholeEnergy);
        popTool(ui_.child("progress_enegy"));
    }
}

void HeroList::refresh()
{
    for (int place = 0; place < cardCount; ++place)
        if (!(isSelected_ && touched_ == place)) // a card in the hand outlasts its hero
            showCard(place);
    showEnergy();
    // The inverse of the fight speed, so a speed of 2 slows the finger's own pulse to 0.5 and it
    // keeps its usual pace.
    ui_.child("finger").setTimeScale(static_cast<float>(1 / battleModel().getFightSpeed()));
}

// --- the way of aiming

void HeroList::setUpChangeButton()
{
    ui_.setVisible("btn_change", static_cast<bool>(give_));
    ui_.setVisible("ttf_msg", static_cast<bool>(give_));
    showAimingWay();
    ui_.child("finger").run(forever(sequence(scaleTo(0.3, 0.9f), scaleTo(0.5, 1))));
    ui_.onTap("btn_change", [this] {
        // The flag is stored before showAimingWay() asks for the mode again. Aiming reads the mode
        // in begin(), so the change counts from the next aim.
        const bool usesPad = !record::Modes::getSkillMethod();
        theStore().setFlag("skill_model", usesPad);
        showAimingWay();
        TipLayer::play2(
            formatText(ConfigHelp::getTipStr("fight_someone_change_success"),
                       ConfigHelp::getTipStr(usesPad ? "fight_skill_state_move" : "fight_skill_state_drag")));
    });
}

void HeroList::showAimingWay()
{
    ui_.setPicture("finger", record::Modes::getSkillMethod() ? "qv_fw_change_1.png" : "qv_fw_change_2.png");
}

// --- touches

bool HeroList::press(int place, const Touch& touch)
{
    Node& node = part(place);
    // One card at a time, not while another aim is open, and not after the battle is decided.
    const bool isFree = !touched_ && !aiming_.isActive() && !field_.outcome();
    if (!isFree || !node.area().contains(node.toLocal(touch.at)))
        return false;
    // A locked card explains itself but does not take the touch, since it falls to the check
    // below.
    if (card(place).state == State::locked) {
        shakeTool(node);
        TipLayer::playTipCode("fight_skill_locked");
    }
    if (card(place).state != State::usable)
        return false;

    const SkillModel skill = skillOf(card(place));
    // One entry for each place; with more cards than three this array has to grow too.
    constexpr float arrowAt[] = {0.9f, 0.5f, 0.1f};
    touched_ = place;
    // Begun even for a card that will be refused, so that its description can still be read.
    press_.begin(node, skill.skillDesc(), arrowAt[place]);
    isSelected_ = !refuses(place);
    if (!isSelected_) {
        shakeTool(node);
        // The touch is kept although nothing can be cast: touched_ shuts out the other cards until
        // the finger lifts.
        return true;
    }
    SoundTypeQV::EFFECT(SoundTypeQV::sec6);
    if (!skill.isCenter())
        aiming_.begin(skill, Aiming::From::card, node, touch);
    return true;
}

/// And tells the player why.
bool HeroList::refuses(int place)
{
    // Only the first reason is told, so a card that is both cooling down and short of energy
    // speaks of the cooldown.
    if (field_.hand().isAuto)
        TipLayer::playTipCode("fight_auto_cant_todo");
    else if (card(place).cooldown > 0)
        toastNotReady(1508);
    else if (!card(place).isLit)
        TipLayer::playTipCode("fight_cd_not_enough");
    else
        return false;
    return true;
}

void HeroList::lift(const Touch& touch)
{
    // Counts on press() having returned true, as only then does touched_ hold a place.
    const int place = *touched_;
    // The hero may have fallen while the card was held; then nothing is cast and letGo() closes
    // the aim.
    if (isSelected_ && card(place).state == State::dead) {
        TipLayer::playTipCode(3422);
    } else if (isSelected_ && skillOf(card(place)).isCenter()) {
        // Sliding off the card before lifting calls the cast off, and so does having been told its
        // description.
        if (part(place).worldBox().contains(touch.at) && !press_.hasTold())
            give_(battle::Cast{.card = place});
    } else if (isSelected_) {
        // An empty target means that the aim was called off or fell short, and Aiming has already
        // let the player know.
        if (std::optional<Aiming::Target> target = aiming_.release(touch))
            give_(battle::Cast{place, target->point, std::move(target->marked)});
    }
    letGo();
}

void HeroList::letGo()
{
    // Every touch ends here, cast or not. After release() the aim is closed already and cancelling
    // again changes nothing; for a refused card Aiming is left alone.
    if (std::exchange(isSelected_, false))
        aiming_.cancel();
    touched_.reset();
    press_.end();
}

} // namespace qv
