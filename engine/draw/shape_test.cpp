/*
 * Checks shapes, clips, gauges and number labels by the pixels they leave. Each row of a table
 * builds a scene and lists spots with the colours expected there; one loop at the end empties the
 * scene, builds the row, draws and compares. Two smaller tests ask clips and sprites about single
 * points without drawing. Coordinates grow to the right and upwards, and a spot names its pixel by
 * the lower left corner, so pixel 10 reaches from 10 to 11.
 */
#include "engine/draw/clip.h"
#include "engine/draw/gauge.h"
#include "engine/draw/shapes.h"
#include "engine/draw/sketch.h"
#include "engine/draw/sprite.h"
#include "engine/layout/loaded_layout.h"
#include "engine/text/number_label.h"
#include "tests/drawing_fixture.h"

#include <tuple>

namespace qv
{

namespace
{

struct ShapeCase {
    std::string name;
    // A plain function pointer, so the lambdas can capture nothing; outlines that rows share have
    // to stand outside them.
    void (*build)(Scene&);
    std::vector<Spot> spots;
};

// Each call adds another node at the parent's origin, so the coordinates drawn in it are those of
// the parent.
Sketch& sketch(Node& parent) { return put(parent, create<Sketch>(), {0, 0}); }

/// A clip with a red box that fills the screen.
Clip& clipped(Node& parent, Size size, Point lowerLeft)
{
    Clip& clip = put(parent, create<Clip>(size), lowerLeft);
    box(clip, red, {-100, -100, 200, 200});
    return clip;
}

/// Two squares that share a corner, the upper one with a hole.
const std::vector<Outline> squares{{{0, 0}, {10, 0}, {10, 10}, {0, 10}},
                                   {{10, 10}, {30, 10}, {30, 30}, {10, 30}},
                                   {{16, 16}, {16, 24}, {24, 24}, {24, 16}}};

/// An arrow that points to the right, 20 wide and high, with a notch of 10 from the left.
const std::vector<Point> arrow{{0, 0}, {20, 10}, {0, 20}, {10, 10}};

const ShapeCase shapeCases[] = {
    {"a concave shape, whichever way round",
     [](Scene& scene) {
         sketch(scene).shape(Polygon(arrow), red);
         // The same points from the back run clockwise instead of anticlockwise; the notch has to
         // stay empty either way.
         sketch(scene).shape(Polygon({arrow.rbegin(), arrow.rend()}), blue);
         // The second child is the blue sketch. Moved by 30, its notch is checked at {35, 10},
         // where the red one has {5, 10}.
         scene.children()[1]->setPosition(30, 0);
     },
     {{3, 2, red},
      {17, 9, red},
      {3, 17, red},
      {5, 10, black},
      {1, 6, black},
      {43, 10, blue},
      {35, 10, black}}},
    {"a shape of several pieces and with holes",
     [](Scene& scene) { sketch(scene).shape(Polygon::of(squares), red); },
     {{5, 5, red},
      {15, 5, black},
      {5, 15, black},
      {12, 12, red},
      {12, 28, red},
      {28, 12, red},
      {28, 28, red},
      {20, 14, red},
      {14, 20, red},
      {20, 20, black},
      {17, 22, black}}},
    {"edges are smooth, a pixel wide",
     [](Scene& scene) {
         // From 10.5 to 20.5 the box covers half of the pixels 10 and 20, hence 128. From bottom
         // to top it lies on whole pixels and ends sharply.
         sketch(scene).box({10.5f, 10, 10, 10}, 0, white);
         // Thinner than a pixel, a line gets fainter instead of vanishing: 0.4 * 255 = 102.
         sketch(scene).line({{30, 5.5f}, {50, 5.5f}}, 0.4f, white);
         // A width of 3 around 20.5 fills 19 to 22, which is the pixels 19, 20 and 21. The ends
         // are cut off at 30 and 50, with no caps beyond them.
         sketch(scene).line({{30, 20.5f}, {50, 20.5f}}, 3, red);
     },
     {{9, 15, black},
      {10, 15, {128, 128, 128}},
      {11, 15, white},
      {19, 15, white},
      {20, 15, {128, 128, 128}},
      {15, 9, black},
      {15, 10, white},
      {15, 19, white},
      {15, 20, black},
      {40, 5, {102, 102, 102}},
      {40, 4, black},
      {40, 18, black},
      {40, 19, red},
      {40, 21, red},
      {40, 22, black},
      {29, 20, black},
      {30, 20, red},
      {49, 20, red},
      {50, 20, black}}},
    {"borders lie within a box and along a shape; corners are round",
     [](Scene& scene) {
         // The corner's circle has its middle at {10, 10}. The centre of pixel {1, 1} is 12 away
         // from it, outside the radius of 10; that of {3, 3} is 9.2 away, between 8 and 10, and so
         // in the border.
         sketch(scene).box({0, 0, 30, 30}, 10, green, 2, red);
         // Here the border straddles the side at 40, from 38 to 42. Its corners are pointed: the
         // centre of {56, 26} is 2.1 from the corner at {55, 25}, more than half the width, and
         // still blue.
         sketch(scene).shape(Polygon({{40, 10}, {55, 10}, {55, 25}, {40, 25}}), green, 4, blue);
     },
     {{1, 1, black},
      {3, 3, red},
      {15, 0, red},
      {15, 1, red},
      {15, 2, green},
      {28, 15, red},
      {27, 15, green},
      {37, 15, black},
      {38, 9, blue},
      {41, 15, blue},
      {42, 15, green},
      {56, 26, blue}}},
    {"a clip has round corners",
     [](Scene& scene) {
         clipped(scene, {30, 30}, {10, 5}).setRadius(10);
     },
     {{9, 20, black},
      {10, 20, red},
      {39, 20, red},
      {40, 20, black},
      {11, 6, black},
      {13, 8, red},
      {25, 5, red}}},
    {"a clip of any shape, turned, scaled and mirrored with its parent",
     [](Scene& scene) {
         Node& parent = put(scene, create<Node>(), {20, 0});
         parent.setScale(-2, 1);
         // Positive angles turn clockwise. With the mirrored, doubled x a point {x, y} of the
         // arrow lands at {20 + y, 2 * x}: the tip at {30, 40}, the notch at {30, 20}. So {30, 30}
         // is red and {30, 10} black.
         parent.setRotation(90); // the arrow points up
         clipped(parent, {20, 20}, {0, 0}).setShape(Polygon(arrow));
     },
     {{30, 30, red}, {23, 9, red}, {30, 10, black}, {20, 20, black}}},
    {"a clip in the shape of a picture, down to a threshold, with its own insets or others",
     [](Scene& scene) {
         // Only the shape comes from the picture; the red is that of the box inside. The size is
         // set after the picture, which is stretched to it.
         Clip& clip = clipped(scene, {}, {0, 0});
         clip.setPicture("ring.png");
         clip.setSize(32, 32);
         Clip& wide = clipped(scene, {}, {30, 0});
         // With a threshold of 0.5 the faint rim no longer counts: {58, 15} is black, while the
         // first clip still shows {29, 16}.
         wide.setPicture("ring.png", 0.5f, Insets{2, 2, 2, 2});
         wide.setSize(30, 30);
     },
     {{2, 16, black},
      {5, 16, red},
      {10, 16, red},
      {14, 16, black},
      {16, 18, black},
      {16, 10, red},
      {16, 25, red},
      {16, 30, black},
      {29, 16, red}, // faint
      {33, 15, red},
      {45, 15, black},
      {57, 15, red},
      {58, 15, black}}},
    {"a share of a picture round its middle, from any start, either way round",
     [](Scene& scene) {
         for (const auto& [x, way, start] : {std::tuple{0.0f, Gauge::Way::Clockwise, 0.0f},
                                             {20.0f, Gauge::Way::Anticlockwise, 0.0f},
                                             {40.0f, Gauge::Way::Clockwise, 90.0f}}) {
             Gauge& gauge = put(scene, create<Gauge>("frame.png", way), {x, 0});
             gauge.setSize(20, 20);
             gauge.setStart(start);
             // 37.5 percent are 135 degrees, counted from the top. Clockwise, {18, 4} at about 123
             // degrees is in and {14, 1} at about 152 is out. A start of 90 moves the share to 90
             // up to 225 degrees, so {58, 11}, just before it, stays black.
             gauge.setPercent(37.5f); // to the middle of the second quarter
         }
     },
     {{11, 18, red},
      {18, 11, red},
      {18, 4, red},
      {14, 1, black},
      {8, 18, black},
      {28, 18, red},
      {21, 4, red},
      {25, 1, black},
      {31, 18, black},
      {58, 8, red},
      {44, 1, red},
      {41, 4, black},
      {58, 11, black}}},
    {"a share of a picture from one side",
     [](Scene& scene) {
         // A way names where the gauge grows to, so Right starts at the left side. The flag is 8
         // wide and high and 25 percent of it are 2: Left shows 16 to 18 of the gauge at 10, Down
         // the rows 6 and 7.
         constexpr Gauge::Way ways[] = {Gauge::Way::Right, Gauge::Way::Left, Gauge::Way::Up,
                                        Gauge::Way::Down};
         for (int i = 0; i < 4; ++i)
             put(scene, create<Gauge>("flag.png", ways[i]), {static_cast<float>(10 * i), 0}).setPercent(25);
         // The two ends of the range: nothing at all, and the whole picture up to its last pixel
         // at {57, 7}.
         put(scene, create<Gauge>("flag.png"), {40, 0}).setPercent(0);
         put(scene, create<Gauge>("flag.png"), {50, 0}).setPercent(100);
     },
     {{1, 2, white},
      {2, 2, black},
      {15, 2, black},
      {16, 2, white},
      {22, 1, white},
      {22, 2, black},
      {32, 5, black},
      {32, 6, blue},
      {44, 2, black},
      {50, 0, white},
      {57, 7, blue}}},
    {"numbers made of pictures, whose signs may overlap",
     [](Scene& scene) {
         put(scene, create<NumberLabel>("fonts/test.fnt", "-1"), {0, 0});
     },
     {{1, 1, white}, {5, 1, white}, {6, 1, red}, {9, 4, green}, {13, 4, red}, {14, 4, black}}},
    {"all of them in a layout",
     [](Scene& scene) {
         // The numbers work as in the rows above: half of the gauge's 8 rows are 4, from 20 to 24,
         // so {2, 22} shows and {2, 25} does not.
         buildLayout(*parseJson(R"({"children": [
             {"kind": "box", "anchor": [0, 0], "size": [20, 20], "radius": 8, "color": "#ff0000", "border": 2,
              "borderColor": "#0000ff"},
             {"kind": "polygon", "at": [20, 0], "points": [[0, 0], [10, 0], [0, 10]], "color": "#00ff00"},
             {"kind": "line", "at": [30, 0], "points": [[0, 1], [10, 1]], "width": 2, "color": "#00ff00"},
             {"kind": "clip", "at": [40, 0], "anchor": [0, 0], "points": [[0, 0], [20, 0], [0, 20]],
              "children": [{"kind": "picture", "picture": "frame.png", "insets": 0, "anchor": [0, 0],
                            "size": [16, 16]}]},
             {"kind": "gauge", "at": [0, 20], "anchor": [0, 0], "picture": "flag.png", "way": "up", "percent": 50},
             {"kind": "number", "at": [20, 20], "anchor": [0, 0], "font": "fonts/test.fnt", "text": "1"}]})"),
                     "test", {60, 40})
             ->addTo(scene);
     },
     {{1, 1, black},
      {10, 0, blue},
      {10, 10, red},
      {22, 2, green},
      {28, 8, black},
      {35, 1, green},
      {35, 2, black},
      {42, 3, red}, // the corner is 4 wide when all is stretched
      {46, 6, green},
      {54, 12, black},
      {2, 22, white},
      {2, 25, black},
      {21, 21, red},
      {24, 24, green}}},
    {"clips of any shape nest, also in a turned box; what follows is whole",
     [](Scene& scene) {
         Clip& outer = put(scene, create<Clip>(Size{20, 20}), {30, 0});
         outer.setRotation(-45); // stands on its lower left corner
         // The inner clip reaches to 25 along the outer one, which ends at 20, so the arrow loses
         // its tip.
         clipped(outer, {20, 20}, {5, 0}).setShape(Polygon(arrow));
         // Added after the inner clip and beside it, this box is cut by the outer one alone, at 20
         // of its 22.
         box(outer, blue, {18, 18, 4, 4});
         // Outside both clips: it would be missing here if one of them were still in force.
         box(scene, green, {0, 0, 4, 4});
     },
     {{35, 19, red},
      {38, 22, black}, // in the arrow, but not in the box
      {28, 12, black},
      {34, 9, red},
      {30, 26, blue},
      {30, 29, black},
      {3, 3, green}}},
};

} // namespace

