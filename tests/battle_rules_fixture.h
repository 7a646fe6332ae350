/*
 * Gives battle tests units with figures known beforehand, and a battle whose events can be looked
 * up later. PlainUnits takes shipped rows, overwrites their figures with round ones and hands the
 * finished tables to its TablesFixture. plainArmy turns a map of cells into an Army. WatchedBattle
 * is made from two of those, moves on by run() or until(), and copies the events of each step into
 * a log that seen() filters by kind.
 */
#pragma once

#include "base/text.h"
#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"
#include "tests/tables_fixture.h"

namespace qv::battle
{

/// Units with round figures, which no retuning of the shipped tables changes. Unless its line in `soldiers`
/// says otherwise, each has 1000 hit points and no defence, walks 60 pixels a second, and hits the tile ahead
/// for 100 whatever the armour, after a wind-up of 0.3 s.
class PlainUnits
{
public:
    // Counts up from 20001, so archer is 20002 and lancer 20010. The order must match the keys in
    // `soldiers`: a name put in the middle shifts all that follow. 21000 and 21001 have rows there
    // but no name here.
    enum Id { sword = 20001, archer, balloon, catapult, healer, twinHealer, post, skyGunner, snail, lancer };
    static constexpr int hero = 40001;
    static constexpr int tower = 10022; // 6000 hit points for 60 s; swords after 3 s, and then every 10

    PlainUnits() : tables_(plainTables()) {}

private:
    static constexpr const char* soldiers = R"({
        "20001": {},
        "20002": {"attack_area": [1, -1, 6, 3], "aSky": 2, "aAway": 1, "army_limits": "prick", "aSpeed": 0.4},
        "20003": {"tile": [2, 1], "attack_area": [2, 0, 2, 1], "fly": 1},
        "20004": {"tile": [2, 2], "attack_area": [4, -1, 9, 4], "aArea": 1, "aoe": 0.5, "actionCD": 3, "aSpeed": 0.9},
        "20005": {"attack_area": [1, -1, 4, 3], "_self": 1, "base_attack": -40},
        "20006": {"attack_area": [1, -1, 4, 3], "_self": 2, "base_attack": -40},
        "20007": {"speed": 0, "base_attack": 0, "base_def": 100, "dType": 4},
        "20008": {"aSky": 0},
        "20009": {"speed": 30},
        "20010": {"aArea": 2, "aoe": 0.4},
        "21000": {"tile": [1, 2], "speed": 0, "base_attack": 0},
        "21001": {"tile": [2, 2], "speed": 0, "base_attack": 0}})";
    static constexpr const char* anySoldier =
        R"({"actionCD": 1, "speed": 60, "army_limits": "chaos", "aSpeed": 0,
        "base_hp": 1000, "base_attack": 100, "base_def": 0})";
    static constexpr const char* anyHero =
        R"({"actionCD": 1, "speed": 60, "attack_area": [2, 0, 2, 2], "aSpeed": 0,
        "bombRate": 0.25, "bombValue": 2,
        "hp": 5000, "attack": 200, "def": 1040, "regHp": 0})";
    static constexpr const char* anyTower = R"({"buildHP": 6000, "dispatchFirst": 3, "dispatchCD": 10,
        "dispatchDuration": 60, "dispatchSoldier": [[20001, 1], [20004, 1]]})";

    static Value shipped(std::string_view table)
    {
        return *parseJson(*Files({dataFolder(), {}, {}}).read(concat("configs/", table)));
    }

    /// A figure of the row's growth becomes the same at all levels.
    static Value changed(Value row, const Value& changes)
    {
        Value growth = row["growth"];
        // A figure that grows is written into its growth list and not into the row: where that
        // list has three entries, 1000 becomes [1000, 1000, 1000].
        for (const auto& [key, value] : changes.entries())
            if (growth.has(key))
                growth.set(key, Value::list(Value::Items(growth[key].size(), value)));
            else
                row.set(key, value);
        row.set("growth", growth);
        return row;
    }

    static const Value& plainTables()
    {
        // Made at the first use and shared by all later PlainUnits, so the shipped tables are not
        // read and parsed again for each test.
        static const Value all = [] {
            Value tables, soldierRows, heroRows, actionRows;
            for (const char* table : {"fightAtype", "sysoption", "skill", "status", "item", "trialItem"})
                tables.set(table, shipped(table));
            Value action = shipped("action")["20001"];
            action.set("aDelay", 0.3);
            const auto add = [&](Value& rows, const std::string& id, Value row) {
                row.set("id", checkint(id));
                // One action serves as the pattern for all rows, so aSpeed must be set anew each
                // time. Otherwise the archer's 0.4 would stay for the rows added after it.
                action.set("aSpeed", row["aSpeed"]);
                actionRows.set(id, action);
                rows.set(id, row);
            };
            const Value soldier = changed(shipped("soldier")["20001"], *parseJson(anySoldier));
            const Value kinds = *parseJson(soldiers);
            // The unit's own line goes on top of anySoldier and wins: 20009 walks 30 instead of
            // 60, but keeps the 1000 hit points.
            for (const auto& [id, changes] : kinds.entries())
                add(soldierRows, id, changed(soldier, changes));
            const Value heroRow = changed(shipped("hero")["40001"], *parseJson(anyHero));
            for (const int id : {hero, taunterId})
                add(heroRows, concat(id), heroRow);
            add(heroRows, concat(activeBossId),
                changed(heroRow, Value::map({{"hp", 300}}))); // falls before he casts
            tables.set("soldier", soldierRows);
            tables.set("hero", heroRows);
            tables.set("action", actionRows);
            tables.set("build",
                       Value::map({{"10022", changed(shipped("build")["10022"], *parseJson(anyTower))}}));
            return tables;
        }();
        return all;
    }

    TablesFixture tables_;
};

