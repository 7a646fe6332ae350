/*
 * Turns a shop offer into a tall card that sells several things together. cardOf settles the kind
 * of price, the amounts and whether the player's diamonds suffice; fillGiftCard then puts that
 * record onto a loaded layout and answers the label of the price. The things appear twice, as
 * icons through showItems and as text through showLines, both fitted to the size of the node they
 * are given. Since the record is plain data, a caller can still change it between the two steps.
 */
#include "client/shop/gift_card.h"

#include "client/kit/layout_format.h"
#include "client/kit/price_label.h"
#include "client/kit/text/time_left.h"
#include "client/kit/tips/common_tip_view.h"
#include "client/player/game_user.h"
#include "client/runtime/effects/moving_texts.h"
#include "client/runtime/effects/shine.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/tables/config_items.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"

#include <algorithm>

namespace qv
{

using LayoutFormat::PriceKind;

namespace
{

/// Shrinks an icon, or lets it grow, to a square of this size around a point.
void put(Node& place, std::unique_ptr<Node> icon, Point at, float size)
{
    // Measured before the move, since `icon` is empty after it. The longer side decides: 100 by 80
    // at size 40 gives a scale of 0.4. An icon without any extent keeps its own scale.
    const float large = std::max(icon->width(), icon->height());
    Node& node = place.add(std::move(icon));
    if (large > 0)
        node.setScale(size / large);
    node.setPosition(at);
}

// Only the first four things lie in the box, two by two; the others are told by the text lines
// alone. Places and icon size are reckoned for a box of 100 by 100, which put() later scales as a
// whole.
std::unique_ptr<Node> pileOf(const Awards& items)
{
    auto pile = create<Sprite>("common_box.png");
    pile->setSize(100, 100);
    const Point places[] = {{29, 71}, {71, 71}, {29, 29}, {71, 29}};
    for (size_t i = 0; i < std::min(items.size(), std::size(places)); ++i)
        put(*pile, createItemIcon(items[i].thing, {.shopLook = true}).node, places[i], 40);
    return pile;
}

/// Places of so many pictures, as shares of the node from its middle, and their size as a share of its
/// height.
struct Arrangement {
    float size;
    std::vector<Point> places;
};
Arrangement arrangementOf(size_t count)
{
    switch (count) {
    case 1:
        return {0.86f, {{0, 0}}};
    case 2:
        return {0.66f, {{-0.24f, 0}, {0.24f, 0}}};
    case 3:
        return {0.5f, {{0, 0.25f}, {-0.24f, -0.25f}, {0.24f, -0.25f}}};
    // Serves four things, and also none, for which showItems draws nothing. More than four are
    // asked for as one heap.
    default:
        return {0.47f, {{-0.24f, 0.25f}, {0.24f, 0.25f}, {-0.24f, -0.25f}, {0.24f, -0.25f}}};
    }
}

/// One line for each thing; many are smaller, in two columns.
void showLines(Node& place, const Awards& items)
{
    const size_t columns = items.size() > 6 ? 2 : 1;
    // Rounded up: seven things give (7 + 2 - 1) / 2 = 4 rows, so the first column holds four and
    // the second three.
    const size_t rows = (items.size() + columns - 1) / columns;
    // Rows stand 27 apart at most, and closer where the height is short. Counting at least one row
    // keeps an empty list from dividing by zero.
    const float gap = std::min(27.0f, place.height() / static_cast<float>(std::max<size_t>(rows, 1)));
    const float width = place.width() / static_cast<float>(columns) - 6;
    for (size_t i = 0; i < items.size(); ++i) {
        Ui line = Layout::loadNode("shop/Node_Menu_TXT");
        LayoutFormat::addGetItemToNodeHandle(line.root(), items[i].thing, items[i].count);
        const Node& name = line.child("ttf_3");
        const float length = name.position().x + name.width();
        // The tightest of three limits wins: the line is never enlarged, shrinks with the gap
        // between rows and stays within its column. Five things in a height of 100 have a gap of
        // 20, so their scale is 0.8 or less.
        const float scale = std::min({1.0f, gap / 25, width / length});
        const float left =
            columns == 1 ? (place.width() - length * scale) / 2 : static_cast<float>(i / rows) * (width + 6);
        Node& node = line.addTo(place);
        node.setScale(scale);
        node.setPosition(left, place.height() - gap * (static_cast<float>(i % rows) + 0.5f));
    }
}

void showGuildGift(Ui& card, int64_t item)
{
    card.setVisible("img_gift", item > 0);
    if (item == 0)
        return;
    card.put("img_gift", createItemIcon(item).node);
    Node& image = card.child("img_gift");
    // The tip's Ref is held through a shared pointer, so that every copy of this callback, and
    // each later tap, works on the same tip and can toggle it.
    card.onTap("img_gift", [&image, item, tip = std::make_shared<Ref<CommonTipView>>()] {
        CommonTipView::toggle(
            *tip, image,
            {.value = ConfigHelp::getItemConfigDescribe1(item), .posNode = image, .touchNode = image});
    });
}

} // namespace

GiftCard cardOf(const ShopOffer& offer, std::string_view count)
{
    GiftCard card{.name = concat(offer.name, count),
                  .slogan = offer.slogan,
                  .items = offer.items,
                  .endTime = offer.endTime,
                  .discount = offer.discount,
                  .guildGift = offer.guildGift,
                  .isNew = offer.isNew};
    // A price in money leaves here with `isEnough` still true, since the game can't compare it
    // with the player's diamonds.
    if (!offer.isForDiamonds) {
        card.kind = PriceKind::Money;
        card.price = {.currency = offer.money.currency, .price = offer.money.amount};
        return card;
    }
    const bool isReduced = offer.diamondsBefore > offer.diamonds;
    // Free goes before reduced: from 500 to 300 diamonds is Reduced with 500 as the old price, but
    // from 500 to 0 is Free.
    card.kind = offer.diamonds == 0 ? PriceKind::Free : isReduced ? PriceKind::Reduced : PriceKind::Diamonds;
    card.price.price = offer.diamonds;
    if (isReduced)
        card.price.oldPrice = offer.diamondsBefore;
    card.isEnough = offer.diamonds <= ownPlayer().getCredits();
    return card;
}

void showItems(Node& place, const Awards& items)
{
    const bool isHeaped = items.size() > 4;
    const Arrangement arrangement = arrangementOf(isHeaped ? 1 : items.size());
    // In a place of 200 by 100, three things get icons of 50: one 25 above the middle, two 25
    // below it and 48 to either side.
    const float size = place.height() * arrangement.size;
    for (size_t i = 0; i < (isHeaped ? 1 : items.size()); ++i) {
        const Point at = place.area().center() + Point{arrangement.places[i].x * place.width(),
                                                       arrangement.places[i].y * place.height()};
        put(place, isHeaped ? pileOf(items) : createItemIcon(items[i].thing, {.shopLook = true}).node, at,
            size);
    }
}

// A second call on the same card would add to the first: the endless turning of the rays, the
// shines and the icons are started or added here without removing earlier ones.
Ref<Label> fillGiftCard(Ui& card, const GiftCard& gift)
{
    card.setText("title", gift.name);
    card.child<Label>("title").setMaxWidth(card.child("title_box").width());
    card.setText("title_2", gift.slogan);
    CreateTextFlyEffect(card.child<Label>("title_2"), "w18");
    card.child("rays").run(action::forever(action::rotateBy(30, 360)));
    card.setVisible("picture", !gift.picture.empty());
    if (gift.picture.empty())
        showItems(card.child("items"), gift.items);
    else
        card.setPicture("picture", gift.picture);
    showLines(card.child("lines"), gift.items);
    showTimeLeft(card, gift.endTime);
    showGuildGift(card, gift.guildGift);

    card.setVisible("discount_bg", gift.discount > 0);
    if (gift.discount > 0) {
        card.setText("discount_bg/ttf_1", concat(gift.discount, "x"));
        CreateProgressBarGuang(card.child("discount_bg"), {.style = ShineStyle::ShopDiscount});
    }
    card.setVisible("new_sign", gift.isNew);
    LayoutFormat::newSign(card.child("new_sign"));
    if (gift.isSpecial) {
        card.setPicture("bg", "list_row_chosen.png");
        CreateProgressBarGuang(card.child("showcase"), {.style = ShineStyle::Diagonal});
    }
    const bool isMoney = gift.kind == PriceKind::Money;
    card.setPicture("plate", isMoney ? "common_btn_new_single_3.png" : "common_btn_new_single_1.png");
    const auto labels = LayoutFormat::ButtonPrice(card.child("node_price"), gift.kind, gift.price);
    const auto price = labels.price.as<Label>();
    // The price node need not be a Label. Then nothing is coloured and the answer is empty, which
    // callers have to expect.
    if (price)
        showAffordable(*price, gift.isEnough);
    return price;
}

} // namespace qv
