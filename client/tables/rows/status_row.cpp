/*
 * Ties the columns of the status table, and those of its lists by level, to their fields with the
 * range that each may have, and then tests a single status by its number.
 */
#include "client/tables/rows/status_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/current.h"

namespace qv
{

void StatusGrowth::describe(Columns<StatusGrowth>& c)
{
    c.number("value", &StatusGrowth::value, -1e5, 1e5).entries(1, 40);
    c.number("attack_add", &StatusGrowth::attack_add, 0, 5).entries(1, 40);
    c.number("time", &StatusGrowth::time, 0, 1e6).entries(1, 40);
}

void StatusRow::describe(Columns<StatusRow>& c)
{
    c.text("attr", &StatusRow::attr);
    c.record("statusup", &StatusRow::statusup);
    // Either empty or two to three numbers, so the bound may be left out. Numbers below 0 pass,
    // which lets the wait shrink from level to level.
    c.number("span", &StatusRow::span, -100, 100).entries(2, 3).orEmpty();
    c.number("connect", &StatusRow::connect, 0, 1000);
    c.file("className", &StatusRow::className).entries(0, 2);
    c.file("timelineName", &StatusRow::timelineName).entries(0, 2);
    c.flag("beHitPosY", &StatusRow::beHitPosY);
    c.file("needName", &StatusRow::needName);
    c.unread({"name", "stip", "target"});
}

void StatusRow::check(TableFaults& faults)
{
    constexpr int regeneration = 63003; // of heroes, for a whole battle of 210 s
    const StatusRow* row = tableOf<StatusRow>().find(regeneration);
    // The test for a missing row must stay first, because the others read through the pointer. A
    // time of 209 at level 1 is a fault, 210 is not.
    if (!row || row->attr != "hp" || row->span.empty() || atLevel(row->statusup.time, 1) < 210)
        faults.add(*tableOf<StatusRow>().begin(), "",
                   "63003 must heal heroes from time to time in a whole battle");
}

} // namespace qv
