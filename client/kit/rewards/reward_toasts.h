#pragma once

#include "base/value.h"
#include "engine/scene/ref.h"

/// Short lines for what is picked up on the map; at most four at a time, none during a battle.
namespace qv::RewardViewBarrage
{
void show(const Value& key, const Value& count);
void removeAllBarrage();
} // namespace qv::RewardViewBarrage

namespace qv::RewardViewExp
{
/// "+120" floats up from a node, or from the middle of the screen. `data`: awards, or an answer with them.
void show(const Value& data, NodeRef anchorNode = {});
} // namespace qv::RewardViewExp
