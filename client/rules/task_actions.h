/*
 * Names the action texts in one place, so that code can compare an `actionType` with a constant
 * instead of a literal. The constants are views of string literals, which live as long as the
 * program, so they can be passed on and kept freely. Changing a text here also means changing the
 * table entries that use it, as a mismatch compiles and simply never matches.
 */
#pragma once

#include <string_view>

/// What a task or an achievement counts, as its `actionType` says it. The tables know more than these.
namespace qv
{

inline constexpr std::string_view ACTION_ARENA = "arena";
inline constexpr std::string_view ACTION_BUFF = "buff";
inline constexpr std::string_view ACTION_BUILD = "build";
// Begins with the text of ACTION_BUILD, as others here begin with a shorter one, so compare whole
// texts and not prefixes.
inline constexpr std::string_view ACTION_BUILD_UP = "buildup";
inline constexpr std::string_view ACTION_DEPLOYMENT = "deployment";
inline constexpr std::string_view ACTION_EXLAND = "exland";
inline constexpr std::string_view ACTION_EXPEDITION = "expedition";
inline constexpr std::string_view ACTION_FIGHT = "fight";
inline constexpr std::string_view ACTION_GET_DAY_TASK_GIFT = "gift";
// The text differs from the constant's name; the text is what counts in a comparison.
inline constexpr std::string_view ACTION_GOLD = "ore";
// One letter away from "guild" below, and a separate action.
inline constexpr std::string_view ACTION_GUID = "guid";
inline constexpr std::string_view ACTION_GUILD = "guild";
inline constexpr std::string_view ACTION_HARVEST = "harvest";
inline constexpr std::string_view ACTION_HERO = "hero";
inline constexpr std::string_view ACTION_HERO_UP = "heroup";
inline constexpr std::string_view ACTION_HONOR_EXCHANGE = "honsexchange";
inline constexpr std::string_view ACTION_LOG_ON = "logon";
inline constexpr std::string_view ACTION_OCCUPY = "occupy";
inline constexpr std::string_view ACTION_PICK = "pick";
inline constexpr std::string_view ACTION_RAND = "rand";
inline constexpr std::string_view ACTION_SKILL_UP = "skillup";
inline constexpr std::string_view ACTION_SOLDIER_OPEN = "soldieropen";
inline constexpr std::string_view ACTION_SPEED_UP = "speedup";
inline constexpr std::string_view ACTION_STEAL = "steal";
inline constexpr std::string_view ACTION_STRENGTHEN = "strengthen";
inline constexpr std::string_view ACTION_THIEF = "thief";
inline constexpr std::string_view ACTION_TRAIN = "train";
inline constexpr std::string_view ACTION_TRAINED = "trained";
inline constexpr std::string_view ACTION_USE_ITEM = "useitem";
inline constexpr std::string_view ACTION_VISIT = "visit";
inline constexpr std::string_view ACTION_WEAR = "wear";
inline constexpr std::string_view ACTION_WINARENA = "winarena";
inline constexpr std::string_view ACTION_WINRAND = "winrand";
inline constexpr std::string_view ACTION_WIPE = "wipe";
inline constexpr std::string_view ACTION_WIPE_HERO = "wipehero";
inline constexpr std::string_view ACTION_WOOD = "wood";

} // namespace qv
