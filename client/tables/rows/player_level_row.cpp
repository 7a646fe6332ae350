/*
 * Reads the levels of players and checks that their experience adds up and that their goals are
 * complete.
 */
#include "client/tables/rows/player_level_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/current.h"

namespace qv
{

void PlayerLevelRow::describe(Columns<PlayerLevelRow>& c)
{
    c.number("exp", &PlayerLevelRow::exp, 1, 1e7);
    c.number("sumexp", &PlayerLevelRow::sumexp, 1, 1e9);
    c.number("friend_max_num", &PlayerLevelRow::friend_max_num, 1, 500);
    c.number("train_max_num", &PlayerLevelRow::train_max_num, 1, 500);
    c.awards("awardItem", &PlayerLevelRow::awardItem, 1, 1e6).entries(0, 2);
    c.text("taskType", &PlayerLevelRow::taskType);
    c.text("taskFactor", &PlayerLevelRow::taskFactor);
    c.number("taskNum", &PlayerLevelRow::taskNum, 0, 1e6);
    c.languageKey("desc", &PlayerLevelRow::desc).orEmpty();
    // Awards of the goal, which check() demands with a taskType; awardItem above is not part of
    // that test.
    c.awards("awards", &PlayerLevelRow::awards, 1, 1e6).entries(0, 2);
    c.number("leave", &PlayerLevelRow::leave, 0, 8);
    c.unread({"taskUpdate"});
}

void PlayerLevelRow::check(TableFaults& faults)
{
    faults.expectLevels<PlayerLevelRow>(1);
    int64_t sum = 0;
    for (const PlayerLevelRow& row : tableOf<PlayerLevelRow>()) {
        sum += row.exp;
        if (row.sumexp != sum)
            faults.add(row, "sumexp", concat("should be ", sum));
        // Goes on from the written total, not the computed one, so that one wrong sumexp does not
        // fault the rows after it. With exp 10, 20, 30 and sums 10, 35, 65, the second row alone
        // is reported, since 35 + 30 is 65.
        sum = row.sumexp;
        if (!row.taskType.empty() && (row.desc.empty() || row.awards.empty() || row.taskNum == 0))
            faults.add(row, "taskType", "a goal needs a text, a number and awards");
        if (!row.desc.empty())
            faults.expectDirectives(row, "desc", row.desc, 1);
    }
}

} // namespace qv
