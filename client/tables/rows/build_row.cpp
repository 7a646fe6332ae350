#include "client/tables/rows/build_row.h"

#include "client/tables/check/curves.h"
#include "client/tables/check/table_faults.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/build_level_limit_row.h"
#include "client/tables/rows/build_num_limit_row.h"
#include "client/tables/rows/main_build_level_limit_row.h"

namespace qv
{

namespace
{

constexpr int64_t mainCity = 10009;
constexpr int highestMain = 12;

using Limit = PerLevel<int64_t> BuildRow::Growth::*;

/// The entry of a limiting table for a building, as that table names it.
template <class LimitRow>
int64_t capOf(const BuildRow& building, int main)
{
    const auto nation = building.faction == "elf" ? 100 : building.faction == "orc" ? 200 : 0;
    const std::string key = building.faction.empty() ? building.key : concat("b", building.number - nation);
    const auto& caps = tableOf<LimitRow>().at(main).caps;
    const auto found = caps.find(key);
    return found == caps.end() ? -1 : found->second;
}

int64_t levelsOf(const BuildRow& building)
{
    return building.buildtype == "city"
               ? highestMain
               : std::max<int64_t>(1, capOf<BuildLevelLimitRow>(building, highestMain));
}

/// What a nation can hold when it has built all that a level of its main city allows.
int64_t storageAt(std::string_view nation, int main, Limit limit)
{
    int64_t sum = 0;
    for (const BuildRow& row : tableOf<BuildRow>())
        if (row.faction == nation && row.buildtype == "city")
            sum += (row.growth.*limit).at(main);
        else if (row.faction == nation && row.buildtype == "storage")
            sum += capOf<BuildNumLimitRow>(row, main) *
                   (row.growth.*limit).at(capOf<BuildLevelLimitRow>(row, main));
    return sum;
}

/// The level of the main city at which a building can reach a level.
int opensAt(const BuildRow& building, int64_t level)
{
    if (building.buildtype == "city")
        return static_cast<int>(std::max<int64_t>(1, level - 1));
    for (int main = 1; main < highestMain; ++main)
        if (capOf<BuildNumLimitRow>(building, main) != 0 &&
            std::max<int64_t>(1, capOf<BuildLevelLimitRow>(building, main)) >= level)
            return main;
    return highestMain;
}

const BuildRow& ofNation(int64_t id, int nation) { return tableOf<BuildRow>().at(id + nation * 100); }

} // namespace

void BuildRow::Growth::describe(Columns<Growth>& c)
{
    c.number("upgradePrice", &Growth::upgradePrice, 0, 1e8);
    c.number("upgradeWood", &Growth::upgradeWood, 0, 1e8);
    c.number("buildCd", &Growth::buildCd, 0, 1e7);
    c.number("buildExp", &Growth::buildExp, 0, 1e6);
    for (const auto& [name, member] :
         std::initializer_list<std::pair<const char*, Limit>>{{"cityDef", &Growth::cityDef},
                                                              {"person", &Growth::person},
                                                              {"proGold", &Growth::proGold},
                                                              {"proWood", &Growth::proWood},
                                                              {"capacity", &Growth::capacity},
                                                              {"goldLimit", &Growth::goldLimit},
                                                              {"woodLimit", &Growth::woodLimit}})
        c.number(name, member, 1, 1e8).orEmpty();
    for (const auto& [name, member] :
         std::initializer_list<std::pair<const char*, std::vector<int> Growth::*>>{
             {"proinjury", &Growth::proinjury},
             {"heroLevel", &Growth::heroLevel},
             {"be_stolen", &Growth::be_stolen},
             {"stolen_soldiers", &Growth::stolen_soldiers},
             {"yield_key", &Growth::yield_key},
             {"open_yield", &Growth::open_yield},
             {"reinforce", &Growth::reinforce},
             {"state_team_1", &Growth::state_team_1},
             {"state_team_2", &Growth::state_team_2},
             {"dispatchFirst", &Growth::dispatchFirst},
             {"dispatchCD", &Growth::dispatchCD},
             {"dispatchDuration", &Growth::dispatchDuration}})
        c.number(name, member, 1, 10000).entries(10, 20).orEmpty();
    c.link("soldierUnlock", &Growth::soldierUnlock, "soldier").entries(10, 20).orEmpty();
    c.link("productItems", &Growth::productItems, "item").entries(10, 20).orEmpty();
    c.link("lockbuild", &Growth::lockbuild, BuildRow::table).entries(highestMain).orEmpty();
    c.number("help_time", &Growth::help_time, 1, 86400).orEmpty();
    c.number("help_frequency", &Growth::help_frequency, 1, 1000).orEmpty();
    c.number("buildHP", &Growth::buildHP, 1, 1e7).entries(10, 20).orEmpty();
    c.awards("dispatchSoldier", &Growth::dispatchSoldier, 1, 25).entries(10, 20).orEmpty();
    for (const auto& [name, member] :
         std::initializer_list<std::pair<const char*, PerLevel<double> Growth::*>>{
             {"hpAdd", &Growth::hpAdd},
             {"defAdd", &Growth::defAdd},
             {"attAdd", &Growth::attAdd},
             {"hpAdd1", &Growth::hpAdd1},
             {"defAdd1", &Growth::defAdd1},
             {"attAdd1", &Growth::attAdd1}})
        c.number(name, member, 0, 100000).orEmpty();
    c.unread({"sword_level", "raids_star_basis", "steal_many", "can_steal", "produce_key_limit"});
}

void BuildRow::describe(Columns<BuildRow>& c)
{
    c.word("buildtype", &BuildRow::buildtype,
           {"build", "city", "collect", "storage", "make", "soldier", "lvUp", "hero", "cure", "troops", "mt",
            "sociaty", "occuWorld", "equipStrengthen", "dec", "land", "landBox", "box"});
    c.word("job", &BuildRow::job, {"coin", "wood", "battleItem", "soldierItem"}).orEmpty();
    c.word("faction", &BuildRow::faction, {"human", "elf", "orc"}).orEmpty();
    c.languageKey("name", &BuildRow::name);
    c.languageKey("desc", &BuildRow::desc);
    c.languageKey("shopdesc", &BuildRow::shopdesc);
    c.number("numTileX", &BuildRow::numTileX, 1, 6);
    c.number("numTileY", &BuildRow::numTileY, 1, 6);
    c.number("cd", &BuildRow::cd, 0, 2);
    c.word("showType", &BuildRow::showType, {"army", "build", "mt", "dec"}).orEmpty();
    c.number("credits", &BuildRow::credits, 0, 100000).orEmpty();
    c.number("menu", &BuildRow::menu, 1, 59);
    c.number("tag", &BuildRow::tag, 1, 99999);
    c.flag("defArmy", &BuildRow::defArmy).orEmpty();
    c.number("frames_type", &BuildRow::frames_type, 0, 2).orEmpty();
    c.number("remould", &BuildRow::remould, 0, 1e7).orEmpty();
    c.link("soldiers", &BuildRow::soldiers, "soldier").orEmpty();
    c.link("items", &BuildRow::items, "itemMake").orEmpty();
    c.link("grade", &BuildRow::grade, "soldier").orEmpty();
    c.record("growth", &BuildRow::growth);
    c.unread({"canUpgrade", "relateBid", "plist"});
}

void BuildRow::check(TableFaults& faults)
{
    for (const BuildRow& row : tableOf<BuildRow>()) {
        const int64_t levels = levelsOf(row);
        const size_t priced = row.growth.upgradePrice.levels();
        if (levels > 1 && static_cast<int64_t>(priced) != levels) {
            faults.add(row, "growth.upgradePrice", concat("should have ", levels, " entries"));
            continue;
        }
        if (row.faction.empty())
            continue;
        // Who cannot store what the next level costs can never pay it.
        for (int64_t level = 1; level <= levels; ++level) {
            const int main = opensAt(row, level);
            for (const auto& [column, price, limit] :
                 {std::tuple("growth.upgradePrice", &Growth::upgradePrice, &Growth::goldLimit),
                  std::tuple("growth.upgradeWood", &Growth::upgradeWood, &Growth::woodLimit)})
                if (const int64_t room = storageAt(row.faction, main, limit);
                    (row.growth.*price).at(level) > room)
                    faults.add(row, column,
                               concat("entry ", level, ": main city ", main, " can hold only ", room));
        }
    }
}

void BuildRow::curves(Curves& curves)
{
    const auto growing = [](int64_t id, auto member) {
        return [id, member](int nation, int level) {
            return static_cast<double>((ofNation(id, nation).growth.*member).at(level));
        };
    };
    const auto storage = [](Limit limit) {
        return [limit](int nation, int level) {
            return static_cast<double>(storageAt(FACTIONS[static_cast<size_t>(nation)], level, limit));
        };
    };
    const auto income = [](int64_t id, Limit member) {
        return [id, member](int nation, int main) {
            const BuildRow& row = ofNation(id, nation);
            return static_cast<double>(capOf<BuildNumLimitRow>(row, main) *
                                       (row.growth.*member).at(capOf<BuildLevelLimitRow>(row, main)));
        };
    };
    const auto player = [](int, int main) {
        for (const MainBuildLevelLimitRow& row : tableOf<MainBuildLevelLimitRow>())
            if (row.level_limit >= main)
                return static_cast<double>(row.number);
        return 0.0;
    };
    const auto hours = [](int nation, int level) {
        return static_cast<double>(ofNation(mainCity, nation).growth.buildCd.at(level)) / 3600;
    };
    curves.add({"main city",
                highestMain,
                {{"coins", growing(mainCity, &Growth::upgradePrice)},
                 {"hours", hours},
                 {"level of the player", player}}});
    curves.add({"all that a main city allows",
                highestMain,
                {{"coins an hour", income(10003, &Growth::proGold)},
                 {"wood an hour", income(10002, &Growth::proWood)},
                 {"coins it can hold", storage(&Growth::goldLimit)}}});
    for (const auto& [id, name] : {std::pair(10002, "lumber camp"),
                                   {10004, "barracks"},
                                   {10012, "academy"},
                                   {10017, "treasury"},
                                   {10022, "guard tower"},
                                   {10025, "mage tower"}}) {
        const auto price = [id = id](int nation, int level) {
            const Growth& growth = ofNation(id, nation).growth;
            return static_cast<double>(growth.upgradePrice.at(level) + growth.upgradeWood.at(level));
        };
        curves.add({name,
                    static_cast<int>(levelsOf(ofNation(id, 0))),
                    {{"coins or wood", price},
                     {"seconds", growing(id, &Growth::buildCd)},
                     {"defence", growing(id, &Growth::cityDef)}}});
    }
}

} // namespace qv
