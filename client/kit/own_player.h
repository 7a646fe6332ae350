#pragma once

#include "base/value.h"

#include <cstdint>

/// What dialogs of the kit ask of the own player's record. Without one the player has nothing, and nothing
/// has a price.
namespace qv::OwnPlayer
{

int64_t credits(); // diamonds
int64_t coin();
/// Diamonds for finishing a work line at once; without one the line that ends first.
int64_t cleanOneWorkerCost(const Value& workLine);
/// Diamonds that buy the player free.
int64_t redeemCost();
/// Coins for the search for another opponent.
int64_t searchCost();

} // namespace qv::OwnPlayer
