/*
 * Fills the cost button, the price tag and the item row, and checks what a player would see. Each
 * case loads a piece through PieceFixture and calls the function more than once on the same node,
 * because nothing of an earlier fill may show through. The texts and pictures in sight are joined
 * into one string for comparison; places and widths are checked where one node is set by another.
 */
#include "client/kit/layout_format_prices.h"

#include "app/driver/screen_search.h"
#include "client/runtime/values/constants.h"
#include "client/tables/config_items.h"
#include "engine/draw/sprite.h"
#include "engine/input/input.h"
#include "engine/layout/loaded_layout.h"
#include "engine/text/label.h"
#include "tests/process_fixture.h"

using namespace qv;
using namespace qv::LayoutFormat;
using doctest::Approx;

namespace
{

// Pieces are put here, and taps are counted from here.
constexpr Point middle{400, 300};

struct PieceFixture : ProcessFixture {
    LoadedLayout layout;

    // Replaces the layout of an earlier call but leaves its node in the scene, so a case that adds
    // a second piece removes the first one itself.
    Node& add(std::string_view piece)
    {
        layout = loadLayout(concat("pieces/", piece));
        Node& node = layout.addTo(scene());
        node.setPosition(middle);
        return node;
    }
    /// The texts and pictures that a player sees, from back to front.
    static std::string seen()
    {
        std::string all;
        const ScreenSearch screen;
        for (const SeenNode& one : screen.seen()) {
            const auto* sprite = dynamic_cast<const Sprite*>(one.node);
            // A sprite gives its picture, another node its text; one with neither adds nothing,
            // not even a space.
            if (const std::string what = sprite ? sprite->picture() : one.node->shownText(); !what.empty())
                all += (all.empty() ? "" : " ") + what;
        }
        return all;
    }
    void tap(Point by)
    {
        wait(0.3);
        theInput().press(0, middle + by);
        theInput().release(0, middle + by);
    }
};

} // namespace

TEST_CASE_FIXTURE(PieceFixture, "a cost button turns free and back, and shows what the player lacks")
{
    Node& target = add("cost_button");
    const Label& number = layout.child<Label>("num");
    const Node& button = layout.child("button");
    // Taken before the first fill, to see at the end that the growth for a long text is undone.
    const Size size = button.size();

    ButtonPayCoin({.target = target, .isEnough = true, .num = 1500, .ttf = "Train", .icon = "coin.png"});
    CHECK(seen() == "common_btn_new_double_1.png Train 1,500 coin.png");
    CHECK(number.textColor() == COLOR_WHITE);
    CHECK(layout.child("icon").box().right() == Approx(number.box().x - 5));

    ButtonPayCoin({.target = target, .isFree = true});
    // Without isButton a free button is the bare word: picture, amount and icon must be gone.
    CHECK(seen() == "Free");
    const std::string words(40, 'W');
    ButtonPayCoin({.target = target,
                   .isFree = true,
                   .strFree = words,
                   .isButton = true,
                   .buttonUrl = "common_btn_new_double_3.png",
                   .isAutoScaleText = true});
    // The picture asked for was a double one, yet a free button shows the single one with the same
    // number.
    CHECK(seen() == "common_btn_new_single_3.png " + words);
    CHECK(button.width() > layout.child("ttf_free").width());

    // The caption is left out and the icon can't be found, so "Train" and coin.png from the first
    // fill must come back. The picture set while the button was free stays too, in its double
    // form.
    ButtonPayCoin({.target = target, .num = 7, .icon = "nobody_drew_this.png"});
    CHECK(seen() == "common_btn_new_double_3.png Train 7 coin.png");
    // isEnough was left at false.
    CHECK(number.textColor() == COLOR_NOT_ENOUGH_RED);
    CHECK(button.size() == size);
}

