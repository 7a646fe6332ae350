#pragma once

#include "base/geometry.h"
#include "client/rules/grid.h"
#include "client/tables/item_ids.h"

#include <array>
#include <cstdint>
#include <string_view>

/// Values that several features share.
namespace qv
{

// --- screen, in design units --------------------------------------------------------------------
inline constexpr float DEVICE_DEFAULT_WIDTH = 1280;
inline constexpr float DEVICE_DEFAULT_HEIGHT = 720;

// --- city map ---------------------------------------------------------------------------------------
inline constexpr double tileWidth = 122.8;
inline constexpr double ratio = 2;
inline constexpr double tileHeight = tileWidth / ratio;
inline constexpr double tileWidthHalf = tileWidth / 2;
inline constexpr double tileHeightHalf = tileHeight / 2;
inline constexpr int tileNum = 49;   // tiles on each side
inline constexpr int transNum = 100; // key of a tile = y x 100 + x

// --- durations in seconds -----------------------------------------------------------------------------
inline constexpr int COUNTRY_APPLY_TIME = 600; // a guild application
inline constexpr int oneHour = 3600;
inline constexpr int vipTipTime = 600; // the reminder comes this long before a VIP grade ends

// --- buttons and texts ----------------------------------------------------------------------------------
inline constexpr float DEFAULT_SCALE = 0.95f;     // of a pressed button
inline constexpr float BUTTON_ZOOM_SCALE = -0.1f; // of those that place a building

inline constexpr Color COLOR_BROWN{70, 30, 0};
inline constexpr Color COLOR_GARY_3{150, 150, 150};
inline constexpr Color COLOR_RED{250, 41, 33};
inline constexpr Color COLOR_WHITE{255, 255, 255};
inline constexpr Color COLOR_NOT_ENOUGH_RED{225, 78, 0}; // what the player cannot afford
inline constexpr Color COLOR_INPUT{64, 43, 8};

/// Buffs of battle items.
namespace BufferType
{
inline constexpr int TARGET_MY_ARMY = 0;
inline constexpr int TARGET_ENERMY = 1;

inline constexpr int EFFECT_CLOSE_ATK = 0;
inline constexpr int EFFECT_LONG_ATK = 1;
inline constexpr int EFFECT_CLOSE_DEF = 2;
inline constexpr int EFFECT_LONG_DEF = 3;
inline constexpr int EFFECT_MAGIC_ATK = 4;
inline constexpr int EFFECT_RECOVER = 5;

// Columns of the table "equip".
inline constexpr std::string_view ADD_ATTACK = "e_attack";
inline constexpr std::string_view ADD_DEF = "e_def";
inline constexpr std::string_view ADD_ATTACK_SPEED = "e_att_spd";
inline constexpr std::string_view ADD_MOVE_SPEED = "e_spd";
inline constexpr std::string_view ADD_HP = "e_hp";
inline constexpr std::string_view ADD_MP = "e_mp_r";
} // namespace BufferType

/// Notices of the battle service about its bag of battle items.
namespace BufferEvent
{
inline constexpr std::string_view NEW_EFFECT_USED = "NEW_EFFECT_USED";
inline constexpr std::string_view OLD_EFFECT_REPLACE = "OLD_EFFECT_REPLACE";
inline constexpr std::string_view EFFECT_REMOVED = "EFFECT_REMOVED";
inline constexpr std::string_view EFFECT_UPDATED = "EFFECT_UPDATED";
} // namespace BufferEvent

/// Buttons of the building menu by the codes in the table "build"; empty where a code has no button.
inline constexpr std::array<std::string_view, 60> MENU_LIST{
    "", // codes start at 1
    "btn_sell",
    "btn_upgroup",
    "btn_set_defense",
    "btn_harvest",
    "", // 5
    "btn_help_defense",
    "btn_train",
    "btn_message",
    "btn_speed_up",
    "btn_speed_up_all", // 10
    "btn_harvest",
    "btn_revolt",
    "btn_ransom",
    "btn_visit",
    "btn_release", // 15
    "btn_dispatch",
    "btn_cage",
    "btn_speed_up",
    "btn_speed_up_all",
    "btn_slave_help", // 20
    "btn_occupy",
    "btn_qiecuo",
    "btn_rob_slave",
    "btn_e_garrison",
    "btn_c_garrison", // 25
    "btn_qianghua",
    "btn_fenjie",
    "btn_check_hero",
    "",
    "btn_b_cancel", // 30
    "btn_b_confirm",
    "btn_detail",
    "",
    "btn_hecheng",
    "btn_speed_promote", // 35
    "btn_speed_promote_all",
    "btn_study",
    "btn_make",
    "btn_prop",
    "btn_speed_promote", // 40
    "btn_cure",
    "btn_reform",
    "btn_resur",
    "btn_country",
    "btn_upgroup", // 45
    "btn_request",
    "btn_help",
    "btn_array",
    "btn_maximum",
    "btn_row", // 50
    "btn_row_rotate",
    "btn_sandglass",
    "btn_sandglass",
    "btn_open",
    "btn_offer", // 55
    "btn_garrison",
    "btn_awaken",
    "btn_replace",
    "btn_open",
};

} // namespace qv
