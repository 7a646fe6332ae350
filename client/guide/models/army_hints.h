#pragma once

#include "client/runtime/events/callback.h"

#include <string>

/// What the short guides show in the windows of heroes and soldiers. Each answers whether it shows something.
namespace qv
{

/// Darkens all but `target` and waits for its tap.
bool showHeroGuideMask(NodeRef target, int step, Callback<> onDone = {});
bool showSoldierGuideMask(NodeRef target, int step, Callback<> onDone);

/// Explains a badge of a hero's skill, until a tap anywhere.
bool showHeroSkillHint(NodeRef badge, const std::string& words, Callback<> onDone = {});

} // namespace qv
