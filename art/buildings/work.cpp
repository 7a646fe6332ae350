/*
 * Draws small moving scenes that lie over the still pictures of buildings: a saw, a cart, smoke,
 * sparks, flags, birds, people. A pose function takes a scene and a moment of the loop and sets
 * out the shapes for that instant; it keeps nothing from one frame to the next. Several share
 * `stream`, which spreads things over the loop. `addLoop` and `addJob` wrap poses into recipes
 * with frames and times, and the chapter at the end enters them in the book. `sawBench` and
 * `grindstone` take a spin, so that one model serves both a still picture and a clip.
 */
#include "art/buildings/work.h"

#include "art/buildings/props.h"
#include "art/figures/arms.h"
#include "art/figures/beasts.h"
#include "art/figures/strokes.h"
#include "art/figures/wardrobe.h"
#include "art/nature/daylight.h"
#include "art/noise.h"
#include "base/text.h"

#include <cmath>

namespace qv
{

namespace
{

constexpr float halfTile = 61.4f; // in design units, across the screen

/// The place on the ground of four tiles that lies at this point, counted from the ground's lower left.
Vec groundAt(Point point)
{
    // A tile is half as high as it is wide, so y counts double. The lower corner of the ground, at
    // 245.6, 0, gives 2, 2, and its middle, at 245.6, 122.8, gives 0, 0.
    const float across = point.x / halfTile - 4, near = 4 - point.y / halfTile * 2;
    return {(near + across) / 2, (near - across) / 2, 0};
}

// Where the table puts the saw, and how large: in stages 1 to 4 and in stage 5.
constexpr Point sawPoint{106, 220}, lastSawPoint{104, 238};
constexpr float sawScale = 1.2f, lastSawScale = 1.4f;
// The bench's own place in stages 1 to 4, from which `sawing` and `sawPlace` both reckon.
constexpr Vec sawFoot{0.15, 1.0, 0};

/// `count` things that each live once in a loop, one after the other; `age` goes from 0 to 1.
void stream(int count, float moment, const std::function<void(int i, float age)>& add)
{
    // Ages are set apart by 1 / count: of three things at moment 0.5, the ages are 0.5, 0.83 and
    // 0.17. As the remainder wraps at 1, the last frame runs on into the first.
    for (int i = 0; i < count; ++i)
        add(i, std::fmod(moment + static_cast<float>(i) / static_cast<float>(count), 1.0f));
}

/// Chips or sparks that are thrown along `way` and fall.
void spray(Scene& s, Vec from, Vec way, float moment, const Material& material)
{
    stream(5, moment, [&](int i, float age) {
        // The scatter hangs on `i` and not on `age`, so that a chip keeps its direction through
        // its whole flight.
        const Vec aside{hashed(i, 1) - 0.5, hashed(i, 2) - 0.5, hashed(i, 3) - 0.5};
        s.ball(from + (way + aside * 0.6f) * age - Vec(0, 0, 0.45 * age * age), 0.095f - 0.05f * age,
               material);
    });
}

void sawing(Scene& s, float moment)
{
    // The table enlarges this clip by `sawScale`, so it is drawn smaller by as much, and the foot
    // is counted from the point where the table puts it. Both cancel out, and the saw lands on
    // `sawFoot`.
    s.group(Place(0, 0, 0).scale(1 / sawScale), [&] {
        const Vec foot = sawFoot - groundAt(sawPoint);
        // The blade moves on by two teeth in a loop, and so ends on the same picture as it began.
        sawBench(s, foot, std::fmod(moment * 2, 1.0f));
        spray(s, foot + Vec(-0.5, 0.1, 0.8), {-0.5, 0.4, 0.9}, moment, smooth(rgb(0xFBDC9A)));
    });
}

/// The cart rolls out full and back empty.
void mining(Scene& s, float moment)
{
    // Goes from 0 to 1 at half time and back to 0, so y runs from 0.62 to 1.28. The gold is gone
    // from moment 0.55, just after the cart has turned.
    const float out = 0.5f - 0.5f * around(1, moment * 360).x;
    cart(s, Place(mineMouth + Vec(0, 0.62 + 0.66 * out, 0.05)).scale(1.3f), gold, moment < 0.55f);
}

void smoking(Scene& s, float moment)
{
    stream(3, moment, [&](int, float age) {
        // The drift grows with the square of the age: smoke first goes straight up, then bends to
        // the right of the screen.
        const Vec at = cottageFlue + Vec(0.3 * age * age, -0.3 * age * age, 0.12 + 0.8 * age);
        // Swells to 0.2 at half its life and is down to about 0.045 at the end, so that its jump
        // back to the flue hardly shows.
        const float size = 0.03f + 0.17f * around(1, age * 175).y;
        s.melt(0.05f, [&] {
            s.ball(at, size, smooth(rgb(0xFFFFFF)));
            s.ball(at + Vec(size, -size, -size * 0.4) * 0.6f, size * 0.7f, smooth(rgb(0xFFFFFF)));
        });
    });
}

void forging(Scene& s, float moment)
{
    // 0.46 * 2.6 puts the sparks 1.2 above the anvil's foot, within the glowing iron that `forge`
    // lays there.
    const Vec face = forgeAnvil + Vec(0, 0, 0.46 * forgeAnvilSize);
    for (const int side : {-1, 1})
        spray(s, face, {side * 0.5, side * -0.5, 0.9}, moment, glow(rgb(0xFFD23E)));
}

/// A recruit has at the dummy.
void drilling(Scene& s, Nation nation, float moment)
{
    const Look recruits[] = {{.hairdo = fringe, .hat = crestedHelmet, .dress = tunic, .right = sword},
                             {.people = elves, .hairdo = longFringe, .dress = tunic, .right = elvenBlade},
                             {.people = orcs, .hairdo = mohawk, .dress = furKilt, .right = axe}};
    // The table is read by the number of the nation, so its rows must stay in the order of
    // `Nation`.
    const Look& look = recruits[static_cast<int>(nation)];
    s.group(Place(drillDummy + Vec(-0.85, 0.7, 0)).turn(-20).scale(1.25f),
            [&] { person(s, look, poseAt("hack", moment, look.stance)); });
}

/// Bubbles rise, swell and burst.
void brewing(Scene& s, Nation, float moment)
{
    stream(6, moment, [&](int i, float age) {
        // Steps of 137 degrees keep bubbles that follow each other apart, and 0.38 keeps them
        // inside the rim of 0.6.
        const Vec start = cauldronFoot + around(0.38 * hashed(i, 3), i * 137.0, cauldronHeight + 0.05);
        // The squared age delays the swelling: a bubble is largest, 0.19, at age 0.72, and then
        // shrinks quickly.
        s.ball(start + Vec(0, 0, age * 1.1), 0.04f + 0.15f * around(1, age * age * 175).y,
               smooth(i % 2 ? rgb(0x9CFF5A) : rgb(0x58E878), 0.9f));
    });
}

void grinding(Scene& s, Nation, float moment)
{
    grindstone(s, moment);
    // The blade bobs twice in a loop, a whole number, so that the loop closes.
    swordUp(s, Place(grindstoneFoot + Vec(0.75, 0, 1.12 + 0.03 * around(1, moment * 720).x)).lean(-100), 0.95,
            steel, gold);
    spray(s, grindstoneFoot + Vec(0, 0.1, 1), {-0.7, 0.5, 0.5}, moment, glow(rgb(0xFFD23E)));
}

// Of every city, on the tips of towers, before gates and doors. Each stands on 0, 0, 0.

void waving(Scene& s, Nation nation, float moment)
{
    const Style style = styleOf(nation, 4);
    constexpr int folds = 6;
    constexpr double high = 0.42, fold = 0.14, pole = 0.95;
    s.limb({0, 0, -0.1}, {0, 0, pole}, 0.035f, 0.03f, style.beam);
    s.ball({0, 0, pole + 0.04}, 0.07f, gold);
    // It flies to the right of the screen, and a wave runs along it.
    const auto edge = [&](int i) {
        const float along = static_cast<float>(fold * i);
        // The swing grows with `i`: nothing at the pole, where the cloth is fastened, and up to
        // 0.25 at the free end. Each fold lags 75 degrees behind the one before, which makes the
        // wave run outwards.
        const float out = 0.042f * static_cast<float>(i) * around(1, moment * 360 - i * 75.0).y;
        return Vec(0.707f * along + out, -0.707f * along + out, 0.5f * out);
    };
    s.melt(0.05f, [&] {
        for (int i = 0; i < folds; ++i) {
            const Vec from = edge(i), to = edge(i + 1);
            const float turn = std::atan2(to.y - from.y, to.x - from.x) * 57.2958f;
            // A fold is 1.15 times as long as its step, so that no gap opens where two meet at an
            // angle. Its foot rises by 0.02 and its height shrinks by 0.04 each time, so the flag
            // narrows evenly from above and below.
            s.box((from + to) * 0.5f + Vec(0, 0, pole - high + 0.02 * i),
                  {fold * 1.15, 0.05, high - 0.04 * i}, style.cloth)
                .turn(turn)
                .round(0.015f);
        }
    });
}

void burning(Scene& s, float moment)
{
    // `nearer` moves a tongue towards the viewer, so the small yellow one stands before the large
    // orange one; `phase` keeps them from swaying together.
    const auto tongue = [&](double nearer, double size, double phase, Color color) {
        const float sway = 0.09f * around(1, moment * 360 + phase).x,
                    lick = 0.08f * around(1, moment * 720 + phase).y;
        const Vec at{nearer, nearer, 0};
        s.melt(0.06f, [&] {
            s.ball(at + Vec(0, 0, 0.17 * size), static_cast<float>(0.17 * size), glow(color));
            s.limb(at + Vec(0, 0, 0.2 * size), at + Vec(sway, -sway, (0.66 + lick) * size),
                   static_cast<float>(0.13 * size), 0.01f, glow(color));
        });
    };
    tongue(0, 1, 0, rgb(0xFF7A1E));
    tongue(0.14, 0.6, 120, rgb(0xFFE070));
}

/// Light that flashes up here and there: on gold and magic.
void glinting(Scene& s, float moment)
{
    stream(3, moment, [&](int i, float age) {
        const Vec at = around(0.5, i * 120.0 + 45, 0.15 * i);
        // The flash takes the first half of the life, with its peak of 0.25 at age 0.25. After
        // that the age is held at 1 and the light rests at 0.05.
        const double size = 0.05 + 0.2 * around(1, std::min(age * 2, 1.0f) * 180).y;
        s.group(Place(at).turn(-45), [&] {
            for (int ray = 0; ray < 4; ++ray)
                s.group(Place(0, 0, 0).lean(90.0f * static_cast<float>(ray)), [&] {
                    s.block({0, 0, 0}, {size * 0.3, 0.03, size}, {0, 0.02f}, glow(rgb(0xFFFBDC)));
                });
        });
    });
}

/// Rings run over water.
void rippling(Scene& s, float moment)
{
    stream(2, moment, [&](int i, float age) {
        const Vec at = around(0.35, i * 170.0 + 20, 0.08);
        // The ring thins from 0.022 to 0.002 as it widens, so it has almost vanished when it
        // starts anew.
        s.ring(at, 0.08f + 0.4f * age, 0.02f * (1.1f - age), glow(rgb(0xE6FBFF)));
    });
}

/// Birds look for grains on the ground.
void pecking(Scene& s, float moment)
{
    const Material white = smooth(rgb(0xFFFDF6), 0.2f), grey = smooth(rgb(0x8E97AC)),
                   beak = smooth(rgb(0xF2A32A));
    const Place birds[] = {Place(0, 0, 0).turn(20), Place(0.9, 0.1, 0).turn(130),
                           Place(0.2, 0.95, 0).turn(-50)};
    float phase = 0;
    for (Place place : birds) {
        // Only the upper half of the sine bends a bird down, and nothing does from 0.75 on. With
        // phase 0 it pecks twice; with phase 0.3 once, from moment 0.2 to 0.45.
        const float dip = std::max(0.0f, around(1, 720 * (moment + phase)).y) * (moment + phase < 0.75f);
        phase += 0.3f;
        s.group(place.scale(1.5f), [&] {
            for (const int side : {-1, 1})
                s.limb({0, side * 0.03, 0}, {0, side * 0.03, 0.08}, 0.012f, 0.012f, beak);
            // The legs are outside this group, so the feet stay where they are while the body
            // tips.
            s.group(Place(0, 0, 0.13).lean(42 * dip), [&] {
                s.ball({0, 0, 0}, {0.13, 0.075, 0.08}, white);
                s.ball({-0.03, 0, 0.03}, {0.12, 0.08, 0.055}, grey);
                s.limb({-0.1, 0, 0.01}, {-0.22, 0, 0.03}, 0.035f, 0.02f, grey);
                s.ball({0.13, 0, 0.09}, 0.055f, white);
                s.limb({0.17, 0, 0.09}, {0.23, 0, 0.08}, 0.018f, 0.004f, beak);
                s.ball({0.16, 0.04, 0.11}, 0.014f, smooth(rgb(0x2A1B20)));
            });
        });
    }
}

/// A deer before the wood: it grazes, and looks up.
void grazing(Scene& s, float moment)
{
    // The head comes up in the first half of the loop, highest at 0.25, and stays down in the
    // second. The chewing, four times a loop, goes on throughout.
    const float up = std::max(0.0f, around(1, 360 * moment).y), chews = 0.05f * around(1, 1440 * moment).y;
    s.group(Place(0, 0, 0).turn(25), [&] { stag(s, "stop", 0, 1 - up + chews); });
}

/// Chops wood before the door.
void chopping(Scene& s, Nation nation, float moment)
{
    static constexpr Color clothes[] = {rgb(0x3F8A5A), rgb(0xC8407A), rgb(0x9A5A30)};
    const size_t index = static_cast<size_t>(nation);
    const Look looks[] = {
        {.cloth = clothes[0], .hairdo = fringe, .hat = featherHat, .dress = tunic, .right = axe},
        {.people = elves, .cloth = clothes[1], .hairdo = longHair, .dress = tunic, .right = axe},
        {.people = orcs, .cloth = clothes[2], .hairdo = topknot, .dress = furKilt, .right = axe}};
    const Look& look = looks[index];
    s.cone({0.42, 0, 0}, 0.16f, 0.15f, 0.2f, bark);
    // The log is whole for the first half, then two pieces fall apart: by the end they are 0.25
    // from the middle and tilted by 70 degrees. The axe follows the same moment, so the two must
    // be changed together.
    if (moment < 0.5f)
        s.cone({0.42, 0, 0.2}, 0.08f, 0.08f, 0.2f, smooth(rgb(0xE7BE84)));
    else
        onBothSides([&](int side) {
            s.cone({0.42, side * (0.1 + 0.3 * (moment - 0.5)), 0.16}, 0.05f, 0.05f, 0.18f,
                   smooth(rgb(0xE7BE84)))
                .tilt(static_cast<float>(side) * (30 + 80 * (moment - 0.5f)));
        });
    person(s, look, poseAt("hack", moment, look.stance));
}

/// Stands before a gate and greets who looks at him.
void greeting(Scene& s, Nation nation, float moment)
{
    const Look guards[] = {
        {.hairdo = fringe, .hat = crestedHelmet, .dress = tunic, .chest = breastplate, .right = spear},
        {.people = elves, .hairdo = longFringe, .hat = circlet, .dress = tunic, .right = spear},
        {.people = orcs, .hairdo = mohawk, .dress = furKilt, .right = spear}};
    const Look& look = guards[static_cast<size_t>(nation)];
    s.group(Place(0, 0, 0).turn(45), [&] { person(s, look, poseAt("stop2", moment, look.stance)); });
}

Camera onBuilding()
{
    Camera camera = asLayer(cityCamera());
    camera.outline = 1.2f; // or sparks would be all outline
    return camera;
}

/// For the column "anim_name": one clip that goes round for ever.
void addLoop(Book& book, const std::string& name, int frames, float seconds,
             std::function<void(Scene&, float)> pose)
{
    // `seconds` is for one frame: 14 frames at 0.2 make a loop of 2.8 seconds.
    book.add(name, FigureRecipe{onBuilding(),
                                {{"work", frames, seconds, {}}},
                                [pose](Scene& s, const std::string&, float moment) { pose(s, moment); }});
}

/// For the column "build_animation". The game puts the figure of each nation at its own `offsets` from the
/// lower corner of the ground, and plays the clip of the building's stage; they are all alike.
void addJob(Book& book, const std::string& job, std::array<Point, 3> offsets,
            void (*pose)(Scene&, Nation, float moment))
{
    static constexpr std::array endings{"_r", "_jl", "_s"};
    std::vector<Clip> clips;
    for (int stage = 1; stage <= 5; ++stage)
        clips.push_back({concat("Level0", stage), 8, 0.1f, {}});
    for (const Nation nation : allNations) {
        const size_t index = static_cast<size_t>(nation);
        // Adding four half tiles turns an offset from the lower corner into a point for
        // `groundAt`. Offset 0, 0 gives 2, 2, so the cauldron at 0.72, 0.78 is drawn at -1.28,
        // -1.22, and the game's offset brings it back over the picture.
        const Vec origin = groundAt(offsets[index] + Point{4 * halfTile, 0});
        book.add(concat("anim_qv_", job, endings[index]),
                 FigureRecipe{onBuilding(), clips, [=](Scene& s, const std::string&, float moment) {
                                  s.group(-origin, [&] { pose(s, nation, moment); });
                              }});
    }
}

// All change together, ten or five times a second: between, the city need not be painted.
constexpr float fast = 0.1f, slow = 0.2f;

const Chapter work([](Book& book) {
    addLoop(book, "human_famuchang_juzi", 6, fast, sawing);
    addLoop(book, "work_mine", 14, slow, mining);
    addLoop(book, "work_cottage", 10, slow, smoking);
    addLoop(book, "work_forge", 7, fast, forging);
    addLoop(book, "work_fire", 6, slow, burning);
    addLoop(book, "work_glint", 8, slow, glinting);
    addLoop(book, "work_ripple", 8, slow, rippling);
    addLoop(book, "work_birds", 10, slow, pecking);
    addLoop(book, "work_deer", 12, slow, grazing);
    for (const auto& [nation, name] :
         {std::pair{Nation::Human, "human"}, {Nation::Elf, "elf"}, {Nation::Orc, "orc"}}) {
        // The nation is copied into the lambda, as the loop's own variable is gone after its turn.
        addLoop(book, concat("work_flag_", name), 6, slow,
                [nation = nation](Scene& s, float moment) { waving(s, nation, moment); });
        addLoop(book, concat("work_villager_", name), 8, slow,
                [nation = nation](Scene& s, float moment) { chopping(s, nation, moment); });
        addLoop(book, concat("work_guard_", name), 10, slow,
                [nation = nation](Scene& s, float moment) { greeting(s, nation, moment); });
    }
    addJob(book, "by", {{{20, 40}, {-35, 10}, {-4, 63}}}, drilling);
    addJob(book, "zdj", {{{0, 0}, {6, 44}, {-8, 75}}}, brewing);
    addJob(book, "bhj", {{{30, 66}, {7, 105}, {-52.5f, 146.5f}}}, grinding);
});

} // namespace

void sawBench(Scene& s, const Place& at, float spin)
{
    constexpr int teeth = 12;
    const Material blade = smooth(rgb(0xDCE6F4), 0.6f);
    s.group(at, [&] {
        s.box({0, 0, 0.3}, {2.1, 0.62, 0.13}, plank(rgb(0xD9A35C)).lying()).round(0.03f);
        for (const int end : {-1, 1})
            s.block({end * 0.8, 0, 0}, {0.2, 0.66, 0.32}, {0.16f, 0.5f}, bark);
        log(s, Place(-0.8, 0, 0.66).turn(-90), 0.24, 0.85);
        s.group(Place(0.22, 0, 0.66), [&] {
            s.cone({0, -0.03, 0}, 0.56, 0.56, 0.06, blade).tilt(90);
            s.cone({0, 0, 0}, 0.16, 0.13, 0.09, smooth(rgb(0xD5382C), 0.5f)).tilt(90);
            // Twelve teeth stand 30 degrees apart. At spin 1 tooth `i` is where tooth `i - 1` was,
            // so the picture is the same as at spin 0.
            for (int i = 0; i < teeth; ++i)
                s.group(Place(0, 0, 0).lean((static_cast<float>(i) - spin) * 360 / teeth), [&] {
                    s.block({0, 0, 0.49}, {0.28, 0.05, 0.25}, {0.01f, 0.04f}, blade).lean(-18).round(0.005f);
                });
        });
    });
}

// The still picture must put its bench where the table puts the moving one. In stage 5 the same
// clip is shown at another point and 1.4 / 1.2 = 1.17 times as large, so the distance from that
// point to the foot grows by as much: the bench comes to about 0.32, 0.96.
Place sawPlace(int stage)
{
    if (stage < 5)
        return sawFoot;
    constexpr float larger = lastSawScale / sawScale;
    return Place(groundAt(lastSawPoint) + (sawFoot - groundAt(sawPoint)) * larger).scale(larger);
}

void grindstone(Scene& s, float spin)
{
    s.group(grindstoneFoot, [&] {
        for (const int side : {-1, 1})
            for (const int leg : {-1, 1})
                s.limb({leg * 0.3, side * 0.2, 0}, {0, side * 0.16, 0.58}, 0.055, 0.055, bark);
        // The legs are left out of this group, so only the wheel turns. Its top is at 0.58 + 0.38
        // = 0.96, just below where `grinding` lets the sparks fly.
        s.group(Place(0, 0, 0.58).lean(spin * -360), [&] {
            s.cone({0, -0.1, 0}, 0.38, 0.38, 0.2, rock(rgb(0xD9CDB8)).withSize(0.5f)).tilt(90).round(0.04f);
            s.ball({0, 0.2, 0}, 0.08, iron);
        });
    });
}

} // namespace qv
