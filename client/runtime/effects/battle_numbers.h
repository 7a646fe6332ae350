#pragma once

#include "engine/scene/ref.h"

#include <functional>

namespace qv
{

/// Gets the number when it has floated away, to use it again. Without one the number is removed.
using FloatEnd = std::function<void(Node&)>;

// Each rises from where the node stands, for about a second.

/// Damage: pops up and trembles.
void GlobalDoDropAction(NodeRef node, FloatEnd onEnd = {});
/// Healing: swells and shrinks.
void GlobalBattleAddBloodAction(NodeRef node, FloatEnd onEnd = {});
/// Poison: drifts and fades.
void GlobalBattlePoisondAction(NodeRef node, FloatEnd onEnd = {});

} // namespace qv
