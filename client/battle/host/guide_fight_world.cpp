/*
 * Plays a tutorial battle as an ordinary one that the tutor interrupts. While the guide runs,
 * begin() lets her speak first, and her EVENT_GUIDE comes back to doGuideHandle(), which starts
 * the fight or ends a hold. After each step onStepped() looks for deaths, damage to the city and
 * its fall; where she has something to say, the battle is held before she is asked to speak.
 * isDefence() chooses wherever the two battles differ.
 */
#include "client/battle/host/guide_fight_world.h"

#include "client/battle/effects/guide_hooks.h"
#include "client/battle/effects/skill_base.h"
#include "client/battle/hud/hp_bar.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/rules/battle.h"
#include "client/guide/models/guide_controller.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/sound/load_sound.h"
#include "client/runtime/sound/sound_type.h"
#include "engine/anim/figure.h"
#include "engine/draw/pictures.h"
#include "engine/engine.h"

namespace qv
{

using battle::Side;

namespace
{

constexpr double fallSeconds = 2; // for the eye, before anybody speaks
constexpr std::string_view rocket = "anim_firework", rocketSound = "box/box_baozhu";

void launchRocket(Node& sky)
{
    constexpr Color colors[] = {{255, 255, 255}, {255, 150, 130}, {150, 230, 255}, {190, 255, 150}};
    Random& chance = theRandom();
    const auto between = [&chance](float least, float most) {
        return least + (most - least) * static_cast<float>(chance.real());
    };
    Figure& light = playEffect(sky, rocket, {between(760, 1240), between(330, 520)});
    light.setScale(between(0.7f, 1.5f));
    light.setColor(colors[chance.whole(0, std::ssize(colors) - 1)]);
}

} // namespace

GuideFightWorld::GuideFightWorld(std::shared_ptr<setFightWorld> setup) : FightWorld(std::move(setup))
{
    GameEvent::addEventListener(GameEvent::EVENT_GUIDE, {this, &GuideFightWorld::doGuideHandle});
}

bool GuideFightWorld::isDefence() const { return setup_->isGuideBattle(); }

// --- start -----------------------------------------------------------------------------------------------

void GuideFightWorld::startBattle()
{
    // Fetched ahead for celebrate(). The callback is empty, so the battle does not wait for the
    // picture.
    thePictures().preload(*this, {thePictures().figure(rocket)["sheet"].toText()}, [] {});
    loadSound(rocketSound);
    onStartfightClick(isDefence() ? "guide_war" : "guide_war_resist");
}

void GuideFightWorld::begin()
{
    // Without the guide no tutor would answer, and the battle would wait for her for ever.
    if (!guideController().isInGuide())
        return fight();
    // Called here without a callback, while she speaks; fight() calls it again with the one that
    // starts the battle.
    if (!isDefence())
        hpBar().onDropHpName();
    guideController().doGuideHandle(isDefence() ? GuideType::enterDefence : GuideType::pressRevolt);
}

void GuideFightWorld::fight()
{
    // More than one way leads here, from begin() and from two states of the guide, but the battle
    // may begin only once.
    if (!std::exchange(isBegun_, true))
        hpBar().onDropHpName({this, [this] {
                                  FightWorld::begin();
                                  if (isDefence()) // in which there is nothing for him to do
                                      battleModel().setSpeedDouble();
                              }});
}

/// The tutor has spoken.
void GuideFightWorld::doGuideHandle()
{
    GuideController& guide = guideController();
    switch (guide.currentState) {
    case GuideType::beginDefence:
    case GuideType::beginRevolt:
        return fight();
    // Here the guide is asked to go on as well; the three cases below only end the hold.
    case GuideType::soldiersFell:
        hold(false);
        return guide.doGuideHandle();
    case GuideType::gateBroke:
    case GuideType::defenceLost:
    case GuideType::freed:
        return hold(false);
    default:
        return;
    }
}

void GuideFightWorld::hold(bool isOn) { give(battle::SetHold{battle::Hold::tutorial, isOn}); }

// --- on the way ------------------------------------------------------------------------------------------

void GuideFightWorld::onStepped()
{
    for (const battle::Event& event : battle().events()) {
        // Any death counts, even an attacker's, for defenderFell() looks at who still stands and
        // not at who died.
        if (const auto* died = std::get_if<battle::Died>(&event); died && isDefence())
            defenderFell();
        else if (const auto* city = std::get_if<battle::CityHp>(&event); city && city->side == Side::defender)
            showFires(city->hp);
    }
    // The order of the two tests matters: the flag is set only once the hp is gone. The other way
    // round, the first step would set it and the fall would be missed.
    if (battle().city(Side::defender).hp <= 0 && !std::exchange(hasFallen_, true))
        cityFell();
    FightWorld::onStepped();
}

/// She speaks when the last soldier is down, and again when the last tower is.
void GuideFightWorld::defenderFell()
{
    GuideController& guide = guideController();
    const bool isLineHeld = guide.isInStep(GuideType::beginDefence);
    // At 0 hp cityFell() has the word. Before that, she has something to say only in these two
    // steps.
    if (battle().city(Side::defender).hp <= 0 || (!isLineHeld && !guide.isInStep(GuideType::towerFell)))
        return;
    bool stands = false;
    // Walls, temporary units and the dead are passed over. One living soldier ends the search,
    // while a living building only shows that something stands.
    for (const battle::Unit* unit : battle().units()) {
        if (unit->trueAward != Side::defender || unit->isWall() || unit->isTmp || !unit->isLive())
            continue;
        if (!unit->isDefBuild())
            return;
        stands = true;
    }
    // The soldiers' end has been told already; now the last tower has to fall first.
    if (stands && !isLineHeld)
        return;
    hold(true);
    // With four soldiers and a tower, the fourth death leads to beginDefence and the tower's to
    // towerFell. If the tower goes before the last soldier, nothing stands at his death and
    // towerFell comes at once.
    guide.doGuideHandle(stands ? GuideType::beginDefence : GuideType::towerFell);
}

/// Every other place burns from the first blow on, and the rest when half of the city is gone.
void GuideFightWorld::showFires(int hp)
{
    const int maxHp = battle().city(Side::defender).maxHp;
    // Of 100 hp, 100 gives 0 groups, 99 to 51 give 1, and 50 or less give 2. The first group
    // lights places 1, 3, 5 and so on, the second 2, 4, 6. A blow from 100 to 40 lights both in
    // one call, and since fires_ only grows, no place is lit twice.
    const int due = hp >= maxHp ? 0 : 2 * hp > maxHp ? 1 : 2;
    for (; fires_ < due; ++fires_)
        for (int fire = 1 + fires_; fire <= std::ssize(FieldScenery::firePlaces()); fire += 2)
            onPlayFireHandle(fieldView(), fire);
}

void GuideFightWorld::cityFell()
{
    shakeScreen(2);
    SoundTypeQV::EFFECT(SoundTypeQV::sec52);
    if (!isDefence())
        celebrate();
    // Nobody would end the hold outside the guide, so none is set.
    if (!guideController().isInGuide())
        return;
    hold(true);
    // fight() may have doubled the speed.
    battleModel().setSpeedOnce();
    after(fallSeconds, [this] {
        guideController().doGuideHandle(isDefence() ? GuideType::gateBroke : GuideType::beginRevolt);
    });
}

/// Over the city that is free again, until the player is back in it.
void GuideFightWorld::celebrate()
{
    using namespace action;
    // Two loops, as the sound comes less often than the rockets: four rockets in a second, but one
    // bang in 1.1 seconds.
    run(forever(sequence(call([this] { launchRocket(fieldView().getFightLand()); }), delay(0.25))));
    run(forever(sequence(call([] { SoundTypeQV::playSound(rocketSound); }), delay(1.1))));
}

// --- end -------------------------------------------------------------------------------------------------

void GuideFightWorld::reportEnd()
{
    // Who won is not asked, so a battle that was broken off leads the guide on as well. The empty
    // answer takes the place of the server's.
    guideController().reset(isDefence() ? GuideType::defenceLost : GuideType::freed);
    onEndAnswered({});
}

} // namespace qv
