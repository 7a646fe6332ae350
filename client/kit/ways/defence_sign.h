#pragma once

#include "engine/scene/ref.h"

#include <optional>

namespace qv
{

/// Shows on a sprite how the player's defence does: it has brought all the keys it can, brings keys, or is
/// too weak for that. `isDoing` chooses between the last two in place of his record. Hidden during the
/// tutorial.
void GlobalRefreshEmbattleStatus(NodeRef sign, std::optional<bool> isDoing = {});

} // namespace qv
