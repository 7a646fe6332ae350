#pragma once

#include "client/runtime/start/wiring.h"

namespace qv
{

/// Joins the runtime to the scenes, services and channels of the game: `Process process(gameWiring());`
Wiring gameWiring();

} // namespace qv
