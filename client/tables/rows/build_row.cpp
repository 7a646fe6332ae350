/*
 * Works out how far a building can go at a level of the main city, and ties the columns of the
 * table to members. limitKey names the building for the tables of limits, highestLevel and
 * highestCount look it up there, and sumAt combines both over the buildings of a nation. All of
 * this reads the current tables, so these have to be loaded before. The check of prices and the
 * curves rest on sumAt.
 */
#include "client/tables/rows/build_row.h"

#include "client/tables/config_limits.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"

namespace qv
{

int BuildRow::nation() const { return faction == "elf" ? 1 : faction == "orc" ? 2 : 0; }

// Takes the nation's hundreds off the number, so that all three versions fall under one cap: for
// orc 10217, 10217 - 2 * 100 gives b10017. A building without a faction goes by its plain key,
// with no b before it.
std::string BuildRow::limitKey() const
{
    return faction.empty() ? key : concat("b", number - nation() * 100);
}

// The main city is its own measure, so no limit is looked up for it. Others get at least 1 even
// where the limit is lower, which keeps the result usable as a level; whether the building may
// stand at all is for highestCount to tell.
int64_t BuildRow::highestLevel(int main) const
{
    return buildtype == "city" ? main
                               : std::max<int64_t>(1, ConfigHelp::getBuildLevelLimit(main, limitKey()));
}

int64_t BuildRow::highestCount(int main) const { return ConfigHelp::getBuildNumLimit(main, limitKey()); }

// Adds up one figure over the nation's buildings, each at the highest level allowed and times its
// highest count: three stores that hold 5000 each add 15000. The city counts once. A count of -1,
// for any number, is raised to 0 and adds nothing, since it gives no number to multiply by.
int64_t BuildRow::sumAt(int nation, int main, Figure figure)
{
    int64_t sum = 0;
    // The faction itself is compared, because nation() answers 0 both for human and for buildings
    // that all nations share.
    for (const BuildRow& row : tableOf<BuildRow>())
        if (row.faction == FACTIONS[static_cast<size_t>(nation)])
            sum += (row.buildtype == "city" ? 1 : std::max<int64_t>(0, row.highestCount(main))) *
                   (row.growth.*figure).at(row.highestLevel(main));
    return sum;
}

void BuildRow::Growth::describe(Columns<Growth>& c)
{
    c.number("upgradePrice", &Growth::upgradePrice, 0, 1e8);
    c.number("upgradeWood", &Growth::upgradeWood, 0, 1e8);
    c.number("buildCd", &Growth::buildCd, 0, 1e7);
    c.number("buildExp", &Growth::buildExp, 0, 1e6);
    // Columns with the same range are described in one loop over names and member pointers. A
    // column of another type needs a loop of its own, as the pointers in a list must agree.
    for (const auto& [name, member] :
         std::initializer_list<std::pair<const char*, Figure>>{{"cityDef", &Growth::cityDef},
                                                               {"person", &Growth::person},
                                                               {"proGold", &Growth::proGold},
                                                               {"proWood", &Growth::proWood},
                                                               {"capacity", &Growth::capacity},
                                                               {"goldLimit", &Growth::goldLimit},
                                                               {"woodLimit", &Growth::woodLimit}})
        c.number(name, member, 1, 1e8).orEmpty();
    // How long a list must be for a given building is settled later, in checkLevels.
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

// The words listed here are the ones that other code compares with, such as city in highestLevel
// or the types in checkLevels, so a word changed here must change there too.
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

} // namespace qv
