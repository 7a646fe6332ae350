/*
 * Checks drawing from end to end: scenes are built from small nodes, drawn, and compared with the
 * colours expected at single pixels. The table drawCases holds the scenes that need no more than
 * that, and one test runs them in turn on the same scene. The other tests go through steps of
 * their own, about nodes that fail, sheets that are loaded, shared and let go, and art that is
 * missing or broken. They compare the number of textures with the number before, and take the
 * logged errors after each stage, so that the next stage counts only its own.
 */
#include "engine/draw/canvas.h"
#include "engine/draw/clip.h"
#include "engine/draw/screen.h"
#include "engine/draw/shapes.h"
#include "engine/draw/sketch.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"
#include "tests/drawing_fixture.h"

#include <functional>

namespace qv
{

namespace
{

Sprite& sprite(Node& parent, std::string_view picture, Point lowerLeft)
{
    return put(parent, create<Sprite>(picture), lowerLeft);
}

/// Draws with a function.
class Painted : public Node
{
public:
    explicit Painted(std::function<void(Canvas&)> paint) : paint_(std::move(paint)) {}
    void draw(Canvas& canvas) override { paint_(canvas); }

private:
    std::function<void(Canvas&)> paint_;
};

// One row of the table. `build` is a plain function pointer, so its lambda can capture nothing and
// has to get what it needs from the scene.
struct DrawCase {
    std::string name;
    void (*build)(Scene&);
    std::vector<Spot> spots;
};

const DrawCase drawCases[] = {
    {"children stand in their parent's coordinates, turned and scaled with it",
     [](Scene& scene) {
         // A local point (x, y) lands at (30 + 2y, 20 - 2x). The box from (0, 2) to (3, 7) so
         // covers 34 to 44 across and 14 to 20 up, and the spots lie just inside and just outside
         // these edges.
         Node& parent = put(scene, create<Node>(), {30, 20});
         parent.setRotation(90); // clockwise: up becomes right
         parent.setScale(2);
         box(parent, red, {0, 2, 3, 5});
     },
     {{34, 14, red}, {43, 19, red}, {33, 17, black}, {44, 17, black}, {38, 13, black}, {38, 20, black}}},
    {"tint and opacity go down the tree",
     [](Scene& scene) {
         // The tints multiply to pure blue, as only that channel is in both, and 102 of 255 leaves
         // 102 of it over black.
         Node& parent = put(scene, create<Node>(), {0, 0});
         parent.setColor({255, 0, 255});
         parent.setOpacity(102);
         box(parent, white, {0, 0, 10, 10}).setColor({0, 255, 255});
     },
     {{5, 5, {0, 0, 102}}}},
    {"lower z lies behind, negative z behind the parent itself",
     [](Scene& scene) {
         // White is added before blue but has the higher z, so at (5, 12), where both lie, z must
         // win over the order of adding.
         ColorBox& parent = box(scene, green, {0, 0, 20, 20});
         box(parent, red, {10, 0, 20, 20}, -1);
         box(parent, white, {0, 10, 10, 10}, 2);
         box(parent, blue, {0, 5, 10, 10}, 1);
     },
     {{15, 5, green}, {25, 5, red}, {5, 7, blue}, {5, 12, white}}},
    {"hidden and fully transparent branches",
     [](Scene& scene) {
         // parent() is the small box, which is the one hidden. Its child would fill the whole view
         // if it were still drawn.
         box(box(scene, red, {0, 0, 10, 10}), red, {0, 0, 60, 40}).parent()->setVisible(false);
         box(box(scene, red, {0, 0, 10, 10}), red, {0, 0, 60, 40}).parent()->setOpacity(0);
     },
     {{5, 5, black}, {30, 30, black}}},
    {"clips nest",
     [](Scene& scene) {
         // On the screen the outer clip spans 10 to 30 both ways, the inner one 20 to 40 across,
         // so red is left only from 20 to 30. Blue at (11, 26) shows that the inner clip has ended
         // for its sibling, and green at (1, 1) that none is left after the outer one.
         Clip& outer = put(scene, create<Clip>(Size{20, 20}), {10, 10});
         Clip& inner = put(outer, create<Clip>(Size{20, 20}), {10, 0});
         box(inner, red, {-30, -30, 90, 90});
         box(outer, blue, {-30, 15, 90, 90}, 1);
         box(scene, green, {0, 0, 5, 5});
     },
     {{21, 11, red},
      {29, 24, red},
      {19, 11, black},
      {31, 11, black},
      {11, 26, blue},
      {11, 31, black},
      {1, 1, green}}},
    {"light adds up",
     [](Scene& scene) {
         box(scene, blue, {0, 0, 10, 10});
         put(scene, create<Painted>([](Canvas& canvas) {
                 const auto flag = thePictures().get("frame.png");
                 // This corner of the frame is red. With an alpha of 102 it adds 102 to the red
                 // channel and leaves the blue below whole, where normal blending would dim it.
                 const Quad quad{{0, 0, 10, 10}, {0, 0, 2, 2}, {255, 255, 255, 102}};
                 canvas.quads(*flag->texture, {&quad, 1}, Blend::Add);
             }),
             {0, 0});
     },
     {{5, 5, {102, 0, 255}}}},
    {"a tree can be light",
     [](Scene& scene) {
         box(scene, blue, {0, 0, 20, 10});
         ColorBox& light = box(scene, red, {0, 0, 10, 10});
         // Set on the red box alone: the green child has to take it over from its parent to give
         // cyan on blue.
         light.data<Blend>() = Blend::Add;
         box(light, green, {10, 0, 10, 10});
     },
     {{5, 5, {255, 0, 255}}, {15, 5, {0, 255, 255}}}},
    {"a grey tree has no colours but those of its texts; what is grey alone leaves its children theirs",
     [](Scene& scene) {
         Sprite& tree = sprite(scene, "flag.png", {0, 0});
         tree.setGrey(Grey::Tree);
         // The red box turns into the same 77 as the flag, and its opacity makes that 77 * 102 /
         // 255 = 30.8, so 31.
         box(tree, red, {10, 0, 10, 10}).setOpacity(102);
         Label& text = put(tree, create<Label>(), {20, 0});
         // The box is no text itself, but being below a Label is enough to keep its green.
         box(text, green, {0, 0, 10, 10});
         Sprite& alone = sprite(scene, "flag.png", {40, 0});
         alone.setGrey(Grey::Alone);
         // The tint must leave no trace in the grey: the spot on this flag is the same 77 as on
         // the untinted one.
         alone.setColor(green);
         box(alone, green, {10, 0, 10, 10});
     },
     {{4, 6, {77, 77, 77}},
      {4, 1, white},
      {15, 5, {31, 31, 31}},
      {25, 5, green},
      {44, 6, {77, 77, 77}},
      {55, 5, green}}},
    {"boxes that fade from corner to corner",
     [](Scene& scene) {
         // Colours are taken at the middle of a pixel: the first lies 0.5 / 30 of the way to blue,
         // which is 4.25 of 255, so 4 blue and 251 red.
         box(scene, red, {30, 0, 30, 10}).setCorners({red, blue, blue, red});
     },
     {{29, 5, black}, {30, 5, {251, 0, 4}}, {59, 5, {4, 0, 251}}}},
    {"pictures stand upright, and where their trimmed border leaves them",
     [](Scene& scene) {
         // White lies below blue in the flag, so a picture upside down would swap the two spots.
         sprite(scene, "flag.png", {0, 0});
         sprite(scene, "trimmed.png", {10, 0});
         sprite(scene, "transparent.png", {40, 0});
     },
     {{4, 6, blue},
      {4, 1, white},
      {15, 1, black},
      {23, 1, white},
      {23, 7, blue},
      {26, 9, black},
      {44, 4, black}}},
    {"only the middle of a frame stretches; a small one keeps its ends",
     [](Scene& scene) {
         sprite(scene, "frame.png", {0, 0}).setSize(40, 20);
         // Narrower than the two red ends of 2 pixels each, so these share the room and no green
         // is left between them.
         sprite(scene, "frame.png", {50, 0}).setSize(2, 20);
     },
     {{1, 10, red},
      {2, 10, green},
      {37, 10, green},
      {38, 10, red},
      {20, 1, red},
      {20, 2, green},
      {20, 17, green},
      {20, 18, red},
      {50, 10, red},
      {51, 10, red},
      {52, 10, black}}},
};

} // namespace

TEST_CASE_FIXTURE(Drawing, "what is drawn stands where it should")
{
    for (const DrawCase& row : drawCases) {
        CAPTURE(row.name);
        // The cases share one scene, so what the last one built has to go first.
        scene().removeChildren();
        row.build(scene());
        draw();
        checkSpots(row.spots);
    }
}

TEST_CASE_FIXTURE(Drawing, "a node that fails while it is drawn costs no other")
{
    // Fails with its clip still pushed. The box drawn next is red at (30, 30), far outside that
    // clip, only if the clip was taken back.
    put(scene(), create<Painted>([](Canvas& canvas) {
            canvas.pushClip({0, 0, 1, 1});
            ensure(false, "a slip");
        }),
        {0, 0});
    box(scene(), red, {0, 0, 60, 40});
    draw();
    CHECK(takeLoggedErrors().size() == 1);
    CHECK(at(30, 30) == red);
}

TEST_CASE_FIXTURE(Drawing, "sheets are read ahead, one in each step")
{
    const size_t before = thePictures().textureCount();
    int done = 0;
    Node& holder = put(scene(), create<Node>(), {0, 0});
    thePictures().preload(holder, {"loose/flag.png", "unknown", "broken"}, [&] { ++done; });
    draw(); // from now on there are graphics to send them to
    engine.step(0.01);
    // Only the first of the three names has had its turn, so nothing is logged yet either.
    CHECK(thePictures().textureCount() == before + 1);
    CHECK(takeLoggedErrors().empty());
    wait(0.1);
    // Of the three names two end as textures and one error is logged, yet `done` is still called,
    // and only once.
    CHECK(thePictures().textureCount() == before + 2);
    CHECK(takeLoggedErrors().size() == 1);
    CHECK(done == 1);

    thePictures().preload(holder, {}, [&] { ++done; });
    // The holder goes before the next step: its callback must not come any more, and the sheets it
    // held go with it.
    holder.remove();
    wait(0.1);
    CHECK(done == 1);
    CHECK(thePictures().textureCount() == before);
}

TEST_CASE_FIXTURE(Drawing, "a sheet goes with its last holder")
{
    Node& first = put(scene(), create<Node>(), {0, 0});
    Node& second = put(scene(), create<Node>(), {0, 0});
    const size_t before = thePictures().textureCount();
    CHECK(thePictures().hold(first, "loose/flag.png"));
    CHECK(thePictures().hold(first, "loose/flag.png"));
    CHECK(thePictures().hold(second, "loose/flag.png"));
    CHECK(thePictures().textureCount() == before + 1);

    // The first node asked twice and now lets go twice. The sheet stays because the second node
    // still holds it.
    thePictures().release(first, "loose/flag.png");
    thePictures().release(first, "loose/flag.png");
    CHECK(thePictures().textureCount() == before + 1);
    // A hold without a node lasts as long as the returned object. It outlives the second node
    // here, and its reset frees the texture at once, with no step in between.
    auto other = thePictures().hold("loose/flag.png");
    second.remove();
    wait(0.1);
    CHECK(thePictures().textureCount() == before + 1);
    other.reset();
    CHECK(thePictures().textureCount() == before);

    // A sprite holds the sheet of its picture by itself, from its creation until it is removed.
    Sprite& loose = sprite(scene(), "loose/flag.png", {0, 0});
    CHECK(loose.size() == Size{4, 4});
    CHECK(thePictures().textureCount() == before + 1);
    loose.remove();
    wait(0.1);
    CHECK(thePictures().textureCount() == before);
}

TEST_CASE_FIXTURE(Drawing, "a coarse sheet shows the nearest shades that two bytes have")
{
    theScreen().allowQuickWay(false);
    // The third pixel lies between the shades of 5, 6 and 5 bits. Its blue, 15, is 1.8 steps of
    // 255 / 31, so the nearest is step 2, which is 16; cutting off the low bits would give step 1,
    // which is 8.
    CHECK(writePng({3, 1, {0, 0, 255, 255, 255, 0, 0, 255, 0x85, 0x83, 0x0F, 255}}, folder_ / "lawn.png"));
    write("manifest.json", R"({"sheets": {"lawn.png": {"file": "lawn.png", "scale": 1, "coarse": true,
        "pictures": {"lawn.png": {"rect": [0, 0, 3, 1], "size": [3, 1]}}}}})");
    thePictures().reload();
    sprite(scene(), "lawn.png", {0, 0});
    draw();
    CHECK(at(0, 0) == blue);
    CHECK(at(1, 0) == red);
    CHECK(at(2, 0) == Color{0x84, 0x82, 0x10});
}

TEST_CASE_FIXTURE(Drawing, "what is broken or missing leaves no hole")
{
    CHECK(thePictures().has("flag.png"));
    CHECK_FALSE(thePictures().has("unknown.png"));
    sprite(scene(), "unknown.png", {0, 0}).setSize(10, 10);
    CHECK(takeLoggedErrors().empty()); // the art may come later

    CHECK(thePictures().hold(scene(), "broken"));
    sprite(scene(), "broken.png", {20, 0});
    // Drawn twice, so that an error repeated with each picture would show in the count.
    draw();
    draw();
    CHECK(takeLoggedErrors().size() == 1);
    CHECK(at(5, 5) != black);
    CHECK(at(24, 4) != black);

    CHECK_FALSE(thePictures().hold(scene(), "bad"));
    CHECK(takeLoggedErrors().size() == 1);
    // Cut off in the middle, so it cannot be parsed. The reload and the hold after it log one
    // error between them.
    write("manifest.json", R"({"sheets": )");
    thePictures().reload();
    CHECK_FALSE(thePictures().hold(scene(), "loose/flag.png"));
    CHECK(takeLoggedErrors().size() == 1);
    draw(); // what was there stays
    CHECK(at(24, 4) != black);
}

} // namespace qv
