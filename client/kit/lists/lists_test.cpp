/*
 * Runs list views in a simulated scene and checks which rows stand where after scrolling,
 * flinging, jumping, refilling and removal. The fixture's factory records each row it makes, so a
 * test can look a row up by the element it shows and compare its place with the one worked out
 * from the order of the elements. Rows of 91 with a gap of 3 begin 94 apart, the number behind
 * many distances here. Lists from autoScroll use their rows again; those from autoAddScroll make
 * rows as they are reached.
 */
#include "client/kit/layout_format_widgets.h"

#include "tests/scroll_fixture.h"

#include <algorithm>
#include <numeric>

using namespace qv;
using doctest::Approx;

namespace
{

constexpr int me = 500;

// Checks with each fill what RowOf promises: the row is in the running scene, itemID is set before
// the call, and `recycled` is false for the first fill alone. `fills++ > 0` compares the count
// from before this fill, which is 0 the first time.
struct Row : RowOf<int> {
    int element = 0;
    int fills = 0;
    int64_t task = 0;

    void initItem(const int& shown, int index, bool recycled) override
    {
        CHECK(running());
        CHECK(index == itemID);
        CHECK(recycled == (fills++ > 0));
        element = shown;
    }
    void setGuideTaskId(int64_t taskId) override { task = taskId; }
    bool getIsMe() const override { return element == me; }
};

std::vector<int> numbers(int count, int first = 1)
{
    std::vector<int> list(static_cast<size_t>(count));
    std::iota(list.begin(), list.end(), first);
    return list;
}

/// A view of 400 by 400 whose lower left corner is that of the screen.
struct ListFixture : ScrollFixture {
    ListView& view = scene().add(create<ListView>(ScrollWays::Vertical, Size{400, 400}));
    std::vector<Ref<Row>> made;
    RowOf<int>::Factory getItem = [this](const int&) {
        auto row = create<Row>();
        row->setSize(91, 91);
        made.emplace_back(row);
        return row;
    };

    ListFixture() { view.setPosition(200, 200); }

    Row* showing(int element) const
    {
        // A row that is put aside keeps its last `element`, so shown() must be asked as well.
        for (const Ref<Row>& row : made)
            if (row && row->shown() && row->element == element)
                return row.get();
        return nullptr;
    }
    /// The first of `order` that belongs into the view and is not in its place; 0 when all are.
    int firstBlank(const std::vector<int>& order) const
    {
        const bool upright = view.ways() == ScrollWays::Vertical;
        // The distance from the view's start edge to that of the row. Scrolled to 500, element 6
        // has 470 - 500 = -30 and must be shown; element 5 has -124 and is passed over. Upright,
        // distances are taken down from 400, because y grows upward.
        float start = upright ? -view.scrolled().y : -view.scrolled().x;
        for (const int element : order) {
            if (start > -91 && start < 400) {
                const Row* row = showing(element);
                if (!row || std::abs((upright ? 400 - row->worldBox().top() : row->worldBox().x) - start) > 1)
                    return element;
            }
            start += 94;
        }
        return 0;
    }
    /// Lets time pass, and looks after each step.
    void watch(double seconds, const std::vector<int>& order)
    {
        for (int left = static_cast<int>(seconds / step); left > 0; --left) {
            // A look at the end alone would miss a blank that lasts for one step.
            engine.step(step);
            REQUIRE(firstBlank(order) == 0);
        }
    }
};

} // namespace

TEST_CASE_FIXTURE(ListFixture, "1,000 rows take six nodes and never show a blank, however they are moved")
{
    const std::vector<int> all = numbers(1000);
    for (const ScrollWays way : {ScrollWays::Vertical, ScrollWays::Horizontal}) {
        CAPTURE(way);
        // Counted anew for each direction, so that the six below belong to one list.
        made.clear();
        const auto list = LayoutFormat::autoScroll(
            {.scroll = view, .scroll_dir = way, .item_height = 91, .item_width = 91}, all, getItem);
        CHECK(firstBlank(all) == 0);

        list->moveToItem(900);
        watch(0.3, all);
        REQUIRE(showing(900));
        // The list scrolls to 900 * 94 - 45.5 - 200 = 84354.5, and the row's centre lies at 899 *
        // 94 + 45.5 = 84551.5. That is 197 from the start edge: x sideways, and y = 400 - 197 =
        // 203 upright.
        CHECK(showing(900)->worldBox().center().distance(way == ScrollWays::Vertical ? Point{45.5f, 203}
                                                                                     : Point{197, 200}) < 1);
        // The diagonal serves both directions: its way down pulls an upright list toward the
        // start, its way right a sideways one.
        drag({50, 350}, {350, 50}, 0.07); // a fling toward the start
        watch(4, all);
        CHECK(view.scrolled().x + view.scrolled().y < 890 * 94);
        list->moveToItem(1000);
        watch(0.3, all);
        drag({350, 50}, {50, 350}, 0.07); // against the end
        watch(2, all);
        CHECK(showing(1000));
        list->moveToItem(4);
        watch(0.3, all);
        CHECK(made.size() == 6);

        const std::vector<int> fewer = numbers(997, 4);
        list->moveToItem(900);
        watch(0.1, all);
        // New elements in the middle of a jump must end the jump: the list returns to its start
        // and is still there 0.3 s later.
        list->itemChangeRefreshItem(fewer); // on the way
        watch(0.3, fewer);
        CHECK(view.scrolled() == Point{});
    }
}

