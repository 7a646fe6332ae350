#pragma once

#include "server/call.h"

/// Chests at the edge of the map, and those that a cleared plot leaves. What lies in them is settled when
/// they appear, since the client shows it.
namespace qv::server
{

/// One more, on a free spot.
void dropMapChest(Player& player);
/// One every four hours, while fewer than three lie there.
void dropDueMapChests(Call& call, Player& player);
/// Gives what it holds, takes it away, and tells the client.
void emptyMapChest(Player& player, const std::string& treasureId);

/// Its push also tells the client that the plot is cleared.
void leaveLandChest(Call& call, Player& player, int64_t plot);
/// Gives what it holds and takes it away.
Gain emptyLandChest(Building chest);
/// For one that a worker has opened.
void announceLandChest(Player& player, const MapId& chest, const Gain& found);

/// From counts by thing, as answers have them.
Awards awardsIn(const Value& counts);
/// Resources and a material, worth more with each level of the main city. `roll` picks among them.
Value findings(const Player& player, int64_t roll);

} // namespace qv::server
