/*
 * Answers questions about game settings, slave cages, training stages and tasks from the tables of
 * the current session, so those must be set before a call. Ids are turned into text for the
 * lookup, which lets callers pass a number or a text. The cage figures first find the band for the
 * trophies and then read one column of its row; the hourly yield also needs the player's level.
 */
#include "client/tables/config_settings.h"

#include "client/tables/current.h"
#include "client/tables/player_facts.h"

#include <cmath>

namespace qv::ConfigHelp
{

namespace
{

/// A number of the band that so many trophies reach.
int64_t ofStage(const Value& trophies, std::string_view column)
{
    // Without this, no trophies would count as 0 and give the figures of the first band.
    if (trophies.isNone())
        return 0;
    return tables().getConfig("slaveBox", Value(getStageLevelConfig(trophies)).toText())[column].toInt();
}

/// Rounds down, but not 29 that was computed as 28.999999.
int64_t whole(double amount) { return static_cast<int64_t>(std::floor(amount + 1e-6)); }

} // namespace

// Gives the number if it is above 0 and the list is empty, the list if the number is 0 and the
// list is filled, and otherwise the whole table. Callers that need a list have to test for one.
const Value& getSystemConfig(std::string_view key)
{
    const Value& settings = tables().requireConfig("system");
    const Value& number = settings[key]["value_int"];
    const Value& list = settings[key]["value_array"];
    const bool hasList = list.isList() && !list.empty();
    if (number.toReal() > 0 && !hasList)
        return number;
    if (number.isNumber() && number.toReal() == 0 && hasList)
        return list;
    return settings;
}

Value getSystemVIPConfig(bool isSuper)
{
    Value awards = Value::map();
    // A name that comes twice keeps its later value: credits 20, then 30, give 30.
    for (const Value& award : getSystemConfig(isSuper ? "vip_award_everyday" : "vip1_award_everyday").items())
        awards.set(award[0].toText(), award[1]);
    return Value::map({{"vipAward", awards}});
}

HourglassEffect getHourglassEffect(const Value& itemId)
{
    // The list holds item id, seconds and factor. A list with the id alone matches too and gives 0
    // for both, unlike an unknown item, whose factor is 1.
    for (const char* key : {"work_line_sandglass", "train_soldier_sandglass", "produce_item_sandglass",
                            "produce_emblem_sandglass", "hero_reborn_sandglass"})
        if (const Value& glass = getSystemConfig(key); glass.isList() && glass[0].toText() == itemId.toText())
            return {glass[1].toInt(), glass[2].toInt()};
    return {};
}

int64_t getStageLevelConfig(const Value& trophies)
{
    int64_t reached = 0;
    int64_t box = 1;
    // Keeps the highest minimum within reach, so the order of rows does not matter. With minimums
    // 0, 300 and 600, 299 stays in box 1 and 300 gives box 2.
    for (const Value::Entry& band : tables().requireConfig("slaveBox").entries()) {
        const int64_t least = band.value["trophy_min"].toInt();
        if (least > reached && least <= trophies.toInt()) {
            reached = least;
            box = band.value["boxId"].toInt();
        }
    }
    return box;
}

int64_t getCageMatchingSpend(const Value& trophies) { return ofStage(trophies, "costCoin"); }

int64_t getSlaveExpMaxConfig(const Value& trophies) { return ofStage(trophies, "slave_exp_max"); }

int64_t getSlaveKeyMaxConfig(const Value& trophies) { return ofStage(trophies, "slave_key_max"); }

SlaveYield getSlaveYieldByBoxIndex(const Value& index)
{
    constexpr double minutes = 60;
    const Value& row = tables().getConfig("slaveYield", index.toText());
    // At level 10 a rate of 0.04 gives 10 * 60 * 0.04 = 24; keys do not depend on the level.
    return {whole(static_cast<double>(playerFacts().getLevel()) * minutes * row["exp"].toReal()),
            whole(minutes * row["key"].toReal())};
}

Value getRewardTrainingHall(const Value& id)
{
    // No id gives an empty map, while an id without a row gives no value.
    return id.isNone() ? Value::map() : tables().getConfig("train", id.toText());
}

const Value& getRewardTrainingHallConfig() { return tables().requireConfig("train"); }

const Value& getTaskConfigById(const Value& id) { return tables().getConfig("task", id.toText()); }

const Value& getTask() { return tables().requireConfig("task"); }

const Value& getAchievement() { return tables().requireConfig("achievement"); }

} // namespace qv::ConfigHelp
