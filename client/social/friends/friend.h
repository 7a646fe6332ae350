#pragma once

#include "client/kit/icons/player_row.h"

#include <optional>
#include <vector>

namespace qv
{

/// A friend, or who may become one, as the server's lists have him.
struct Friend {
    PlayerLine player;
    std::optional<bool> isOnline;
    int64_t lastLogin = 0;
    bool hasChest = false;    // for the player, today
    bool hasSoldiers = false; // that he can steal there
};
using Friends = std::vector<Friend>;

/// In the order of the server.
Friends readFriends(const Value& list);
void sortByTrophies(Friends& friends);
/// An event tells that somebody's chest was opened, or that his soldiers are stolen. Answers whether he is
/// among them.
bool takeMark(Friends& friends, const Value& uid, bool Friend::*mark);

/// Fills a row with the pieces "player_row" and "friend_marks": when he was last there, and what can be had.
void showFriendMarks(Ui& row, const Friend& player);
/// What can be done with him, at his head.
void showFriendActions(Ui& row, const PlayerLine& player);

/// The bar with the day's chests, the piece "friend_chests". Its button opens them all.
void showFriendChests(Ui& ui, const Friends& friends);

} // namespace qv
