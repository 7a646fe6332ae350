/*
 * Checks the box of the clip for the styles of shine, and where the light is at chosen times. One
 * node serves all styles in turn, which also shows that a new shine replaces the old.
 */
#include "client/runtime/effects/shine.h"

#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "a shine has the shape of what it runs over, and a node has only one")
{
    struct Case {
        const char* name;
        ShineOptions options;
        Rect box;
    };
    // Boxes on a node of 200 x 50. The bar is 200 - 4 = 196 by 50 * 0.8 = 40, centred at {2, 5}.
    // The discount ignores the size it is given, and the new sign puts 8 in place of the offset
    // 99.
    const Case cases[] = {
        {"a bar", {}, {2, 5, 196, 40}},
        {"its own size and place", {.clipSize = Size{100, 20}, .offset = {10, -5}}, {60, 10, 100, 20}},
        {"a shop's discount", {ShineStyle::ShopDiscount, Size{90, 90}}, {64, -2, 72, 54}},
        {"the new sign lies above its tip",
         {.style = ShineStyle::NewSign, .offset = {0, 99}},
         {58, 15, 84, 36}},
        {"a badge", {ShineStyle::Badge}, {1, 0, 198, 50}},
        {"a shop's label", {ShineStyle::ShopLabel}, {1, 5, 198, 40}},
    };
    Node& node = scene().add(create<Node>());
    node.setSize(200, 50);
    for (const Case& one : cases) {
        CAPTURE(one.name);
        const NodeRef shine = CreateProgressBarGuang(node, one.options);
        CHECK(shine->box() == one.box);
        CHECK(lightNode(node) == shine);
        CHECK(node.children().size() == 1);
    }
    CHECK(CreateBtnGuang(node)->size() == Size{185, 35});
    RemoveBtnGuang(node);
    CHECK(node.children().empty());
    RemoveBtnGuang(node);
    CHECK_FALSE(CreateBtnGuang({}));
}

TEST_CASE_FIXTURE(ProcessFixture, "the light crosses a bar of any length in a second, and rests out of sight")
{
    for (const float width : {120.0f, 900.0f}) {
        Node& bar = scene().add(create<Node>());
        bar.setSize(width, 24);
        const NodeRef clip = CreateProgressBarGuang(bar);
        const Node& light = *clip->children().front();
        for (int round = 0; round < 2; ++round) {
            // Just before the second is over, the light must be past the right end. The next look,
            // at 1.5 s, finds it resting on the left.
            wait(29.0 / 30);
            CHECK(light.position().x > clip->width());
            wait(16.0 / 30);
            CHECK(light.position().x < -40);
            wait(0.5);
        }
    }
}
