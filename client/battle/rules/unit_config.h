#pragma once

#include <array>
#include <string_view>

namespace qv
{
struct ActionRow;
}

namespace qv::battle
{

inline constexpr int wallId = 21000;
inline constexpr int defBuildId = 21001;
inline constexpr int activeBossId = 41001;
inline constexpr int spriteGuardId = 20111;
inline constexpr int taunterId = 40203; // the hero to whom the taunted turn

constexpr bool isHeroId(int id) { return id > 40000; }

/// What the tables say of a kind of unit, in one form for soldiers and heroes. It points into the tables.
struct UnitConfig {
    /// An id without a row is a unit of 2 x 2 tiles that can do nothing.
    explicit UnitConfig(int id);

    int id = 0;
    bool hasRow = false;
    std::string_view className;        // of its figure
    const ActionRow* action = nullptr; // never null: a blank row where there is none
    int numTilesX = 2, numTilesY = 2;
    std::array<int, 4> attack_area{}; // ahead, up, width, height in tiles
    double baseSpeed = 10;            // pixels a second
    double actionCD = 0;              // seconds between two attacks
    bool fly = false;
    bool aAway = false; // strikes from afar
    int aSky = 2;       // 0 hits only flyers, walls and heroes; 1 only the ground; others both
    int _self = 0;      // 0 acts on enemies, 1 on one of its own side, 2 on two
    int aArea = 0;      // 0 hits one, 1 those around, 2 those behind, 3 those in a wide circle
    double aoe = 0;     // what they take of the hit
    int aStatus = 0;    // put on whoever it hits
    int att_more = 0;   // put on its own side around it
    int defenceClass = 0;
    std::string_view army_limits;                         // its type of attack
    std::array<double, 6> atypeFactors{1, 1, 1, 1, 1, 1}; // of that type, by defence class

    /// What its type of attack makes of its damage against this target; 1 where the table says nothing.
    double getAtypeByDT(const UnitConfig& target) const;

    bool isHero() const { return isHeroId(id); }
    bool isWall() const { return id == wallId; }
    bool isDefBuild() const { return id == defBuildId; }
    bool isNotWallAndBuild() const { return !isWall() && !isDefBuild(); }
    bool isActiveBoss() const { return id == activeBossId; }
    bool isJingLingShouWei() const { return id == spriteGuardId; }
    bool isDuctor() const { return _self == 1; }
    bool canAttackSky() const { return aSky != 1; }
    bool getAttackedFloor() const { return !isHero() && (aSky == 1 || aSky == 2); }
    bool isGridsOne() const { return numTilesX == 1 && numTilesY == 1; }
    bool isGridsTwo() const { return numTilesX == 2 && numTilesY != 2; }
    int getNumTiles() const { return numTilesX * numTilesY; }
};

/// For the mark that tells whom a unit is good against: as getAtypeByDT, but 1 for a healer.
double atypeFactor(const UnitConfig& attacker, const UnitConfig& target);

} // namespace qv::battle
