/*
 * Tells how the columns of the tables for daily tasks, achievements and the weekly chest fill
 * their rows, and checks what a single column cannot show. Tasks and achievements share the
 * columns of GoalRow, so their describe runs describeGoal first and then adds its own. Their
 * checks are static and walk the whole table through tableOf, handing what they find to the
 * TableFaults they are given. TaskRow also offers curves, which add up what the tasks of a day
 * bring at each level.
 */
#include "client/tables/rows/goal_row.h"

#include "client/tables/check/curves.h"
#include "client/tables/check/table_faults.h"
#include "client/tables/current.h"

#include <map>

namespace qv
{

namespace
{

/// What is done only once needs no number.
template <class Row>
void checkTexts(TableFaults& faults)
{
    // A goal with one plain number above 1 has to show that number, so its info needs one
    // directive. A number of 1 can be left unsaid, and rows whose actionNum has levels are passed
    // over.
    for (const Row& row : tableOf<Row>())
        if (row.actionNum.levels() == 0 && row.actionNum.at(1) > 1)
            faults.expectDirectives(row, "info", row.info, 1);
}

} // namespace

// Each entry of awardItem counts as one award whatever its amount, and so does each figure above
// 0. Two items with awardMoney 500 and the other figures 0 make 3. Prestige is not counted.
size_t GoalRow::awards() const
{
    return awardItem.size() + static_cast<size_t>(awardMoney > 0) + static_cast<size_t>(awardWood > 0) +
           static_cast<size_t>(awardCredits > 0) + static_cast<size_t>(awardExp > 0);
}

// The definition stands in a source file, so a goal table described elsewhere could not
// instantiate it. &Row::name has the type of a member of GoalRow even when Row is TaskRow, which
// is why the value types are spelled out instead of being deduced.
template <class Row>
void GoalRow::describeGoal(Columns<Row>& c)
{
    using Text = std::string;
    c.template languageKey<Text>("name", &Row::name);
    c.template languageKey<Text>("info", &Row::info);
    c.template text<Text>("actionType", &Row::actionType);
    c.template text<Text>("actionFactor", &Row::actionFactor).orEmpty();
    c.template number<PerLevel<int>>("actionNum", &Row::actionNum, 1, 1e6);
    c.template number<int>("awardMoney", &Row::awardMoney, 0, 1e7);
    c.template number<int>("awardWood", &Row::awardWood, 0, 1e7);
    c.template number<int>("awardCredits", &Row::awardCredits, 0, 1000);
    c.template number<int>("awardExp", &Row::awardExp, 0, 1e5);
    c.template number<int>("prestige", &Row::prestige, 0, 1e5).orEmpty();
    c.template awards<Awards>("awardItem", &Row::awardItem, 1, 1e5);
    c.template number<int>("leave", &Row::leave, 0, 26);
    c.template number<int>("rank", &Row::rank, 1, 9999);
    c.template flag<bool>("isHide", &Row::isHide);
    c.template flag<bool>("share", &Row::share);
}

void TaskRow::describe(Columns<TaskRow>& c)
{
    describeGoal(c);
    c.number("score", &TaskRow::score, 0, 20);
    c.number("city_level", &TaskRow::city_level, 1, 12);
    c.unread({"actionUpdate", "faction"});
}

/// At each level of the main city one task counts all others, and one is for showing a battle to friends.
void TaskRow::check(TableFaults& faults)
{
    checkTexts<TaskRow>(faults);
    constexpr int levels = 12;
    // Both ends of city_level belong to the range: a task with 3 and 12 is counted at level 3, at
    // level 12 and at those between.
    for (int level = 1; level <= levels; ++level) {
        std::map<std::string, int> kinds;
        for (const TaskRow& row : tableOf<TaskRow>())
            if (level >= row.city_level[0] && level <= row.city_level[1])
                ++kinds[row.actionType];
        // Looking up a kind that no task has puts it into the map with 0, so a missing task is
        // reported just like a double one. The fault belongs to a level and not to a row, hence
        // the empty TaskRow.
        for (const char* kind : {"all", "battle_share"})
            if (kinds[kind] != 1)
                faults.add(TaskRow(), "actionType",
                           concat("main-city level ", level, " has ", kinds[kind], " of ", kind));
    }
}

void TaskRow::curves(Curves& curves)
{
    // The inner lambda outlives the call of sum, so it has to hold the member pointer by value.
    // Its first argument is the nation, which makes no difference to tasks. With 100 coins for
    // levels 1 to 12 and 200 for levels 5 to 12, level 4 gives 100 and level 5 gives 300.
    const auto sum = [](int TaskRow::*figure) {
        return [figure](int, int level) {
            double all = 0;
            for (const TaskRow& row : tableOf<TaskRow>())
                if (level >= row.city_level[0] && level <= row.city_level[1])
                    all += row.*figure;
            return all;
        };
    };
    curves.add({"all tasks of a day, by level of the main city",
                12,
                {{"coins", sum(&TaskRow::awardMoney)},
                 {"diamonds", sum(&TaskRow::awardCredits)},
                 {"experience", sum(&TaskRow::awardExp)},
                 {"activity", sum(&TaskRow::score)}}});
}

void AchievementRow::describe(Columns<AchievementRow>& c)
{
    describeGoal(c);
    c.number("classify", &AchievementRow::classify, 1, 9999);
    c.number("phase", &AchievementRow::phase, 1, 8); // its row in the list has eight stars
    c.word("faction", &AchievementRow::faction, {"human", "elf", "orc"}).orEmpty();
    c.flag("statistics", &AchievementRow::statistics);
    c.unread({"actionUpdate", "count_type"});
}

void AchievementRow::check(TableFaults& faults)
{
    checkTexts<AchievementRow>(faults);
    const AchievementRow* before = nullptr;
    for (const AchievementRow& row : tableOf<AchievementRow>()) {
        // A row is compared with its direct neighbour alone, so the phases of one achievement must
        // stand together. If another classify comes between them, the count has to begin at 1
        // again.
        const bool isNext = before && before->classify == row.classify;
        // Phases 1, 2, 4, 5 give one fault, at 4, because 5 is then measured against the 4 before
        // it.
        if (row.phase != (isNext ? before->phase + 1 : 1))
            faults.add(row, "phase", "the phases should count from 1, row after row");
        // An equal number is a fault too, since the new phase would be reached together with the
        // old one.
        if (isNext && row.actionNum.at(1) <= before->actionNum.at(1))
            faults.add(row, "actionNum", "a phase should ask for more than the one before");
        if (row.awards() == 0 || row.awards() > 8)
            faults.add(row, "awardItem", "there is room for 1 to 8 awards");
        before = &row;
    }
}

void TaskWeeklyAwardsRow::describe(Columns<TaskWeeklyAwardsRow>& c)
{
    c.number("need_score", &TaskWeeklyAwardsRow::need_score, 1, 1000);
    c.number("coin", &TaskWeeklyAwardsRow::coin, 1, 1e7);
    c.number("wood", &TaskWeeklyAwardsRow::wood, 1, 1e7);
    c.number("box_key_purple", &TaskWeeklyAwardsRow::box_key_purple, 0, 1000);
    c.awards("items", &TaskWeeklyAwardsRow::items, 1, 100);
    c.unread({"credits", "box_key_gold"});
}

void TaskWeeklyAwardsRow::check(TableFaults& faults) { faults.expectLevels<TaskWeeklyAwardsRow>(1); }

} // namespace qv
