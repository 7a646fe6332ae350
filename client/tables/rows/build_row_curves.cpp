/*
 * Draws the growth of buildings as curves for comparing the nations. Small lambdas make the
 * functions for price, time and sums, and each curve calls them with a nation and a level. One set
 * follows the main city, one adds up all that it allows, and the rest take single buildings.
 */
#include "client/tables/rows/build_row.h"

#include "client/tables/check/curves.h"
#include "client/tables/config_limits.h"
#include "client/tables/current.h"
#include "client/tables/rows/main_build_level_limit_row.h"

namespace qv
{

namespace
{

constexpr int64_t mainCity = 10009;

// Takes the id of the first nation: 10009 and nation 2 give 10209. This counts on the spacing that
// checkNations asks for.
const BuildRow& ofNation(int64_t id, int nation) { return tableOf<BuildRow>().at(id + nation * 100); }

/// The level that a player needs for a level of the main city.
int64_t playerFor(int main)
{
    // The first row that allows the level wins, so the rows have to come in rising order for this
    // to be the lowest player level.
    for (const MainBuildLevelLimitRow& row : tableOf<MainBuildLevelLimitRow>())
        if (row.level_limit >= main)
            return row.number;
    return 0;
}

} // namespace

void BuildRow::curves(Curves& curves)
{
    // Coins and wood go into one figure: 300 and 200 give 500. The inner lambda copies the id,
    // since it outlives this call.
    const auto price = [](int64_t id) {
        return [id](int nation, int level) {
            const Growth& growth = ofNation(id, nation).growth;
            return static_cast<double>(growth.upgradePrice.at(level) + growth.upgradeWood.at(level));
        };
    };
    // The cast comes before the division, so 90 seconds give 1.5 and not 1.
    const auto minutes = [](int64_t id) {
        return [id](int nation, int level) {
            return static_cast<double>(ofNation(id, nation).growth.buildCd.at(level)) / 60;
        };
    };
    const auto sum = [](Figure figure) {
        return [figure](int nation, int main) { return static_cast<double>(sumAt(nation, main, figure)); };
    };
    // Looks one level below the one needed: for player level 5 it reads the sumexp of level 4.
    const auto experience = [](int, int main) {
        return ConfigHelp::getLevelInfoByLv(playerFor(main) - 1)["sumexp"].toReal();
    };
    curves.add({"main city",
                highestMain,
                {{"coins", price(mainCity)},
                 {"minutes", minutes(mainCity)},
                 {"level of the player", [](int, int main) { return static_cast<double>(playerFor(main)); }},
                 {"his experience", experience}}});
    curves.add({"all that a main city allows",
                highestMain,
                {{"coins an hour", sum(&Growth::proGold)},
                 {"wood an hour", sum(&Growth::proWood)},
                 {"coins it can hold", sum(&Growth::goldLimit)},
                 {"defence", sum(&Growth::cityDef)}}});

    // The last column is a name and not a member pointer, because the growth members behind these
    // names differ in type.
    const struct {
        int64_t id;
        const char* name;
        const char* gives; // a column of its growth
    } shown[] = {{10002, "lumber camp", "proWood"}, {10004, "barracks", "cityDef"},
                 {10012, "academy", "cityDef"},     {10017, "treasury", "goldLimit"},
                 {10021, "infirmary", "proinjury"}, {10022, "guard tower", "buildHP"},
                 {10025, "mage tower", "buildHP"}};
    for (const auto& one : shown) {
        // Levels count from 1 and the list from 0, hence level - 1.
        const auto gives = [one](int nation, int level) {
            return tables()
                .getConfig(table, ofNation(one.id, nation).key, "growth", one.gives)[level - 1]
                .toReal();
        };
        // The version of nation 0 sets the length of the curve for all three.
        curves.add({one.name,
                    static_cast<int>(ofNation(one.id, 0).highestLevel()),
                    {{"coins or wood", price(one.id)}, {"minutes", minutes(one.id)}, {one.gives, gives}}});
    }
}

} // namespace qv
