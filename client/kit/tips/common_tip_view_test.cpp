/*
 * Opens tips in a scene and checks where they stand, which taps close them and how they grow. The
 * fixture keeps the open tip in `tip`, a Ref that empties when the tip goes, so CHECK(tip) asks
 * whether it is still open. The helpers reach into the tip's node tree and so depend on the order
 * in which CommonTipView builds it.
 */
#include "client/kit/tips/common_tip_view.h"

#include "client/runtime/screen/click.h"
#include "engine/input/input.h"
#include "tests/process_fixture.h"

using namespace qv;
using Type = CommonTipView::Type;

namespace
{
struct TipFixture : ProcessFixture {
    /// A square of 60.
    Node& addButton(Point at)
    {
        Node& button = scene().add(create<Node>());
        button.setSize(60, 60);
        button.setAnchor(0.5f, 0.5f);
        button.setPosition(at);
        return button;
    }
    void open(CommonTipView::Params params)
    {
        tip = scene().add(create<CommonTipView>(std::move(params)));
        // Longer than the opening movement of 0.12 seconds, so boxes are read at full scale.
        wait(0.2);
    }
    Node& body() const
    {
        const auto& all = tip->children().front()->children();
        // The layout holds the bodies of all types, and init() makes just the chosen one visible.
        return **std::ranges::find_if(all, [](const auto& one) { return one->visible(); });
    }
    // The content is added to the body after the layout's own nodes, so it is the last child.
    Node& content() const { return *body().children().back(); }
    Point arrow() const { return body().childByName("img_arrow")->worldBox().center(); }
    void tap(Point at)
    {
        // Press and release are apart, as a tip closes at the press but a button clicks at the
        // release.
        theInput().press(0, at);
        wait(0.1);
        theInput().release(0, at);
        wait(0.4);
    }

    Ref<CommonTipView> tip;
};
} // namespace

TEST_CASE_FIXTURE(TipFixture, "a bubble stands beside its node and points at it")
{
    struct Case {
        std::string name;
        float x;
        CommonTipView::Params params;
        // The lower left corner on the screen, and the size. The button reaches from 270 to 330 in
        // height, so a bubble above starts at 330 + 17 = 347, and one below has its top at 270 -
        // 17 = 253. With the arrow at 0.9 of 300, the left edge is 1200 - 270 = 930.
        Rect body;
        Point arrow;
    };
    // One line is 22.5 high.
    const Case cases[] = {
        {"above", 1200, {.width = 300, .anchorPointX = 0.9f}, {930, 347, 300, 57.5f}, {1200, 347}},
        {"below, at least 70 high", 600, {.type = Type::UP, .width = 200}, {500, 183, 200, 70}, {600, 253}},
        {"moved",
         600,
         {.width = 200, .offsetX = 5, .offsetY = -30, .extraHeight = 10},
         {505, 317, 200, 67.5f},
         {605, 317}},
        {"at the screen's edge", 40, {.type = Type::DOWN_RED, .width = 300}, {8, 347, 300, 57.5f}, {40, 347}},
        {"a countdown", 600, {.width = 200, .countDown = TipCountDown{5}}, {500, 347, 200, 70}, {600, 347}},
        {"to the right", 600, {.type = Type::LEFT, .width = 200}, {647, 265, 200, 70}, {643, 300}},
        {"to the left", 600, {.type = Type::RIGHT, .width = 200}, {353, 265, 200, 70}, {557, 300}},
    };
    // A copy, because the text and the target are filled in for each case.
    for (Case one : cases) {
        CAPTURE(one.name);
        one.params.value = "Hello";
        one.params.posNode = addButton({one.x, 300});
        open(one.params);
        const Rect box = body().worldBox();
        CHECK(Point{box.x, box.y}.distance({one.body.x, one.body.y}) < 0.1f);
        CHECK(body().size() == Size{one.body.width, one.body.height});
        CHECK(arrow().distance(one.arrow) < 0.1f);
    }
}

