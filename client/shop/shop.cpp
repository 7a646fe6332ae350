#include "client/shop/shop.h"

#include "client/kit/ways/paying.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/shop/gift_pages.h"
#include "client/shop/personal_offer.h"
#include "client/shop/shop_view.h"
#include "client/shop/vip/home_vip_view.h"

namespace qv
{

namespace
{

class PurchaseView : public ItemCountView
{
public:
    PurchaseView(const Offer& offered, Callback<int64_t> buy, std::string_view tooFew)
        : ItemCountView(offered), buy_(std::move(buy)), tooFew_(tooFew)
    {
    }

private:
    void btnClickBuy() override
    {
        if (!getIsEnough())
            return offer.currency == "credits" ? GlobalAlertGold() : TipLayer::code(tooFew_);
        onClose();
        buy_(current);
    }

    Callback<int64_t> buy_;
    std::string tooFew_;
};

} // namespace

void startShop()
{
    screens().turnShopTo = [](Node& shop, std::string_view page) {
        if (const auto view = NodeRef(shop).as<ShopView>())
            view->onGotoPage(page);
    };
    startBenefits();
}

void openShop(std::string_view page, std::string_view hint) { showWindow<ShopView>(page, hint); }
void openGiftPacks() { showDialog<HomeViewPack>(); }

void openPurchase(const ItemCountView::Offer& offer, Callback<int64_t> buy, std::string_view tooFew)
{
    showDialog<PurchaseView>(offer, std::move(buy), tooFew);
}

std::unique_ptr<Node> makePersonalOffer(PersonalOffer offer)
{
    return create<ShopItemParamsView>(std::move(offer));
}

void openPersonalOffer(PersonalOffer offer, Callback<> onReturn)
{
    showDialog<PlayerGiftCartView>(std::move(offer), std::move(onReturn));
}

} // namespace qv
