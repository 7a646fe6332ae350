/*
 * Owns the running casts of a battle and decides when the computer's heroes and the boss cast.
 * Orders from either side end in start(), which puts a cast on the list that tickCasts() advances
 * and clears. The defence heroes share one energy store and take turns, while a boss fills a store
 * of his own. Relics change the bar that deal() has laid out, so they must come after it.
 */
#include "client/battle/rules/skills/skills.h"

#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"
#include "client/battle/rules/skills/aim.h"
#include "client/battle/rules/skills/skill_item.h"

#include <algorithm>

namespace qv::battle
{
namespace
{

constexpr int firstSilentStage = 3; // of the summoner's trial: from it on only the boss's own clock casts

/// The side whose heroes the computer plays.
std::optional<Side> aiSide(const BattleStart& start)
{
    if (!isDefMode(start.kind))
        return Side::defender;
    if (start.kind == TYPE_ACTIVE_1 && start.tid < firstSilentStage)
        return Side::attacker;
    return std::nullopt;
}

// The last step goes to exactly 0, never below. The margin keeps a rounding remainder from costing
// one more step.
void countDown(double& seconds) { seconds = seconds > stepSeconds + 1e-9 ? seconds - stepSeconds : 0; }

} // namespace

void Skills::deal()
{
    dealCards();
    dealItems();
}

void Skills::coolDown()
{
    for (Card& card : hand_.cards)
        countDown(card.cooldown);
    for (ItemSlot& slot : hand_.items)
        countDown(slot.cooldown);
}

void Skills::start(CastOrder order)
{
    // A shared pointer is required, as the cast hands out shared_from_this() for its delayed
    // blows.
    skillList_.push_back(std::make_shared<SkillItem>(world_, std::move(order)));
    skillList_.back()->doSkill();
}

void Skills::tickCasts()
{
    // Nothing called from tick() may reach start(): adding to the list could move it under this
    // loop. Closed casts are removed after all have ticked.
    for (const std::shared_ptr<SkillItem>& cast : skillList_)
        cast->tick();
    std::erase_if(skillList_, [](const auto& cast) { return cast->isClosed(); });
}

void Skills::doAISkill(FightItem& caster, int skill, int level)
{
    const SkillModel model(skill, std::max(1, level));
    const Point point = automaticPoint(world_, model.getConfig(), caster);
    start({skill, level, caster.award, point, aim(world_, model, caster.award, point).marked, &caster});
}

void Skills::onBossTickHandle(FightItem& boss)
{
    const SkillModel* skill = boss.getHeroModel() ? boss.getHeroModel()->getFirstSkillModel() : nullptr;
    if (!skill)
        return;
    double& energy = bossEnergy_[boss.serial];
    energy += stepSeconds * energyPerSecond;
    if (energy < static_cast<double>(skill->getEnegy()))
        return;
    // The store is emptied rather than charged, also when no defender is left to cast at. At a
    // cost of 5 a cast falls due about every 14 s.
    energy = 0;
    const auto isFighting = [](const FightItem* unit) { return unit->isNotWallAndBuild() && unit->isLive(); };
    if (std::ranges::any_of(world_.items(Side::defender), isFighting))
        doAISkill(boss, static_cast<int>(skill->getId()), static_cast<int>(skill->getLevel()));
}

void Skills::lineUpAiSkills(Side side)
{
    ai_ = Rotation{};
    for (FightItem* hero : world_.heroes(side))
        for (const SkillModel& skill : hero->getHeroModel()->getSkillModels())
            if (hero->isLive() && skill.getLevel() > 0 && skill.isAtkSkill() == (side == Side::attacker))
                ai_->skills.push_back({hero, &skill});
}

void Skills::doDefAISkillControl()
{
    const std::optional<Side> side = aiSide(world_.start());
    if (!side)
        return;
    // The step that lines up the skills gains no energy.
    if (!ai_)
        return lineUpAiSkills(*side);
    if (ai_->skills.empty())
        return;

    ai_->energy = std::min(ai_->energy + stepSeconds * energyPerSecond, fullEnergy);
    const int wholeEnergy = static_cast<int>(ai_->energy);
    // The rotation is looked at only when the whole part of the energy changes: on the way from 3
    // to 4, about 2.8 s, nothing is tried.
    if (std::exchange(ai_->checkedAt, wholeEnergy) == wholeEnergy)
        return;

    // A copy, because the front is popped below. Only the front may cast; a cheaper skill behind
    // it waits.
    const AiSkill next = ai_->skills.front();
    const auto cost = static_cast<double>(next.skill->getEnegy());
    if (!next.fighter->isLive()) {
        ai_->skills.pop_front();
    } else if (ai_->energy >= cost) {
        ai_->energy -= cost;
        ai_->skills.pop_front();
        ai_->skills.push_back(next);
        doAISkill(*next.fighter, static_cast<int>(next.skill->getId()),
                  static_cast<int>(next.skill->getLevel()));
    }
}

void Skills::addHeroTownBuff(const TrialItemModel& relic)
{
    // Starts at 1 and adds up: two relics of 0.3 give 1.6, not 1.69.
    heroTownMagicSpeedAdd_ += relic.getMagicSpeed();
    const auto slot = std::ranges::find(hand_.items, relic.getItem(), &ItemSlot::item);
    // An item that is not on the bar gains neither uses nor a bonus.
    if (slot == hand_.items.end())
        return;
    slot->count += static_cast<int>(relic.getCarryNum());
    heroTownBuff_[slot->item] = relic.bonus();
}

void addHeroTownStatus(FightItem& unit, const TrialItemModel& relic)
{
    if (relic.getStatus2() == 0)
        return;
    unit.heroTownBuildSpeedAdd += relic.getBuildSpeed();
    unit.heroTownDuctorAreaAdd += relic.getDuctorExtraArea();
}

} // namespace qv::battle
