#pragma once

#include "engine/scene/stage.h"

#include <memory>

namespace qv
{

/// Pictures of a full city at the game's scales and first zoom, without a player behind them: 252 buildings,
/// 120 of them walls, some at work, with bars, bubbles and plates, under a HUD.
std::unique_ptr<Scene> trialCity();

} // namespace qv