TEST_CASE_FIXTURE(TipFixture, "a tip goes at a tap beside it, and that tap still counts")
{
    // `covered` lies where the bubble opens, from 347 upwards, and `other` lies clear of it.
    Node &opener = addButton({600, 300}), &covered = addButton({600, 375}), &other = addButton({100, 100});
    int clicks = 0;
    addClickEventListenerNew(opener, [this](Node& button) {
        CommonTipView::toggle(tip, scene(), {.value = "Hello", .posNode = button, .touchNode = button});
    });
    for (Node* button : {&covered, &other})
        addClickEventListenerNew(button, [&clicks](Node&) { ++clicks; });

    tap(opener.position());
    // This hits the bubble, which keeps the touch from the button behind it.
    tap(covered.position());
    CHECK(tip);
    CHECK(clicks == 0);
    // One unit inside the button's corner, which lies 30 from its middle. The spared area must be
    // the button's full resting size; a smaller one would let the press close the tip and the
    // click open a new one.
    tap(opener.position() + Point{29, 29});
    CHECK_FALSE(tip);
    tap(opener.position());
    REQUIRE(tip);
    // One tap does both: its press closes the tip and goes on to the button, which counts the
    // click.
    tap(other.position());
    CHECK_FALSE(tip);
    CHECK(clicks == 1);
}

TEST_CASE_FIXTURE(TipFixture, "a tip without a body tells when a touch closes it")
{
    int closed = 0;
    // Without a body, every touch outside the spared area closes it.
    const Ref<CommonTipBase> plain = scene().add(create<CommonTipBase>(withSession([&closed] { ++closed; })));
    plain->setCantTouchArea({0, 0, 50, 50});
    tap({10, 10});
    CHECK(plain);
    tap({100, 100});
    CHECK_FALSE(plain);
    CHECK(closed == 1);
}

TEST_CASE_FIXTURE(TipFixture, "two columns make their bubble as wide as they need")
{
    for (const std::string language : {"en", "ar"}) {
        setLANGUAGE(language);
        open({.type = Type::UP,
              .posNode = addButton({600, 300}),
              .width = 50,
              .special = {{"A long name:", "1"}, {"B:", "12,000"}}});
        const Node &first = *content().children().front(), &second = *content().children().back();
        const Rect name = first.childByName("ttf_1")->worldBox(),
                   value = second.childByName("ttf_2")->worldBox();
        // 46 is the inset of 23 on both sides.
        CHECK(body().width() == doctest::Approx(name.width + value.width + 46));
        CHECK(name.y - value.y == doctest::Approx(22));
        CHECK((language == "ar" ? value.right() < name.x : name.right() < value.x));
    }
}

TEST_CASE_FIXTURE(TipFixture, "a bubble grows with what is added to it")
{
    SET_SERVER_TIME(1000);
    open({.value = "Keys:", .type = Type::UP, .posNode = addButton({600, 500}), .width = 200});
    // Kept from before the bubble grows; an UP bubble must grow downwards and leave its arrow
    // where it was.
    const Point pointsAt = arrow();
    tip->addImage("#btn_close.png");
    tip->addText(" more of them come in while your defence stands");
    // The text now needs more than the least height of 70, so the bubble follows it with 35 around
    // it.
    CHECK(body().height() == content().height() + 35);
    tip->addCountDown({.time = 90, .frontText = "Next:"});
    wait(2);
    const Node& countDown = *content().children().back();
    // 90 seconds less the 2 that were waited.
    CHECK(countDown.shownText() == "Next: 1m 28s");
    // Text and countdown must both keep more than 10 from the bubble's edges, which fails if the
    // content is not lifted for the countdown.
    CHECK(countDown.worldBox().y > body().worldBox().y + 10);
    CHECK(content().worldBox().top() < body().worldBox().top() - 10);
    CHECK(arrow().distance(pointsAt) < 0.1f);
}