TEST_CASE("touches do not reach what a clip hides")
{
    Clip clip({20, 20}, 8);
    // clips() answers true for what is cut away. {1, 1} lies 9.9 from the corner's middle at {8,
    // 8}, beyond the radius of 8.
    CHECK(clip.clips({1, 1}));
    CHECK_FALSE(clip.clips({10, 1}));
    CHECK(clip.clips({21, 10}));
    clip.setShape(Polygon(arrow));
    // In the notch of the arrow, though well within the rectangle of the clip.
    CHECK(clip.clips({5, 10}));
    CHECK_FALSE(clip.clips({15, 10}));
}

TEST_CASE_FIXTURE(Drawing, "a picture shows only where its pixels do")
{
    Sprite ring("ring.png");
    ring.setSize(32, 32);
    // The points are in the node's stretched size of 32. Its far edge at 32 still belongs to it;
    // 33 does not.
    for (const Point shown : {Point{4, 4}, {10, 16}, {27, 27}, {31, 16}, {32, 16}})
        CHECK(ring.showsAt(shown));
    for (const Point clear : {Point{3, 16}, {16, 16}, {16, 28.5f}, {-1, 16}, {33, 16}})
        CHECK_FALSE(ring.showsAt(clear));
    Sprite trimmed("trimmed.png");
    CHECK(trimmed.showsAt({13, 1}));
    CHECK_FALSE(trimmed.showsAt({11, 1}));
}

TEST_CASE_FIXTURE(Drawing, "shapes are drawn where they should")
{
    for (const ShapeCase& row : shapeCases) {
        CAPTURE(row.name);
        // What the row before has built would otherwise show among the spots of this one.
        scene().removeChildren();
        row.build(scene());
        draw();
        checkSpots(row.spots);
    }
}

} // namespace qv
