#pragma once

#include "client/tables/award.h"

#include <optional>

namespace qv
{

struct BuildRow;
struct HeroRow;
struct SoldierRow;

/// One step that a player can pay for.
struct Upgrade {
    Awards price;        // "coin", "wood", "credits" and item ids; nothing of which it takes 0
    int64_t seconds = 0; // until it is done
    int64_t exp = 0;     // for the player, when it is done
};

// All of these go from `level` to the next. Whether that one may be reached is a matter of limits.h.

/// Level 0 is the construction.
Upgrade upgradeOf(const BuildRow& building, int64_t level);
Upgrade upgradeOf(const SoldierRow& soldier, int64_t level);
/// Level 0 summons him.
Upgrade upgradeOf(const HeroRow& hero, int64_t level);
/// `place`: of the skill in the hero's list, from 1.
Upgrade skillUpgradeOf(const HeroRow& hero, int place, int64_t level);

/// Of one item; nothing for what no workshop makes.
std::optional<Upgrade> craftingOf(int64_t itemId);
/// Nothing for a plot that does not exist.
std::optional<Upgrade> expansionOf(int64_t plot);

/// What selling so many of a building brings: wood when it cost wood, else coins.
Award refundOf(const BuildRow& building, int64_t count = 1);

/// The diamonds for an hour of faster production; 0 for a building that has none to sell.
int64_t speedUpPriceOf(const BuildRow& building, int64_t level);
/// How long a fallen hero stays dead.
int64_t reviveSecondsOf(int64_t level);

} // namespace qv
