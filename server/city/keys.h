#pragma once

#include "server/call.h"

/// The keys that a city makes while its defence fills enough cells: `defend_produce`.
namespace qv::server
{

/// Moves the keys of the rounds that are over into `box_key_num`.
void bankKeys(Player& player);
/// A city that has grown stores more of them.
void growKeyStore(Call& call, Player& player);
/// After a change of his defence: production begins, goes on or stops.
void followDefence(Player& player);

} // namespace qv::server
