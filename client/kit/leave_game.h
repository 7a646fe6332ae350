#pragma once

#include "engine/scene/ref.h"

namespace qv
{

/// The yes/no question whether to leave the game.
NodeRef endToAppHandleQV();

} // namespace qv
