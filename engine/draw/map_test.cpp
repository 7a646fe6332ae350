/*
 * Tests how maps are painted and kept from frame to frame. One group compares real pictures:
 * random changes are painted into the kept picture, which must then match one drawn without it.
 * Another runs the painter against a recording driver and reads from its calls which cells were
 * painted and with which textures. The rest checks the order of layers for eye and finger, and
 * that an unchanged frame is not shown again.
 */
#include "base/text.h"
#include "engine/draw/batcher.h"
#include "engine/draw/clip.h"
#include "engine/draw/painter.h"
#include "engine/draw/recording_gpu.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite.h"
#include "engine/input/input.h"
#include "engine/scene/map_layer.h"
#include "engine/text/label.h"
#include "tests/drawing_fixture.h"

namespace qv
{

namespace
{

Node& addMap(Node& parent)
{
    Node& map = parent.add(create<Node>());
    makeMap(map);
    return map;
}

/// A map behind a window of 250 x 150, on which anything may happen.
class BusyMap : public Drawing
{
public:
    // The map lies inside the clip, so it is cut at the window's edge while it scrolls. The ground
    // spans -200 to 500 by -200 to 400 and so lies under every place that anywhere() can give. The
    // box and the sprite are put into the scene and not into the map, so they stay where they are
    // when it scrolls.
    BusyMap()
    {
        theStage().setFrameSize({300, 200});
        theStage().setDesign({300, 200}, Fit::Height);
        map_ = &addMap(put(scene(), create<Clip>(Size{250, 150}), {17, 23}));
        Sprite& ground = put(*map_, create<Sprite>("flag.png"), {-200, -200});
        ground.setSize(700, 600);
        setMapLayer(ground, MapLayer::Floor);
        for (int i = 0; i < 60; ++i)
            add();
        box(scene(), {0, 0, 60, 140}, {40, 30, 180, 110});
        window_ = &put(scene(), create<Sprite>("flag.png"), {60, 60});
        window_->setSize(130, 120);
    }

    // Moves the window each time, so that the hidden part of the map changes too, and then makes
    // one random change. Three of the 14 numbers fall to the default, a short scroll of at most 20
    // units each way.
    void changeAnything()
    {
        window_->setPosition(length(120), length(80));
        Node& thing = *things_[static_cast<size_t>(below(static_cast<int>(things_.size())))];
        switch (below(14)) {
        case 0:
            return thing.setPosition(thing.position() + Point{length(6) - 3, length(6) - 3});
        case 1:
            return thing.setPosition(anywhere());
        case 2:
            return thing.setZ(below(5));
        case 3:
            return thing.setVisible(!thing.visible());
        case 4:
            return thing.setColor(anyColor());
        case 5:
            return thing.setGrey(thing.grey() == Grey::None ? Grey::Tree : Grey::None);
        case 6:
            return setMapLayer(thing, static_cast<MapLayer>(below(3)));
        case 7:
            // Only labels have a text; any other thing grows wider by less than 4 units.
            if (auto* label = dynamic_cast<Label*>(&thing))
                return label->setText(concat(below(1000)));
            return thing.setSize(thing.width() + length(4), thing.height());
        case 8:
            // The pointer leaves the list before its node leaves the tree. A new thing takes the
            // place, so the list stays at 60 and is never empty when one is picked from it.
            std::erase(things_, &thing);
            thing.remove();
            return add();
        case 9:
            // From 0.3 to just under 1.8, so both smaller and larger than life.
            return map_->setScale(0.3f + length(1.5f));
        case 10:
            return map_->setPosition(anywhere() * 0.5f);
        default:
            return map_->setPosition(map_->position() + Point{length(40) - 20, length(40) - 20});
        }
    }

    // Sets the switch anew on each call, since the screen keeps it from the call before.
    Bitmap picture(bool kept)
    {
        theScreen().keepPictures(kept);
        return *theScreen().picture(theStage());
    }

private:
    int below(int end) { return static_cast<int>(theRandom().whole(0, end - 1)); }
    // In steps of a thousandth of `most`, which itself is never reached.
    float length(float most) { return most * static_cast<float>(below(1000)) / 1000; }
    /// Never half-way between two pixels, where a text may go to either.
    Point anywhere() { return {length(500) - 120.03f, length(400) - 120.03f}; }
    Color anyColor() { return {static_cast<uint8_t>(below(256)), 200, static_cast<uint8_t>(below(256))}; }

