/*
 * Draws small scenes and compares single pixels with the colours expected, first for the dark grey
 * and then for the blur. The grey cases come from a table: each builds three nested flags anew,
 * applies one change to the outermost and looks at one spot per flag. The blur is checked on a
 * picture made here, then on two set by name on the same sprite.
 */
#include "client/runtime/assets/shader_effect.h"

#include "tests/drawing_fixture.h"

using namespace qv;
using namespace ShaderEffect;

TEST_CASE_FIXTURE(Drawing, "dark grey and plain colours reach as deep as they are told, and drop the tint")
{
    constexpr Color tinted{255, 0, 0}, dark{143, 143, 143},
        faint{71, 71, 71}; // 0.56 of white, and half of it
    // The last three fields are the colours expected at the three depths. In "tree and back" only
    // the direct child is freed, so it shows white while the grandchild stays dark.
    const struct {
        const char* name;
        void (*change)(NodeRef);
        Color outer, child, grandchild;
    } cases[] = {
        {"node", addGrayNode, dark, tinted, tinted},
        {"button", addGrayButton, dark, tinted, tinted},
        {"children", [](NodeRef n) { setGrayAndChild(n, true); }, tinted, dark, tinted},
        {"tree", [](NodeRef n) { setGrayAndChild(n); }, tinted, dark, dark},
        {"tree and back", [](NodeRef n) { setGrayAndChild(n), setRemoveGrayAndChild(n, true); }, tinted,
         white, dark},
        {"back from the lighter grey",
         [](NodeRef n) {
             // Each change is also called with an empty reference, and this one uses the node
             // directly.
             if (n)
                 n->setGrey(Grey::Alone);
             removeGrayNode(n);
         },
         white, tinted, tinted},
    };
    // Each flag sits 10 to the right of its parent, so x 14, 24 and 34 fall 4 into one flag each.
    const auto flag = [](Node& parent) -> Node& { return put(parent, create<Sprite>("flag.png"), {10, 0}); };
    for (const auto& each : cases) {
        CAPTURE(each.name);
        scene().removeChildren();
        Node& outer = flag(scene());
        flag(flag(outer));
        outer.setColor(red);
        each.change(outer);
        each.change({});
        draw();
        checkSpots(
            std::array{Spot{14, 1, each.outer}, Spot{24, 1, each.child}, Spot{34, 1, each.grandchild}});
    }
    Node& half = flag(scene());
    half.setPosition(0, 20);
    // Half of 255, so the grey of 143 shows as about 71 on black.
    half.setOpacity(127.5f);
    addGrayNode(half);
    draw();
    CHECK(std::abs(at(4, 21).r - faint.r) <= 1);
}

TEST_CASE_FIXTURE(Drawing,
                  "a blur spreads an edge evenly over its radius, and leaves far colours and the size")
{
    Bitmap halves{120, 80, {}};
    for (int i = 0; i < halves.width * halves.height; ++i) {
        const Color color = i % halves.width < 60 ? red : blue;
        halves.bytes.insert(halves.bytes.end(), {color.r, color.g, color.b, 255});
    }
    Sprite& sprite = put(scene(), create<Sprite>(), {});
    sprite.show(makePicture(halves, 2));
    AddBlur(sprite);
    draw();
    checkSpots(std::array{Spot{0, 0, red}, Spot{7, 20, red}, Spot{52, 20, blue}, Spot{59, 39, blue}});
    // The edge lies at x 30, as 120 pixels at 2 to the unit make 60. Pixels x and 59 - x are
    // mirror images: the red at 18 must match the blue at 41.
    for (int x = 18; x < 42; ++x) {
        CAPTURE(x);
        CHECK(at(x, 20).r > at(x + 1, 20).r);
        CHECK(std::abs(at(x, 20).r - at(59 - x, 20).b) <= 1);
        CHECK(std::abs(at(x, 20).r + at(x, 20).b - 255) <= 1);
    }

    // Of a sheet: into what was trimmed from it, and without its neighbour, which is red.
    sprite.setPicture("trimmed.png");
    sprite.blur(4);
    draw();
    CHECK(at(11, 6).b > 20);
    CHECK(at(11, 6).r < at(11, 6).b);
    // Red equal to green rules out a share of the red neighbour, which would raise red alone.
    CHECK(at(11, 6).r == at(11, 6).g);
    CHECK(at(2, 17) == black);

    // What has a shape spreads beyond its size, here as a shadow on white.
    box(scene(), white, scene().area(), -1);
    sprite.setPicture("ring.png");
    sprite.blur(8);
    draw();
    CHECK(at(8, 17).r < 245);
    CHECK(at(8, 25) == white);
}
