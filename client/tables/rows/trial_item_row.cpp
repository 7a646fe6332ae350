/*
 * Reads the relics of the hero town and the prices of its shop. The ranges of single cells stand
 * in the descriptions; the check adds what concerns the length of a list or several relics at
 * once. For that it goes through the table once and remembers the items seen so far and whether a
 * multiplier has come up.
 */
#include "client/tables/rows/trial_item_row.h"

#include "client/tables/check/table_faults.h"

#include <set>

namespace qv
{

void TrialItemRow::describe(Columns<TrialItemRow>& c)
{
    c.languageKey("name", &TrialItemRow::name);
    c.languageKey("desc", &TrialItemRow::desc);
    c.languageKey("extra_desc", &TrialItemRow::extra_desc);
    c.picture("icon", &TrialItemRow::icon, {"trialTownItem_{}.png"});
    c.number("type", &TrialItemRow::type, 1, 4);
    c.number("target", &TrialItemRow::target, 0, 11);
    c.flag("_self", &TrialItemRow::_self);
    // This lets a single entry through, which check then refuses: the list is either empty or has
    // both ends.
    c.number("floor", &TrialItemRow::floor, 1, 24).entries(0, 2);
    c.flag("is_battle", &TrialItemRow::is_battle);
    // The lower bound stops short of -100, so a loss of 90 percent still leaves a tenth.
    c.number("attack", &TrialItemRow::attack, -90, 1000);
    c.number("hp", &TrialItemRow::hp, -90, 1000);
    c.link("status", &TrialItemRow::status, "status").orEmpty();
    c.link("status2", &TrialItemRow::status2, "status").orEmpty();
    // Points to the table of statuses like the two above, despite the name of the column.
    c.link("skill", &TrialItemRow::skill, "status").orEmpty();
    c.number("status_value", &TrialItemRow::status_value, -1e4, 1e4);
    c.number("status_value1", &TrialItemRow::status_value1, -90, 1000);
    c.number("status_time", &TrialItemRow::status_time, 0, 300);
    c.link("hero", &TrialItemRow::hero, "hero").orEmpty();
    c.number("skill_value", &TrialItemRow::skill_value, -1e4, 1e4);
    c.number("skill_value1", &TrialItemRow::skill_value1, -90, 1000);
    c.link("item", &TrialItemRow::item, "item").orEmpty();
}

void TrialItemRow::check(TableFaults& faults)
{
    std::set<std::string> items;
    bool hasMultiplier = false;
    for (const TrialItemRow& row : tableOf<TrialItemRow>()) {
        if (row.floor.size() == 1)
            faults.add(row, "floor", "needs a first and a last floor");
        // Relics without an item are left out, or the second of them would count as a duplicate.
        // Otherwise insert tells whether the item is new, so the fault falls on the later row.
        if (!row.item.empty() && !items.insert(row.item).second)
            faults.add(row, "item", "another relic brings more of it already");
        constexpr int multiplier = 10;
        if (row.target == multiplier && hasMultiplier)
            faults.add(row, "target", "there is already one that strengthens all others");
        // Set after the test, so that the first multiplier does not clash with itself; each
        // further one is reported.
        hasMultiplier = hasMultiplier || row.target == multiplier;
    }
}

void HeroTownShopRow::describe(Columns<HeroTownShopRow>& c)
{
    c.number("price", &HeroTownShopRow::price, 1, 150);
}

} // namespace qv
