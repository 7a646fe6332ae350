/*
 * Reads the battles of the training hall, tests them and offers their rewards as curves. The check
 * works in two directions: first each battle by itself, then the items that claim to be found in
 * training, against the drops of those battles. The curves take every tenth battle.
 */
#include "client/tables/rows/train_row.h"

#include "client/tables/check/curves.h"
#include "client/tables/check/table_faults.h"
#include "client/tables/rows/item_row.h"

#include <algorithm>

namespace qv
{

void TrainRow::Drop::describe(Columns<Drop>& c)
{
    c.link("id", &Drop::id, "item");
    // A lone drop needs the full 10000, because check wants the weights of a battle to add up to
    // it.
    c.number("weight", &Drop::weight, 1, 10000);
    c.number("count", &Drop::count, 1, 1000);
    c.inOrder();
}

void TrainRow::describe(Columns<TrainRow>& c)
{
    c.number("id", &TrainRow::id, 1, 1000);
    c.languageKey("rule_ttf", &TrainRow::rule_ttf);
    c.text("icon", &TrainRow::icon);
    c.link("boxId", &TrainRow::boxId, "item");
    c.records("awardItems", &TrainRow::awardItems);
    c.link("armyId", &TrainRow::armyId, "army");
    c.number("award_num", &TrainRow::award_num, 1, 10);
    c.number("mu_base_coin", &TrainRow::mu_base_coin, 0, 1e6);
    c.number("mu_base_wood", &TrainRow::mu_base_wood, 0, 1e6);
    c.number("mu_base_exp", &TrainRow::mu_base_exp, 0, 1e5);
    c.unread({"rule", "mu_award_rate_min", "mu_award_rate_max"});
}

void TrainRow::check(TableFaults& faults)
{
    faults.expectLevels<TrainRow>(1);
    for (const TrainRow& row : tableOf<TrainRow>()) {
        int sum = 0;
        for (const Drop& drop : row.awardItems)
            sum += drop.weight;
        if (row.id != row.number || sum != 10000)
            faults.add(row, "", concat("is called ", row.id, ", its weights add up to ", sum));
    }
    // What items tell of the places where they are found.
    for (const ItemRow& item : tableOf<ItemRow>())
        for (const ItemRow::Place& place : item.source_des)
            for (int battle = place.from; place.source == "training" && battle <= place.to; ++battle) {
                const TrainRow* row = tableOf<TrainRow>().find(battle);
                // Only the drops count; an item that a battle brings merely as its boxId is
                // reported.
                if (!row || std::none_of(row->awardItems.begin(), row->awardItems.end(),
                                         [&](const Drop& drop) { return drop.id == item.number; }))
                    faults.add(item, "source_des", concat("is not found in training battle ", battle));
            }
}

void TrainRow::curves(Curves& curves)
{
    constexpr int step = 10;
    // The pointer to a member lets one function serve three columns. It is captured by value,
    // because the inner function lives on after this one has returned.
    const auto figure = [](int TrainRow::*column) {
        return [column](int, int level) {
            return static_cast<double>(tableOf<TrainRow>().at(level * step).*column);
        };
    };
    curves.add({"every tenth battle of the training hall",
                static_cast<int>(tableOf<TrainRow>().size()) / step,
                {{"coins", figure(&TrainRow::mu_base_coin)},
                 {"wood", figure(&TrainRow::mu_base_wood)},
                 {"experience", figure(&TrainRow::mu_base_exp)}}});
}

} // namespace qv
