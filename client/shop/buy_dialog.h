#pragma once

#include "client/kit/dialog.h"
#include "client/shop/models/shop_data.h"
#include "client/shop/rpc_shop.h"

namespace qv
{

// What the dialogs that sell for diamonds share; `ui` holds the piece `item_showcase` and the texts beside
// it.
void showGoods(Ui& ui, const Value& item, int64_t count);
/// On a `cost_button`; 0 is free.
void showPrice(Ui& ui, std::string_view button, int64_t price, std::function<void()> buy,
               std::string_view caption = {});
/// Struck through, in `node_discount`.
void showPriceBefore(Ui& ui, int64_t price);

/// One of the goods of the day.
class ShopViewDaily : public Dialog
{
public:
    ShopViewDaily(std::string_view section, const ShopGoods& goods);

private:
    void buy();

    std::string section_;
    ShopGoods goods_;
};

/// A chest: one for keys or diamonds, ten for the price of nine. `guide`: "purpleBox" or "goldBox", when the
/// tutorial has led here.
class ShopViewBoxes : public Dialog
{
public:
    ShopViewBoxes(const ChestOffer& offer, std::string_view guide);

private:
    void showButtons();
    void buyOne();
    void buyTen();
    bool isGuided() const;

    ChestOffer offer_;
    std::string guide_;
};

/// Coins or wood, as a share of what the stores hold.
class StoreResourcesPopup : public Dialog
{
public:
    StoreResourcesPopup(std::string_view itemId, int64_t count, int64_t cost);

private:
    void onBuyHandle();

    std::string itemId_;
    int64_t cost_;
};

} // namespace qv