TEST_CASE_FIXTURE(PieceFixture, "a cost button keeps its first handler, and reaches as far as it was told")
{
    for (const bool isDefault : {true, false}) {
        CAPTURE(isDefault);
        Node& target = add("cost_button_single");
        std::string heard;
        ButtonPayCoin(
            {.target = target, .click = [&](Node&) { heard += "first "; }, .is_default_rect = isDefault});
        ButtonPayCoin({.target = target, .click = [&](Node&) { heard += "second "; }});
        // The default area of 216 x 95 reaches 108 to the side and 47.5 up or down. So (100, 44)
        // lies inside it and (110, 0) just outside: two taps are heard by default, and one when
        // only the picture counts.
        tap({-80, -20});
        tap({100, 44}); // beside the picture
        tap({110, 0});
        CHECK(heard == (isDefault ? "first first " : "first "));
        // The next round puts a new button at the same point.
        target.remove();
    }
}

TEST_CASE_FIXTURE(PieceFixture, "one price tag shows every kind in turn, and nothing of the one before")
{
    // The order matters. Reduced comes twice in a row to show that its shift stays 50 and doesn't
    // add up to 100; Diamonds follows on the same line and must be back at 0. The last kind has no
    // name in the enum and must leave the tag blank.
    const struct {
        PriceKind kind;
        Price price;
        const char* seen;
        // How far the number must stand to the right of its usual place.
        float shift = 0;
    } cases[] = {
        {PriceKind::Diamonds, {.price = 80}, "80 gold.png"},
        {PriceKind::Money, {.currency = "$", .price = "4.5"}, "4.50 $"},
        {PriceKind::Recharge, {.currency = "HK$", .price = 30}, "30.00 HK$"},
        {PriceKind::Reduced, {.price = 80, .oldPrice = 120}, "80 gold.png 120", 50},
        {PriceKind::Reduced, {.price = 70, .oldPrice = 120}, "70 gold.png 120", 50},
        {PriceKind::Diamonds, {.price = 60, .oldPrice = 90}, "60 gold.png 90"},
        {PriceKind::Box, {.price = 200}, "200 gold.png"},
        {PriceKind::Goods, {.price = 5, .oldPrice = 9, .icon = "wood.png"}, "5 wood.png 9", 45},
        {PriceKind::PurpleKeys, {.price = 10}, "10 box_key_purple.png"},
        {PriceKind::GoldKeys, {.price = 10}, "10 box_key_gold.png"},
        {PriceKind::Free, {}, "Free"},
        {PriceKind::Bought, {}, "Bought"},
        {PriceKind::Taken, {}, "Claimed"},
        {PriceKind::Locked, {}, "Locked"},
        {PriceKind::Details, {}, "Take a look"},
        {PriceKind::SoldOut, {}, "Sold out"},
        {PriceKind{99}, {.price = 1}, ""},
    };
    Node& tag = add("price_tag");
    // Read before any fill has moved the number. The other lines with an icon are held to the same
    // x.
    const float usualX = layout.child("cont_2/ttf_price").position().x;
    for (const auto& one : cases) {
        CAPTURE(one.seen);
        const auto [price, icon] = ButtonPrice(tag, one.kind, one.price);
        CHECK(seen() == one.seen);
        if (!icon)
            continue;
        CHECK(price->position().x == usualX + one.shift);
        // A currency sign touches the number, while a picture keeps 2 away.
        CHECK(icon->box().right() == Approx(price->box().x - (one.price.currency.empty() ? 2 : 0)));
        if (one.price.oldPrice.isNone())
            continue;
        Node& old = *price->parent()->childByName("ttf_price_tier");
        // The old price must mirror the number when there is a shift, and must not when there is
        // none.
        CHECK((old.position() == Point{-price->position().x, price->position().y}) == (one.shift > 0));
        CHECK(old.childByName("line")->position() == old.area().center());
        CHECK(old.childByName("line")->width() == Approx(old.width() + 6));
    }
}

TEST_CASE_FIXTURE(PieceFixture, "an item row names what there is, from left to right")
{
    Node& row = add("item_row");
    addGetItemToNodeHandle(row, "wood", 1);
    // The wider count must push the name along, so the places below belong to this fill and not to
    // the first.
    addGetItemToNodeHandle(row, "gold", 12000);
    CHECK(seen() == "x 12,000 " + ConfigHelp::getConfigName("gold"));
    CHECK(layout.child("ttf_2").box().x == Approx(layout.child("ttf_1").box().right() + 8));
    CHECK(layout.child("ttf_3").box().x == Approx(layout.child("ttf_2").box().right() + 8));
}
