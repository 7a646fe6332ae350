/*
 * Shows purses with buttons that spend from them, a shelf of offers with their prices, and texts
 * fitted to boxes. The amounts held and the one free turn are the only state that changes: pay(),
 * refill() and the free button change it and then call showCosts(), which writes the amounts and
 * sets up every cost button anew. Nothing on screen follows the state by itself, so a new way to
 * change it must end in showCosts() too. The shelf and the fitted texts are set up once, in the
 * constructor.
 */
#include "app/gallery/board_page.h"
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "client/kit/layout_format.h"
#include "client/kit/layout_format_prices.h"
#include "client/kit/price_label.h"
#include "client/runtime/effects/shine.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/text/language_text.h"
#include "client/tables/config_items.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"

#include <array>

namespace qv
{

namespace
{

using LayoutFormat::PriceKind;

// The initializers give only the first three values. With 4200 held and a cost of 1500, two
// payments leave 2700 and then 1200, and the third is refused.
struct Wallet {
    const char* currency;
    int full, cost;
    // Must stay below `full`: members are initialized in the order of their declaration, and this
    // one reads `full`.
    int held = full;
};

// The item gives the name on the card, and also the picture if `picture` is empty. `picture` must
// not be null, since showOffer() reads its first character.
struct Offer {
    const char* item;
    const char* picture; // in place of the item's own
    PriceKind kind;
    LayoutFormat::Price price;
    bool isNew = false;
};

// Sixteen offers, just as many as the four columns and four rows of the shelf hold. A seventeenth
// would land in a fifth row, below the shelf.
std::vector<Offer> offers()
{
    return {
        {"gold", "shop_gold_3.png", PriceKind::Money, {.currency = "$", .price = 4.99}},
        {"50000", "", PriceKind::Diamonds, {.price = 80}, true},
        {"coin", "shop_resource_3.png", PriceKind::Reduced, {.price = 120, .oldPrice = 200}},
        {"59200", "", PriceKind::PurpleKeys, {.price = 10}},
        {"59201", "", PriceKind::GoldKeys, {.price = 25}},
        {"wood", "shop_resource_4.png", PriceKind::Free, {}, true},
        {"59202", "", PriceKind::Goods, {.price = 900, .oldPrice = 1500, .icon = "coin.png"}},
        {"gold", "shop_gold_6.png", PriceKind::Recharge, {.currency = "¥", .price = 648}},
        {"wood", "shop_resource_6.png", PriceKind::Box, {.price = 2400}},
        {"coin", "shop_resource_1.png", PriceKind::Goods, {.price = 15}},
        {"59203", "", PriceKind::Diamonds, {.price = 45, .oldPrice = 60}},
        {"50002", "", PriceKind::Details, {}},
        {"50001", "", PriceKind::Bought, {}},
        {"exp", "exp.png", PriceKind::Taken, {}},
        {"50003", "", PriceKind::SoldOut, {}},
        {"50004", "", PriceKind::Locked, {}},
    };
}

// Kinds that can't be bought now; showOffer() greys their picture and band.
bool isGone(PriceKind kind)
{
    return kind == PriceKind::Bought || kind == PriceKind::Taken || kind == PriceKind::Locked ||
           kind == PriceKind::SoldOut;
}

class PricesPage : public BoardPage
{
public:
    explicit PricesPage(Size size) : BoardPage("prices", size, {"item"})
    {
        // The signs depend only on the currency, so they are set here once and not in showCosts().
        for (const Wallet& purse : purses_)
            layout_.child<Sprite>(concat("purse_", purse.currency, "/sign"))
                .setPicture(concat(purse.currency, ".png"), true);
        showCosts();
        addOffers();
        addFittedTexts();
    }

private:
    void showCosts()
    {
        for (Wallet& purse : purses_) {
            layout_.child<Label>(concat("purse_", purse.currency, "/ttf_held"))
                .setText(withThousands(purse.held));
            // Compared by address, which works only because the loop runs over references; a copy
            // would never equal the last purse.
            const bool diamonds = &purse == &purses_.back();
            // The click refers to the purse inside `purses_`, whose elements stay in place as long
            // as the page lives. Whether there is enough is worked out on each call: wood starts
            // with 640 against a cost of 900, so its button shows too little from the beginning.
            LayoutFormat::ButtonPayCoin({.target = layout_.child(concat("pay_", purse.currency)),
                                         .isEnough = purse.held >= purse.cost,
                                         .num = purse.cost,
                                         .ttf = galleryText(concat("prices_pay_", purse.currency)),
                                         .icon = concat(purse.currency, ".png"),
                                         .click = [this, &purse](Node&) { pay(purse); },
                                         .buttonUrl = diamonds ? "" : "common_btn_new_double_3.png",
                                         .is_default_rect = false});
        }
        // Shares the last purse with the button above, but the first tap after a refill costs
        // nothing.
        LayoutFormat::ButtonPayCoin({.target = layout_.child("pay_once_free"),
                                     .isEnough = purses_.back().held >= purses_.back().cost,
                                     .num = purses_.back().cost,
                                     .click =
                                         [this](Node&) {
                                             // The exchange returns the old value and clears the
                                             // flag in one step: the first tap gets true and skips
                                             // the payment, later taps get false and pay.
                                             if (!std::exchange(isFree_, false))
                                                 pay(purses_.back());
                                             // Needed for the free tap, which doesn't pass through
                                             // pay() and would otherwise leave the button looking
                                             // free.
                                             showCosts();
                                         },
                                     .isFree = isFree_,
                                     .isButton = true,
                                     .is_default_rect = false});
        // Uses the free form of the button to show words of its own in place of a cost.
        LayoutFormat::ButtonPayCoin({.target = layout_.child("refill"),
                                     .click = [this](Node&) { refill(); },
                                     .isFree = true,
                                     .strFree = galleryText("prices_refill"),
                                     .isButton = true,
                                     .buttonUrl = "common_btn_new_single_4.png",
                                     .is_default_rect = false,
                                     .isAutoScaleText = true});
    }

