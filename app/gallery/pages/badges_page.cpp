/*
 * Fills a country scene with two boards and a row of buttons: players of three nations, heaps of
 * three currencies in four amounts, and buttons whose badges change by themselves or on a tap. The
 * helpers add their nodes straight to the parent that they are given, and the callbacks hold
 * references to those nodes, so a badge has to stay on its button for as long as the button can be
 * tapped.
 */
#include "app/gallery/captions.h"
#include "app/gallery/city_props.h"
#include "app/gallery/pages.h"
#include "base/text.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/builders/icons.h"
#include "client/runtime/builders/layout_tools.h"
#include "client/runtime/builders/small_nodes.h"
#include "client/runtime/builders/tip_num.h"
#include "client/tables/config_help.h"
#include "engine/anim/figure.h"

#include <algorithm>

namespace qv
{

using namespace props;

namespace
{

constexpr Point corner{94, 100}; // of a button

/// News come in by themselves, and a tap reads them all.
void addNews(Node& button, int count, double everySeconds)
{
    // Kept in the badge's own data, so that the count outlives addNews and is there for both
    // callbacks.
    struct News {
        int count = 0;
    };
    Node& badge = button.add(createTipNum(count));
    badge.setPosition(corner);
    int& unread = badge.data<News>().count = count;
    badge.every(everySeconds, [&badge, &unread] { GlobalUpdateTipNum(++unread, badge); });
    // Sets the shared count to 0 and shows that in one step. The timer runs on, so the badge comes
    // back with 1 at its next turn. Without a tap, a start of 97 gains its third digit after three
    // turns, at 4.5 seconds.
    addClickEventListenerNew(button, [&badge, &unread](Node&) { GlobalUpdateTipNum(unread = 0, badge); });
}

void addWord(Node& button, std::string_view key, BadgeStyle style)
{
    const std::string word = ConfigHelp::getTipStr(key);
    Node& badge = button.add(createTipNum(word, style));
    badge.setPosition(corner - Point{10, 0});
    // A tap clears the badge, and 2 seconds later the same badge gets its word back. The word is
    // captured by copy at both levels, since the handler and the delayed call run long after
    // addWord has returned.
    addClickEventListenerNew(button, [&badge, word, style](Node& tapped) {
        GlobalUpdateTipNum(0, badge);
        tapped.after(2, [&badge, word, style] { createTipNum(word, badge, style); });
    });
}

void addHud(Node& page)
{
    page.add(GlobalCreateHomeBtn(
                 [&page](Node& button) { playEffect(page, "anim_rewards", button.worldBox().center()); }))
        .setPosition(84, 76);
    // Buttons go from right to left, because x is lowered by 132 before each one is placed: the
    // first stands 78 from the right edge, the second 210.
    float x = page.width() + 54;
    const auto next = [&](std::string_view colour, std::string_view sign, std::string_view key) -> Node& {
        Node& button = hudButton(page, colour, sign, galleryText(key), {x -= 132, 72});
        button.setName(std::string(key));
        return button;
    };
    addWord(next("gold", "btn_sell.png", "theme_shop"), "shop_1005", BadgeStyle::Free);
    addWord(next("green", "btn_train.png", "theme_army"), "shop_1004", BadgeStyle::New);
    addNews(next("blue", "btn_country.png", "theme_guild"), 97, 1.5);
    addNews(next("blue", "icon_mail.png", "badges_mail"), 3, 4);
    addNews(next("gold", "btn_upgroup.png", "theme_upgrade"), 240, 3);
}

void addPlayers(Node& parchment)
{
    // The nation number drives the whole row: its height (328, 208, 88), the portrait (head1,
    // head5, head9) and the name of the nation (texts 1109 to 1111).
    for (int nation = 0; nation < 3; ++nation) {
        Node& row = panel(parchment, "row", {parchment.width() / 2, 328 - 120 * static_cast<float>(nation)},
                          {parchment.width() - 60, 112});
        picture(row, "hud_level.png", {60, 57}, {96, 96});
        row.add(createHeadIcon("commom_btn_help.png", concat("head", 4 * nation + 1, ".png")))
            .setPosition(60, 57);
        picture(row, getNationIcon(nation), {row.width() - 48, 56});
        setNationNodeIcon(picture(row, getNationIcon(0, true), {134, 36}), nation, true);

        Label& name = words(row, galleryText(concat("badges_name_", nation + 1)), {118, 76}, "heading", 24);
        name.setAnchor(0, 0.5f);
        // The name starts at 118, so this limit ends it 90 before the row's right edge, clear of
        // the nation's icon, whose centre is 48 from that edge.
        GlobalSetLabelStringByLimit(name, row.width() - 208);
        words(row, ConfigHelp::getTipStr(1109 + nation), {156, 36}, "body", 19).setAnchor(0, 0.5f);
    }
}

void addHeaps(Node& parchment)
{
    const std::pair<const char*, std::vector<int64_t>> kinds[] = {{"coin", {500, 10'000, 100'000, 1'000'000}},
                                                                  {"wood", {500, 10'000, 100'000, 1'000'000}},
                                                                  {"credits", {20, 550, 2600, 14'000}}};
    // Four places between margins of 26. On a parchment 600 wide a place is 137 and a slot 129,
    // with centres from 94.5 to 505.5.
    const float place = (parchment.width() - 52) / 4;
    for (float y = 328; const auto& [kind, amounts] : kinds) {
        for (float x = 26 + place / 2; const int64_t amount : amounts) {
            Node& slot = panel(parchment, "inner", {x, y}, {place - 8, 112});
            // Currency and amount together choose the picture; the name comes without its ending.
            picture(slot, getCurrencyIcon(kind, amount) + ".png", {slot.width() / 2, 66}, {84, 84});
            Label& number = slot.add(getChangeBmNumLabel(withThousands(amount), 20));
            number.setMaxWidth(slot.width() - 10);
            number.setPosition(slot.width() / 2, 20);
            x += place;
        }
        y -= 120;
    }
}

} // namespace

/// Badges on buttons, and the small pieces that lists and shops are made of.
std::unique_ptr<Node> badgesPage(Size size)
{
    auto page = country(size);
    GlobalFun::load(page, "head");
    // Both boards share the width, with 16 between them and at least 16 at the sides. At 1280 the
    // limit of 600 applies and the centres are 332 and 948; at 1100 each board is 526 wide.
    const Size each{std::min(size.width / 2 - 24, 600.0f), 436};
    const Point middle{size.width / 2, size.height / 2 + 54}, apart{each.width / 2 + 8, 0};
    addPlayers(board(*page, galleryText("badges_players"), middle - apart, each));
    addHeaps(board(*page, galleryText("badges_heaps"), middle + apart, each));
    addHud(*page);
    return page;
}

} // namespace qv
