#pragma once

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

/// The table that holds the rows of a type; empty for the types chosen by nation, and those that do not ship.
std::string_view tableOfItemType(int64_t type);

/// The item that stands for a resource word or a VIP card: "coin" is 50081. 0 for anything else.
int64_t SPECIAL_MATCHING(std::string_view word);

} // namespace qv
