/*
 * Runs a list over a vector of numbers and reads back from the screen which number stands at a
 * height. Tests that add or remove elements change the vector first and then tell the list, which
 * measures and fills from the vector during that call. Heights count from the bottom, so the upper
 * edge of the view is at 300.
 */
#include "engine/ui/list_view.h"

#include "tests/scroll_fixture.h"

#include <vector>

using namespace qv;

namespace
{

/// Rows know what they show by their tag. The view is 300 high.
struct RowsFixture : ScrollFixture {
    RowsFixture()
    {
        // Puts the view at the heights 0 to 300, which the checks count on.
        view.setAnchor(0, 0);
        for (int i = 0; i < 1000; ++i)
            elements.push_back(i);
    }
    void setRows(std::function<float(int)> length = [](int) { return 50.0f; })
    {
        view.setRows({.make =
                          [this](int) {
                              auto row = create<Node>();
                              row->setSize(200, 50);
                              ++made;
                              return row;
                          },
                      .fill =
                          [this, length](Node& row, int index) {
                              row.setSize(row.width(), length(index));
                              row.setTag(elements.at(static_cast<size_t>(index)));
                          },
                      .length = length},
                     static_cast<int>(elements.size()));
    }
    /// The element that a player sees at a height of the screen; -1 for a blank.
    int at(float y)
    {
        // Free nodes stay in the content but hidden, so being in the right place is not enough.
        for (const auto& row : view.content().children())
            if (row->visible() && row->worldBox().contains({100, y}))
                return row->tag();
        return -1;
    }
    bool hasBlank()
    {
        // Steps of 10 are shorter than the shortest row in these tests, 30, so a missing row
        // cannot slip between them.
        for (float y = 1; y < 300; y += 10)
            if (at(y) < 0)
                return true;
        return false;
    }

    std::vector<int> elements;
    int made = 0;
    ListView& view = scene().add(create<ListView>(ScrollWays::Vertical, Size{200, 300}));
};

} // namespace

TEST_CASE_FIXTURE(RowsFixture, "a thousand rows need a handful of nodes and never leave a blank")
{
    setRows();
    CHECK(at(299) == 0);
    // Looks after every step, as a blank may last for just one.
    const auto passes = [this](double seconds) {
        for (double time = 0; time < seconds; time += step) {
            engine.step(step);
            if (hasBlank())
                return false;
        }
        return true;
    };
    view.scrollToRow(900, 2);
    CHECK(passes(2.1));
    CHECK(at(150) == 900);
    view.scrollToRow(3, 0.1);
    CHECK(passes(0.2));
    drag({100, 20}, {100, 280}, 0.1);
    CHECK(passes(3));
    view.scrollToPercent({0, 100});
    CHECK(at(1) == 999);
    // No more than 8 lines of 50 are in reach at once, and free nodes are used before new ones are
    // made.
    CHECK(made <= 8);
}

TEST_CASE_FIXTURE(RowsFixture, "changes leave in place what is in view")
{
    // Lengths of 30, 50 or 70 follow the element, not the index, so a row keeps its length when
    // its index changes.
    setRows([this](int index) {
        return 30.0f + static_cast<float>(elements.at(static_cast<size_t>(index)) % 3) * 20;
    });
    view.scrollToRow(500);
    wait(0.1);
    const int seen = at(150), first = at(299);
    const auto change = [&](auto&& act) {
        act();
        // Longer than the slide of 0.2 seconds, so that the rows stand in their places.
        wait(0.5);
        CHECK(!hasBlank());
    };
    SUBCASE("a reload")
    {
        change([&] { view.reload(); });
        CHECK(at(150) == seen);
    }
    SUBCASE("rows that come before")
    {
        // 2000 % 3 is 2, so five rows of 70 put 350 units before the view.
        elements.insert(elements.begin(), 5, 2000);
        change([&] { view.inserted(0, 5); });
        CHECK(at(150) == seen);
    }
    SUBCASE("rows that go before, under a finger")
    {
        drag({100, 100}, {100, 130}, 0.1, false);
        const int held = at(150);
        elements.erase(elements.begin() + 7);
        change([&] { view.removed(7); });
        CHECK(at(150) == held);
        // One more unit of the finger: a pull still counted from before the change would make the
        // list jump by the 50 units of element 7.
        theInput().move(0, {100, 131});
        CHECK(at(150) == held);
    }
    SUBCASE("one that goes in the middle lets those below come up")
    {
        const auto place = std::find(elements.begin(), elements.end(), seen);
        const int next = place[1];
        // erase() answers the place of the element that followed, which is now the index of the
        // one that went.
        const int index = static_cast<int>(elements.erase(place) - elements.begin());
        view.removed(index);
        wait(0.5);
        CHECK(!hasBlank());
        CHECK(at(299) == first);
        CHECK(view.row(index)->tag() == next);
    }
    SUBCASE("a list that becomes short")
    {
        elements.resize(2);
        view.reload(2);
        wait(2);
        // The two rows are 30 and 50 high and reach down to 220, so 150 is blank.
        CHECK(at(299) == 0);
        CHECK(at(150) == -1);
    }
}

TEST_CASE_FIXTURE(RowsFixture, "rows stand side by side in a grid")
{
    view.setColumns(3);
    view.setGap(10);
    view.setPadding(5, 5);
    elements.resize(8);
    setRows();
    // 5 + 3 * 50 + 2 * 10 + 5 is only 180, so the content takes the height of the view.
    CHECK(view.content().height() == 300);
    CHECK(view.row(0)->position().x == doctest::Approx(view.row(3)->position().x));
    CHECK(view.row(1)->position() - view.row(0)->position() == Point{70, 0});
    CHECK(view.row(7)->position().y == 300 - 5 - 2 * 60 - 50);
}

TEST_CASE_FIXTURE(RowsFixture, "a press follows its element, and ends with it")
{
    setRows();
    Node& row = *view.row(2);
    addNoting(row, 'b');
    // Once the first element has gone, the pressed one stands at index 1, so the second round
    // removes the pressed row itself.
    for (const auto& [index, expected] : {std::pair{0, "b+ b- "}, {1, "b+ b! "}}) {
        notes.clear();
        theInput().press(0, row.toWorld({20, 20}));
        elements.erase(elements.begin() + index);
        view.removed(index);
        theInput().release(0, {20, 200});
        CHECK(notes == expected);
    }
}

TEST_CASE_FIXTURE(RowsFixture,
                  "a list may change when a press ends with its row, and outlives a failure to measure")
{
    setRows([this](int index) { return elements.at(static_cast<size_t>(index)) < 1000 ? 50.0f : 70.0f; });
    view.row(1)->listen(TouchListener{.began = [](const Touch&) { return true; },
                                      .cancelled =
                                          [this](const Touch&) {
                                              // This comes in while viewChanged() still goes
                                              // through the rows that were given up.
                                              elements.erase(elements.begin());
                                              view.removed(0);
                                          }});
    theInput().press(0, {100, 225});
    elements.erase(elements.begin() + 1);
    view.removed(1);
    wait(0.5);
    CHECK(at(299) == 2);
    CHECK(!hasBlank());

    // Measuring throws at index 998, before the list has changed anything, so the 998 rows can
    // still be scrolled.
    CHECK_THROWS(view.reload(1000)); // two more than there are
    view.scrollToPercent({0, 100});
    CHECK(at(1) == 999);
}
