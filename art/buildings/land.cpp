/*
 * Builds a construction site, a cage and a treasure chest out of simple solids and enters their
 * pictures in a Book. The lambda given to `land` at the end pairs each builder function with a
 * camera and a picture name. The cage is split into floor, back and front, which share one camera
 * and the same measurements, so that the separate pictures fit over one another. The chest comes
 * both as clips and as a still picture, seen through the same camera.
 */
#include "art/buildings/catalog.h"
#include "art/buildings/props.h"
#include "art/nature/trees.h"

namespace qv
{

namespace
{

const Material timber = wood(rgb(0xD49A52));

/// Two sides of poles and boards, `half` from the middle, that a viewer sees.
void scaffold(Scene& s, double half, int floors)
{
    for (const int turned : {0, -90})
        s.group(Place(0, 0, 0).turn(static_cast<float>(turned)), [&] {
            // The poles end level with the hand rail of the top floor: with two floors both reach
            // 2 * 1.15 + 0.45 = 2.75. Change this 0.45 and the one of the rail together.
            const double high = floors * 1.15 + 0.45;
            for (int i = 0; i < 5; ++i) {
                const double x = (i - 2) * half / 2;
                for (const double y : {half, half - 0.5})
                    s.limb({x, y, 0}, {x, y, high}, 0.065, 0.055, timber);
            }
            for (int floor = 1; floor <= floors; ++floor) {
                const double z = floor * 1.15;
                s.box({0, half - 0.25, z}, {2 * half + 0.3, 0.6, 0.08}, plank(rgb(0xC99358)).lying());
                s.limb({-half, half + 0.05, z + 0.45}, {half, half + 0.05, z + 0.45}, 0.045, 0.045, timber);
                // The braces start at -half on odd floors and at half on even ones, and end in the
                // middle, so that they zigzag upwards.
                s.limb({(floor & 1 ? -half : half), half + 0.06, z - 1.1}, {0, half + 0.06, z}, 0.045, 0.045,
                       timber);
            }
        });
}

/// Shown while a building is built for the first time, smaller for small ones.
void buildingSite(Scene& s)
{
    const Material bricks = brick(rgb(0xC9A080)).withSize(1.5f);
    for (const int turned : {0, 90, 180, 270})
        s.group(Place(0, 0, 0).turn(static_cast<float>(turned)), [&] {
            // There are four heights from 0.9 to 1.8, and `turned / 90` shifts their order from
            // side to side: the first side begins 0.9, 1.8, 1.5, the second 1.2, 0.9, 1.8.
            for (int i = 0; i < 6; ++i) // the walls are not yet equally high
                s.box({(i - 2.5) * 0.55, 1.55, 0}, {0.56, 0.32, 0.9 + 0.3 * ((i * 7 + turned / 90) % 4)},
                      bricks);
        });
    scaffold(s, 2.05, 2);
    crane(s, Place(-1.9, -0.9, 0).scale(2.0f).turn(-115), 2.2);
    logPile(s, Place(2.45, -1.4, 0.05).scale(1.5f), 2, 2, 1.1);
    for (int i = 0; i < 7; ++i)
        s.box({-1.6 + (i % 3) * 0.42, 2.45, 0.05 + i / 3 * 0.2}, {0.38, 0.3, 0.19}, bricks);
    barrel(s, {0.9, 2.5, 0.05}, 1.7);
    sack(s, {1.45, 2.5, 0.05}, 0.24);
}

constexpr double cageHeight = 320, cageHalf = 0.95;

void cageBars(Builder& b, const Place& at)
{
    Scene& s = b.s;
    const Material bar = b.pick(iron, iron, bone);
    s.group(at, [&] {
        for (int i = -2; i <= 2; ++i)
            s.limb({i * 0.32, cageHalf, 0.25}, {i * 0.32, cageHalf, 1.5}, 0.05, 0.05, bar);
        s.limb({-cageHalf, cageHalf, 0.95}, {cageHalf, cageHalf, 0.95}, 0.045, 0.045, bar);
    });
}

void cageFrame(Builder& b)
{
    for (const int turned : {0, 90, 180, 270})
        b.s.group(Place(0, 0, 0).turn(static_cast<float>(turned)), [&] {
            b.pillar({cageHalf, cageHalf, 0.2}, 0.1, 1.3);
            b.s.limb({-cageHalf, cageHalf, 1.52}, {cageHalf, cageHalf, 1.52}, 0.09, 0.09, b.style.beam);
            b.s.cone({cageHalf, cageHalf, 1.57}, 0.08, 0, 0.22, b.style.trim);
        });
}

/// A prisoner stands between its back and its front. An empty cage shows no front, so the back has the frame
/// too.
void cageBack(Builder& b)
{
    // These two sides and the two in cageFront make up all four, so a side moved from one function
    // must be added to the other.
    cageBars(b, Place(0, 0, 0).turn(90));
    cageBars(b, Place(0, 0, 0).turn(180));
    cageFrame(b);
}

void cageFront(Builder& b)
{
    cageBars(b, Place(0, 0, 0));
    cageBars(b, Place(0, 0, 0).turn(-90));
    // This post and the two beams that start from it repeat parts of cageFrame, because the front
    // is laid over the prisoner and has to cover him with them.
    b.pillar({cageHalf, cageHalf, 0.2}, 0.1, 1.3);
    for (const int side : {-1, 1})
        b.s.limb({cageHalf, cageHalf, 1.52}, {side * cageHalf, -side * cageHalf, 1.52}, 0.09, 0.09,
                 b.style.beam);
    b.s.box({0.25, cageHalf + 0.06, 0.85}, {0.2, 0.1, 0.22}, gold).round(0.04f);
}

void cageFloor(Builder& b)
{
    Scene& s = b.s;
    s.box({0, 0, 0.03}, {2.3, 2.3, 0.18}, b.style.stone);
    s.box({0, 0, 0.2}, {2.05, 2.05, 0.05}, plank(rgb(0x8A5A34)).lying());
    haystack(s, {-0.55, -0.55, 0.24}, 0.2);
    b.lamp({-1.35, 1.3, 0}, 0.75);
    barrel(s, {1.5, 0.3, 0.05});
    s.ball({1.4, 1.2, 0.16}, 0.14, iron);
    for (int i = 0; i < 5; ++i)
        s.ring({1.2 - i * 0.12, 1.25 + i * 0.03, 0.08}, 0.05, 0.018, iron).tilt(i & 1 ? 70 : 0);
}

Camera chestCamera()
{
    Camera camera = inDaylight(cityCamera());
    camera.size = {360, 210}; // wide enough for its shadow in the air
    camera.middle = {0, 0, 0.75};
    return camera;
}

const Material boards = plank(rgb(0xB5743F));

const Chapter land([](Book& book) {
    book.add("build_ing.png", {inDaylight(plotCamera(6)), buildingSite});
    book.add("build_up.png", {asLayer(plotCamera(6)), [](Scene& s) { scaffold(s, 2.5, 2); }});

    const Camera cage = plotCamera(4, cageHeight);
    // Makes the function that names the picture of a nation. `ending` points to a string literal,
    // so the copied pointer stays valid however long that function is kept.
    const auto part = [](const char* ending) {
        return [ending](Nation nation) { return nameOf(nation, 29) + ending; };
    };
    addForNations(book, part(""), inDaylight(cage), 3, cageFloor);
    addForNations(book, part("_1"), asLayer(cage), 3, cageBack);
    addForNations(book, part("_2"), asLayer(cage), 3, cageFront);

    book.add("land_12001",
             FigureRecipe{chestCamera(),
                          {{"appear", 5, 0.07f, {}}, {"beat", 6, 0.12f, {}}, {"open", 6, 0.08f, {}}},
                          [](Scene& s, const std::string& clip, float moment) {
                              // From moment 0 to 1 the wave ends where it began, so `beat` closes
                              // smoothly. It lifts the lid by at most 0.04, less than the 0.05
                              // above which treasureChest adds coins, then squeezes the chest in
                              // its second half. `open` has the lid fully open from moment 5/6 on.
                              const float wave = std::sin(moment * 6.2831853f), left = 1 - moment;
                              // The chest drops ever more slowly: it is 0.8 high at the start, 0.2
                              // at half time and 0 at the end, and is squeezed during the second
                              // half.
                              if (clip == "appear")
                                  treasureChest(s, boards, gold, 0, moment > 0.5f ? 0.1 : 0,
                                                0.8 * left * left);
                              else if (clip == "beat")
                                  treasureChest(s, boards, gold, std::max(0.0f, wave) * 0.04f,
                                                0.06 * std::max(0.0f, -wave), 0);
                              else
                                  treasureChest(s, boards, gold, std::min(1.0f, moment * 1.2f), 0, 0);
                          }});
    book.add("build_common", "land_12001.png",
             {chestCamera(), [](Scene& s) { treasureChest(s, boards, gold); }});
});

} // namespace

} // namespace qv
