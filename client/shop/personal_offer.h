#pragma once

#include "client/kit/dialog.h"
#include "client/shop/models/offer.h"
#include "client/shop/shop.h"

namespace qv
{

/// One offer for this player alone, on a card.
class ShopItemParamsView : public Node
{
public:
    explicit ShopItemParamsView(PersonalOffer offer);
    std::string_view className() const override { return "ShopItemParamsView"; }

private:
    void tick();
    void ask();
    void buy();
    void bought();

    PersonalOffer offer_;
    ShopOffer read_;
    bool isGone_ = false; // told, once
};

/// That card above the dimmed screen.
class PlayerGiftCartView : public Dialog
{
public:
    PlayerGiftCartView(PersonalOffer offer, Callback<> onReturn);
};

} // namespace qv
