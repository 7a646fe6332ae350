#pragma once

#include "client/tables/table.h"

namespace qv
{

/// A kind of building: what it is, what it costs and gives at each level.
struct BuildRow : TableRow {
    static constexpr const char* table = "build";

    template <class T>
    using EachLevel = std::vector<std::vector<T>>;

    struct Growth {
        PerLevel<int64_t> upgradePrice; // coins for reaching the level
        PerLevel<int64_t> upgradeWood;
        PerLevel<int64_t> buildCd; // seconds
        PerLevel<int64_t> buildExp;
        PerLevel<int64_t> cityDef;
        PerLevel<int64_t> person;  // population that it makes room for
        PerLevel<int64_t> proGold; // an hour
        PerLevel<int64_t> proWood;
        PerLevel<int64_t> capacity; // it stops producing there
        PerLevel<int64_t> goldLimit;
        PerLevel<int64_t> woodLimit;
        std::vector<int> proinjury; // wounded soldiers
        std::vector<int> heroLevel; // the highest of heroes
        EachLevel<int64_t> soldierUnlock;
        EachLevel<int64_t> productItems;
        EachLevel<int64_t> lockbuild;     // buildings that come new
        std::vector<int> be_stolen;       // population that the player may steal
        std::vector<int> stolen_soldiers; // and others from him
        std::vector<int> yield_key;       // keys in two hours
        std::vector<int> open_yield;      // cells of the defence that must be filled for them
        std::vector<int> reinforce;       // population of the guild's soldiers
        PerLevel<int> help_time;          // seconds
        PerLevel<int> help_frequency;
        std::vector<int> state_team_1; // rows for the guild's soldiers in an attack
        std::vector<int> state_team_2; // and in the defence
        std::vector<int64_t> buildHP;
        std::vector<Awards> dispatchSoldier; // (soldier, level) to choose from
        std::vector<int> dispatchFirst;      // seconds
        std::vector<int> dispatchCD;
        std::vector<int> dispatchDuration;
        PerLevel<double> hpAdd, defAdd, attAdd;
        PerLevel<double> hpAdd1, defAdd1, attAdd1; // shares

        static void describe(Columns<Growth>& c);
    };

    std::string buildtype;
    std::string job;     // what it produces, if it does
    std::string faction; // empty for all
    std::string name;
    std::string desc;
    std::string shopdesc;
    int numTileX = 0;
    int numTileY = 0;
    int cd = 0;           // 1 in the store, 2 only as a reward
    std::string showType; // page of the store
    int credits = 0;
    std::vector<int> menu;
    int tag = 0;
    bool defArmy = false; // strengthens all defenders
    int frames_type = 0;  // 0 a file for each nation, 2 a chest, else of a sheet
    int64_t remould = 0;  // coins for sending out other soldiers
    std::vector<int64_t> soldiers;
    std::vector<int64_t> items;
    std::vector<int64_t> grade; // soldiers whose level it raises
    Growth growth;

    static constexpr int highestMain = 12; // level of the main city
    using Figure = PerLevel<int64_t> Growth::*;

    /// 0 also for those that all nations share.
    int nation() const;
    /// What the tables of limits call it: "b10017" for 10117.
    std::string limitKey() const;
    /// With a main city of that level.
    int64_t highestLevel(int main = highestMain) const;
    /// -1 for any number.
    int64_t highestCount(int main) const;
    /// What a nation has when it has built all that a level of its main city allows.
    static int64_t sumAt(int nation, int main, Figure figure);

    static void describe(Columns<BuildRow>& c);
    static void check(TableFaults& faults);
    static void curves(Curves& curves);
};

} // namespace qv
