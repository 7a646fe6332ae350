#pragma once

#include "server/call.h"

namespace qv::server
{

/// The two chests that keys or diamonds open in the shop.
bool isShopChest(const Value& thing);

/// What lies in one: a single kind of things, drawn by the chances that the shop shows.
Awards drawShopChest(const Player& player, int64_t chest, Random& luck);

} // namespace qv::server
