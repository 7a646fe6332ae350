// What skills and scrolls call up. The effect classes in client/tables/effects place and scale these; a
// figure that its class puts aside of the cast point is drawn as far the other way.

#include "art/effects/effect.h"
#include "art/effects/layer.h"
#include "art/figures/beasts.h"
#include "base/text.h"

namespace qv
{

namespace
{

using namespace shapes;
using namespace palettes;
using enum Motion;

constexpr float falling = 0.5f; // half a turn
// Shares its rim with `rose`, so the hearts of skl045 match the swirl they appear with.
constexpr Alloy pink{rgb(0xFFE8F4), rgb(0xFF78C4), rgb(0xD0288C), rose.rim};

// This and the next functions add to the one sheet that the chapter hands them. A layer that
// starts with a function paints in a palette; one that starts with a string shows a named emblem
// in an alloy, moved by a Motion.
void addLightAndLife(EffectSheet& own)
{
    own.add("stt074", 0.6, {Layer(seal, holy, 46).flat().once(2), Layer(column, holy, 42)});
    own.add("stt015", 0.5, {Layer(rays, holy, 84).once(2), Layer(burst, holy, 58)});
    own.add("skl012a", 0.5,
            {Layer(ring, holy, 76).flat().at(0, -30), Layer(bolt, holy, 88).bold(1.2f).at(0, -30)});
    // Rays and flag share the place (0, 90), so the rays stay centred on the emblem; whoever moves
    // one must move the other. The same goes for the wings of skl011 and the lion of skl028.
    own.add(
        "skl024", 1.3,
        {Layer(rays, holy, 116).at(0, 90).once(3), Layer("flying-flag", alloys::gold, 120, Pop).at(0, 90)});
    own.add("skl034", 1.3, {Layer(fountain, life, 128).at(0, -40).bold(0.9f)});
    own.add("stt023_2", 0.35, {Layer(ring, life, 32).flat().bold(1.4f), Layer(burst, life, 28).at(0, 8)});
    own.add("fs_sj_20111", 0.7, {Layer(seal, life, 64).flat()});
    own.add("fs_sj_s2_40101", 0.7,
            {Layer(swirl, life, 70).once(3), Layer("oak-leaf", alloys::jade, 56, Pop)});
    own.add(
        "skl011", 1.2,
        {Layer(rays, steel, 60).at(0, 70).once(3), Layer("angel-wings", alloys::gold, 84, Pop).at(0, 70)});
}

void addIceAndWater(EffectSheet& own)
{
    own.add("stt080", 0.3, {Layer(icicle, ice, 62).at(-23, 59)});
    own.add("stt081", 0.4, {Layer(spikes, ice, 42).at(0, 110), Layer(sparks, steel, 46).at(0, 125)});
    own.add("stt081_1", 0.6, {Layer(thorns, ice, 40).flat().at(0, 82).once()});
    // Two equal sleets, 110 apart, make one tall fall; the step of 20 aside keeps the repeat from
    // lining up.
    own.add("stt078", 0.6,
            {Layer(sleet, steel, 112).bold(1.6f).at(0, 40), Layer(sleet, steel, 112).bold(1.6f).at(20, -70),
             Layer(cloud, wind, 100).at(-30, 170).bold(0.8f)});
    own.add("fs_sj_s2_40306", 0.4, {Layer(breaker, water, 64), Layer(foam, steel, 64)});
    // Ring and swirl have the same size and flatness, so the loop goes on in the area where the
    // beginning ended.
    own.add("fs_sj_s2d_40306", {{"begin", 0.3, {Layer(ring, water, 80).flat(0.8f)}},
                                {"loop", 0.4, {Layer(swirl, water, 80).flat(0.8f)}}});
    own.add("stt025", 0.3, {Layer(funnel, wind, 36).at(0, -40)});
    own.add("stt025_1", 0.3, {Layer(funnel, ice, 46).at(0, -50)});
}

void addFire(EffectSheet& own)
{
    own.add("skl033", 0.9,
            {Layer(funnel, fire, 56).bold(1.35f).at(0, -30).once(4),
             Layer(sparks, holy, 78).at(0, 24).bold(0.6f)});
    own.add("stt342", 0.32,
            {Layer(swirl, fire, 30).bold(1.6f).once(3), Layer(burst, fire, 26).during(0.5f, 1)});
    // Body, flames and head are three layers placed to meet as one dragon, so their offsets must
    // change together.
    own.add("stt342_1", 0.7,
            {Layer(serpent, fire, 56).at(-72, -16), Layer(flames, fire, 34).turned(0.25f).at(-52, -8),
             Layer("dragon-head", alloys::ember, 76).at(-46, -8)});
    // The emblem dashes until 0.6 and the explosion starts at 0.3, so the two overlap instead of
    // leaving a pause.
    own.add("skl032", 0.5,
            {Layer(explosion, fire, 36).at(0, -10).during(0.3f, 1),
             Layer("winged-emblem", alloys::ember, 44, Dash).during(0, 0.6f).at(-40, 20)});
    own.add("stt331", 0.7, {Layer(thorns, lava, 80).flat(0.55f).once(2)});
    // Sparks and burst wait until 0.1, so the anvil is the first thing to appear.
    own.add("stt029", 0.8,
            {Layer(sparks, fire, 150).at(-20, 20).bold(0.8f).during(0.1f, 1),
             Layer("anvil-impact", alloys::steel, 124, Pop).at(-20, 30),
             Layer(burst, holy, 92).at(-20, 76).during(0.1f, 0.6f)});
    own.add("stt030", 0.6, {Layer(rays, lava, 150).at(-36, 0).once()});
}

void addForce(EffectSheet& own)
{
    own.add("skl028", 1.1,
            {Layer(rays, blood, 110).bold(1.3f).at(-180, 10).once(3),
             Layer("lion", alloys::ember, 140, Pop).at(-180, 10)});
    own.add("skl029", 1,
            {Layer(thorns, fire, 140).flat(0.5f).at(0, -77).bold(0.8f).once(3),
             Layer("fist", alloys::ember, 140, Pop).at(0, 130)});
    own.add("skl030", 1,
            {Layer(ring, steel, 110).at(-220, -10), Layer(glints, steel, 76).at(-220, -50).once(),
             Layer("griffin-shield", alloys::steel, 116, Pop).at(-220, 0)});
    // Three cuts move along x and grow from 54 to 90. Each lasts 0.6 and starts 0.2 after the one
    // before, so at 0.5 all three show at once.
    own.add("skl035", 0.5,
            {Layer(thrust, wind, 96).at(-40, 40).during(0, 0.6f),
             Layer(slash, life, 54).at(-70, 40).during(0, 0.6f),
             Layer(slash, life, 72).at(-10, 40).during(0.2f, 0.8f),
             Layer(slash, life, 90).at(56, 40).during(0.4f, 1)});
    // Only the dust; the animals come from addStag().
    own.add("stampede", 0.6, {Layer(puffs, dust, 96).at(-120, -50), Layer(rubble, dust, 110).at(-120, -40)});
    own.add("skl036", 0.7,
            {Layer(puffs, dust, 124).at(0, -30), Layer(spikes, stone, 104).bold(1.3f).at(0, -20),
             Layer(rubble, stone, 150).bold(0.8f), Layer(burst, fire, 90).at(0, 20).during(0, 0.3f)});
    own.add("stt341", 1.4, {Layer(cracks, lava, 130).flat(0.7f).bold(1.4f)});
    // Hammer, bolt and ring meet near -70 and belong together; the ring waits until 0.25, when the
    // bolt is already there.
    own.add("stt039", 0.6,
            {Layer(bolt, volt, 40).at(-70, 8).bold(1.2f).during(0, 0.7f),
             Layer(ring, volt, 50).flat().at(-70, 8).during(0.25f, 1),
             Layer("flat-hammer", alloys::steel, 60, Fall).at(-78, 36).turned(-0.2f)});
}

void addShadowAndPoison(EffectSheet& own)
{
    own.add("skl022", 0.7, {Layer(explosion, poison, 66).at(0, 90)});
    // Beam and slash are both turned half round and put to the negative side, so they keep one
    // direction; the slash follows at 0.25.
    own.add("skl043", 0.55,
            {Layer(beam, shadow, 130).at(-110, 0).turned(0.5f).bold(1.6f).during(0, 0.7f),
             Layer(slash, shadow, 96).at(-180, 0).turned(0.5f).during(0.25f, 1)});
    own.add(
        "skl045", 0.8,
        {Layer(swirl, rose, 84).flat(0.5f).bold(1.2f).once(2), Layer("hearts", pink, 72, Rise).at(0, 24)});
}

/// What lies on the floor has a radius of 100, and is stretched to the area of the scroll.
void addScrolls(EffectSheet& own)
{
    own.add("dizhenjuanzhou", 0.5, {Layer(puffs, dust, 84), Layer(rubble, stone, 120).bold(0.8f)});
    // Has no flat(), since the stretching gives it its shape; the other floor pictures below do
    // without it too.
    own.add("dizhenjuanzhou_floor", 1, {Layer(cracks, crack, 100)});
    own.add(
        "dianjijuanzhou", 0.5,
        {Layer(ring, volt, 84).at(0, 30).bold(0.7f), Layer(crackle, volt, 96).at(0, 30).bold(0.8f).once(2)});
    own.add("anim_qv_kb_dg", 0.7,
            {Layer(flames, blood, 40).at(0, 60).once(2),
             Layer("crossed-swords", alloys::gold, 66, Pop).at(0, 90)});
    own.add("anim_qv_kb_dig", 0.7, {Layer(thorns, blood, 100).bold(0.7f).once(3)});
    own.add("anim_ljf_wind", 0.7, {Layer(funnel, wind, 84).at(0, -20).bold(0.8f).once(3)});
    own.add("anim_ljf_floor", 0.7, {Layer(swirl, dust, 100).bold(0.7f).once(4)});
    // The cloud shows from the start, 250 away, and the bolt follows at 0.15.
    own.add(
        "luoleijuanzhou", 0.55,
        {Layer(bolt, volt, 84).during(0.15f, 0.9f).bold(1.2f), Layer(cloud, smoke, 84).at(0, 250).once()});
    own.add("luoleijuanzhou_floor", 0.7,
            {Layer(cracks, volt, 70).during(0.1f, 1), Layer(ring, steel, 100).bold(0.7f)});
    // The alloy is made on the spot with the rim of `blood`, so that the droplets match the
    // column.
    own.add(
        "anim_qv_sx_Tlight", 0.7,
        {Layer(column, blood, 44).bold(0.7f),
         Layer("droplets", {rgb(0xFFC0B0), rgb(0xE82838), rgb(0x900C20), blood.rim}, 70, Rise).at(0, 80)});
    own.add("anim_qv_sx_fight", 0.7, {Layer(swirl, blood, 100).bold(0.8f).once(3)});
    own.add("xuruojuanzhou", 0.7,
            {Layer(drops, shadow, 50).turned(falling).at(0, 100).bold(0.6f).once(2),
             Layer("death-skull", alloys::amethyst, 66, Pop).at(0, 120)});
    own.add("xuruojuanzhou_floor", 0.7, {Layer(seal, shadow, 100).once(3)});
    own.add("anim_qv_zl_dig", 0.9, {Layer(seal, life, 100).once(2), Layer(rays, holy, 50).once(2)});
}

/// One of the herd. It goes to the right, its feet at its place.
void addStag(Book& book)
{
    // The phases run from 0 over 1/6 to 5/6. A full 1 is left out, since in a cycle it would show
    // the picture of 0 twice.
    constexpr int frames = 6;
    Camera camera{.turn = 58, .elevation = 22, .unit = 92, .exposure = 1.2f};
    camera.sun = {0.06, 0.74, 0.67};
    Value pictures = Value::list();
    for (int i = 0; i < frames; ++i) {
        const std::string picture = concat("stag_", i, ".png");
        // Each function holds its own copy of `i`, and so its own phase. Without the cast the
        // whole-number division would give 0 for every picture.
        book.add("effect/stampede", picture,
                 {camera, [i](Scene& s) { stag(s, "run", static_cast<float>(i) / frames); }});
        pictures.push(picture);
    }
    const Value run = Value::map({{"name", "run"}, {"seconds", 0.06}, {"frames", pictures}});
    // Must name the sheet that the pictures were added to, as the clip lists only their file
    // names.
    book.animate("stag", Value::map({{"sheet", "effect/stampede"}, {"clips", Value::list({run})}}));
}

/// The sky lights up. It is stretched over the screen.
void flash(Drawing& d, float time)
{
    // Fades as time goes from 0 to 1: at half time the alphas are down from 0.28 to 0.14 and from
    // 0.1 to 0.05. A smooth gradient bears stretching, so 16 by 16 is enough.
    d.fill(box({0, 0, 16, 16}),
           Brush::down(0, 16, {rgb(0xDCE4FF, 0.28f * (1 - time)), rgb(0x8C94FF, 0.1f * (1 - time))}));
}

// Flash and stag take the book itself, because neither is built from layers.
const Chapter casts([](Book& book) {
    addEffect(book, "stt071", 5, 0.2, {16, 16}, flash);
    addStag(book);
    EffectSheet own(book);
    addLightAndLife(own);
    addIceAndWater(own);
    addFire(own);
    addForce(own);
    addShadowAndPoison(own);
    addScrolls(own);
});

} // namespace

} // namespace qv
