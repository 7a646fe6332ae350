#pragma once

#include "client/kit/dialog.h"
#include "client/shop/models/offer.h"

namespace qv
{

/// The two VIP cards, with what each brings and how long the player's own still holds. `offer`: the one of
/// the shop that sells both.
class ShopViewPackVip : public Dialog
{
public:
    explicit ShopViewPackVip(const Value& offer);

private:
    struct Card;
    void fillCard(Ui& ui, const Card& card, const Value& sold);

    int64_t offerId_;
};

} // namespace qv
