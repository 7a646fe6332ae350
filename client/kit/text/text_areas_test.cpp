/*
 * Checks by dragging that text areas scroll only when their content is too long, and by positions
 * that it starts at the top. The fixture's drawn() is the measure: 0 means that the view did not
 * follow the finger.
 */
#include "client/entry/game_wiring.h"
#include "client/kit/text/scroll_text_area.h"
#include "client/runtime/start/process.h"
#include "client/runtime/text/auto_scroll_view.h"
#include "tests/scroll_fixture.h"

using namespace qv;

namespace
{
struct AreaFixture : ScrollFixture {
    Process process{gameWiring()};

    /// How far a finger draws a view that stands around (0, 0).
    float drawn(ScrollView& view)
    {
        // The finger stays down at the end of the drag, so the way is read before letting go can
        // move the view back. rest() then lets it settle for the next measurement.
        drag({20, 5}, {20, 45}, 0.3, false);
        const float way = view.scrolled().y;
        theInput().release(0, {20, 45});
        rest();
        return way;
    }
};

std::unique_ptr<Node> paragraph(float height)
{
    auto node = create<Node>();
    node->setSize(100, height);
    // Anchored at its top left, as addLabel() expects.
    node->setAnchor(0, 1);
    return node;
}
} // namespace

TEST_CASE_FIXTURE(AreaFixture, "a text scrolls only when it is too long, and each begins at its top")
{
    auto& view = scene().add(create<AutoScrollView>(AutoScrollView::Params{.width = 200, .height = 90}));
    view.setString("short");
    CHECK(drawn(view) == 0);
    view.setString("1\n2\n3\n4\n5\n6\n7\n8");
    CHECK(drawn(view) > 0);
    view.setString("1\n2\n3\n4\n5\n6\n7");
    CHECK(view.label().worldBox().top() == doctest::Approx(view.worldBox().top()));
}

TEST_CASE_FIXTURE(AreaFixture, "paragraphs stand one under another, and scroll when they are too many")
{
    auto& area = scene().add(create<ScrollTextArea>(Size{200, 90}));
    area.height_ = 0;
    const Node& first = area.addLabel(paragraph(40));
    CHECK(area.height_ == 45);
    // The view is 90 high, and the first top lies one gap of 5 below its upper edge.
    CHECK(first.position().y == 85);
    CHECK(drawn(area) == 0);

    const Node& lowered = area.addLabel(paragraph(40), false, -3);
    area.addDipHeight(20);
    const Node& last = area.addLabel(paragraph(40));
    // The sum is now 45 + 45 + 65 = 155, so the first top is at 150. The next is at 150 - 45 - 3 =
    // 102, and the last at 102 - 45 = 57: the shift carries on, the dip of 20 does not show
    // between them.
    CHECK(first.position().y == 150);
    CHECK(lowered.position().y == 102);
    CHECK(last.position().y == 57);
    CHECK(drawn(area) > 0);

    area.removeAll();
    area.addLabelCentered(paragraph(40));
    REQUIRE(area.content().children().size() == 1);
    CHECK(area.content().children()[0]->worldBox().center() == area.worldBox().center());
    CHECK(drawn(area) == 0);
}
