/*
 * Reads the floors of the hero town, their difficulties and awards, and tests that each difficulty
 * is complete. A row does not say which floor it is: check and curves both find that out by
 * counting the rows of a difficulty in the order of the table. Moving a row therefore changes its
 * floor, and with it whether a chest is due. The relics of a choice are looked up in their own
 * table.
 */
#include "client/tables/rows/trial_tower_row.h"

#include "client/tables/check/curves.h"
#include "client/tables/check/table_faults.h"
#include "client/tables/rows/trial_item_row.h"

#include <map>

namespace qv
{

void TrialTowerDifficultyRow::describe(Columns<TrialTowerDifficultyRow>& c)
{
    c.number("lv_limit", &TrialTowerDifficultyRow::lv_limit, 1, 12).entries(1, 12);
}

void TrialTowerRow::Draw::describe(Columns<Draw>& c)
{
    c.thing("thing", &Draw::thing);
    c.number("count", &Draw::count, 1, 1e6);
    c.number("weight", &Draw::weight, 1, 10000);
    c.inOrder();
}

void TrialTowerRow::describe(Columns<TrialTowerRow>& c)
{
    c.number("id", &TrialTowerRow::id, 1, 1000);
    c.link("difficulty", &TrialTowerRow::difficulty, "trialTowerDifficulty");
    c.number("voucher_num", &TrialTowerRow::voucher_num, 1, 1000);
    c.awards("awards", &TrialTowerRow::awards, 1, 1e6);
    c.number("sociaty_gift", &TrialTowerRow::sociaty_gift, 1, 1e6).entries(0, 2);
    c.link("army_list", &TrialTowerRow::army_list, "army");
    // A choice is optional, but the type and the list must come together, which check tests.
    c.word("choice_awards_type", &TrialTowerRow::choice_awards_type, {"soldier", "trial_item", "item"})
        .orEmpty();
    // Just the numbers are limited here; how many belong to a choice depends on its type, so that
    // is left to check.
    c.number("choice_awards", &TrialTowerRow::choice_awards, 1, 1e6);
    c.records("random_award", &TrialTowerRow::random_award);
    c.number("random_award_num", &TrialTowerRow::random_award_num, 0, 10);
    c.unread({"choice_inevitable_awards", "award_gift", "stage_item_weight"});
}

void TrialTowerRow::check(TableFaults& faults)
{
    faults.expectLevels<TrialTowerRow>(1);
    constexpr int floors = 24;
    std::map<int, int> found; // floors, by difficulty
    for (const TrialTowerRow& row : tableOf<TrialTowerRow>()) {
        // The first row of a difficulty finds 0 in the map and becomes floor 1. The count of one
        // difficulty does not disturb that of another.
        const int floor = ++found[row.difficulty];
        const bool hasChest = floor % 8 == 0; // the tower draws one there
        // Equal sides mean a fault: floor 8 without awards, or floor 9 with some.
        if (row.id != row.number || row.awards.empty() == hasChest)
            faults.add(row, "awards", "floors 8, 16 and 24 have a chest, and each row its own id");
        if (row.choice_awards_type.empty() != row.choice_awards.empty())
            faults.add(row, "choice_awards", "needs a type, and a type needs awards");
        for (const std::vector<int>& choice : row.choice_awards) {
            const bool isRelic = row.choice_awards_type == "trial_item";
            // A relic reads as id and weight, so {7, 50} fits; anything else needs three numbers,
            // as in {7, 2, 50}. The id of a relic is looked up only once the size is right, so
            // that choice[0] exists.
            if (choice.size() != (isRelic ? 2 : 3))
                faults.add(row, "choice_awards", "a relic has a weight, other things a count and a weight");
            else if (isRelic && !tableOf<TrialItemRow>().find(choice[0]))
                faults.add(row, "choice_awards", concat(choice[0], " is no relic"));
        }
        // With 3 awards to draw from, a number of 4 is refused. The cast relies on the number not
        // being negative, which describe demands.
        if (row.random_award.size() < static_cast<size_t>(row.random_award_num))
            faults.add(row, "random_award_num", "there are not so many awards");
    }
    for (const TrialTowerDifficultyRow& difficulty : tableOf<TrialTowerDifficultyRow>())
        if (const int count = found[static_cast<int>(difficulty.number)]; count != floors)
            faults.add(difficulty, "", concat("has ", count, " floors"));
}

void TrialTowerRow::curves(Curves& curves)
{
    const auto vouchers = [](int difficulty) {
        return [difficulty](int, int floor) {
            int passed = 0;
            // The count goes up just for rows of the wanted difficulty, because the comparison
            // before it fails for the others. Floor 3 is thus the third such row, wherever it
            // stands in the table; a floor that does not exist gives 0.
            for (const TrialTowerRow& row : tableOf<TrialTowerRow>())
                if (row.difficulty == difficulty && ++passed == floor)
                    return static_cast<double>(row.voucher_num);
            return 0.0;
        };
    };
    curves.add({"floors of the hero town",
                24,
                {{"vouchers, easy", vouchers(0)},
                 {"vouchers, medium", vouchers(1)},
                 {"vouchers, hard", vouchers(2)}}});
}

void TrialTowerAwardRow::describe(Columns<TrialTowerAwardRow>& c)
{
    c.awards("award0", &TrialTowerAwardRow::award0, 1, 1e6);
    c.awards("award1", &TrialTowerAwardRow::award1, 1, 1e6);
    c.awards("award2", &TrialTowerAwardRow::award2, 1, 1e6);
    c.awards("award3", &TrialTowerAwardRow::award3, 1, 1e6);
    c.unread({"is_node"});
}

} // namespace qv