/// Unit ids by cell.
inline Army plainArmy(const std::map<int, int>& cells, int cityHp = 2000)
{
    Army army{.cityHp = cityHp};
    for (const auto& [cell, id] : cells)
        army.formation[cell] = {id};
    return army;
}

/// A battle that keeps all its events.
class WatchedBattle : public Battle
{
public:
    explicit WatchedBattle(BattleStart start) : Battle(std::move(start)) {}
    WatchedBattle(const std::map<int, int>& attackers, const std::map<int, int>& defenders)
        : Battle({plainArmy(attackers), plainArmy(defenders), TYPE_PK})
    {
    }

    FightItem& attacker(int key) { return find(Side::attacker, key); }
    FightItem& defender(int key) { return find(Side::defender, key); }

    void run(double seconds)
    {
        // The events are copied after each step and not at the end, so the log has them in the
        // order of the steps.
        for (int left = whole(seconds * stepsPerSecond); left > 0; --left) {
            step();
            log_.insert(log_.end(), events().begin(), events().end());
        }
    }
    /// Steps until the next event of that kind, and answers it.
    template <class Kind>
    Kind until()
    {
        // The count before stepping is the index of the first new event: with two already logged,
        // seen()[2] is returned. If one step brings several of this kind, the next call passes
        // over the rest of them.
        const size_t before = seen<Kind>().size();
        // One second more than battleSeconds, so waiting for an event that does not come ends in
        // the exception below.
        for (int left = (battleSeconds + 1) * stepsPerSecond; left > 0; --left) {
            run(stepSeconds);
            if (std::ranges::any_of(events(), [](const Event& event) { return std::get_if<Kind>(&event); }))
                return seen<Kind>()[before];
        }
        throw BrokenPromise("the event never came");
    }
    template <class Kind>
    std::vector<Kind> seen() const
    {
        std::vector<Kind> found;
        for (const Event& event : log_)
            if (const Kind* one = std::get_if<Kind>(&event))
                found.push_back(*one);
        return found;
    }

private:
    FightItem& find(Side side, int key)
    {
        // Only that side is searched, so the same key can mean one unit of the attacker and
        // another of the defender.
        const auto found = std::ranges::find(items(side), key, &Unit::index);
        ensure(found != items(side).end(), concat("nobody has the key ", key));
        return **found;
    }

    std::vector<Event> log_;
};

} // namespace qv::battle
