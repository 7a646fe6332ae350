/*
 * Fills ready-made layout pieces with prices, item counts and signs. ButtonPrice hides the
 * children of a tag, picks the one line that suits the kind and hands it to a PriceLine, which
 * writes the number, sets the icon to its left and, for kinds priced like diamonds, handles the
 * old price. A tag may be filled again and again, so each node that a price shifts remembers its
 * first position, and shifts are counted from there.
 */
#include "client/kit/layout_format_prices.h"

#include "base/text.h"
#include "client/kit/price_label.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/text/language_text.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/draw/sprite.h"

namespace qv
{

namespace
{

using ConfigHelp::getTipStr;
using LayoutFormat::Price;
using LayoutFormat::PriceKind;

/// Where the layout put a node that a price may move.
struct Home {
    // Empty until home() is first called for the node.
    std::optional<Point> at;
};

// Reads the position on the first call for a node and answers that same point from then on, so it
// must be called before the node is first moved. Counted from the current position, two fills with
// a shift of 50 would end at 100.
Point home(Node& node)
{
    auto& at = node.data<Home>().at;
    if (!at)
        at = node.position();
    return *at;
}

std::string wordsFor(PriceKind kind)
{
    switch (kind) {
    case PriceKind::Free:
        return getTipStr("shop_1005");
    case PriceKind::Bought:
        return getTipStr("shop_1007");
    case PriceKind::Taken:
        return getTipStr("shop_1008");
    case PriceKind::Locked:
        return getTipStr("shop_1006");
    case PriceKind::Details:
        return getTipStr("shop_1034");
    case PriceKind::SoldOut:
        return getTipStr("activity_sold_out");
    default:
        return {};
    }
}

/// One of the ways in which a tag shows a price. Only the number must be there.
class PriceLine
{
public:
    PriceLine(Node& line, Node& number)
        : number_(number), icon_(line.childByName("ttf_icon")), old_(line.childByName("ttf_price_tier"))
    {
    }

    void show(PriceKind kind, const Price& price)
    {
        switch (kind) {
        case PriceKind::Money:
        case PriceKind::Recharge:
            // The currency sign stands where other kinds have a picture.
            GlobalLanguageHandle(icon_, price.currency, {.alt = true});
            return showNumber(formatText("%.2f", price.price.toReal()), 0);
        case PriceKind::Diamonds:
        case PriceKind::Box:
            return showDiamonds(price, 0);
        case PriceKind::Goods:
            return showDiamonds(price, 45);
        case PriceKind::Reduced:
            return showDiamonds(price, 50);
        case PriceKind::PurpleKeys:
            return showAmount(price, "box_key_purple.png");
        case PriceKind::GoldKeys:
            return showAmount(price, "box_key_gold.png");
        default:
            GlobalLanguageHandle(number_, wordsFor(kind));
        }
    }

private:
    void showNumber(const std::string& text, float gap)
    {
        // The text goes in first, because the icon is placed by the number's new width: at x 100,
        // with width 40 and gap 2, it lands at 78.
        GlobalLanguageHandle(number_, text, {.alt = true});
        if (icon_)
            icon_->setPosition(number_.position().x - number_.width() / 2 - gap, icon_->position().y);
    }

    void showAmount(const Price& price, std::string_view usualIcon)
    {
        GlobalFun::load(icon_, "item");
        if (const auto icon = icon_.as<Sprite>(); icon && icon->picture().empty())
            GlobalUpdateSpriteFrame(icon, usualIcon, true);
        // Comes after the usual picture, so that an icon given with the price wins.
        GlobalUpdateSpriteFrame(icon_, price.icon, true);
        showNumber(priceText(price.price), 2);
    }

    /// `aside`: how far the price makes room for an old one.
    void showDiamonds(const Price& price, float aside)
    {
        // The number steps aside only if the line has a node for the old price and the price
        // brings one.
        const bool reduced = old_ && !price.oldPrice.isNone();
        const Point at = home(number_) + Point{reduced ? aside : 0, 0};
        number_.setPosition(at);
        number_.setVisible(true);
        if (icon_)
            icon_->setVisible(true);
        if (old_) {
            const Point usual = home(*old_);
            // With a shift the old price mirrors the number about x 0: 50 gives -50. Without one
            // it returns to its own place, since Diamonds and Reduced share a line and the last
            // fill may have moved it.
            old_->setPosition(aside > 0 ? Point{-at.x, at.y} : usual);
            old_->setVisible(reduced);
        }
        if (reduced)
            strike(price.oldPrice);
        showAmount(price, "gold.png");
    }

    void strike(const Value& oldPrice)
    {
        // Written before the line is measured: a text 40 wide gets a line of 46.
        GlobalLanguageHandle(old_, priceText(oldPrice), {.alt = true});
        if (Node* line = old_->childByName("line")) {
            line->setSize(old_->width() + 6, line->height());
            line->setPosition(old_->area().center());
            line->setColor({255, 0, 0});
            line->setRotation(-12); // aslant it leaves most of each digit free
        }
    }

    Node& number_;
    // Either may be empty; the line then shows its price without it.
    NodeRef icon_, old_;
};

} // namespace

LayoutFormat::PriceLabels LayoutFormat::ButtonPrice(NodeRef container, PriceKind kind, const Price& price)
{
    if (!container)
        return {};
    for (const auto& child : container->children())
        child->setVisible(false);
    // Reduced and Box borrow the line of Diamonds, so 6 and 10000 both look for "cont_2".
    const bool asDiamonds = kind == PriceKind::Reduced || kind == PriceKind::Box;
    Node* line = container->childByName(concat("cont_", asDiamonds ? PriceKind::Diamonds : kind));
    if (!line)
        line = container->childByName("cont_0");
    Node* number = line ? line->childByName("ttf_price") : nullptr;
    ensure(number, "this is no price tag");
    line->setVisible(true);
    PriceLine(*line, *number).show(kind, price);
    return {number, line->childByName("ttf_icon")};
}

void LayoutFormat::addGetItemToNodeHandle(NodeRef node, const Value& id, const Value& count)
{
    if (!node)
        return;
    const std::pair<const char*, std::string> parts[] = {
        {"ttf_1", "x"}, {"ttf_2", priceText(count)}, {"ttf_3", ConfigHelp::getConfigName(id)}};
    const Node* before = nullptr;
    for (const auto& [name, text] : parts) {
        Node* label = node->childByName(name);
        ensure(label, "this is no item row");
        label->setVisible(true);
        GlobalLanguageHandle(label, text);
        // Each label starts 8 after the end of the one before, whose text is already set: x 10 and
        // width 12 put the next at 30. The first stays where it is.
        if (before)
            label->setPosition(before->position().x + before->width() + 8, label->position().y);
        before = label;
    }
}

void LayoutFormat::newSign(NodeRef node)
{
    if (node)
        GlobalLanguageHandle(node->childByName("new_sign_ttf"), getTipStr("shop_1004"));
}

} // namespace qv
