#pragma once

#include "client/tables/table.h"

namespace qv
{

// Lists of the table `action`, by what stands in them. Places are pixels from the unit's feet, mirrored for
// the defender; times are seconds. An entry that is missing at the end keeps its value here.

struct WindUpPlace {
    double x = 0;
    double y = 0;
    double delay = 0;

    static void describe(Columns<WindUpPlace>& c);
};

struct WindUp {
    std::string onUnit;
    std::string onFloor;
    double scale = 1;
    bool isTimeline = false;

    static void describe(Columns<WindUp>& c);
};

struct LaunchPlace {
    double x = 0;
    double y = 0;
    double rotation = 0; // 1 to 360 degrees; 0 turns it towards the target

    static void describe(Columns<LaunchPlace>& c);
};

struct Projectile {
    std::string name;
    int kind = 0;  // 1, 2 and 4: a picture
    int kind2 = 0; // 2 a pair, 3 growing, 4 the thrown weapon
    bool isTimeline = false;
    double scale = 1;

    static void describe(Columns<Projectile>& c);
};

struct HitPlace {
    double x = 0;
    double y = 0;

    static void describe(Columns<HitPlace>& c);
};

struct HitEffect {
    std::string name;
    double scale = 1;
    int unused = 0;
    bool isTimeline = false;

    static void describe(Columns<HitEffect>& c);
};

struct HitUnder {
    std::string name;
    double x = 0;
    double y = 0;

    static void describe(Columns<HitUnder>& c);
};

struct SkillEffect {
    std::string onUnit;
    std::string onFloor;
    std::string underUnit;
    std::string view;
    double shakeDelay = 0;

    static void describe(Columns<SkillEffect>& c);
};

struct SkillPlace {
    double x = 0;
    double y = 0;
    double floorX = 0;
    double floorY = 0;

    static void describe(Columns<SkillPlace>& c);
};

struct SkillDelay {
    double wait = 0;
    double visible = 0;
    bool hidesUntilThen = false;

    static void describe(Columns<SkillDelay>& c);
};

/// Where a hero's statue stands on his altar, by nation and stage.
struct StatueOffset {
    std::vector<double> human_x, human_y, elf_x, elf_y, orc_x, orc_y;

    static void describe(Columns<StatueOffset>& c);
};

/// How a unit's attacks and skills look and when they strike.
struct ActionRow : TableRow {
    static constexpr const char* table = "action";

    double aDelay = 0; // from the start of an attack to its launch
    double aSpeed = 0; // how long it flies
    WindUpPlace attackPos1;
    WindUp aVisual1;
    LaunchPlace attackPos2;
    Projectile aVisual2;
    double bezier = 0; // height of its arc
    int isOpacity = 0; // a picture: 0 fades in, 1 shows at once, 2 nearly at once
    HitPlace attackPos3;
    bool beHitPosY = false; // does not rise on heroes
    HitEffect aVisual3;
    HitUnder aVisual3_under;
    bool isArea = false; // splash from afar shows on everyone it hits
    std::vector<std::string> skill_timeline_1, skill_timeline_2, skill_timeline_3;
    double skill_timeline_scale1 = 0, skill_timeline_scale2 = 0, skill_timeline_scale3 = 0;
    SkillEffect skill1, skill2, skill3;
    SkillPlace skillPos1, skillPos2, skillPos3;
    SkillDelay delay1, delay2, delay3;
    double buffPosY = 75; // of its health bar
    std::string dyingAction;
    std::vector<std::string> needname; // animations to load before the battle
    StatueOffset offset;

    static void describe(Columns<ActionRow>& c);
};

} // namespace qv
