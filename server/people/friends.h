#pragma once

#include "server/call.h"

/// Friends, those who ask to be one, and the chests that friends have for each other.
namespace qv::server
{

inline constexpr int64_t friendChestsInADay = 5;
inline constexpr size_t mostFriendRequests = 50;

/// A key of data/texts/*/refusals.json.
inline constexpr std::string_view friendListFull = "fcec0360";

bool isFriend(const Player& player, const std::string& uid);
bool hasRoomForFriend(const Player& player);
/// Refuses when one of them has too many. Of a friendship with a resident only the player keeps a note.
void befriend(Call& call, Player& player, const std::string& other);
void endFriendship(Call& call, Player& player, const std::string& other);

/// Who waits for his answer.
Value::Items friendRequests(const Player& player);
void dropFriendRequest(Call& call, Player& player, const std::string& uid);
/// A resident answers after some minutes.
void askToBeFriend(Call& call, Player& asker, const std::string& other);
/// Somebody asks him.
void addFriendRequest(Call& call, Player& player, const std::string& asker);
/// Residents answer him what is due, and now and then one of them asks.
void letResidentsMeet(Call& call, Player& player);

/// Rows for lists of players.
Value playerRow(Call& call, const std::string& uid);
Value friendRows(Call& call);
/// Others of about his strength who are no friends yet; others each day.
Value recommendedRows(Call& call);

/// {cur_num, max_num}: the friends' chests that he has opened today, and may.
Value friendChests(Player& player);
/// Whether that friend has one for him today.
bool hasChestFor(Player& player, const std::string& friendUid);
void noteChestOpened(Player& player, const std::string& friendUid);

} // namespace qv::server
