#pragma once

#include "server/call.h"

namespace qv::server
{

/// The two chests that keys or diamonds open in the shop.
bool isShopChest(const Value& thing);

/// How many cards lie in one.
int64_t cardsInShopChest(const Value& chest);
/// One of them: a single kind of things, drawn by the chances that the shop shows.
Awards drawShopChest(const Player& player, int64_t chest, Random& luck);

} // namespace qv::server
