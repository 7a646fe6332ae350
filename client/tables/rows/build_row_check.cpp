/*
 * Checks each building against its versions for the other nations, the space and buttons it has,
 * what it unlocks, and its figures for each level. Prices come last and only if checkLevels found
 * nothing, because they read every level, which needs lists of the right length. They are compared
 * with what the nation's buildings can store at that point, by BuildRow::sumAt. The helpers share
 * no state but the TableFaults that they add to.
 */
#include "client/tables/rows/build_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/soldier_row.h"

#include <algorithm>
#include <functional>

namespace qv
{

namespace
{

using Growth = BuildRow::Growth;

// Going through std::begin and std::end lets it search the plain array of button codes as well as
// vectors.
template <class List, class Entry>
bool holds(const List& list, const Entry& entry)
{
    return std::find(std::begin(list), std::end(list), entry) != std::end(list);
}

/// Each nation has it, a hundred ids apart, and alike.
void checkNations(const BuildRow& row, TableFaults& faults)
{
    // Buildings of type occuWorld are numbered side by side instead, so their versions are one id
    // apart.
    const int apart = row.buildtype == "occuWorld" ? 1 : 100;
    // A building without a faction ends the loop at once, as it has no versions to compare.
    for (int nation = 0; nation < 3 && !row.faction.empty(); ++nation) {
        // Counts from the row's own nation: for elf 10117, nation 0 gives 10117 - 100 = 10017 and
        // nation 2 gives 10217. The row also meets itself, which does no harm.
        const int64_t id = row.number + (nation - row.nation()) * apart;
        const BuildRow* other = tableOf<BuildRow>().find(id);
        if (!other || other->faction.empty() || other->nation() != nation ||
            other->buildtype != row.buildtype || other->job != row.job || other->numTileX != row.numTileX)
            faults.add(row, "faction", concat(id, " should be the same building of nation ", nation));
    }
}

void checkPlace(const BuildRow& row, TableFaults& faults)
{
    // Rows of walls, plots and the places of chests are laid out for these sizes.
    const int side = row.number == 10013         ? 2
                     : row.number == BoxBuildId  ? 3
                     : row.number == LandBuildId ? 6
                                                 : row.numTileY;
    // For buildings with no fixed size, side is their own numTileY, so this only asks for a
    // square: 3 x 2 is reported as wanting 2 x 2.
    if (row.numTileX != side || row.numTileY != side)
        faults.add(row, "numTileX", concat("it should cover ", side, " x ", side, " tiles"));
    constexpr int withoutAction[] = {4,  5,  6,  16, 18, 19, 20, 21, 23, 24, 25,
                                     26, 27, 28, 29, 30, 31, 33, 34, 40, 47};
    for (const int code : row.menu)
        if (holds(withoutAction, code))
            faults.add(row, "menu", concat("button ", code, " does nothing"));
    // The badge of the store adds the counts up.
    for (int main = 1; main <= BuildRow::highestMain; ++main)
        if (row.cd == 1 && row.showType != "dec" && row.highestCount(main) < 0)
            return faults.add(row, "cd",
                              concat("is sold, but buildNumLimit has no count for main city ", main));
}

/// Answers whether every level can be read.
bool checkLevels(const BuildRow& row, TableFaults& faults)
{
    // Columns that a type of building cannot do without. It is built anew for each row because
    // collect and storage choose theirs by job: coin takes the gold column, anything else the wood
    // one.
    const std::map<std::string, std::vector<const char*>> needs{
        {"city",
         {"goldLimit", "woodLimit", "heroLevel", "be_stolen", "stolen_soldiers", "yield_key", "open_yield",
          "lockbuild"}},
        {"collect", {"capacity", row.job == "coin" ? "proGold" : "proWood"}},
        {"storage", {row.job == "coin" ? "goldLimit" : "woodLimit"}},
        {"make", {"productItems"}},
        {"soldier", {"soldierUnlock"}},
        {"cure", {"proinjury"}},
        {"troops", {"buildHP", "dispatchSoldier", "dispatchFirst", "dispatchCD", "dispatchDuration"}},
        {"sociaty", {"reinforce", "help_time", "help_frequency"}}};
    // Earlier checks may have added faults already, so the answer compares the count with this one
    // instead of asking for an empty list.
    const size_t before = faults.all().size();
    // The raw value is read, not row.growth, because the form in the table matters here: a list or
    // one number.
    const Value& growth = tables().getConfig(BuildRow::table, row.key, "growth");
    if (const auto found = needs.find(row.buildtype); found != needs.end())
        for (const char* column : found->second)
            if (!growth[column].isList())
                faults.add(row, concat("growth.", column), "such a building needs it for each level");
    const auto levels = static_cast<size_t>(row.highestLevel());
    // With 10 levels, a list of 9 entries is reported, while a single number passes in every
    // column but upgradePrice, which must be a list exactly when there is more than one level.
    // Walking the raw entries also measures columns that describe leaves unread.
    for (const Value::Entry& column : growth.entries()) {
        const bool isWrong = column.key == "upgradePrice" && column.value.isList() != (levels > 1);
        if (isWrong || (column.value.isList() && !column.value.empty() && column.value.size() != levels))
            faults.add(row, "growth." + column.key,
                       levels > 1 ? concat("should have ", levels, " entries") : "should be one number");
    }
    return faults.all().size() == before;
}

// What a level unlocks must also stand in the building's own list of soldiers or items.
void checkUnlocks(const BuildRow& row, TableFaults& faults)
{
    for (const auto& [column, levels, all] :
         {std::tuple("growth.soldierUnlock", &row.growth.soldierUnlock, &row.soldiers),
          std::tuple("growth.productItems", &row.growth.productItems, &row.items)})
        for (const std::vector<int64_t>& ids : *levels)
            for (const int64_t id : ids)
                if (!holds(*all, id))
                    faults.add(row, column, concat(id, " is not among what the building offers"));
    // Only the soldier is looked up; the level that comes with it is not compared with anything.
    const auto isSoldier = [](const Award& choice) {
        return tableOf<SoldierRow>().find(choice.thing.toInt()) != nullptr;
    };
    for (const Awards& choices : row.growth.dispatchSoldier)
        if (choices.size() != 2 || !std::all_of(choices.begin(), choices.end(), isSoldier))
            return faults.add(row, "growth.dispatchSoldier", "each level has two soldiers to choose from");
    // The altar looks only one level ahead for what a hero waits for.
    const std::vector<int>& heroes = row.growth.heroLevel;
    // Finds a neighbour that is not higher: 5, 5 and 6, 5 are both reported. Fewer than two
    // entries pass.
    if (std::adjacent_find(heroes.begin(), heroes.end(), std::greater_equal()) != heroes.end())
        faults.add(row, "growth.heroLevel", "should rise with each level");
}

/// The level of the main city at which a building can reach a level.
int opensAt(const BuildRow& building, int64_t level)
{
    // The city rises to level 5 while it still stands at 4, so the stores of level 4 must do.
    // Level 1 has none before it and stays at 1.
    if (building.buildtype == "city")
        return static_cast<int>(std::max<int64_t>(1, level - 1));
    // The count is asked as well, because highestLevel gives at least 1 even where none may be
    // built; -1, for any number, passes. The last level needs no test, being the answer when no
    // lower one fits.
    for (int main = 1; main < BuildRow::highestMain; ++main)
        if (building.highestCount(main) != 0 && building.highestLevel(main) >= level)
            return main;
    return BuildRow::highestMain;
}

/// Who cannot store what the next level costs can never pay it.
void checkPrices(const BuildRow& row, TableFaults& faults)
{
    for (int64_t level = 1; level <= row.highestLevel(); ++level) {
        const int main = opensAt(row, level);
        for (const auto& [column, price, limit] :
             {std::tuple("growth.upgradePrice", &Growth::upgradePrice, &Growth::goldLimit),
              std::tuple("growth.upgradeWood", &Growth::upgradeWood, &Growth::woodLimit)}) {
            const int64_t cost = (row.growth.*price).at(level);
            // A price of 0 skips the sum over all buildings and cannot be reported. Otherwise a
            // cost of 5000 against room for 4000 is a fault.
            if (const int64_t room = cost > 0 ? BuildRow::sumAt(row.nation(), main, limit) : 0; cost > room)
                faults.add(row, column,
                           concat("entry ", level, ": main city ", main, " can hold only ", room));
        }
    }
}

} // namespace

void BuildRow::check(TableFaults& faults)
{
    faults.expectRows<BuildRow>({10001, 10004, 10005, 10009, 10012, 10013, 10017, 10018, 10019, 10020, 10021,
                                 10022, 11001, LandBuildId, BoxBuildId});
    for (const BuildRow& row : tableOf<BuildRow>()) {
        checkNations(row, faults);
        checkPlace(row, faults);
        checkUnlocks(row, faults);
        if (checkLevels(row, faults))
            checkPrices(row, faults);
    }
}

} // namespace qv
