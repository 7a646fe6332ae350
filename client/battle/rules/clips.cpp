#include "client/battle/rules/clips.h"

#include "client/tables/rows/action_row.h"

#include <algorithm>

namespace qv::battle
{
namespace
{

struct ClipFacts {
    std::string_view name;
    double seconds;
};

// In the order of the enum. An attack's length is its unit's own.
constexpr ClipFacts clips[] = {{"stop", 1},       {"walk", 0.72},   {"attack", 0},
                               {"beattack", 0.2}, {"skill1", 1.25}, {"skill2", 1.25},
                               {"skill3", 1.25},  {"dying", 0.8},   {"idle", 0.8}};

} // namespace

std::string_view nameOf(Clip clip) { return clips[static_cast<size_t>(clip)].name; }

std::optional<Clip> clipNamed(std::string_view name)
{
    const ClipFacts* found = std::ranges::find(clips, name, &ClipFacts::name);
    return found == std::end(clips) ? std::nullopt : std::optional(static_cast<Clip>(found - clips));
}

Clip skillClip(int index)
{
    return static_cast<Clip>(static_cast<int>(Clip::skill1) + std::clamp(index, 1, 3) - 1);
}

double clipSeconds(Clip clip, const UnitConfig& unit)
{
    // The blow is in the middle of an attack.
    return clip == Clip::attack ? 2 * unit.action->aDelay : clips[static_cast<size_t>(clip)].seconds;
}

} // namespace qv::battle
