#pragma once

#include "client/tables/award.h"

#include <vector>

namespace qv
{

/// The key of an activity's vouchers among awards.
inline constexpr std::string_view voucherKey = "voucher_num";

struct Reward {
    std::string key; // an item's id or the name of a resource
    int64_t count = 0;
    bool isLimited = false; // for the rest there was no room
    bool isNew = false;     // to the player
};
using Rewards = std::vector<Reward>;

/// From maps by key.
Rewards readRewards(const Value& awards, const Value& limits = {}, const Value& news = {});
/// The same as things and their counts.
Awards readCounts(const Value& awards);
/// The map of awards in an answer, or `data` itself when it is no answer.
const Value& awardsIn(const Value& data);

/// What flies to the HUD for a reward; nothing for what has no place there, or of which nothing has arrived.
Value flightOf(const Reward& reward);
/// Coins, wood, diamonds and vouchers.
bool isCurrency(const Value& flight);

/// One chest that the server has opened.
struct Chest {
    std::string item;
    Value awards, limits;
    Rewards rewards;
};
/// In the order of their opening, from an answer's boxAwards, boxAwardLimit and boxAwardNew.
std::vector<Chest> readChests(const Value& answer);
/// Adds the counts of one map by key to another.
void addCounts(Value& sum, const Value& counts);

} // namespace qv