TEST_CASE_FIXTURE(ListFixture, "margins, gap and lift place the rows")
{
    AutoScrollParams params{.scroll = view,
                            .item_height = 91,
                            .item_width = 91,
                            .spacingXY = 6,
                            .sidePadingT = 8,
                            .add_height = 30,
                            .offsetY = -40};
    // 1820 for rows, 114 for gaps, 8 of margin and 30 of added height, less the view: 1572. The
    // shift by offsetY does not count toward it.
    constexpr float range = 20 * 91 + 19 * 6 + 8 + 30 - 400;
    LayoutFormat::autoScroll(params, numbers(20), getItem);
    CHECK(view.furthest() == Point{0, range});
    CHECK(showing(2)->worldBox() == Rect{0, 400 - 8 - 97 - 40 - 91, 91, 91});

    params.scroll_dir = ScrollWays::Horizontal;
    LayoutFormat::autoScroll(params, numbers(20), getItem);
    CHECK(view.furthest() == Point{range, 0});
    // Sideways the margin lies before the first row, so x is 105. Across the list the rows are
    // centred and then lowered by 40, which makes y 114.5.
    CHECK(showing(2)->worldBox() == Rect{8 + 97, 200 - 40 - 45.5f, 91, 91});
    view.scrollTo({range, 0}); // although nobody keeps the list
    CHECK(showing(20));
}

TEST_CASE_FIXTURE(ListFixture, "the player's own entry is pinned while no row shows it")
{
    Node& pinned = scene().add(create<Node>());
    const auto list = LayoutFormat::autoScroll({.scroll = view, .item_height = 91, .myItem = pinned},
                                               numbers(1000), getItem);
    CHECK(pinned.visible());
    for (int row = me - 8; row < me + 8; ++row) {
        // Place row + 1 has its last 11 units in view and place row + 6 its first 10. Entry 500 is
        // therefore shown while `row` runs from 494 to 499, and pinned for the others.
        view.scrollTo({0, 94.0f * static_cast<float>(row) + 80}); // six rows in use
        CHECK(pinned.visible() == !showing(me));
        view.scrollTo({}); // five
        CHECK(pinned.visible());
    }
    list->itemChangeRefreshItem({me});
    CHECK(!pinned.visible());
    list->itemChangeRefreshItem({});
    CHECK(pinned.visible());
    CHECK(!showing(me));
}

TEST_CASE_FIXTURE(ListFixture, "new data fills the rows where they stand, as far as it reaches")
{
    const auto list = LayoutFormat::autoScroll({.scroll = view, .item_height = 91}, numbers(20), getItem);
    CHECK(!list->getIsSlide());
    view.scrollTo({0, 500});
    CHECK(list->getIsSlide());
    list->setIsSlide(false);

    list->dataChangeRefreshItem(numbers(20, 101));
    CHECK(firstBlank(numbers(20, 101)) == 0);
    // At 500 the places 6 to 10 are in view. Seven elements reach place 7, which now shows 207,
    // while place 8 keeps 108 from the fill before.
    list->dataChangeRefreshItem(numbers(7, 201));
    CHECK(showing(207));
    CHECK(showing(108));
    CHECK(view.scrolled().y == 500);
    CHECK(!list->getIsSlide());
    view.scrollTo(view.furthest()); // where there are no elements
}

