#pragma once

#include <cstdint>

/// Steps are the keys of the table "guide": labels, not positions. Screens name most of them by number, as
/// the table does.
namespace qv::GuideType
{

inline constexpr int64_t trainSoldiers = 18;
inline constexpr int64_t soldierGift = 20;
inline constexpr int64_t awardGift = 30;
inline constexpr int64_t finished = 50;

inline constexpr int64_t soldiersToTrain = 20;

/// What running a step shows.
enum class Kind { nothing, dialog, broadcast, mask, pointer };

} // namespace qv::GuideType
