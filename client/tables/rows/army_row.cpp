/*
 * Describes the armies that no player commands and checks that their soldiers fit on the field.
 * `ArmyRow` and `ArmyGuideRow` share `checkArmies`, which needs the fields `army` and `slevel` in
 * both. The field is a flat list of 80 cells, ten to a row of the field, so cell 23 is column 3 of
 * row 2, counted from 0. Expeditions refer to armies by their first and last row.
 */
#include "client/tables/rows/army_row.h"

#include "base/text.h"
#include "client/tables/check/table_faults.h"
#include "client/tables/current.h"
#include "client/tables/rows/soldier_row.h"

namespace qv
{

namespace
{

/// Each soldier has a level, and room: large ones cover the next column, the next row or both.
template <class Row>
void checkArmies(TableFaults& faults)
{
    constexpr size_t columns = 10;
    for (const Row& row : tableOf<Row>()) {
        const std::array<int, 80>& cells = row.army[0];
        for (size_t cell = 0; cell < cells.size(); ++cell) {
            // 0 marks a cell in which no soldier starts; it may still be covered by a large one.
            if (cells[cell] == 0)
                continue;
            const SoldierRow* soldier = tableOf<SoldierRow>().find(cells[cell]);
            if (!soldier || !row.slevel.contains(std::to_string(cells[cell]))) {
                faults.add(row, "army", concat(cells[cell], " is no soldier with a level"));
                // Leaves the rest of this army unchecked, as the size of the soldier below needs a
                // row that was found.
                break;
            }
            const size_t width = static_cast<size_t>(soldier->tile[0]);
            const size_t height = static_cast<size_t>(soldier->tile[1]);
            // Tests the borders before the loops read other cells, which keeps their index below
            // 80. A soldier two columns wide in cell 19 stands in column 9, and 9 + 2 is more than
            // 10, so it has no room.
            bool hasRoom =
                cell % columns + width <= columns && cell / columns + height <= cells.size() / columns;
            for (size_t y = 0; hasRoom && y < height; ++y)
                for (size_t x = 0; x < width; ++x)
                    hasRoom = hasRoom && (x + y == 0 || cells[cell + y * columns + x] == 0);
            if (!hasRoom)
                faults.add(row, "army", concat("no room for ", cells[cell], " in cell ", cell));
        }
    }
}

} // namespace

void ArmyBuilding::describe(Columns<ArmyBuilding>& c)
{
    c.link("id", &ArmyBuilding::id, "build");
    c.number("level", &ArmyBuilding::level, 1, 16);
    c.number("soldier", &ArmyBuilding::soldier, 0, 1);
    c.inOrder();
}

void ArmyRow::describe(Columns<ArmyRow>& c)
{
    c.number("level", &ArmyRow::level, 1, 50);
    c.number("city_blood", &ArmyRow::city_blood, 1, 1e6);
    // The keys are soldiers' ids as text, which is why `checkArmies` turns a cell's number into
    // text to find its level.
    c.number("slevel", &ArmyRow::slevel, 1, 25).keys("soldier");
    c.number("army", &ArmyRow::army, 0, 49999);
    c.records("buildingInfo", &ArmyRow::buildingInfo).entries(0, 4).orEmpty();
}

void ArmyGuideRow::describe(Columns<ArmyGuideRow>& c)
{
    c.number("city_blood", &ArmyGuideRow::city_blood, 1, 1e6);
    c.number("slevel", &ArmyGuideRow::slevel, 1, 25).keys("soldier");
    c.number("army", &ArmyGuideRow::army, 0, 49999);
}

void ExpeditionRow::describe(Columns<ExpeditionRow>& c)
{
    c.languageKey("ename", &ExpeditionRow::ename);
    c.languageKey("edesc", &ExpeditionRow::edesc);
    c.languageKey("etarget", &ExpeditionRow::etarget);
    c.link("army_begin", &ExpeditionRow::army_begin, "army");
    c.link("army_end", &ExpeditionRow::army_end, "army");
    c.unread({"etype", "earea", "hero_count", "credits_num", "credits_rate", "donation_soldiers", "awards",
              "eicon", "eiconname", "enameevent", "espacename"});
}

void ArmyRow::check(TableFaults& faults) { checkArmies<ArmyRow>(faults); }

void ArmyGuideRow::check(TableFaults& faults)
{
    // There is no 3 among the rows that this table must have.
    faults.expectRows<ArmyGuideRow>({0, 1, 2, 4});
    checkArmies<ArmyGuideRow>(faults);
}

} // namespace qv
