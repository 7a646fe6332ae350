#pragma once

#include "client/tables/table.h"

#include <array>

namespace qv
{

/// What a player shall do, and what he gets for it.
struct GoalRow : TableRow {
    std::string name;
    std::string info;         // takes how often, or has a marker for each of two figures
    std::string actionType;   // what is counted
    std::string actionFactor; // and of which kind
    PerLevel<int> actionNum;  // how often; two figures when the text names both
    int awardMoney = 0;
    int awardWood = 0;
    int awardCredits = 0;
    int awardExp = 0;
    int prestige = 0;
    Awards awardItem;
    int leave = 0; // where its button leads; 0 for none
    int rank = 0;  // order in the list
    bool isHide = false;
    bool share = false; // left out in the builds of stores

    size_t awards() const;

    template <class Row>
    static void describeGoal(Columns<Row>& c);
};

/// A task of the day.
struct TaskRow : GoalRow {
    static constexpr const char* table = "task";

    int score = 0;                   // fills the weekly chest
    std::array<int, 2> city_level{}; // levels of the main city that have it

    static void describe(Columns<TaskRow>& c);
    static void check(TableFaults& faults);
    static void curves(Curves& curves);
};

/// A phase of an achievement.
struct AchievementRow : GoalRow {
    static constexpr const char* table = "achievement";

    int classify = 0; // the achievement
    int phase = 0;
    std::string faction;     // the nation that has it; "" for all
    bool statistics = false; // goes on counting when claimed

    static void describe(Columns<AchievementRow>& c);
    static void check(TableFaults& faults);
};

/// The weekly chest, by level of the main city; for the server.
struct TaskWeeklyAwardsRow : TableRow {
    static constexpr const char* table = "taskWeeklyAwards";

    int need_score = 0;
    int coin = 0;
    int wood = 0;
    int box_key_purple = 0;
    Awards items;

    static void describe(Columns<TaskWeeklyAwardsRow>& c);
    static void check(TableFaults& faults);
};

} // namespace qv
