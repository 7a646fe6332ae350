#pragma once

#include "base/geometry.h"
#include "client/tables/effects/effect_needs.h"
#include "engine/scene/ref.h"

#include <functional>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

/// What flashes up in a battle. Nothing here decides anything.
namespace qv
{

class Node;
class SkillBase;

/// What effects are put on. All have the coordinates of the field.
struct EffectLayers {
    NodeRef floor; // below all units
    NodeRef units; // sorted by getAttackPriority()
    NodeRef air;   // above all units
};

/// A skill or scroll at the moment when its effect appears.
struct CastShow {
    std::string_view name;
    bool isClass = true; // else a figure
    bool isAttacker = true;
    Point at;
    Rect area;                   // where it hits; empty when it has no such place
    std::optional<Point> caster; // his feet
    double hitDelay = 0;
    /// Of one that travels: where it is so many seconds later. It ends beyond the field.
    std::function<Point(double)> way;
};
/// Runes light up around the place where a hero's cast will appear in so many seconds.
void announceCast(const EffectLayers& layers, const CastShow& show, double seconds);
/// Plays it, mirrored for the defender. It removes itself and all that it made at its end.
SkillBase& playCastEffect(const EffectLayers& layers, const CastShow& show);

/// Of a node at this height on a battle layer: lower rows are in front.
int getAttackPriority(float y);

/// All sheets of effects that a battle can show, for Pictures::preload(). `units`: ids of soldiers and
/// heroes; their skills and what those summon count by themselves. `skills`: those of battle items.
std::vector<std::string> effectSheets(const std::set<int>& units, const std::set<int>& skills = {});
/// Likewise their sounds, as playSound() takes them.
std::set<std::string> effectSounds(const std::set<int>& units, const std::set<int>& skills = {});

} // namespace qv
