/*
 * Builds a hollow chest with a hinged lid and enters several kinds of it into the book, as a still
 * picture and as a figure with clips for being opened. The chest stands on z 0 with its front
 * towards x. Two numbers drive the movement: how far the lid is open, and how much the body is
 * squeezed. The recipes copy the look and the mark they need, so they do not depend on the
 * arguments of the functions that enter them.
 */
#include "art/items/kit.h"

#include <cmath>
#include <numbers>

namespace qv::items
{

// `open` goes from 0, shut, to 1, where the lid has turned by 105 degrees. `squeezed` makes the
// chest lower and a little wider while the depth stays: 0.24 gives a height of 0.418 and a width
// of about 1.35. It has to stay well below 0.74, where nothing would be left of the inner box.
void chest(Scene& s, const ChestLook& look, float open, double squeezed)
{
    constexpr double deep = 0.84, round = deep / 2;
    const double wide = 1.3 * (1 + squeezed * 0.15), high = 0.55 * (1 - squeezed);
    const double bandsAt[] = {-wide / 2 + 0.06, 0, wide / 2 - 0.06};
    // The box is hollow only as far as one can see.
    s.box({0, 0, 0}, {deep, wide, high - 0.14}, look.boards.lying());
    // The walls are 0.08 thick and rise 0.14 above the filled part, which is the hollow one sees.
    // At rest the floor of it is at 0.41, and the coins are put at 0.42.
    for (const int side : {-1, 1}) {
        s.box({side * (deep / 2 - 0.04), 0, 0}, {0.08, wide, high}, look.boards.lying());
        s.box({0, side * (wide / 2 - 0.04), 0}, {deep, 0.08, high}, look.boards.lying());
    }
    for (const double y : bandsAt) {
        s.box({deep / 2, y, 0}, {0.07, 0.13, high}, look.bands).round(0.02f);
        s.box({-deep / 2, y, 0}, {0.07, 0.13, high}, look.bands).round(0.02f);
    }
    for (const int side : {-1, 1})
        for (const double z : {0.0, high - 0.1})
            s.box({0, side * wide / 2, z}, {deep + 0.05, 0.05, 0.1}, look.bands).round(0.02f);
    for (const double z : {0.0, high - 0.1})
        s.box({deep / 2 + 0.01, 0, z}, {0.06, wide + 0.05, 0.1}, look.bands).round(0.02f);

    // The origin of this group is the hinge, at the upper back edge, so the lean swings the whole
    // lid about it. Everything that should move with the lid, the lock included, must be added
    // inside.
    s.group(Place(-deep / 2, 0, high + 0.01).lean(-105 * open), [&] {
        // The axis of the round top, half the depth in front of the hinge.
        const Vec axis{deep / 2, 0, 0};
        constexpr int slats = 6;
        constexpr float step = std::numbers::pi_v<float> / slats;
        for (int i = 0; i < slats; ++i) { // over the round top, from the back to the front
            // The middle of the slat. The six lie at 15, 45, 75, 105, 135 and 165 degrees, where 0
            // is the back; the lean, from -75 to 75, makes them follow the curve.
            const float angle = (static_cast<float>(i) + 0.5f) * step;
            const float degrees = angle * 180 / std::numbers::pi_v<float>;
            // Places one flat piece at distance `out` from the axis, centred in its thickness.
            // Boards reach out to 0.39 + 0.035 = 0.425 and bands to 0.435 + 0.03 = 0.465, so the
            // bands stand proud.
            const auto slat = [&](double y, double length, double out, double thick,
                                  const Material& material) {
                s.group(
                    Place(axis + Vec(-std::cos(angle) * out, y, std::sin(angle) * out)).lean(degrees - 90),
                    [&] {
                        // The width at which neighbouring flats just touch at this distance, plus
                        // 0.015 so that no slit shows. For the boards that is 2 * 0.39 * tan(15
                        // degrees) + 0.015, about 0.22.
                        s.box({0, 0, -thick / 2}, {2 * out * std::tan(step / 2) + 0.015, length, thick},
                              material)
                            .round(0.012f);
                    });
            };
            slat(0, wide, round - 0.03, 0.07, look.boards.lying());
            for (const double y : bandsAt)
                slat(y, 0.13, round + 0.015, 0.06, look.bands);
        }
        for (const int side : {-1, 1}) // the ends
            for (const double part : {0.0, 0.33, 0.66}) {
                // The ends are three layers, as wide as the arch near their upper edge: the halves
                // are about 0.35, 0.28 and 0.10. The factor 0.94 keeps the top layer from
                // shrinking to a sliver. Layers are 0.35 high but 0.33 apart, so they overlap.
                const double half = std::sqrt(1 - (part + 0.33) * (part + 0.33) * 0.94) * (round - 0.05);
                s.box(axis + Vec(0, side * (wide / 2 - 0.04), part * round), {2 * half, 0.07, 0.35 * round},
                      look.boards.lying());
            }
        s.box(axis + Vec(round, 0, -0.12), {0.09, 0.26, 0.25}, look.lock).round(0.03f);
        s.ball(axis + Vec(round + 0.045, 0, 0.03), {0.02, 0.035, 0.035}, smooth(rgb(0x2A1B20)));
        s.box(axis + Vec(round + 0.04, 0, -0.07), {0.03, 0.03, 0.1}, smooth(rgb(0x2A1B20)));
    });
}

namespace
{

/// What tells chests apart hangs on their front, which here faces y.
void onFront(Scene& s, const std::function<void()>& add) { s.group(Place(0.5, 0, 0.62).turn(-90), add); }

/// Large, while a player opens it: it hops until it is tapped, springs open, and gives a jolt for each
/// reward.
void addOpening(Book& book, const std::string& item, const ChestLook& look,
                const std::function<void(Scene&)>& mark = nullptr)
{
    Camera camera = itemCamera({});
    camera.unit = 150;
    camera.outline = 3;
    // The counts of frames must agree with the tables of poses below and with the numbers passed
    // to `frame`: 6 for the hop, 5 for the burst, 3 for the jolt.
    const std::vector<Clip> clips = {
        {"click", 6, 0.13f, {}}, {"OPEN", 5, 0.13f, {}}, {"Standby", 1, 1, {}}, {"continuous", 3, 0.08f, {}}};
    book.add("box_" + item,
             FigureRecipe{camera, clips, [=](Scene& s, const std::string& clip, float moment) {
                              // Turns the moment into an index, rounding so that a fraction such
                              // as 2/6 gives 2 even if it comes out slightly low. The index stays
                              // inside its table while the moment runs from 0 to (frames - 1) /
                              // frames.
                              const auto frame = [&](int frames) {
                                  return std::lround(moment * static_cast<float>(frames));
                              };
                              struct Pose {
                                  float open, squeezed, raised;
                              };
                              // Fields left out are 0, so {} is the chest shut and at rest. The
                              // burst ends in the pose with which the jolt begins, and the jolt
                              // ends in the one that Standby holds.
                              constexpr Pose hop[] = {{}, {0, 0.14f}, {0.05f, 0, 0.14f}, {0, 0.14f}, {}, {}},
                                             burst[] = {{0, 0.14f},
                                                        {0, 0.24f},
                                                        {0.05f, 0, 0.14f},
                                                        {0.5f, 0, 0.1f},
                                                        {1, 0.14f}},
                                             jolt[] = {{1, 0.14f}, {0.9f, 0, 0.1f}, {0.9f}};
                              // Other names, Standby among them, get the last pose of the jolt:
                              // open to 0.9, neither squeezed nor raised.
                              const Pose pose = clip == "click"        ? hop[frame(6)]
                                                : clip == "OPEN"       ? burst[frame(5)]
                                                : clip == "continuous" ? jolt[frame(3)]
                                                                       : jolt[2];
                              s.group(Place(0, 0, pose.raised - 0.45), [&] { // around its middle
                                  chest(s, look, pose.open, pose.squeezed);
                                  // In the hop the lid lifts to 0.05, which still counts as shut
                                  // and keeps the mark. The coins sink with the squeezed body:
                                  // 0.55 is the height of the chest, so they stay 0.01 above its
                                  // floor.
                                  if (pose.open > 0.1f)
                                      for (const double y : {-0.25, 0.25})
                                          coinHeap(s, {0, y, 0.42 - pose.squeezed * 0.55}, 0.3, 0.28, 12);
                                  else if (mark)
                                      mark(s);
                              });
                          }});
}

/// `mark` tells it apart while it is shut.
void addChest(Book& book, const std::string& item, const ChestLook& look,
              const std::function<void(Scene&)>& mark = nullptr)
{
    // The still picture. The lid keeps its default here, and the mark may be empty, so it is
    // tested before the call.
    addCornerItem(book, item, [=](Scene& s) {
        chest(s, look);
        if (mark)
            mark(s);
    });
    addOpening(book, item, look, mark);
}

// The names are the same for both kinds of entry, except that the animated one gets "box_" in
// front.
const Chapter chests([](Book& book) {
    addChest(book, "59949", {boards, iron, iron});
    addChest(book, "59950", {metal(rgb(0xA4AEBC)), metal(rgb(0xDCE4F0)), smooth(rgb(0x3FA2F2), 0.8f)});
    addChest(book, "59951", {metal(rgb(0xF2B022)), metal(rgb(0xFFDF6A)), smooth(rgb(0xE8304A), 0.8f)});
    addChest(book, "59952", {plank(rgb(0x8E3FC0)), gold, gold}, [](Scene& s) {
        onFront(s, [&] {
            disc(s, {0, 0.06, 0}, 0.2, 0.06, gold);
            disc(s, {0, 0.08, 0}, 0.14, 0.1, gem(rgb(0xFF5FD0)));
        });
    });
    addChest(book, "59948", {plank(rgb(0xA8542F)), iron, gold},
             [](Scene& s) { // chained, for what prisoners have earned
                 s.ball({0.75, 0.35, 0.2}, 0.22f, iron);
                 // The links descend in no direction but rise from the ball's side across the
                 // front, 0.13 apart. Every other one is tilted by 80 degrees instead of 10, so
                 // that they look threaded through each other.
                 for (int i = 0; i < 5; ++i)
                     s.ring({0.62 - 0.03 * i, 0.2 - 0.13 * i, 0.3 + 0.05 * i}, 0.075f, 0.025f, silver)
                         .tilt(i % 2 ? 80 : 10);
             });
    addChest(book, "59953", {plank(rgb(0x57A81C)), plaster(rgb(0xFFF0D0)), gold},
             [](Scene& s) { // a present among friends
                 onFront(s, [&] { heart(s, {0, 0.1, 0}, 0.5, smooth(rgb(0xF0405A), 0.6f)); });
             });
    addChest(book, "59954", {plank(rgb(0x7A5A3C)), silver, iron}, [](Scene& s) {
        onFront(s, [&] {
            s.ball({0, 0.08, 0}, {0.25, 0.07, 0.3}, silver);
            s.ball({0, 0.11, 0}, {0.19, 0.07, 0.24}, smooth(rgb(0x2F66C4), 0.5f));
            star(s, {0, 0.17, 0}, 0.15, 0.05, gold);
        });
    });
    // Entered by hand instead of through addChest, since its still picture shows it open and
    // filled. At 0.75 the lid has turned by about 79 degrees.
    const ChestLook rich{plank(rgb(0x2A9C8E)), gold, gold};
    addOpening(book, "59032", rich);
    addCornerItem(book, "59032", [rich](Scene& s) {
        chest(s, rich, 0.75f);
        coinHeap(s, {0, 0, 0.42}, 0.4, 0.3, 18);
        brilliant(s, Place(0.1, 0.3, 0.75).tilt(60).turn(30), 0.17, gem(rgb(0xFF4060)));
        brilliant(s, Place(0.15, -0.3, 0.72).tilt(70).turn(-50), 0.17, gem(rgb(0x4FC3FF)));
    });
});

} // namespace

} // namespace qv::items
