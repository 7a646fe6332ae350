#pragma once

#include "server/call.h"

namespace qv::server
{

/// From [thing, count] pairs, as offers have them.
Awards awardsOf(const Value& pairs);

/// Gives all of it, and answers it in the fields that the client shows: chests are opened, VIP cards last
/// longer, all else goes to where the player keeps it. That comes first, and what a chest holds goes above
/// the limit of his stores: nobody could know it before.
Value deliver(Call& call, const Awards& awards, Source source = Source::earned);
/// Adds to an answer what an opened chest has held.
void tellChest(Value& answer, const Value& chest, const Gain& held);

/// What real money costs, until it is paid. `mark`: the section and the offer for which it counts, if any.
struct Order {
    Value price, productId;
    Awards goods;
    Value mark;
};
/// The answer with which the client goes to the store.
Value openOrder(Player& player, const Order& order);
/// Delivers an order once, and tells it as often as it is asked.
Value claimOrder(Call& call, const std::string& tradeNumber);

} // namespace qv::server
