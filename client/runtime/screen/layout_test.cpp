/*
 * Writes a small layout file and loads it in each of the ways that Layout offers. Its one child
 * sits at 100% of both sides, so the child's position tells the size that the layout was made for.
 */
#include "client/runtime/screen/layout.h"

#include "client/runtime/device/screen_fit.h"
#include "engine/store/files.h"
#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture,
                  "layouts are laid out for the screen, for a size, or for a basis that is scaled up")
{
    // The tag 5 is there to show that loading replaces it with -1.
    REQUIRE(theFiles().write("updates/99.0/layout/quorvale/corner.json",
                             R"({"tag": 5, "children": [{"name": "corner", "at": ["100%", "100%"]}]})"));
    theFiles().refresh();
    const auto corner = [](LoadedLayout layout) { return layout.child("corner").position(); };
    CHECK(corner(Layout::loadScene("layout/quorvale/corner.layout")) == Point{1280, 720});
    CHECK(corner(Layout::loadLayer("corner", {800, 600})) == Point{800, 600});
    CHECK(Layout::loadNode("corner").root().tag() == -1);
    CHECK_THROWS(Layout::loadNode("nowhere"));

    // Each frame with its basis: 1024 x 768 has the scale 768 / 720, and 1024 divided by that is
    // 960. For 1080 x 720 the scale stays 1, so the basis is the frame itself.
    const std::pair<Size, Size> bases[] = {{{1280, 720}, {1280, 720}},
                                           {{1024, 768}, {960, 720}},
                                           {{1920, 720}, {1280, 480}},
                                           {{1080, 720}, {1080, 720}}};
    for (const auto& [frame, basis] : bases) {
        CAPTURE(frame.width);
        theStage().setFrameSize(frame);
        fitScreen();
        LoadedLayout layout = Layout::loadLayerAuto("corner");
        CHECK(layout.root().width() == doctest::Approx(basis.width));
        CHECK(layout.root().height() == doctest::Approx(basis.height));
        // Once scaled, the corner must lie on the screen's right edge.
        CHECK(layout.child("corner").toWorld({}).x == doctest::Approx(theStage().size().width));
    }
}
