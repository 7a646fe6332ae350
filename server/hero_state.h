#pragma once

namespace qv::server
{

/// The `state` in a row of a player's `heroes`.
enum HeroState { onAltar = 0, inDefence = 1, onBounty = 2, asleep = 3 };

} // namespace qv::server
