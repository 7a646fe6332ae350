#pragma once

#include "client/runtime/events/callback.h"

#include <string>

/// What the short guides show in the windows of heroes and soldiers. Each answers whether it shows something.
namespace qv
{

/// Darkens all but `target` and waits for its tap.
bool showHeroGuideMask(NodeRef target, int step, Callback<> onDone = {});
bool showSoldierGuideMask(NodeRef target, int step, Callback<> onDone);

/// Explains a badge of a hero's skill.
struct HeroSkillHint {
    NodeRef target;
    int step = 1;      // 1: the energy; 2: the kind, after that; 3: the other kind, on a later day
    Callback<> onDone; // it was tapped away
    std::string text, picture;
    int64_t energy = 0;
};
bool showHeroSkillHint(const HeroSkillHint& hint);

} // namespace qv
