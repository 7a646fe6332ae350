#include "engine/draw/clip.h"
#include "engine/draw/shapes.h"
#include "engine/draw/sketch.h"
#include "engine/draw/sprite.h"
#include "tests/drawing_fixture.h"

namespace qv
{

namespace
{

struct ShapeCase {
    std::string name;
    void (*build)(Scene&);
    std::vector<Spot> spots;
};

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
         sketch(scene).shape(Polygon({arrow.rbegin(), arrow.rend()}), blue);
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
         sketch(scene).box({10.5f, 10, 10, 10}, 0, white);
         sketch(scene).line({{30, 5.5f}, {50, 5.5f}}, 0.4f, white);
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
         sketch(scene).box({0, 0, 30, 30}, 10, green, 2, red);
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
         parent.setRotation(90); // the arrow points up
         clipped(parent, {20, 20}, {0, 0}).setShape(Polygon(arrow));
     },
     {{30, 30, red}, {23, 9, red}, {30, 10, black}, {20, 20, black}}},
    {"a clip in the shape of a picture, down to a threshold, with its own insets or others",
     [](Scene& scene) {
         Clip& clip = clipped(scene, {}, {0, 0});
         clip.setPicture("ring.png");
         clip.setSize(32, 32);
         Clip& wide = clipped(scene, {}, {30, 0});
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
    {"clips of any shape nest, also in a turned box; what follows is whole",
     [](Scene& scene) {
         Clip& outer = put(scene, create<Clip>(Size{20, 20}), {30, 0});
         outer.setRotation(-45); // stands on its lower left corner
         clipped(outer, {20, 20}, {5, 0}).setShape(Polygon(arrow));
         box(outer, blue, {18, 18, 4, 4});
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
    CHECK(clip.clips({1, 1}));
    CHECK_FALSE(clip.clips({10, 1}));
    CHECK(clip.clips({21, 10}));
    clip.setShape(Polygon(arrow));
    CHECK(clip.clips({5, 10}));
    CHECK_FALSE(clip.clips({15, 10}));
}

TEST_CASE_FIXTURE(Drawing, "a picture shows only where its pixels do")
{
    Sprite ring("ring.png");
    ring.setSize(32, 32);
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
        scene().removeChildren();
        row.build(scene());
        draw();
        checkSpots(row.spots);
    }
}

} // namespace qv
