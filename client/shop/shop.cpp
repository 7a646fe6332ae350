/*
 * Opens the shop's windows for the rest of the client, so that callers need only the functions of
 * shop.h and not the classes of the views. `startShop` has to run before others can turn the page
 * of an open shop through `screens()`.
 */
#include "client/shop/shop.h"

#include "client/kit/alert_yes_no.h"
#include "client/kit/price_label.h"
#include "client/kit/ways/paying.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/shop/gift_pages.h"
#include "client/shop/personal_offer.h"
#include "client/shop/shop_view.h"
#include "client/shop/vip/home_vip_view.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"

namespace qv
{

namespace
{

// Turns the chosen number into one call of `buy_`: the tap checks the purse, asks for a yes where
// the purchase would nearly empty it, and then goes on to `buy`.
class PurchaseView : public ItemCountView
{
public:
    PurchaseView(const Offer& offered, Callback<int64_t> buy, std::string_view tooFew)
        : ItemCountView(offered), buy_(std::move(buy)), tooFew_(tooFew)
    {
        ui.setVisible("btn_min", false);
        ui.setVisible("btn_max", false);
    }

private:
    void btnClickBuy() override
    {
        if (!getIsEnough())
            return offer.currency == "credits" ? GlobalAlertGold() : TipLayer::code(tooFew_);
        // It opens with as many as he can pay for, and he may have wanted one.
        const int64_t left = getPurse() - getCurrentNeedCoin();
        // Asks only if less than the price of one more would remain. Three at 40 from a purse of
        // 150 leave 30, so he is asked; from 160 they leave 40 and are bought at once.
        if (current == 1 || left >= offer.price)
            return buy();
        using ConfigHelp::getTipStr;
        AlertYesNo::confirm({.msg = formatText(getTipStr("shop_empties_purse"), getItemCount(),
                                               priceText(getCurrentNeedCoin()), priceText(left)),
                             .ttf_title = ConfigHelp::getConfigName(offer.itemId)},
                            {this, &PurchaseView::buy});
    }

    void buy()
    {
        onClose();
        buy_(current);
    }

    Callback<int64_t> buy_;
    // A string of its own, since the dialog may outlive the text behind the view.
    std::string tooFew_;
};

} // namespace

void startShop()
{
    screens().turnShopTo = [](Node& shop, std::string_view page) {
        // A node of another class is passed over without a word.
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
