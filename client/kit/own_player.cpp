#include "client/kit/own_player.h"

namespace qv::OwnPlayer
{

// The record of the player comes with the city.
int64_t credits() { return 0; }
int64_t coin() { return 0; }
int64_t cleanOneWorkerCost(const Value&) { return 0; }
int64_t redeemCost() { return 0; }
int64_t searchCost() { return 0; }

} // namespace qv::OwnPlayer
