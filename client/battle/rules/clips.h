#pragma once

#include "client/battle/rules/unit_config.h"

#include <cstdint>
#include <optional>

namespace qv::battle
{

/// What a figure does. "idle" is the winner's cheer.
enum class Clip : uint8_t { stop, walk, attack, beattack, skill1, skill2, skill3, dying, idle };

std::string_view nameOf(Clip clip);
std::optional<Clip> clipNamed(std::string_view name);
/// `index`: 1 to 3.
Clip skillClip(int index);

constexpr bool isSkill(Clip clip) { return clip >= Clip::skill1 && clip <= Clip::skill3; }
constexpr bool loops(Clip clip) { return clip == Clip::stop || clip == Clip::walk || clip == Clip::idle; }

/// How long it lasts at speed 1. These lengths are rules: a view stretches its frames to them.
double clipSeconds(Clip clip, const UnitConfig& unit);

} // namespace qv::battle
