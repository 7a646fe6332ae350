#pragma once

#include <cmath>
#include <cstdint>

/// The rules of a battle: commands in, events out, and no node.
namespace qv::battle
{

/// The attacker comes from the left, the defender from the right.
enum class Side : uint8_t { attacker, defender };

constexpr Side opposite(Side side) { return side == Side::attacker ? Side::defender : Side::attacker; }
/// Of walking, along x: 1 or -1.
constexpr int directionOf(Side side) { return side == Side::attacker ? 1 : -1; }

/// The nearest whole number, halves up.
inline int whole(double number) { return static_cast<int>(std::floor(number + 0.5)); }

inline constexpr int stepsPerSecond = 30;
inline constexpr double stepSeconds = 1.0 / stepsPerSecond;
inline constexpr int battleSeconds = 210;
/// What a sum of steps may be off by; without it, whole seconds would take 30 steps or 31 by chance.
inline constexpr double hair = 1e-6;

} // namespace qv::battle
