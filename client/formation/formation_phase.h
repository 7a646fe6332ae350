#pragma once

#include <memory>

namespace qv
{

class BattleStage;
class setFightWorld;

/// What the battle's host shows first. It ends by the host's loaded(), with the formation saved, or leave().
std::unique_ptr<BattleStage> createFormationPhase(std::shared_ptr<setFightWorld> setup);

} // namespace qv