    std::unique_ptr<Node> make()
    {
        const int kind = below(5);
        if (kind == 0)
            return create<Label>("12:30", 16);
        if (kind == 1) {
            // Square or with a 9, by chance. The box reaches beyond the clip on all four sides, so
            // that there is something to cut.
            auto clip = create<Clip>(Size{40, 30}, below(2) * 9);
            box(*clip, anyColor(), {-10, -10, 70, 60});
            return clip;
        }
        // Kinds 2 to 4 choose the file; only the last, the ring, is also turned. One sprite in
        // four is mirrored by a negative scale.
        auto sprite = create<Sprite>(std::array{"frame.png", "flag.png", "ring.png"}[kind - 2]);
        sprite->setSize(5 + length(70), 5 + length(70));
        sprite->setScale(below(4) == 0 ? -1 : 1, 1);
        sprite->setRotation(kind == 4 ? length(90) : 0);
        sprite->setOpacity(below(2) ? 255 : 150);
        return sprite;
    }
    void add() { things_.push_back(&put(*map_, make(), anywhere(), below(5))); }

    Node *map_, *window_; // which hides a part of it
    std::vector<Node*> things_;
};

/// The driver rounds a little otherwise in what is cut, and may then give a pixel on an edge to the other
/// side.
int differingPixels(const Bitmap& a, const Bitmap& b)
{
    constexpr int rounding = 8;
    int count = 0;
    // Four bytes make a pixel. It counts once, however many of its channels are off by more than
    // the rounding.
    for (size_t pixel = 0; pixel < a.bytes.size(); pixel += 4) {
        const uint8_t *one = &a.bytes[pixel], *other = &b.bytes[pixel];
        count += std::abs(one[0] - other[0]) > rounding || std::abs(one[1] - other[1]) > rounding ||
                 std::abs(one[2] - other[2]) > rounding || std::abs(one[3] - other[3]) > rounding;
    }
    return count;
}

/// Frames without graphics.
struct RecordedMap : Drawing {
    void frame()
    {
        // Drops the calls of the frame before, so that calls[0] is the first of this one.
        gpu.forget();
        canvas.start(640, 320, {.keepsMaps = true});
        paintTree(scene(), canvas, {});
        canvas.finish();
    }
    /// Of the first call after the one that wipes the cells.
    int textureWidth() const { return gpu.calls.at(1).texture->width; }

