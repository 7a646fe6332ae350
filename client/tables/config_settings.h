#pragma once

#include "base/value.h"

#include <cstdint>
#include <string_view>

/// Settings of the whole game, and the small tables of the modes beside the city.
namespace qv::ConfigHelp
{

/// A number or a list from the table "system"; the whole table for a name that it lacks.
const Value& getSystemConfig(std::string_view key = {});
/// What a VIP card gives each day, as {"vipAward": {name: value}}.
Value getSystemVIPConfig(bool isSuper = false);

struct HourglassEffect {
    int64_t seconds = 0;
    int64_t factor = 1; // of the speed
};
HourglassEffect getHourglassEffect(const Value& itemId);

/// The band of slave cages that so many trophies reach, from 1.
int64_t getStageLevelConfig(const Value& trophies);
/// The coins that looking for another opponent costs.
int64_t getCageMatchingSpend(const Value& trophies = {});
int64_t getSlaveExpMaxConfig(const Value& trophies = {});
int64_t getSlaveKeyMaxConfig(const Value& trophies = {});

struct SlaveYield {
    int64_t exp = 0;
    int64_t keys = 0;
};
/// What a slave in that cage brings in an hour.
SlaveYield getSlaveYieldByBoxIndex(const Value& index);

/// A stage of the training hall.
Value getRewardTrainingHall(const Value& id = {});
const Value& getRewardTrainingHallConfig();

const Value& getTaskConfigById(const Value& id);
const Value& getTask();
const Value& getAchievement();

} // namespace qv::ConfigHelp
