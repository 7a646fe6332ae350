#pragma once

#include "server/guild/guild.h"

/// Gifts that one member's deed brings to all others. The guild keeps the last ones in `gifts`; each player
/// finds his own in `sociaty_gift` of his record until he opens them or their time is over.
namespace qv::server
{

/// The numbers are the `gift_type` of clients.
enum class GiftKind { common = 0, rare = 1 };

/// To all members but the giver, if he is in a guild.
void bringGift(Call& call, const Player& giver, GiftKind kind);
/// He plays on a new day; every tenth in a row brings one.
void countLoginDay(Call& call, Player& player, bool isInARow);
/// Enough trophies in a day bring one.
void countTrophies(Call& call, Player& player, int64_t won);

/// Opens one, or without a `guid` all of a kind that he still may today. Answers what was in them.
Gain openGifts(Call& call, GiftKind kind, const Value& guid);

/// Hands him what has come, takes away what has expired, and begins his day.
void keepGifts(Call& call, Player& player);

} // namespace qv::server