    RecordingGpu gpu;
    Batcher canvas{gpu};
    Node& map = addMap(scene());
};

} // namespace

TEST_CASE_FIXTURE(BusyMap, "after random moves, changes and zooms a kept picture equals one drawn afresh")
{
    // Each round builds on the picture of the last, so a mistake in one cell stays to be found
    // later. The switch at round 30 is not turned back: the second half runs wholly without the
    // quick way.
    for (int round = 0; round < 60; ++round) {
        CAPTURE(round);
        if (round == 30)
            theScreen().allowQuickWay(false); // and the driver loses all it had
        for (int i = 0; i < 4; ++i) {
            changeAnything();
            wait(0.2); // texts are painted for their new size
            picture(true);
        }
        // Nothing has changed since the last call in the loop, so this also shows that painting
        // again does no harm.
        const Bitmap kept = picture(true);
        REQUIRE(differingPixels(kept, picture(false)) <= 2);
    }
}

TEST_CASE_FIXTURE(RecordedMap, "a map paints only the cells that changed or scrolled in")
{
    // Adds up the areas of the boxes in the first call, which wipes the cells to be painted, and
    // divides by a cell of 32 x 32. Corners 0 and 2 of each four are opposite ones. A frame with a
    // single call wiped nothing and counts as 0.
    const auto cellsPainted = [this] {
        frame();
        float area = 0;
        const bool wipes = gpu.calls.size() > 1;
        for (size_t i = 0; wipes && i < gpu.calls[0].vertices; i += 4)
            area += (gpu.vertices[i + 2].x - gpu.vertices[i].x) * (gpu.vertices[i + 2].y - gpu.vertices[i].y);
        return area / (32 * 32);
    };
    box(map, green, {-1000, -1000, 3000, 3000});
    ColorBox& small = box(map, red, {100, 100, 10, 10});
    // 640 x 320 pixels are 20 x 10 cells; one more each way makes room for scrolling.
    CHECK(cellsPainted() == 21 * 11);
    CHECK(cellsPainted() == 0);
    small.setPosition(200, 100);
    // The box fits within one cell at either place: the one it left and the one it came to.
    CHECK(cellsPainted() == 2);
    map.setPosition(-20.3f, 0);
    // The 21 columns reach to 672 pixels, and the view now ends near 660, so no new column is
    // needed.
    CHECK(cellsPainted() == 0);
    map.setPosition(-40.7f, 0);
    // Now the view ends near 681, beyond 672: one column of 11 cells comes in.
    CHECK(cellsPainted() == 11);
}

TEST_CASE_FIXTURE(RecordedMap, "a map that is seen from afar is drawn with smaller copies of its textures")
{
    Sprite& ring = put(map, create<Sprite>("ring.png"), {0, 0});
    // The ring is 16 pixels wide. At 0.5 half of it is enough, at 0.7 that would be too coarse,
    // and at 0.05 it still stops at 4.
    for (const auto& [zoom, width] : {std::pair{0.25f, 4}, {0.5f, 8}, {0.7f, 16}, {0.05f, 4}}) {
        CAPTURE(zoom);
        map.setScale(zoom);
        frame();
        CHECK(textureWidth() == width);
        // Skips the corners of the wiping call and takes the third of the first box after it.
        CHECK(gpu.vertices.at(gpu.calls[0].vertices + 2).u == 1); // and all of it is seen
    }
    // Outside a map the full texture is used, even at the zoom that gave 4 before.
    scene().add(ring.detach()).setScale(0.25f);
    frame();
    CHECK(gpu.calls.back().texture->width == 16);
}

TEST_CASE_FIXTURE(Drawing,
                  "on a map no floor lies on a building, and no roof hides a mark from eye or finger")
{
    Node& map = addMap(scene());
    std::string touched;
    const auto part = [&](Node& parent, Color color, const Rect& place, const char* name) -> Node& {
        Node& node = box(parent, color, place);
        // The name is noted before the answer, so `touched` holds the last node that was asked,
        // whether or not it took the touch.
        node.listen(TouchListener{.began = [&node, &touched, name](const Touch& touch) {
            touched = name;
            return node.area().contains(node.toLocal(touch.at));
        }});
        return node;
    };
    // The mark belongs to the node behind but lies over the one in front; the floor belongs to the
    // one in front and spans 10 to 50 by 10 to 30, under both buildings.
    Node& behind = part(map, red, {0, 0, 20, 20}, "behind");
    setMapLayer(part(behind, white, {20, 0, 10, 10}, "mark"), MapLayer::Mark);
    Node& inFront = part(map, blue, {20, 0, 20, 20}, "in front");
    setMapLayer(part(inFront, green, {-10, 10, 40, 20}, "floor"), MapLayer::Floor);

    for (const float opacity : {255.0f, 254.9f}) { // kept, and drawn as all else is
        map.setOpacity(opacity);
        draw();
        // In turn: the mark over blue, red over the floor, blue over its own floor, and the floor
        // where it lies alone.
        checkSpots(std::array<Spot, 4>{{{25, 5, white}, {15, 15, red}, {25, 15, blue}, {45, 25, green}}});
    }
    // At both points two nodes overlap, and the touch must go to the one that is seen.
    for (const auto& [at, name] : {std::pair{Point{25, 5}, "mark"}, {{15, 15}, "behind"}}) {
        theInput().press(0, at);
        CHECK(touched == name);
    }
}

TEST_CASE_FIXTURE(Drawing, "a frame is shown only when it differs from the last")
{
    Node& map = addMap(scene());
    ColorBox &onMap = box(map, red, {0, 0, 9, 9}), &before = box(scene(), blue, {20, 0, 9, 9});
    // Run in this order on one scene, each on top of those before. The first changes nothing, as
    // there is no earlier frame to equal; the last leaves the scene alone, yet the frame must be
    // shown again.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"the first", [] {}},
        {"on the map",
         [&] {
             onMap.setColor(white);
             onMap.setPosition(1, 1);
         }},
        {"the map's place", [&] { map.setPosition(-3, 0); }},
        {"before it", [&] { before.setOpacity(100); }},
        {"the driver", [] { theScreen().restart(); }}};
    for (const auto& [name, change] : changes) {
        INFO(name);
        change();
        CHECK(theScreen().draw(theStage()));
        CHECK_FALSE(theScreen().draw(theStage()));
    }
}

} // namespace qv
