/*
 * Drives a PageView of four pages with simulated drags and direct calls, and checks where it comes
 * to rest. Pages are told apart by tags given when they are added, and turns reported through
 * onTurn() are written into notes, so the place and the reports are checked separately.
 */
#include "engine/ui/page_view.h"

#include "base/text.h"
#include "tests/scroll_fixture.h"

using namespace qv;

namespace
{

/// Four pages, 400 wide.
struct PagesFixture : ScrollFixture {
    PagesFixture()
    {
        view.setAnchor(0, 0);
        for (int i = 0; i < 4; ++i)
            view.addPage().setTag(i);
        view.onTurn([this](int index) { notes += concat(index, " "); });
    }
    // Goes by the scrolled distance and not by current(): 300 scrolled at a width of 300 is index
    // 1. Between two pages the fraction is cut off.
    int shownTag() { return view.page(static_cast<int>(view.scrolled().x / view.width())).tag(); }

    PageView& view = scene().add(create<PageView>(Size{400, 300}));
};

} // namespace

TEST_CASE_FIXTURE(PagesFixture,
                  "a swipe turns one page if it is long or quick, and it always rests on a page")
{
    struct Swipe {
        const char* name;
        int from;
        float way;
        double seconds;
        int to;
    };
    const Swipe swipes[] = {{"long and slow", 1, -150, 2, 2},
                            {"short and slow", 1, -60, 2, 1},
                            {"short and quick", 1, -60, 0.1, 2},
                            {"very hard", 1, -190, 0.05, 2},
                            {"back", 1, 150, 2, 0},
                            {"before the first", 0, 150, 0.1, 0},
                            {"after the last", 3, -150, 0.1, 3}};
    for (const Swipe& swipe : swipes) {
        CAPTURE(swipe.name);
        view.showPage(swipe.from);
        // showPage() may have reported a turn of its own, which does not count for the swipe.
        notes.clear();
        drag({200, 100}, {200 + swipe.way, 100}, swipe.seconds);
        wait(1);
        CHECK(view.current() == swipe.to);
        CHECK(view.scrolled().x == static_cast<float>(swipe.to) * 400);
        CHECK(notes == (swipe.to == swipe.from ? "" : concat(swipe.to, " ")));
    }
}

TEST_CASE_FIXTURE(PagesFixture, "the page that is shown stays while others go and the view changes its size")
{
    view.showPage(2, 1);
    drag({200, 100}, {200, 100}, 0.1); // a tap does not stop it
    wait(1);
    CHECK(shownTag() == 2);
    view.removePage(0);
    view.setSize(300, 300);
    CHECK(shownTag() == 2);
    // Tags 1, 2 and 3 are left and 2 is shown at index 1. It goes and 3 moves into its index, so
    // no turn is noted.
    view.removePage(1);
    CHECK(shownTag() == 3);
    // Nothing follows tag 3, so the view falls back to index 0, which is the last note.
    view.removePage(1);
    CHECK(shownTag() == 1);
    CHECK(notes == "2 1 0 ");
    view.removePages();
    view.showPage(5);
    CHECK(view.current() == 0);
}
