/*
 * Shows eight kinds of moving light, each on a small scene such as a bar, a button or a sale sign.
 * A table pairs a name with a function that draws the scene and returns the node to be lit, and
 * with the options of the shine. The page builder lays the scenes out in two rows of four on a
 * board and starts the lights by timers, a quarter of a second apart. The claim button also takes
 * its light away when tapped and brings it back later.
 */
#include "app/gallery/captions.h"
#include "app/gallery/city_props.h"
#include "app/gallery/pages.h"
#include "base/text.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/effects/shine.h"
#include "client/runtime/screen/click.h"
#include "client/tables/config_help.h"
#include "engine/anim/figure.h"
#include "engine/layout/find_below.h"

#include <algorithm>

namespace qv
{

using namespace props;

namespace
{

/// Something on sale, in the frame of its quality.
Node& ware(Node& cell, std::string_view item, int quality, Point at)
{
    Node& slot =
        picture(cell, concat("insufficient_resources_item_quality_strip_", quality, ".png"), at, {124, 124});
    picture(slot, item, slot.area().center());
    return slot;
}

// Each fills a cell around `at`, and answers what the light runs over.

Node& fullBar(Node& cell, Point at)
{
    ware(cell, "box_key_gold.png", 2, at + Point{0, 20});
    Node& groove = picture(cell, "bar_back.png", at - Point{0, 66}, {178, 34});
    Node& bar = picture(groove, "common_progress_finish.png", groove.area().center(), {170, 26});
    words(groove, "50/50", groove.area().center(), "button_green", 19);
    return bar;
}

Node& claimButton(Node& cell, Point at)
{
    picture(cell, "59954.png", at + Point{0, 32}, {112, 112});
    Node& button = picture(cell, "common_btn_new_single_3.png", at - Point{0, 54}, {170, 62});
    button.setName("btn_claim");
    words(button, galleryText("shines_claim"), {85, 34}, "button_gold", 24, 140);
    // The handler outlives this call, so `at` is copied; `cell` may be a reference because the
    // button is its child.
    addClickEventListenerNew(button, [&cell, at](Node& tapped) {
        playEffect(cell, "anim_rewards", at + Point{0, 32});
        RemoveBtnGuang(tapped);
        // The light comes back after three seconds. The timer is set on the button that it will
        // light.
        tapped.after(3, [&tapped] { CreateBtnGuang(tapped); });
    });
    return button;
}

Node& royalCard(Node& cell, Point at)
{
    Node& card = picture(cell, "hud_btn_blue.png", at, {150, 170});
    picture(card, "shop_gold_6.png", {75, 102}, {112, 112});
    words(card, galleryText("shines_card"), {75, 32}, "button_blue", 22, 128);
    return card;
}

Node& shopDiscount(Node& cell, Point at)
{
    ware(cell, "shop_gold_4.png", 3, at - Point{12, 12});
    // The flag is added to the cell after the ware, not inside it, so its place is counted from
    // `at` and not from the frame.
    Node& flag = picture(cell, "shop_icon_discount.png", at + Point{40, 50});
    words(flag, "5x", {40, 45}, "button_red", 22);
    words(flag, galleryText("shines_value"), {40, 24}, "button_red", 16, 66);
    return flag;
}

Node& itemDiscount(Node& cell, Point at)
{
    ware(cell, "shop_resource_5.png", 5, at - Point{12, 12});
    Node& flag = picture(cell, "node_icon_discount.png", at + Point{40, 50});
    words(flag, ConfigHelp::getTipStr("shop_1005"), {40, 36}, "button_red", 22, 66);
    return flag;
}

Node& newSign(Node& cell, Point at)
{
    ware(cell, "59953.png", 4, at - Point{0, 20});
    Node& sign = picture(cell, "shop_new_sign.png", at + Point{0, 58});
    words(sign, ConfigHelp::getTipStr("shop_1004"), {42, 34}, "button_gold", 22, 70);
    return sign;
}

Node& shopLabel(Node& cell, Point at)
{
    ware(cell, "shop_resource_3.png", 1, at + Point{0, 14});
    Node& label = picture(cell, "shop_most_bg.png", at - Point{0, 56}, {164, 40});
    words(label, galleryText("shines_best"), label.area().center(), "button_red", 21, 146);
    return label;
}

// What is lit lies inside the sign: the part named "bg_free". The result is dereferenced
// unchecked, so createTipNum must build a part of that name for the Free style.
Node& badge(Node& cell, Point at)
{
    Node& button = hudButton(cell, "blue", "btn_sell.png", galleryText("theme_shop"), at - Point{6, 6});
    button.setScale(1.25f);
    Node& sign = button.add(createTipNum(ConfigHelp::getTipStr("shop_1005"), BadgeStyle::Free));
    sign.setPosition(88, 102);
    return *findBelow(sign, "bg_free");
}

} // namespace

/// Each kind of shine on what it was made for.
std::unique_ptr<Node> shinesPage(Size size)
{
    struct Shown {
        const char* name;
        Node& (*make)(Node& cell, Point at);
        std::optional<ShineOptions> shine; // nothing: that of a button
    };
    // Empty braces leave the optional empty and choose the button's shine, while `ShineOptions{}`
    // is a value, with every option at its default.
    const Shown all[] = {
        {"Bar", fullBar, ShineOptions{}},
        {"CreateBtnGuang", claimButton, {}},
        {"Diagonal", royalCard, ShineOptions{ShineStyle::Diagonal, Size{136, 152}, {0, 2}}},
        {"ShopDiscount", shopDiscount, ShineOptions{ShineStyle::ShopDiscount}},
        {"ItemDiscount", itemDiscount, ShineOptions{ShineStyle::ItemDiscount}},
        {"NewSign", newSign, ShineOptions{ShineStyle::NewSign}},
        {"Badge", badge, ShineOptions{ShineStyle::Badge}},
        {"ShopLabel", shopLabel, ShineOptions{ShineStyle::ShopLabel}},
    };
    auto page = country(size);
    GlobalFun::load(page, "common_progress");
    // The board leaves a margin on small screens and stops growing at 1240 by 660.
    const Size room{std::min(size.width - 40, 1240.0f), std::min(size.height - 74, 660.0f)};
    Node& parchment = board(*page, galleryText("shines_title"), page->area().center() - Point{0, 16}, room);
    // At the full 1240 by 660 each place is 296 by 292: (1240 - 56) / 4 and (660 - 76) / 2.
    const Size place{(room.width - 56) / 4, (room.height - 76) / 2};
    // `i` is counted up in the call to `after` below, so whatever needs the index of this cell
    // must come before that.
    for (int i = 0; const Shown& one : all) {
        // With places of 296 by 292, cell 0 has its middle at (176, 466) and cell 4 at (176, 174):
        // y grows upwards, so the first four stand on top.
        const Point middle{28 + (static_cast<float>(i % 4) + 0.5f) * place.width,
                           28 + (1.5f - static_cast<float>(i / 4)) * place.height};
        Node& cell = panel(parchment, "inner", middle, {place.width - 10, place.height - 10});
        words(cell, one.name, {cell.width() / 2, 24}, "body", 18).setName("code_name");
        // Raised by 16 to leave room for the name at the foot of the cell.
        Node& lit = one.make(cell, cell.area().center() + Point{0, 16});
        // One after the other, so that something always gleams.
        lit.after(0.25 * i++, [&lit, shine = one.shine] {
            // The options are copied into the lambda, because the table is local to this function
            // and the timers fire later.
            shine ? CreateProgressBarGuang(lit, *shine) : CreateBtnGuang(lit);
        });
    }
    return page;
}

} // namespace qv
