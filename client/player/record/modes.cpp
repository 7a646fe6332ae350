/*
 * Holds the training hall record as the server sends it and answers from it which other modes are
 * open. The highest cleared stage is read out of `stage_info` at each call, so no opening is
 * stored and a new record takes effect at once. Beside it stand the posted armies by city, the
 * arena army by unit and the plain battle counters.
 */
#include "client/player/record/modes.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/player/system_config.h"
#include "client/runtime/events/game_event_names.h"
#include "engine/store/key_value_store.h"

#include <algorithm>

namespace qv::record
{

void Modes::setTraining(const Value& training, bool notify)
{
    if (training.entries().empty())
        return;
    training_ = training;
    if (notify)
        announce(GameEvent::EVENT_TRAINING_REFRESH,
                 Value::map({{"data", Value::map({{"training", training}})}}));
}

void Modes::updataTraningSaoDangData(const Value& fields)
{
    // Sweep answers carry more than the record, such as `ret`. The check on has() keeps those
    // fields from becoming part of it.
    for (const auto& [name, value] : fields.entries())
        if (training_.has(name))
            training_.set(name, value);
}

void Modes::setTrainingBoxData(const Value& chest)
{
    if (training_.has("box_data") && !chest.isNone())
        training_.set("box_data", chest);
}

void Modes::setSlaveBox(const Value& chest)
{
    if (!chest.entries().empty())
        slave_box_ = chest;
}

Value Modes::getAllTrainingDate() const
{
    // readMap turns a record that was never set into an empty map. Given back to
    // setAllTrainingDate, it changes nothing.
    return Value::map({{"slave_box", readMap(slave_box_)}, {"training", readMap(training_)}});
}

void Modes::setAllTrainingDate(const Value& both)
{
    setTraining(both["training"]);
    setSlaveBox(both["slave_box"]);
}

int64_t Modes::getTrainingNumberOfPlies() const
{
    int64_t highest = 0;
    // A list counts here too: entriesOf keys it from 1, so five results give 5. With no results
    // the answer is 0.
    for (const auto& [stage, result] : entriesOf(training_["stage_info"]))
        highest = std::max(highest, checkint(stage));
    return highest;
}

bool Modes::isTrainingMaxPoint(int64_t stage) const
{
    // With three stages stored, 4 is the next to fight, and neither 3 nor 5 is.
    return stage == std::ssize(entriesOf(training_["stage_info"])) + 1;
}

Modes::Opening Modes::isOpenActive() const { return openingAt(systemConfig().ACTIVITY_OPEN_CONFIG); }

Modes::Opening Modes::isOpenTrialTower() const { return openingAt(systemConfig().TRIAL_TOWER_OPEN_CONFIG); }

Modes::Opening Modes::isOpenRewardTask() const { return openingAt(systemConfig().REWARD_TASK_OPEN_CONFIG); }

Modes::Opening Modes::isOpenSaoDang() const { return openingAt(systemConfig().TRAIN_SAODANG_OPEN_CONFIG); }

Modes::Opening Modes::isCanAutoBattle() const { return openingAt(systemConfig().BATTLE_SPEED_CONFIG); }

bool Modes::getSkillMethod() { return theStore().flag("skill_model"); }

double Modes::getBattleRate() const
{
    return battleAll > 0 ? 100.0 * static_cast<double>(battleWin) / static_cast<double>(battleAll) : 0;
}

void Modes::setChallengeActivity(const Value& fields)
{
    for (const auto& [name, value] : fields.entries())
        challenge_activity_.set(name, value);
    announce(GameEvent::EVENT_CHANGE_CHALLENGE_ACTIVITY);
}

void Modes::setActivityFourWar(const Value& armies)
{
    // Cities that are absent from the new data must lose their old army.
    activityFourWar_.clear();
    for (const auto& [city, army] : entriesOf(armies))
        activityFourWar_[city] = readArmy(army);
}

void Modes::setFourWarByBuild(const Value& city, Army army)
{
    if (!city.isNone())
        activityFourWar_[city.toText()] = std::move(army);
}

Modes::Posting Modes::checkHeroIsInFourWar(int64_t hero, const Value& city) const
{
    // The search ends at the first city that holds the hero, so `isThere` speaks of that one city.
    for (const auto& [id, army] : activityFourWar_)
        if (holds(army, hero))
            return {.isPosted = true, .isThere = id == city.toText()};
    return {};
}

void Modes::setArenaArmy(const Value& counts)
{
    if (auto army = readCounts(counts); !army.empty())
        arenaArmy_ = std::move(army);
}

void Modes::onUpdateArenaArmyHandle(const std::vector<int64_t>& units)
{
    // Unlike setArenaArmy, an empty list does empty the army. Units repeat in the list: 7, 7, 9
    // becomes two of 7 and one of 9.
    arenaArmy_.clear();
    for (const int64_t unit : units)
        ++arenaArmy_[unit];
}

} // namespace qv::record
