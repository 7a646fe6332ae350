#pragma once

#include "server/call.h"

/// What the hero town sells for its vouchers. A season's goods are `secret.heroTown.shop`:
///     goods [{itemId, itemNum, price, isBuy}], refreshed
namespace qv::server
{

/// As clients get it; a new season's goods are laid out when they are first asked for.
Value heroTownShop(Call& call);
/// One of them, counted from 1 by `index`, once.
Value buyInHeroTown(Call& call);
/// Other goods, for diamonds.
Value refreshHeroTownShop(Call& call);

} // namespace qv::server