TEST_CASE_FIXTURE(ListFixture,
                  "moving to a row hands the guide's task on; only sideways it leads to the start")
{
    // `scrolled` is 94 * index - 45.5 - 200, held within the range: 694.5 for index 10, and for
    // index 20 1634.5 cut to 1477. Index 2 gives -57.5, which leaves an upright list at 300 but
    // takes a sideways one to 0; there row 4 still has the old task right after the call.
    const struct {
        const char* name;
        ScrollWays way;
        int count, index;
        float scrolled;
        int64_t taskAtOnce;
    } cases[] = {
        {"a row in the middle", ScrollWays::Vertical, 20, 10, 694.5f, 7},
        {"the last row", ScrollWays::Vertical, 20, 20, 1477, 7},
        {"a row at the top", ScrollWays::Vertical, 20, 2, 300, 7},
        {"a row at the left end", ScrollWays::Horizontal, 20, 2, 0, 3},
        {"a list that fits", ScrollWays::Vertical, 4, 4, 0, 7},
    };
    for (const auto& one : cases) {
        CAPTURE(one.name);
        const auto list = LayoutFormat::autoScroll(
            {.scroll = view, .scroll_dir = one.way, .item_height = 91, .item_width = 91, .taskId = 3},
            numbers(one.count), getItem);
        view.scrollTo({300, 300});
        list->moveToItem(one.index, 7);
        // Element 4 spans 282 to 373, so it is in view at 300 as well as in the list that fits.
        CHECK(showing(4)->task == one.taskAtOnce);
        wait(0.2);
        CHECK(view.scrolled().x + view.scrolled().y == Approx(one.scrolled));
        if (const Row* row = showing(one.index))
            CHECK(row->task == 7);
    }
}

TEST_CASE_FIXTURE(ListFixture, "a growing list begins with a screenful of its last elements")
{
    view.setSize(400, 430);
    const auto list = LayoutFormat::autoAddScroll({.scroll = view, .item_height = 85}, numbers(20), getItem);
    // Rows begin 88 apart, so six cover the 430 wherever it stands, and one more is made: 20 down
    // to 14. Scrolled by 1, lround(1326 / 88) = 15 rows count as below; 20 - 15 + 4 = 9 are
    // needed, down to 12.
    REQUIRE(made.size() == 7);
    CHECK(made.back()->element == 14);
    CHECK(list->getTopItem()->itemID == 20);
    view.scrollTo({0, 1});
    CHECK(made.back()->element == 12);
}

TEST_CASE_FIXTURE(ListFixture, "a growing list shows no blank and no element twice, while rows go")
{
    std::vector<int> order = numbers(1000);
    const auto list = LayoutFormat::autoAddScroll({.scroll = view, .item_height = 91}, order, getItem);
    std::reverse(order.begin(), order.end());
    const auto drop = [&](Ref<ListRow> row) {
        // The elements are 1 to 1000 in order, so itemID and element are the same number.
        std::erase(order, row->itemID);
        list->onReduceItem(row);
        REQUIRE(firstBlank(order) == 0);
    };

    drop(list->rows().back()); // the lowest of those that are made
    for (int i = 0; i < 20; ++i)
        drop(list->getTopItem());
    CHECK(list->getTopItem()->itemID == order.front());
    drag({200, 50}, {200, 350}, 0.07);
    watch(0.5, order);
    drop(list->rows().at(15)); // in the middle of the fling
    watch(3, order);
    CHECK(made.size() < 100);

    view.scrollTo(view.furthest(), 0.2);
    watch(0.3, order);
    // Each element got one row. `made` does not shrink, so the rows dropped on the way are counted
    // too.
    CHECK(made.size() == 1000);
    CHECK(!showing(order.front()));
    for (int i = 0; i < 10; ++i)
        drop(list->rows().back());
    // The list got shorter while it stood at its end, so it has to move along for the last row to
    // touch the lower edge again.
    CHECK(showing(order.back())->worldBox().y == Approx(0));
}

TEST_CASE_FIXTURE(ListFixture, "after a row its neighbour is chosen: the one below, else the one above")
{
    const auto list = LayoutFormat::autoAddScroll({.scroll = view, .item_height = 91}, numbers(3), getItem);
    // From the top the rows are 3, 2, 1. After 2 goes the one below is 1; after 1 nothing is
    // below, so it is 3.
    list->onReduceItem(showing(2));
    CHECK(list->getNextTarget()->itemID == 1);
    list->onReduceItem(showing(1));
    CHECK(list->getNextTarget()->itemID == 3);
    list->onReduceItem(showing(3));
    CHECK(!list->getNextTarget());
    CHECK(!list->getTopItem());
}
