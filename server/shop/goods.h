#pragma once

#include "server/call.h"

namespace qv::server
{

/// All that the shop offers a player now, in the form in which the client shows it. He can buy what stands in
/// it.
Value goodsFor(const Player& player);
/// What the badge on the way there tells: {num} of chests that his keys open, or {free}.
Value shopSign(const Player& player);
/// How often he has bought an offer of a section, in the time for which it counts.
int64_t timesBought(const Player& player, std::string_view section, int64_t offer);
void countPurchase(Player& player, std::string_view section, int64_t offer);

/// He has looked at an offer of a pack: it is new no longer.
void markSeen(Player& player, int64_t offer);

/// Offers for him alone, which the HUD shows: for a few days from now.
Value personalOffers(const Player& player);
/// Gives him one that he lacks now, and answers its id; 0 when he has them all.
int64_t addPersonalOffer(Player& player);
void removePersonalOffer(Player& player, int64_t offer);
/// The section of an order for one.
inline constexpr const char* personalOffer = "personal";

/// The present for his first purchase with money.
Value firstRecharge();

/// The level of the main city from which on the shop sells one more worker.
inline constexpr int64_t levelForWorker = 2;

} // namespace qv::server
