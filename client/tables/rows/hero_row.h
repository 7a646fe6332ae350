#pragma once

#include "client/tables/table.h"

#include <array>

namespace qv
{

/// What changes with a hero's level: a list with an entry for each.
struct HeroGrowth {
    std::vector<int> hp;
    std::vector<int> attack;
    std::vector<int> def;
    std::vector<int> regHp;   // healed from time to time in battle
    std::vector<Awards> need; // for reaching the level: emblems, a resource; the first summons him
    std::vector<int> exp;
    std::vector<int> sign; // the badge over his head

    static void describe(Columns<HeroGrowth>& c);
};

/// What raising his skills costs, by the level to reach.
struct HeroSkillUp {
    std::vector<Awards> skill1; // books, a resource
    std::vector<Awards> skill2; // of every skill but the first
    std::vector<int> exp;
    std::vector<int> limit_lv; // the level he must have

    static void describe(Columns<HeroSkillUp>& c);
};

struct HeroRow : TableRow {
    static constexpr const char* table = "hero";

    int id = 0;
    std::string name;
    std::string xxname; // with his title
    std::string info;
    std::string attack_info;
    std::string dialogue;    // with which he greets a new player
    std::string className;   // his animation and pictures
    std::string hero_lihui;  // the large figure of him
    std::string hero_statue; // on his altar; empty without one
    std::string setting;     // the picture behind him
    int faction = 0;         // index into FACTIONS
    bool hide = false;       // in no list
    int order = 0;           // in lists
    int item = 0;            // his emblem
    int population = 0;
    std::string prime_attribute;
    std::array<int, 2> tile{};        // width, height in cells
    std::array<int, 4> attack_area{}; // ahead, up, width, height in cells
    double speed = 0;                 // pixels a second
    double actionCD = 0;              // seconds between two attacks
    double bombRate = 0;              // chance of a critical hit
    double bombValue = 1;             // and what it multiplies
    std::string army_limits;          // his type of attack
    std::vector<int> skills;
    std::vector<int> skill_need; // the book of each skill
    HeroGrowth growth;
    HeroSkillUp skill_up;

    static void describe(Columns<HeroRow>& c);
    static void check(TableFaults& faults);
    static void curves(Curves& curves);
};

} // namespace qv
