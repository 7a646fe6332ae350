#pragma once

#include "client/tables/table.h"

#include <array>

namespace qv
{

/// A defence building of such an army.
struct ArmyBuilding {
    int id = 0;
    int level = 1;
    int soldier = 0; // which of its soldiers it sends out, from 0

    static void describe(Columns<ArmyBuilding>& c);
};

/// An army that no player commands.
struct ArmyRow : TableRow {
    static constexpr const char* table = "army";

    int level = 0;
    int city_blood = 0;                             // hit points of its city
    std::map<std::string, int, std::less<>> slevel; // the level of each of its soldiers
    std::array<std::array<int, 80>, 1> army{};      // who stands in each cell
    std::vector<ArmyBuilding> buildingInfo;

    static void describe(Columns<ArmyRow>& c);
    static void check(TableFaults& faults);
};

/// The armies of the first battles: "0" to "2" defend with the player's nation, "4" attacks.
struct ArmyGuideRow : TableRow {
    static constexpr const char* table = "armyGuide";

    int city_blood = 0;
    std::map<std::string, int, std::less<>> slevel;
    std::array<std::array<int, 80>, 1> army{};

    static void describe(Columns<ArmyGuideRow>& c);
    static void check(TableFaults& faults);
};

/// An area whose stages are fought against a range of armies; for the server.
struct ExpeditionRow : TableRow {
    static constexpr const char* table = "expedition";

    std::string ename;
    std::string edesc;
    std::string etarget;
    int army_begin = 0;
    int army_end = 0;

    static void describe(Columns<ExpeditionRow>& c);
};

} // namespace qv
