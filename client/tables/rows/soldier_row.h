#pragma once

#include "client/tables/table.h"

#include <array>

namespace qv
{

/// What changes with a soldier's level: a list with an entry for each.
struct SoldierGrowth {
    std::vector<int> lv; // 1, 2, 3 ...
    std::vector<int> base_hp;
    std::vector<int> base_attack; // of one hit; below 0 it heals
    std::vector<int> base_def;
    std::vector<int> base_wood;  // for one soldier
    std::vector<int> buildTime;  // seconds for one soldier
    std::vector<int> exp;        // for reaching the level
    std::vector<Awards> up_need; // for reaching the level: emblems, wood
    std::vector<int> sign;       // the badge over his head

    static void describe(Columns<SoldierGrowth>& c);
};

/// A soldier of one nation; also the guild's soldier, the city wall and defence buildings, which fight as
/// units.
struct SoldierRow : TableRow {
    static constexpr const char* table = "soldier";

    int id = 0;
    std::string name;
    std::string info;
    std::string className; // its animation and pictures
    std::string faction;
    int nation_contact = 0; // the same for the soldiers of all nations that correspond
    int lv = 0;             // of the barracks that trains it
    int item = 0;           // its emblem
    int population = 0;
    std::array<int, 2> tile{};        // width, height in cells
    std::array<int, 4> attack_area{}; // ahead, up, width, height in cells
    int grid = 0;                     // where it lies under the finger that drags it
    double speed = 0;                 // pixels a second
    double actionCD = 0;              // seconds between two attacks
    bool aAway = false;               // strikes from afar
    int aArea = 0;                    // 0 hits one, 1 those around, 2 those behind, 3 those in a wide circle
    double aoe = 0;                   // what they take of the hit
    int aSky = 0;                     // 0 hits only what flies, 1 only the ground, 2 and 3 both
    bool fly = false;
    int _self = 0;    // 0 acts on enemies, 1 on its own side, 2 on two of them
    int aStatus = 0;  // put on whoever it hits
    int att_more = 0; // put on its own side around it
    int dType = 0;
    std::string army_limits; // its type of attack
    std::string skill_name;  // empty without an ability of its own
    std::string skill_desc;
    std::string skill_icon;
    std::vector<int> up_level; // caps, one for every five levels
    SoldierGrowth growth;

    static void describe(Columns<SoldierRow>& c);
    static void check(TableFaults& faults);
    static void curves(Curves& curves);
};

} // namespace qv
