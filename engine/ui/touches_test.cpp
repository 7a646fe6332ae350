/*
 * Checks which node gets a touch when buttons and scrolling views overlap or lie within each
 * other. A table pairs a small scene and its touches with the notes expected from them, in order:
 * "a+" when a press reaches button "a", "a-" when it is released there, "a!" when the button loses
 * the touch, and a view's name when it begins to scroll. The cases run one after another in the
 * same scene, which is emptied in between.
 */
#include "engine/ui/zoom_view.h"

#include "tests/scroll_fixture.h"

using namespace qv;

namespace
{

/// Buttons "a" and "b", whose notes are those of the fixture; views that scroll write "LIST" or the like when
/// they begin to.
struct Arrangements : ScrollFixture {
    // The callback keeps the name as a bare pointer, so pass a literal or something else that
    // outlives the view.
    template <class View>
    View& addView(Node& parent, const char* name, Size size, Size content)
    {
        View& view = parent.add(create<View>());
        view.setAnchor(0, 0);
        view.setSize(size);
        view.setContentSize(content);
        view.onScroll([this, name](ScrollNotice notice) {
            if (notice == ScrollNotice::Began)
                notes += std::string(name) + " ";
        });
        return view;
    }
    /// A strip that goes sideways, in a list that goes up and down; "a" lies in the strip.
    void listInList()
    {
        ScrollView& list = addView<ScrollView>(scene(), "LIST", {300, 300}, {300, 900});
        ScrollView& strip = addView<ScrollView>(list.content(), "STRIP", {300, 100}, {900, 100});
        strip.setWays(ScrollWays::Horizontal);
        // The list shows the top 300 of its 900, so 700 in the content is 100 on the screen and a
        // touch at y 150 meets the strip.
        strip.setPosition(0, 700);
        // With 100 scrolled, the button at 200 begins at x 100 on the screen, under the same touch
        // at x 150.
        strip.scrollTo({100, 0});
        addNoting(strip.content(), 'a', {200, 0});
    }
    ZoomView& map()
    {
        ZoomView& map = addView<ZoomView>(scene(), "MAP", {300, 300}, {900, 900});
        addNoting(map.content(), 'a', {0, 600});
        addNoting(map.content(), 'b', {200, 600});
        return map;
    }
    void tap(Point at)
    {
        theInput().press(0, at);
        theInput().release(0, at);
    }
};

} // namespace

TEST_CASE_FIXTURE(Arrangements, "who hears of a touch, in which order")
{
    // The scene is built when act is called in the loop below, not while the table is made.
    struct Case {
        const char* name;
        std::function<void()> act;
        const char* calls;
    };
    const Case cases[] = {
        {"an overlay keeps it from what lies behind",
         [&] {
             addNoting(scene(), 'a');
             addNoting(scene(), 'b');
             tap({50, 50});
         },
         "b+ b- "},
        {"a list in a list goes sideways",
         [&] {
             listInList();
             // 50 sideways against 10 down: the larger part decides that the strip moves and not
             // the list.
             drag({150, 150}, {100, 140}, 0.1);
         },
         "a+ STRIP a! "},
        {"the list around it goes up and down",
         [&] {
             listInList();
             drag({150, 150}, {140, 200}, 0.1);
         },
         "a+ LIST a! "},
        {"a list at its end lets the one around it go on",
         [&] {
             ScrollView& outer = addView<ScrollView>(scene(), "OUTER", {300, 300}, {300, 900});
             ScrollView& inner = addView<ScrollView>(outer.content(), "INNER", {300, 300}, {300, 900});
             inner.setPosition(0, 600);
             // The inner list has nothing left below, so an upward drag can only move the outer
             // one, which is still at its top.
             inner.scrollToPercent({0, 100});
             drag({150, 50}, {150, 100}, 0.1);
         },
         "OUTER "},
        {"a button on a map is tapped",
         [&] {
             map();
             tap({50, 50});
         },
         "a+ a- "},
        {"and lost when the map is drawn",
         [&] {
             map();
             drag({50, 50}, {100, 50}, 0.1);
         },
         "a+ MAP a! "},
        {"two fingers press two buttons",
         [&] {
             addNoting(scene(), 'a');
             addNoting(scene(), 'b', {200, 0});
             theInput().press(0, {50, 50});
             theInput().press(1, {250, 50});
             theInput().release(0, {50, 50});
             theInput().release(1, {250, 50});
         },
         "a+ b+ a- b- "},
        {"on a map they spread it",
         [&] {
             map();
             theInput().press(0, {50, 50});
             // No finger moves in this case: with two of them down drawsAtOnce() is true, and the
             // map takes both touches from the buttons.
             theInput().press(1, {250, 50});
             theInput().release(0, {50, 50});
             theInput().release(1, {250, 50});
         },
         "a+ b+ MAP a! b! "},
        {"nothing below a hidden parent hears of it",
         [&] {
             addNoting(scene(), 'a');
             Node& parent = addNoting(scene(), 'b');
             addNoting(parent, 'c');
             parent.setVisible(false);
             tap({50, 50});
         },
         "a+ a- "},
        {"one that is removed under the finger hears no more",
         [&] {
             addNoting(scene(), 'a');
             Node& button = addNoting(scene(), 'b');
             theInput().press(0, {50, 50});
             // The button hears of its loss at once. The release that follows reaches nobody, not
             // even "a" behind it; only the new tap does.
             button.remove();
             theInput().release(0, {50, 50});
             tap({50, 50});
         },
         "b+ b! a+ a- "},
    };
    for (const Case& one : cases) {
        CAPTURE(one.name);
        // Drops what clearing away the last case may have written.
        notes.clear();
        one.act();
        CHECK(notes == one.calls);
        scene().removeChildren();
        engine.step(step);
    }
}
