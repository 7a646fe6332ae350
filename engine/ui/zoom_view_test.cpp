/*
 * Checks that a map keeps the right point of its content in place while it is pinched, turned by
 * the wheel or flown. The fixture shows 800 by 600 of a 4000 by 2000 map, centred at zoom 1; the
 * tests compare the content under a screen point before and after.
 */
#include "engine/ui/zoom_view.h"

#include "tests/scroll_fixture.h"

using namespace qv;

namespace
{

struct MapFixture : ScrollFixture {
    MapFixture()
    {
        map.setAnchor(0, 0);
        map.setContentSize({4000, 2000});
        map.setZoomLimits(0.5f, 1.5f);
        map.lookAt({2000, 1000});
    }
    Point under(Point screen) { return map.content().toLocal(screen); }
    /// Two fingers to the left and right of a point, which may go elsewhere.
    void pinch(Point from, float reach, Point to, float reachTo)
    {
        theInput().press(0, from - Point{reach, 0});
        theInput().press(1, from + Point{reach, 0});
        theInput().move(0, to - Point{reachTo, 0});
        theInput().move(1, to + Point{reachTo, 0});
    }
    void checkNear(Point a, Point b) { CHECK(a.distance(b) < 1); }

    // Initialized before the constructor's body runs, which already uses it.
    ZoomView& map = scene().add(create<ZoomView>(Size{800, 600}));
};

} // namespace

TEST_CASE_FIXTURE(MapFixture,
                  "what two fingers hold stays under them, and the limits give way only for a while")
{
    checkNear(under({400, 300}), {2000, 1000});
    const Point held = under({300, 200});
    // The spread grows from 200 to 260, hence 1.3, while the middle moves by 50 both ways.
    pinch({300, 200}, 100, {350, 250}, 130);
    CHECK(map.zoom() == doctest::Approx(1.3));
    checkNear(under({350, 250}), held);

    theInput().release(1, {480, 250}); // the other one draws on
    // The finger was at 220, 250 and moves by 100 both ways, so the held point goes from 350, 250
    // to 450, 350.
    theInput().move(0, {320, 350});
    checkNear(under({450, 350}), held);
    theInput().release(0, {320, 350});
    checkNear(under({450, 350}), held);

    pinch({300, 200}, 100, {300, 200}, 200);
    const Point middle = under({300, 200});
    // Doubling 1.3 asks for 2.6; resistance beyond 1.5 leaves about 1.82.
    CHECK(map.zoom() > 1.55f);
    CHECK(map.zoom() < 2);
    theInput().cancelAll();
    rest();
    CHECK(map.zoom() == 1.5f);
    checkNear(under({300, 200}), middle);

    map.setBounces(false);
    pinch({300, 200}, 100, {300, 200}, 200);
    CHECK(map.zoom() == 1.5f);
}

TEST_CASE_FIXTURE(MapFixture, "the wheel zooms where the pointer is")
{
    const Point pointed = under({700, 100});
    theInput().hover().pointAt({700, 100});
    theInput().hover().turnWheel({0, 1});
    theInput().hover().turnWheel({0, 1});
    rest();
    CHECK(map.zoom() == doctest::Approx(1.18 * 1.18));
    checkNear(under({700, 100}), pointed);
    theInput().hover().turnWheel({0, -20});
    rest();
    CHECK(map.zoom() == 0.5f);
    // At zoom 0.5 the map measures 2000 by 1000, less the view of 800 by 600.
    CHECK(map.furthest() == Point{1200, 400});
}

TEST_CASE_FIXTURE(MapFixture, "it flies to a place, and stops under a finger")
{
    noteNotices(map);
    // Far enough from the edges at zoom 0.8 for the point to reach the middle exactly.
    map.lookAt({3000, 500}, 0.8f, 0.5);
    wait(0.6);
    CHECK(notes == "began ended ");
    CHECK(map.zoom() == 0.8f);
    checkNear(under({400, 300}), {3000, 500});

    map.lookAt({0, 0}, 1, 0.5);
    wait(0.2);
    theInput().press(0, {400, 300});
    const Point caught = under({400, 300});
    wait(0.5);
    checkNear(under({400, 300}), caught);
    map.lookAt({0, 0});
    checkNear(under({0, 0}), {0, 0}); // the ends hold

    theInput().cancelAll();
    // 0.5 is a double and picks the overload that takes seconds; 0.5f would be a zoom.
    map.lookAt({3000, 500}, 0.5);
    wait(0.2);
    map.scrollTo({10, 20});
    // Longer than the rest of the flight, which would have moved the map on.
    wait(0.5);
    CHECK(map.scrolled() == Point{10, 20});
}
