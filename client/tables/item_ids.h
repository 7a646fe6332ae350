#pragma once

#include <array>
#include <cstdint>
#include <string_view>

/// One number names everything that can be owned, received or paid; its type is the number / 10000.
namespace qv
{

inline constexpr int ITEM_BUILD = 1;
inline constexpr int ITEM_SOLDIER = 2;
inline constexpr int ITEM_SKILL = 3;
inline constexpr int ITEM_HERO = 4;
inline constexpr int ITEM_ITEM = 5;
inline constexpr int ITEM_SATAUS = 6;
inline constexpr int ITEM_VIP = 7;
inline constexpr int ITEM_ARMY = 8;
inline constexpr int ITEM_TASK = 9;
inline constexpr int BATTLE_POINT = 10;
inline constexpr int ITEM_SOCIATY_TECH = 11;
inline constexpr int ITEM_EQUIP = 12;
inline constexpr int ITEM_SOLDIER_NATION = 13;        // the soldier of the player's nation with this contact
inline constexpr int ITEM_SOLDIER_EMBLEM_NATION = 14; // the emblem of such a soldier

inline constexpr int ITEM_EMBLEM = 51;   // id / 1000
inline constexpr int ITEM_FRAGMENT = 58; // id / 1000
inline constexpr int ITEM_PACK = 599;    // id / 100

inline constexpr int64_t BoxOfSlavesId = 59948;
inline constexpr int64_t BoxOfWoodenId = 59949;
inline constexpr int64_t BoxOfSilverId = 59950;
inline constexpr int64_t BoxOfGoldId = 59951;
inline constexpr int64_t BoxOfPurpleId = 59952;
inline constexpr int64_t BoxOfFriendId = 59953;
inline constexpr int64_t BoxOfDefenseId = 59954;
inline constexpr int64_t ordinaryVipCard = 71000, superVipCard = 71001;
inline constexpr int64_t ConstructionWorkerItem = 57000; // buys another work line
inline constexpr int64_t LandBuildId = 12000;            // a closed plot on the city map
inline constexpr int64_t BoxBuildId = 12001;             // a chest lying there

/// By nation.
inline constexpr std::array<std::string_view, 4> FACTIONS{"human", "elf", "orc", "any"};

/// The table that holds the rows of a type; empty for the types chosen by nation, and those that do not ship.
std::string_view tableOfItemType(int64_t type);

/// The item that stands for a resource word or a VIP card: "coin" is 50081. 0 for anything else.
int64_t SPECIAL_MATCHING(std::string_view word);

} // namespace qv
