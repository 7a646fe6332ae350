#pragma once

#include "client/battle/rules/battle_type.h"

namespace qv
{

/// Which screens tell the end of a battle.
struct ResultFlow {
    enum class Next { close, losses, training, other };

    bool hasCartoon = true;
    bool showsStars = true;
    bool showsLosses = false; // the player's, below the cartoon
    bool waitsForTap = false; // else the cartoon goes by itself
    int starsUntold = 0;      // when the answer has none
    Next next = Next::losses;
};

ResultFlow resultFlow(BattleType type, bool invalid);

} // namespace qv