    void pay(Wallet& purse)
    {
        // Refuses before anything changes, so an amount never falls below zero. Gold goes from 80
        // to 56, 32 and 8, and the fourth payment of 24 ends here.
        if (purse.held < purse.cost) {
            TipLayer::play(galleryText("prices_too_dear"));
            return;
        }
        // Comes before showCosts(), which reads the amount to show it and to compare it with the
        // cost.
        purse.held -= purse.cost;
        bump(layout_.child(concat("purse_", purse.currency, "/sign")));
        showCosts();
    }

    void refill()
    {
        for (Wallet& purse : purses_)
            purse.held = purse.full;
        isFree_ = true;
        showCosts();
    }

    void addOffers()
    {
        constexpr int columns = 4;
        Node& shelf = layout_.child("offers");
        // The height is divided by the number of columns as well, so the shelf has as many rows as
        // columns.
        const Size size{shelf.width() / columns, shelf.height() / columns};
        for (int place = 0; const Offer& offer : offers()) {
            LoadedLayout card = loadLayout("gallery/offer_card", size);
            const int row = place / columns, column = place % columns;
            // Rows are counted from the top, while the subtraction gives the first row the largest
            // y. The offer at place 5 is in row 1, column 1: one cell width from the left and two
            // cell heights below the top.
            card.addTo(shelf).setPosition(static_cast<float>(column) * size.width,
                                          shelf.height() - static_cast<float>(row + 1) * size.height);
            showOffer(card, offer);
            ++place;
        }
    }

    static void showOffer(LoadedLayout& card, const Offer& offer)
    {
        auto& picture = card.child<Sprite>("picture");
        picture.setPicture(*offer.picture ? offer.picture : ConfigHelp::getConfigIcon(offer.item), true);
        GlobalLanguageHandle(card.child("ttf_name"), ConfigHelp::getConfigName(offer.item));
        LayoutFormat::horseRaceLampTTF(card.child("ttf_name"), card.child("name_box"));
        const auto labels = LayoutFormat::ButtonPrice(card.child("node_price"), offer.kind, offer.price);
        // The box is not paid from any purse of this page, so its price is marked by hand as too
        // high.
        if (offer.kind == PriceKind::Box) // more than any purse here holds
            showAffordable(*labels.price.as<Label>(), false);
        if (offer.kind == PriceKind::Free)
            card.child<Sprite>("band").setPicture("node_icon_bottom_green.png", true);
        if (isGone(offer.kind)) {
            // Greys just these two nodes; the name and the price keep their colours.
            picture.setGrey(Grey::Alone);
            card.child("band").setGrey(Grey::Alone);
        }
        LayoutFormat::newSign(card.child("new_sign"));
        // Every card has the sign and its shine set up; this alone decides whether they are seen.
        card.child("new_sign").setVisible(offer.isNew);
        CreateProgressBarGuang(card.child("new_sign"), {.style = ShineStyle::Diagonal});
    }

    void addFittedTexts()
    {
        LayoutFormat::horseRaceLampTTF(layout_.child("say_prices_runs"), layout_.child("runs"));
        LayoutFormat::autoScaleText(layout_.child("shrinks"), layout_.child("say_prices_shrinks"));
        LayoutFormat::autoScaleText(layout_.child("widens"), layout_.child("say_prices_widens"),
                                    {.widen = true});
        LayoutFormat::addGetItemToNodeHandle(layout_.child("item_row"), "gold", 550);
        layout_.child<Sprite>("item_picture").setPicture("shop_gold_2.png", true);
    }

    // Gold must stay last: showCosts() takes the last purse for the button with the different look
    // and for the one that is free once.
    std::array<Wallet, 3> purses_{{{"coin", 4200, 1500}, {"wood", 640, 900}, {"gold", 80, 24}}};
    bool isFree_ = true;
};

} // namespace

/// Cost buttons that empty a purse, a price tag of every kind, and texts that are too long for their boxes.
std::unique_ptr<Node> pricesPage(Size size) { return create<PricesPage>(size); }

} // namespace qv
