#pragma once

#include "client/battle/rules/battle_start.h"

namespace qv
{

class setFightWorld;

/// The potions and scrolls of the formation that the player saved last, with their uses in this battle.
std::vector<battle::Carried> carriedItems(const setFightWorld& setup);

/// Tells the server of one use, unless the battle is a friendly duel.
void serGoodsNum(const setFightWorld& setup, int64_t itemId, std::string_view battleId);

} // namespace qv
