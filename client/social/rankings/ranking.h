#pragma once

#include "client/kit/icons/player_row.h"

#include <map>
#include <optional>
#include <vector>

namespace qv
{

/// A place in a list: 0 when it is not known, below 0 for who is not on the list.
using Rank = int64_t;

struct RankedPlayer {
    PlayerLine player; // his `trophies` are what the list is ranked by
    Rank rank = 0;
};

struct RankedGuild {
    int64_t id = 0;
    std::string name, emblem, shield;
    int64_t members = 0, mostMembers = 0, trophies = 0;
    Rank rank = 0;
};

inline bool isSame(const RankedPlayer& one, const RankedPlayer& other)
{
    return one.player.uid == other.player.uid;
}
inline bool isSame(const RankedGuild& one, const RankedGuild& other) { return one.id == other.id; }

/// Best first, and the own entry, also when it is not among them.
template <class Entry>
struct Ranking {
    std::vector<Entry> entries;
    std::optional<Entry> own;
};

Ranking<RankedPlayer> readPlayerRanking(const Value& answer);
Ranking<RankedGuild> readGuildRanking(const Value& answer);
/// The client ranks friends itself. `hero`: by the trophies of that hero, of those who have any entry for
/// him; 0: by all trophies.
Ranking<RankedPlayer> rankFriends(const Value& rows, int64_t hero, const std::string& ownUid);

} // namespace qv
