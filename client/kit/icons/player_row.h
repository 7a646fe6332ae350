#pragma once

#include "base/value.h"
#include "client/kit/ui.h"

namespace qv
{

/// Another player, as a row of a list shows him.
struct PlayerLine {
    std::string uid; // "npc..." for one whom the computer plays
    std::string name, portrait;
    int64_t level = 0, trophies = 0;
    int nation = 0;
    int64_t guildId = 0;
    std::string guildName; // empty without a guild

    /// From the server's lists of friends and rankings.
    static PlayerLine of(const Value& record);
};

/// Fills a row whose layout uses the piece "player_row".
void showPlayer(Ui& row, const PlayerLine& player);

} // namespace qv
