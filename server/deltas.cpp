/*
 * Compares the record that a client last heard of with the present one, and shapes records for
 * loading. `deltasBetween` goes through the fields, lets `changeOf` cut each down to what differs,
 * and sorts the results into two parts. It passes over goals and buildings, which `goalNews` and
 * `changedBuildings` compare, so a caller needs these as well to tell everything. `wholeDelta`
 * sends nearly the full record and borrows `deltasBetween` to learn what is gone. The records
 * passed in are left as they are, and a Value that is none means no change.
 */
#include "server/deltas.h"

#include "client/tables/config_settings.h"
#include "server/goals/season.h"

#include <algorithm>
#include <span>

namespace qv::server
{

namespace
{

using Names = std::span<const std::string_view>;

// Both `deltasBetween` and `wholeDelta` leave these out, so a change in one of them reaches the
// client only by another way.
constexpr std::string_view inNoDelta[] = {
    "secret",    "buildings",          "buildings_csys1", "buildings_csys2", "buildings_csys3",
    "land_list", "cur_buildings_csys", "buy_buildings",   "cust_army_list",  "defence_building"};
/// These travel as `baseData`, since a reward display holds their events back, or only that delta has them.
constexpr std::string_view baseFields[] = {
    "coin",    "wood",         "credits",        "level",   "exp",         "items",      "soldiers",
    "box_key", "box_key_gold", "box_key_purple", "map_box", "voucher_num", "donate_num", "donate_time"};
/// The client takes these only together.
constexpr std::string_view defenceFields[] = {"defence_army", "defence_sociaty_army",
                                              "is_sociaty_auto_replenish"};
// Taken out by `publicRecord`. A new field of the record is shown to other players unless it is
// added here.
constexpr std::string_view privateFields[] = {"items",        "items_sign",
                                              "new_sign",     "cust_army_list",
                                              "setting",      "language",
                                              "blacklist",    "anti_addiction",
                                              "curTask",      "achievement",
                                              "levelTask",    "activity_slave",
                                              "trainingCamp", "activity_special_soldier"};
/// In the order of the numbers by which pushes call them.
constexpr std::string_view goalFields[] = {"achievement", "curTask", "levelTask"};

bool isOneOf(std::string_view name, Names names) { return std::ranges::find(names, name) != names.end(); }

/// `gone` stands for each entry that is no longer there.
Value changedEntries(const Value& before, const Value& now, const Value& gone)
{
    // Stays none until the first entry is set, and callers read that as nothing to tell.
    Value changed;
    for (const auto& [key, value] : now.entries())
        if (before[key] != value)
            changed.set(key, value);
    // With `gone` as 0, going from {20001: 5, 20002: 1} to {20001: 5, 20003: 2} gives {20003: 2,
    // 20002: 0}.
    for (const Value::Entry& entry : before.entries())
        if (!now.has(entry.key))
            changed.set(entry.key, gone);
    return changed;
}

// Rows are matched by their whole content and not by an id: one changed value sends the entire
// row, and a new order alone sends nothing.
Value changedRows(const Value& before, const Value& now)
{
    Value changed;
    for (const Value& row : now.items())
        if (std::ranges::find(before.items(), row) == before.items().end())
            changed.push(row);
    return changed;
}

/// Most fields travel whole.
Value changeOf(std::string_view field, const Value& before, const Value& now)
{
    // An entry that is gone is told as a count of 0 here, as an empty row for chests, and as none
    // for `activity_slave`.
    if (field == "items" || field == "soldiers")
        return changedEntries(before, now, 0);
    // The chests travel directly under `map_box`, without `box_list` between. When only something
    // else in `map_box` differs, this gives none and `deltasBetween` sends nothing for it.
    if (field == "map_box")
        return changedEntries(before["box_list"], now["box_list"], Value::map());
    if (field == "activity_slave")
        return changedEntries(before, now, {});
    if (field == "heroes")
        return changedRows(before, now);
    return now;
}

Value systemConfig()
{
    using ConfigHelp::getSystemConfig;
    return Value::map({{"DIFF_FACTION_SOLDIER_LEVEL_DIFF", 0},
                       {"BATTLE_SPEED_CONFIG", getSystemConfig("battle_speed_config")},
                       {"ACTIVITY_OPEN_CONFIG", getSystemConfig("activity_open_config")},
                       {"TRIAL_TOWER_OPEN_CONFIG", getSystemConfig("trial_tower_open_config")},
                       {"REWARD_TASK_OPEN_CONFIG", getSystemConfig("reward_task_open_config")},
                       {"TRAIN_SAODANG_OPEN_CONFIG", getSystemConfig("TRAIN_SAODANG_OPEN_CONFIG")}});
}

} // namespace

Deltas deltasBetween(const Value& heard, const Value& record)
{
    Deltas deltas;
    for (const auto& [field, value] : record.entries()) {
        if (isOneOf(field, inNoDelta) || isOneOf(field, goalFields) || heard[field] == value)
            continue;
        // One changed field of the three sends all three. If several have changed, the same values
        // are simply set again.
        if (isOneOf(field, defenceFields)) {
            for (const std::string_view together : defenceFields)
                deltas.updateData.set(together, record[together]);
        } else if (const Value change = changeOf(field, heard[field], value); !change.isNone()) {
            (isOneOf(field, baseFields) ? deltas.baseData : deltas.updateData).set(field, change);
        }
    }
    return deltas;
}

Value goalsOf(const Value& record)
{
    Value goals = Value::map();
    for (const std::string_view field : goalFields)
        goals.set(field, record[field]);
    return goals;
}

std::vector<Value> goalNews(const Value& heard, const Value& record)
{
    std::vector<Value> news;
    // `kind` is the place in `goalFields` and goes out as a number, so reordering that list
    // changes what the client understands.
    for (int kind = 0; kind < int(std::size(goalFields)); ++kind) {
        const Value &before = heard[goalFields[kind]], &now = record[goalFields[kind]];
        const Value changed = changedEntries(before, now, {});
        // Achievements and level tasks send just their changed entries. The tasks of the day need
        // more care, as their whole set can be replaced.
        if (goalFields[kind] != "curTask") {
            if (!changed.isNone())
                news.push_back(Value::list({kind, changed}));
            continue;
        }
        // A task found on one side only means that the set itself is another one.
        const auto isElsewhere = [&](const Value::Entry& task) {
            return !before.has(task.key) || !now.has(task.key);
        };
        Value some = Value::map();
        for (const Value::Entry& task : changed.entries())
            if (task.value[1].toInt() == 0) // the answer to a claim has told of it
                some.set(task.key, task.value);
        // The leading 1 marks a whole new set, and 0 marks progress in the known one. If task 3
        // alone becomes [5, 0], the push is [1, [0, {3: [5, 0]}]]. If the changed tasks are all
        // claimed ones, there is no push.
        if (std::ranges::any_of(changed.entries(), isElsewhere)) // a new day
            news.push_back(Value::list({kind, Value::list({1, now})}));
        else if (!some.empty())
            news.push_back(Value::list({kind, Value::list({0, some})}));
    }
    return news;
}

Value wholeDelta(const Value& heard, const Value& record)
{
    Value delta = record;
    for (const std::string_view field : inNoDelta)
        delta.erase(field);
    // The client merges these two, so it has to be told what is gone.
    Value soldiers = record["soldiers"];
    Value chests = record["map_box"]["box_list"];
    // Of these changes only the marks for what is gone add anything; the others repeat values
    // already present. A soldier 20002 that the client knows and the record lacks thus goes out
    // with a count of 0.
    const Value changes = deltasBetween(heard, record).baseData;
    for (const auto& [id, count] : changes["soldiers"].entries())
        soldiers.set(id, count);
    for (const auto& [id, row] : changes["map_box"].entries())
        chests.set(id, row);
    delta.set("soldiers", soldiers);
    // Replaces the whole field by its chests, in the same shape that `changeOf` gives it.
    delta.set("map_box", chests);
    return delta;
}

Value changedBuildings(const Value& before, const Value& record)
{
    Value changed;
    // Without the first condition a building that is new would count as changed.
    for (const auto& [mapId, row] : record["buildings"].entries())
        if (before["buildings"].has(mapId) && before["buildings"][mapId] != row)
            changed.set(mapId, row);
    return changed;
}

Value ownRecord(const Value& record)
{
    Value own = record;
    // `publicRecord` relies on this line, since `privateFields` does not name the secret.
    own.erase("secret");
    own.set("buildings", Value::map({{"all", record["buildings"]}})); // in groups, whose names nobody reads
    own.set("system_config", systemConfig());
    // A record without a season stays as it is. Otherwise the season is taken out, extended and
    // put back.
    if (Value season = own["activity_slave"]; season.isMap()) {
        season.set("seasonAwardConfig", seasonTrack());
        own.set("activity_slave", season);
    }
    return own;
}

Value publicRecord(const Value& record)
{
    // Starts from the player's own view, so whatever is added there is seen by others too, unless
    // `privateFields` names it.
    Value seen = ownRecord(record);
    for (const std::string_view field : privateFields)
        seen.erase(field);
    return seen;
}

} // namespace qv::server
