/*
 * Reads one hero from his element of a record and answers from it and the server clock how he
 * stands and what his next step costs. One time field serves both a bounty task and a death, so
 * the stored state decides how it is read. Nothing needs to be called when that time runs out,
 * because the getters compare it with the clock at each question.
 */
#include "client/player/hero_model.h"

#include "client/rules/figure.h"
#include "client/rules/prices.h"
#include "client/runtime/session/globals.h"
#include "client/tables/player_facts.h"

namespace qv
{
namespace
{

HeroState stateOf(const Value& code)
{
    // A number outside 0 to 3, such as 4 or -1, counts as normal.
    const bool isKnown = code.toInt() >= 0 && code.toInt() <= static_cast<int>(HeroState::deadSleep);
    return isKnown ? static_cast<HeroState>(code.toInt()) : HeroState::normal;
}

} // namespace

HeroModel::HeroModel(int64_t id, const Value& entry, std::vector<Equipment> equipment)
    : HeroValues(id, figureOf(entry["level"]), entry["skill"], std::move(equipment)),
      state_(stateOf(entry["state"])),
      rebornTime_(figureOf(entry["end_time"])),
      altar_(entry["bid"].toText()),
      heroPos_(entry["pos"].toText())
{
}

int64_t HeroModel::nextLevel() const { return std::min<int64_t>(globals().HERO_MAX_LEVEL, getLevel() + 1); }

const Awards& HeroModel::needToLvup() const
{
    return atLevel(getConfigHandle().growth.need, nextLevel(), Outside::Nothing);
}

// The row is that of the level he leaves. With a cap of 50, level 5 reads row 5, and level 50
// reads row 49, because nextLevel() stops at the cap.
int64_t HeroModel::getUpExp() const { return upgradeOf(getConfigHandle(), nextLevel() - 1).exp; }

std::map<int64_t, HeroModel::SkillLevelUp> HeroModel::skillLvUp() const
{
    std::map<int64_t, SkillLevelUp> steps;
    for (const SkillModel& skill : getSkillModels()) {
        const int64_t book = atLevel(getConfigHandle().skill_need, skill.index, Outside::Nothing);
        const int64_t owned = playerFacts().getItemNum(book);
        const int64_t needed = skill.getLevel() + 1;
        steps[skill.getId()] = {&skill.getConfig(), book, owned, skill.getLevel(), needed, owned >= needed};
    }
    return steps;
}

HeroState HeroModel::getState() const
{
    // The end itself still belongs to the task: with an end of 500 he is away at 500 and back at
    // 501.
    const bool isBack = state_ == HeroState::rewardOffer && SERVERTIME() > rebornTime_;
    return isBack ? HeroState::normal : state_;
}

void HeroModel::setState(HeroState state, std::optional<int64_t> endTime)
{
    state_ = state;
    rebornTime_ = endTime.value_or(rebornTime_);
}

void HeroModel::resetRebornTime()
{
    if (!isNormal())
        return;
    setState(HeroState::normal, SERVERTIME() + reviveSecondsOf(std::max<int64_t>(getLevel(), 1)));
    heroPos_ = UID();
}

int64_t HeroModel::getRebornTime() const
{
    return state_ == HeroState::normal ? std::max<int64_t>(rebornTime_ - SERVERTIME(), 0) : 0;
}

int64_t HeroModel::getRebornAllTime() const { return reviveSecondsOf(getLevel()); }

} // namespace qv
