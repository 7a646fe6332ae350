/*
 * Checks the measured width against reports of several platforms, then the edges of a node after
 * each adaptation, then the scale for tablets. The tests write to the recording host or the stage
 * first and call GlobalCheckLiuHai() after it, because the width is stored and does not follow a
 * later report.
 */
#include "client/runtime/device/cutout.h"

#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "how wide the display's cut-out is")
{
    // 1080 pixels for 720 units make 1.5 pixels a unit, hence the divisions by 1.5 below. The
    // shape, 2.17, is also what gives the windows case its 50 pixels.
    theStage().setFrameSize({2340, 1080}); // 720 units high
    auto& phone = static_cast<RecordingHost&>(theHost());
    const struct {
        const char* platform;
        Value report; // pixels of the device
        float width;  // design units
    } cases[] = {
        {"android", {}, 0},
        {"android", Value::map({{"left", 0}, {"right", 88}}), 88 / 1.5f},
        {"ios", Value::map({{"left", 44}, {"right", 88}}), 44 / 1.5f},
        {"windows", {}, 50 / 1.5f},
    };
    for (const auto& each : cases) {
        phone.platformName = each.platform;
        phone.cutoutReport = each.report;
        GlobalCheckLiuHai();
        CHECK(GlobalLiuHaiW() == doctest::Approx(each.width));
    }
}

TEST_CASE_FIXTURE(ProcessFixture, "nodes make room for the cut-out")
{
    const struct {
        const char* name;
        void (*adapt)(NodeRef);
        float left, right; // 100 and 300 before, with the anchor at 150
    } cases[] = {
        {"move", [](NodeRef n) { GlobalLiuHaiMove(n); }, 140, 340},
        {"move back", [](NodeRef n) { GlobalLiuHaiMove(n, true); }, 60, 260},
        {"grow around the anchor", [](NodeRef n) { GlobalLiuHaiChangeSize2(n); }, 90, 330},
        {"shrink around the anchor", [](NodeRef n) { GlobalLiuHaiChangeSize2(n, true); }, 110, 270},
        {"grow, left edge stays", [](NodeRef n) { GlobalLiuHaiChangeSize(n); }, 100, 340},
        {"shrink, right edge stays", [](NodeRef n) { GlobalLiuHaiChangeSize(n, true, true); }, 140, 300},
        {"grow and move", [](NodeRef n) { GlobalLiuHaiChangeSizeAndMove(n); }, 140, 380},
        {"shrink and move back", [](NodeRef n) { GlobalLiuHaiChangeSizeAndMove(n, true, true); }, 100, 260},
        {"reach under it",
         [](NodeRef n) {
             // reachUnderCutout() takes a reference, so the empty node of the loop has to be
             // caught here.
             if (n)
                 reachUnderCutout(*n);
         },
         60, 340},
    };
    // With 0 each adaptation must leave the box at 100 to 300; with 40 the edges of the table
    // hold.
    for (const int cutout : {0, 40}) {
        static_cast<RecordingHost&>(theHost()).cutoutReport = Value::map({{"left", cutout}, {"right", 0}});
        GlobalCheckLiuHai();
        for (const auto& each : cases) {
            CAPTURE(each.name);
            // Left edge: 150 - 0.25 * 200 = 100. Growing by 40 around the anchor therefore adds 10
            // on the left and 30 on the right.
            Node node;
            node.setSize(200, 50);
            node.setAnchor(0.25f, 0);
            node.setPosition(150, 0);
            each.adapt(node);
            // An empty node has to be accepted without a crash.
            each.adapt({});
            CHECK(node.box() ==
                  (cutout ? Rect{each.left, 0, each.right - each.left, 50} : Rect{100, 0, 200, 50}));
        }
    }
}

TEST_CASE_FIXTURE(ProcessFixture, "a node grows as far as its reference has room, and never shrinks")
{
    // The stage is 1280 by 720. For 640 by 480 the factors are 2 and 1.5, and the smaller one
    // wins; 2000 is wider than the stage, so its factor of 1 holds the height back too.
    const std::pair<Size, float> cases[] = {
        {{640, 480}, 1.5f}, {{1024, 360}, 1.25f}, {{2000, 360}, 1}, {{2000, 2000}, 1}, {{0, 0}, 1}};
    for (const auto& [size, scale] : cases) {
        Node node, reference;
        reference.setSize(size);
        GlobalAutoAdaptTablet(node, reference);
        CHECK(node.scale() == scale);
    }
}
