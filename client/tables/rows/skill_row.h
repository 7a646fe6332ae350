#pragma once

#include "client/tables/table.h"

#include <array>

namespace qv
{

/// Units that a skill hits harder or softer.
struct SkillTarget {
    int kind = 0; // 1 what flies, 2 defence buildings, 3 heroes, 4 all
    double factor = 1;

    static void describe(Columns<SkillTarget>& c);
};

/// A skill by its level; a level beyond a list reads its last entry.
struct SkillGrowth {
    std::vector<double> value;            // damage; below 0 healing; of a summon the number of soldiers
    std::vector<std::vector<int>> status; // put on whoever it hits
    PerLevel<int> newItem;                // the soldier summoned
    PerLevel<int> summon_level;

    static void describe(Columns<SkillGrowth>& c);
};

/// What a hero, or an item used in battle, can do once in a while.
struct SkillRow : TableRow {
    static constexpr const char* table = "skill";

    std::string name;
    std::string skill_up_info; // with markers that the level fills
    std::string targetDesc;
    std::string typeDesc;
    std::string skilltype;
    int attack_type = 0; // 0 offered to the attacker, else cast by the defender
    bool _self = false;  // acts on its own side
    bool center = false; // cast where the hero stands
    bool isLine = false; // runs over the field and hits what it covers
    int index = 1;       // which of the hero's three movements goes with it
    double enegy = 0;
    double delay = 0;             // seconds
    double action_delay = 0;      // seconds
    std::vector<int> attack_area; // x, y, width, height in cells
    std::vector<SkillTarget> target;
    std::string visual1;               // its effect
    int zuhe = 0;                      // 0 an animation, 1 and 3 an effect view
    std::string visual2;               // on each unit hit
    std::vector<std::string> needName; // animations to load before the battle
    SkillGrowth skillup;

    bool isSummon() const { return skilltype == "zhaohuan"; }

    static void describe(Columns<SkillRow>& c);
    static void check(TableFaults& faults);
};

} // namespace qv
