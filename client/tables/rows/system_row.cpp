/*
 * Reads the settings of the whole game and tests what a range of one column cannot express. The
 * check first asks for the rows that must exist, then goes through the table and picks further
 * rules by how a key begins or ends. A new row with a known ending is therefore tested without a
 * change here. Some rules reach beyond the row: to its list of prices, to the items or to the
 * texts of the updater.
 */
#include "client/tables/rows/system_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/config_items.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"

namespace qv
{

namespace
{

/// Prices between two points lie on the line that joins them.
void checkRange(const SystemRow& amounts, TableFaults& faults)
{
    const Value::Items& points = amounts.value_array.items();
    // Equal neighbours count as a fault too: 60, 300, 300 is refused for its last pair, as a line
    // needs two different amounts.
    const auto stays = [](const Value& a, const Value& b) { return a.toReal() >= b.toReal(); };
    // The key of the prices is derived from that of the amounts: "time_range" leads to
    // "time_credits_range".
    const std::string prices = replaceAll(amounts.key, "_range", "_credits_range");
    if (points.size() < 2 || std::adjacent_find(points.begin(), points.end(), stays) != points.end() ||
        ConfigHelp::getSystemConfig(prices).items().size() != points.size())
        faults.add(amounts, "value_array", "should rise, with a price for each in " + prices);
}

} // namespace

void SystemRow::describe(Columns<SystemRow>& c)
{
    c.number("value_int", &SystemRow::value_int, 0, 1e6);
    c.any("value_array", &SystemRow::value_array);
}

void SystemRow::check(TableFaults& faults)
{
    // The loop below sees just the rows that are there, so a missing one has to be asked for by
    // name.
    faults.expectRows<SystemRow>({"produce_battle_item",
                                  "produce_soldier_item",
                                  "hero_reborn",
                                  "sociaty_help",
                                  "slave_work",
                                  "redeem_oneself",
                                  "train_box",
                                  "soldier_complete",
                                  "soldier_speed_up",
                                  "time_range",
                                  "coin_range",
                                  "wood_range",
                                  "work_line_sandglass",
                                  "train_soldier_sandglass",
                                  "produce_item_sandglass",
                                  "produce_emblem_sandglass",
                                  "hero_reborn_sandglass",
                                  "vip_award_everyday",
                                  "vip1_award_everyday",
                                  "train_star_add_rate",
                                  "Welcome_Loading",
                                  "Welcome_Visit_Friends"});
    for (const SystemRow& row : tableOf<SystemRow>()) {
        const Value& list = row.value_array;
        // Both sides equal means a fault: an empty list with 0 sets nothing, a filled list with
        // another number sets two things. A plain setting of 0 can therefore not be written.
        if (!list.isList() || list.empty() == (row.value_int == 0))
            faults.add(row, "value_array", "a setting is either a number or a list");
        // Lists of prices end with "_range" as well. Without the second test, "time_credits_range"
        // would look for prices of its own under "time_credits_credits_range".
        if (row.key.ends_with("_range") && !row.key.ends_with("_credits_range"))
            checkRange(row, faults);
        if (row.key.ends_with("_sandglass") && ConfigHelp::getItemConfig(list[0])["itemType"] != "sandglass")
            faults.add(row, "value_array", concat(list[0], " is no hourglass"));
        if (row.key.starts_with("Welcome_"))
            for (const Value& hint : list.items())
                if (tables().GlobalUpdateByKey(hint.toText()).empty())
                    faults.add(row, "value_array", concat("the updater has no text ", hint));
    }
}

} // namespace qv
