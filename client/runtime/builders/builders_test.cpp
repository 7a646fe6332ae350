/*
 * Tests the small helpers that screens are built from: icons and their names, the home button, cut
 * labels, list rows that go, and boxes on the screen. Several tests run through a table of cases.
 * Limits and positions are chosen so that a result off by one character, row or threshold fails.
 */
#include "client/runtime/builders/icons.h"
#include "client/runtime/builders/layout_tools.h"
#include "client/runtime/builders/small_nodes.h"
#include "engine/draw/sprite.h"
#include "engine/input/input.h"
#include "engine/layout/find_below.h"
#include "engine/ui/list_view.h"
#include "tests/process_fixture.h"

#include <numeric>

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "heaps grow with their amount, and all of them are there")
{
    struct Case {
        const char* kind;
        int64_t from;
        std::string picture;
    };
    // Within a kind the rows must rise, because the loop takes the previous row's picture as the
    // one expected just below a threshold.
    const Case cases[] = {
        {"coin", 1, "shop_resource_8"},
        {"coin", 10'000, "shop_resource_1"},
        {"coin", 100'000, "shop_resource_2"},
        {"coin", 1'000'000, "shop_resource_3"},
        {"wood", 1, "shop_resource_7"},
        {"wood", 10'000, "shop_resource_4"},
        {"wood", 100'000, "shop_resource_5"},
        {"wood", 1'000'000, "shop_resource_6"},
        {"credits", 1, "gold"},
        {"credits", 100, "shop_gold_1"},
        {"credits", 550, "shop_gold_2"},
        {"credits", 1250, "shop_gold_3"},
        {"credits", 2600, "shop_gold_4"},
        {"credits", 6800, "shop_gold_5"},
        {"credits", 14'000, "shop_gold_6"},
    };
    thePictures().hold(scene(), "item");
    std::string smaller;
    for (const Case& one : cases) {
        CAPTURE(one.picture);
        // One less than the threshold still gives the smaller heap: 9,999 coins show the picture
        // for 1. Below 1 there is none.
        CHECK(getCurrencyIcon(one.kind, one.from - 1) == (one.from == 1 ? "" : smaller));
        CHECK(getCurrencyIcon(one.kind, one.from) == one.picture);
        CHECK(thePictures().has(one.picture + ".png"));
        smaller = one.picture;
    }
    CHECK(getCurrencyIcon("exp", 500) == "");
}

TEST_CASE_FIXTURE(ProcessFixture, "emblems, heads and the names of slots")
{
    CHECK(getNationIcon(1) == "nation_elf.png");
    CHECK(getNationIcon(3) == "nation_human.png");
    // A number outside the known ones counts as 0.
    CHECK(getNationIcon(-1, true) == "nation_human_small.png");
    // The large emblem sets the size, which must survive the change to a small picture.
    Sprite& image = scene().add(create<Sprite>(getNationIcon(0)));
    const Size size = image.size();
    setNationNodeIcon(image, 2, true);
    CHECK(image.picture() == "nation_orc_small.png");
    CHECK(image.size() == size);

    const auto head = createHeadIcon("hud_level.png", "common_box.png");
    // The centre lies within the mask's shape and stays visible, while a point near the corner is
    // cut away.
    CHECK_FALSE(head->clips(head->area().center()));
    CHECK(head->clips({3, 3}));
    CHECK(head->children().front()->box().center() == head->area().center());

    CHECK(equipTypeC("weapon") == "Weapon");
    CHECK(equipTypeC("foot") == "Boots");
    CHECK(equipTypeC("tail") == "");
}

TEST_CASE_FIXTURE(ProcessFixture, "the home button hears taps in its own scale")
{
    int taps = 0;
    Node& button = scene().add(GlobalCreateHomeBtn([&](Node&) { ++taps; }, 0.5f));
    button.setPosition(200, 200);
    CHECK(findBelow(button, "label")->shownText() == "Home");
    // At scale 0.5, x 245 lies 90 of the button's own units from its middle, and x 220 lies 40.
    // Just one of the two taps may count.
    for (const float x : {245.0f, 220.0f}) {
        theInput().press(0, {x, 200});
        theInput().release(0, {x, 200});
        // Keeps the taps apart, so that the second is not dropped for following too soon.
        wait(0.5);
    }
    CHECK(taps == 1);
}

TEST_CASE_FIXTURE(ProcessFixture, "a name is cut after as many whole characters as fit")
{
    struct Case {
        const char *language, *text, *cut;
    };
    const Case cases[] = {
        {"en", "Aldermoor the Bold", "Alderm..."},
        {"cn", "青石城的勇敢领主", "青石城..."},
        {"ar", "مدينة الفرسان الشجعان", "مدينة الفر..."},
        {"ar", "Aldermoor the Bold", "Alderm..."},
        {"en", "Aldermoor", "Aldermoor"},
    };
    for (const Case& one : cases) {
        setLANGUAGE(one.language);
        Label label(one.text);
        // The limit is the width of the expected text and a hair more, so one further character
        // would not fit. For the uncut "Aldermoor" it is the label's own width.
        GlobalSetLabelStringByLimit(label, Label(one.cut).width() + 0.1f);
        CHECK(label.text() == one.cut);
    }
    Label label("Aldermoor");
    // Not even one character fits, and the suffix alone is left although it is wider than 1.
    GlobalSetLabelStringByLimit(label, 1, "~");
    CHECK(label.text() == "~");
    // The scene is no label, and the call must do nothing.
    GlobalSetLabelStringByLimit(scene(), 1);
}

TEST_CASE_FIXTURE(ProcessFixture, "a list stays where it is when a row in sight goes")
{
    std::vector<int> offers(10);
    std::iota(offers.begin(), offers.end(), 0);
    auto& list = scene().add(create<ListView>(ScrollWays::Horizontal, Size{300, 100}));
    list.setRows({.make = [](int) { return create<Node>(); },
                  .fill = [&](Node& row, int index) { row.setTag(offers.at(static_cast<size_t>(index))); },
                  .length = [](int) { return 100.0f; }},
                 10);
    // The element leaves the data first, since fill reads offers by index as soon as the list asks
    // again. The row itself is still the old one when it is handed over.
    const auto buy = [&](int index) {
        offers.erase(offers.begin() + index);
        ListViewRemoveChildNotMove2(list, list.row(index));
        wait(1);
    };
    // The view shows 250 to 550, so row 3, from 300 to 400, is in sight. Once it is gone, offer 4
    // has its index and the scroll is unchanged.
    list.scrollTo({250, 0});
    buy(3);
    CHECK(list.scrolled().x == 250);
    CHECK(list.row(3)->tag() == 4);
    // Nine rows make 900, and 600 is the end for a view of 300. With eight rows the end is 500, so
    // here the list has to move.
    list.scrollTo({600, 0});
    buy(8);
    CHECK(list.scrolled().x == 500);
    // The scene is not in any row, so the count stays 8.
    ListViewRemoveChildNotMove2(list, scene());
    CHECK(list.count() == 8);
}

TEST_CASE_FIXTURE(ProcessFixture, "a node's box is found on the screen")
{
    Node& dialog = scene().add(create<Node>());
    dialog.setPosition(100, 50);
    Node& node = dialog.add(create<Node>());
    node.setSize(40, 20);
    node.setAnchor(0.5f, 0.5f);
    node.setScale(2);
    // Scaled by 2, the node measures 80 by 40. Anchored at its middle, it begins 40 left of and 20
    // below (100, 50).
    CHECK(getWorldRect(node) == Rect{60, 30, 80, 40});
}
