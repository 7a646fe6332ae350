#pragma once

#include "client/kit/dialog.h"
#include "client/kit/lists/row_list.h"
#include "client/shop/models/shop_data.h"

#include <optional>

namespace qv
{

/// Buys a pack that costs money: the store asks, no dialog.
void payForPack(const ShopOffer& offer);

/// Two goods of the day that share a place, each with its own price.
class ShopViewDailyExp : public Dialog
{
public:
    ShopViewDailyExp(std::string_view section, const DailySlot& slot);

private:
    void fillPanel(Ui& panel, const ShopGoods& goods);
    void buy(const ShopGoods& goods);

    std::string section_;
};

/// What a pack for diamonds holds, and its price.
class ShopViewPack : public Dialog
{
public:
    explicit ShopViewPack(const ShopOffer& offer);

private:
    void onSureClickHandle();

    ShopOffer offer_;
    RowList<Award> items_;
};

/// The two ways to one more worker: in a pack for money, where there is one, and for diamonds.
class ShopViewWorker : public Dialog
{
public:
    ShopViewWorker(const std::optional<ShopOffer>& pack, int64_t price);
};

/// With which chances the two chests hold what.
class ShopBoxProbabilityView : public Dialog
{
public:
    ShopBoxProbabilityView();

private:
    struct Chance {
        std::string name, percent;
    };
    void createItemView(int64_t chest);

    RowList<Chance> chances_;
};

} // namespace qv
