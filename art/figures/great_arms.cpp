/*
 * Models weapons, shields and other things a figure holds, as shapes added to a scene. For the
 * hafted ones the grip is at the origin, z runs along the haft, and blades lie flat in x and z
 * with their depth along y. Many start with haft and then stack plates of different size or depth,
 * because a layer shows only where it stands out from its neighbour. Paired parts go through
 * onBothSides, which hands its callback a positive or negative side, and the shields are built
 * inside facingForward.
 */
#include "art/figures/regalia.h"
#include "art/figures/strokes.h"

namespace qv
{

namespace
{

// Shared by several of the arms below, since these two do not depend on the Look.
const Material bone = smooth(rgb(0xF1E2C0), 0.25f), steel = metal(rgb(0xB4C2D4));

void haft(Scene& s, const Look& l, double low, double high, const Material& material)
{
    s.limb({0, 0, low}, {0, 0, high}, 0.017f, 0.017f, material);
    s.ball({0, 0, low}, 0.03f, trimOf(l));
    // Two rings frame the hand at fixed heights, whatever low and high are; only the third follows
    // the top. A high of 0.42 puts it at 0.40, while 0.07 puts it at 0.05, between the other two.
    for (const double z : {-0.075, 0.075, high - 0.02})
        s.ring({0, 0, z}, 0.018f, 0.01f, trimOf(l));
}

/// Seen from both sides.
void jewel(Scene& s, const Look& l, Vec at, double size, double thick)
{
    // Thick reaches out along y both ways from the centre, so it must exceed half the depth of the
    // part it sits in: 0.04 against 0.03 for the guard of oathSword.
    s.ball(at, {size, thick, size * 1.2}, smooth(l.light, 0.9f));
}

} // namespace

void gateStaff(Scene& s, const Look& l)
{
    haft(s, l, -0.24, 0.42, smooth(l.second, 0.5f));
    onBothSides([&](int side) { // wings that hold a small sun
        // Points listed twice are the tips and notches of the outline, here and in the other
        // curved shapes. They shape the corners and are not stray duplicates to tidy away.
        s.plate({0, 0, 0.38},
                toSide(side, curved({{0, 0},
                                     {0.12f, 0.03f},
                                     {0.2f, 0.16f},
                                     {0.2f, 0.16f},
                                     {0.155f, 0.15f},
                                     {0.155f, 0.15f},
                                     {0.17f, 0.27f},
                                     {0.06f, 0.37f},
                                     {0.06f, 0.37f},
                                     {0.12f, 0.24f},
                                     {0.09f, 0.1f},
                                     {0, 0.08f}})),
                0.04, 0.025, trimOf(l));
    });
    s.plate({0, 0, 0.57}, starOutline(8, 0.105f, 0.06f), 0.02, 0, glow(rgb(0xFF9A1E)));
    // Just smaller than the star's inner radius of 0.06, so the rays stay visible around the ball.
    s.ball({0, 0, 0.57}, 0.058f, glow(rgb(0xFFEDB0)));
}

void oathSword(Scene& s, const Look& l)
{
    haft(s, l, -0.1, 0.07, leatherOf(l));
    s.plate({0, 0, 0.09}, mirrored({{0.058f, 0}, {0.05f, 0.08f}, {0.074f, 0.52f}, {0, 0.66f}}), 0.04, 0.055,
            steel);
    // Slightly deeper than the steel, 0.044 against 0.04, so that one plate shows its light on
    // both faces.
    s.plate({0, 0, 0.14}, mirrored({{0.01f, 0}, {0.014f, 0.4f}, {0, 0.46f}}), 0.044, 0, glow(l.light));
    s.plate({0, 0, 0.06},
            curved(mirrored({{0, -0.015f},
                             {0.07f, 0.01f},
                             {0.14f, 0},
                             {0.17f, 0.1f},
                             {0.17f, 0.1f},
                             {0.11f, 0.05f},
                             {0.04f, 0.06f},
                             {0, 0.11f}})),
            0.06, 0.02, trimOf(l));
    jewel(s, l, {0, 0, 0.1}, 0.022, 0.04);
}

void crownShield(Scene& s, const Look& l)
{
    // Half an outline, from the top middle round to the bottom middle; mirrored adds the other
    // half. The rim and the cloth field share it, so both change together.
    const Outline shape = curved(mirrored({{0, 0.24f},
                                           {0.08f, 0.19f},
                                           {0.18f, 0.2f},
                                           {0.18f, 0.2f},
                                           {0.19f, -0.02f},
                                           {0.12f, -0.18f},
                                           {0, -0.27f}}));
    facingForward(s, Place(0.075, -0.02, -0.03), [&] {
        s.plate({0, 0, 0}, shape, 0.045, 0.015, trimOf(l));
        // Inside facingForward the front is towards negative y. Scaled by 0.83 the field is about
        // 0.0415 deep, and the shift of -0.012 brings its face to about -0.033, ahead of the rim's
        // -0.0225. The smaller size leaves the rim showing all round.
        s.group(Place(0, -0.012, 0).scale(0.83f), [&] {
            s.plate({0, 0, 0}, shape, 0.05, 0.05, smooth(l.cloth, 0.5f));
        });
        s.plate({0, -0.034, -0.06}, mirrored({{0.075f, 0}, {0.105f, 0.135f}, {0.042f, 0.075f}, {0, 0.17f}}),
                0.026, 0.014, trimOf(l));
    });
}

void moonBow(Scene& s, const Look& l)
{
    const Outline limb = curved({{-0.02f, 0},
                                 {0.025f, 0},
                                 {0.03f, 0.08f},
                                 {0.11f, 0.15f},
                                 {0.11f, 0.15f},
                                 {0.05f, 0.17f},
                                 {0.05f, 0.17f},
                                 {0.03f, 0.3f},
                                 {-0.12f, 0.41f},
                                 {-0.07f, 0.52f},
                                 {-0.07f, 0.52f},
                                 {-0.17f, 0.42f},
                                 {-0.05f, 0.28f},
                                 {-0.02f, 0.14f}});
    onBothSides([&](int end) {
        // A tilt of 180 degrees turns the limb upside down but keeps its x, so both tips bend back
        // to the string at -0.135. A lean would send the lower tip to the other side.
        s.group(Place(0, 0, 0).tilt(end > 0 ? 0 : 180), [&] {
            s.plate({0, 0, 0}, limb, 0.04, 0.025, trimOf(l));
            jewel(s, l, {0.025, 0, 0.16}, 0.02, 0.028);
        });
    });
    s.limb({-0.135, 0, -0.42}, {-0.135, 0, 0.42}, 0.005f, 0.005f, glow(l.light));
}

void starArrow(Scene& s, const Look& l)
{
    // The shaft stops 0.04 below the star's centre, which is the star's inner radius, so the two
    // meet.
    s.limb({0, 0, -0.14}, {0, 0, 0.24}, 0.008f, 0.008f, trimOf(l));
    s.plate({0, 0, 0.28}, starOutline(5, 0.085f, 0.04f), 0.04, 0.04, smooth(rgb(0xFFF0A0), 0.8f));
    s.plate({0, 0, -0.2}, leafOutline(0.06f, 0.12f), 0.012, 0, smooth(l.light));
}

void groveStaff(Scene& s, const Look& l)
{
    const Material bark = wood(rgb(0x8A5A34)).withSize(0.4f);
    // Four points give the bend and the two numbers the thickness at its start and end. The crook
    // and the twig begin at 0.37 and 0.36, below the staff's end at 0.38, so no gap opens at the
    // fork.
    bent(s, {Vec(0.01, 0, -0.44), {-0.04, 0, -0.1}, {0.05, 0, 0.1}, {0, 0, 0.38}}, 0.017, 0.027, bark);
    bent(s, {Vec(0, 0, 0.37), {0.2, 0, 0.42}, {0.2, 0, 0.7}, {-0.03, 0, 0.68}}, 0.03, 0.012, bark);
    bent(s, {Vec(0, 0, 0.36), {-0.1, 0, 0.42}, {-0.12, 0, 0.5}, {-0.09, 0, 0.59}}, 0.026, 0.005, bark);
    s.ball({0.02, 0, 0.535}, 0.072f, smooth(l.light, 0.95f));
    // The squared terms make the leaves follow the crook as it curls over: leaf 0 sits at x 0.06
    // and z 0.68 leaning 5 degrees, leaf 3 at x 0.144 and z 0.482 leaning 113.
    for (const int i : {0, 1, 2, 3})
        s.plate({0.06 + 0.04 * i - 0.004 * i * i, 0, 0.68 - 0.022 * i * i}, leafOutline(0.07f, 0.13f), 0.02,
                0.03, smooth(i % 2 ? rgb(0x4E9B3A) : rgb(0x7CC24A), 0.3f))
            .lean(5.0f + 36 * i);
}

void huntingHorn(Scene& s, const Look& l)
{
    bent(s, {Vec(-0.12, 0, 0.02), {-0.04, 0, -0.06}, {0.1, 0, -0.02}, {0.12, 0, 0.12}}, 0.01, 0.052, bone);
    // Starts 0.01 below the end of the horn, so that the rim overlaps the bone.
    s.group(Place(0.12, 0, 0.11).lean(12), [&] {
        s.cone({0, 0, 0}, 0.056f, 0.075f, 0.07f, trimOf(l));
        // Reaches 0.074, just above the trim's 0.07, so the leather is seen within the rim.
        s.cone({0, 0, 0.06}, 0.058f, 0.058f, 0.014f, leatherOf(l));
    });
}

void warAxe(Scene& s, const Look& l)
{
    haft(s, l, -0.24, 0.5, wood(l.leather).withSize(0.4f));
    const Outline blade = curved({{0, 0.05f},
                                  {0.1f, 0.05f},
                                  {0.16f, 0.19f},
                                  {0.16f, 0.19f},
                                  {0.27f, 0.1f},
                                  {0.28f, 0.01f},
                                  {0.28f, 0.01f},
                                  {0.24f, -0.01f},
                                  {0.24f, -0.01f},
                                  {0.28f, -0.035f},
                                  {0.28f, -0.035f},
                                  {0.25f, -0.13f},
                                  {0.14f, -0.21f},
                                  {0.14f, -0.21f},
                                  {0.1f, -0.05f},
                                  {0, -0.05f}});
    onBothSides([&](int side) {
        // One blade is full size and the other 0.7 of it, from the same outline. The scale sits on
        // the group, so the inlay shrinks along with its blade.
        s.group(Place(0, 0, 0.38).scale(side > 0 ? 1 : 0.7f), [&] {
            s.plate({0, 0, 0}, toSide(side, blade), 0.036, 0.05, steel);
            // The inlay's depth is scaled too: 0.064 times 0.76 is about 0.049, still more than
            // the 0.036 of the steel around it. A depth near 0.036 would sink it into the blade.
            s.group(Place(0, 0, 0).scale(0.76f), [&] {
                s.plate({0, 0, 0}, toSide(side, blade), 0.064, 0.02, metalOf(l));
            });
        });
    });
    // Standing on 0.31 and 0.14 high, the socket is centred on 0.38, the height of the blades and
    // the jewel.
    s.box({0, 0, 0.31}, {0.075, 0.07, 0.14}, trimOf(l));
    jewel(s, l, {0, 0, 0.38}, 0.024, 0.048);
    s.limb({0, 0, 0.48}, {0, 0, 0.62}, 0.028f, 0.003f, bone);
}

void totem(Scene& s, const Look& l)
{
    haft(s, l, -0.32, 0.4, wood(l.leather).withSize(0.4f));
    s.melt(0.03f, [&] { // the skull of a ram
        s.ball({0, 0, 0.47}, {0.085, 0.09, 0.08}, bone);
        s.limb({0.04, 0, 0.44}, {0.08, 0, 0.35}, 0.055f, 0.034f, bone);
    });
    onBothSides([&](int side) {
        // Mirrors the points of horn and cloth by side, so each shape is written down only once.
        const auto at = [&](double y, double z) { return Vec(0, side * y, z); };
        s.ball({0.068, side * 0.04, 0.465}, {0.02, 0.028, 0.028}, smooth(rgb(0x2A1B20)));
        // The glow reaches x 0.095 and the dark socket only 0.088, so the light is not buried.
        s.ball({0.082, side * 0.042, 0.465}, 0.013f, glow(l.light));
        bent(s, {at(0.05, 0.52), at(0.2, 0.64), at(0.26, 0.38), at(0.12, 0.38)}, 0.04, 0.006,
             smooth(rgb(0x9A7048), 0.3f));
        tuft(s, {at(0.01, 0.32), at(0.06, 0.3), at(0.07, 0.24), at(0.06, 0.16)}, 0.02, clothOf(l));
    });
    facingForward(s, Place(-0.02, 0, 0.51), [&] { fire(s, {0, 0, 0}, 0.24f, l.light); });
}

void towerShield(Scene& s, const Look& l)
{
    // The half outline starts at x 0.04, not on the middle line: its mirror image closes the
    // central battlement, so the top has three with a gap on each side.
    const Outline gate = mirrored({{0.04f, 0.36f},
                                   {0.04f, 0.31f},
                                   {0.1f, 0.31f},
                                   {0.1f, 0.36f},
                                   {0.19f, 0.36f},
                                   {0.19f, 0.27f},
                                   {0.17f, 0.24f},
                                   {0.17f, -0.22f},
                                   {0, -0.29f}});
    facingForward(s, Place(0.09, -0.01, -0.02), [&] {
        s.plate({0, 0, 0}, gate, 0.06, 0.015, metalOf(l));
        s.box({0, -0.02, -0.19}, {0.26, 0.04, 0.43}, brick(rgb(0xB5622E)).withSize(0.42f));
        for (const double z : {-0.15, 0.15}) {
            s.box({0, -0.03, z}, {0.35, 0.04, 0.05}, trimOf(l)).round(0.008f);
            // A box stands on its given height, so 0.025 more is the middle of a band 0.05 high.
            // The spikes start inside the band, at y -0.05, and point forward.
            for (const double x : {-0.13, 0.0, 0.13})
                s.limb({x, -0.05, z + 0.025}, {x, -0.1, z + 0.025}, 0.018f, 0.002f, steel);
        }
        s.ball({0, -0.035, 0.025}, {0.075, 0.04, 0.075}, steel);
        s.limb({0, -0.06, 0.025}, {0, -0.17, 0.025}, 0.034f, 0.003f, bone);
    });
}

void mace(Scene& s, const Look& l)
{
    haft(s, l, -0.12, 0.24, leatherOf(l));
    s.ball({0, 0, 0.3}, 0.1f, metalOf(l));
    // One spike on top, six leaning 55 degrees and six at 105, a little below level. The top gets
    // a single pass because six turns there would draw the same spike again.
    for (const float up : {0.0f, 55.0f, 105.0f})
        for (int i = 0; i < (up > 0 ? 6 : 1); ++i)
            s.group(Place(0, 0, 0.3).lean(up).turn(60.0f * i + up * 0.6f), [&] {
                s.limb({0, 0, 0.09}, {0, 0, 0.165}, 0.028f, 0.003f, trimOf(l));
            });
}

void stormHammer(Scene& s, const Look& l)
{
    haft(s, l, -0.18, 0.32, leatherOf(l));
    s.box({0, 0, 0.3}, {0.34, 0.17, 0.19}, metalOf(l)).round(0.02f);
    const Outline bolt{{0.03f, 0.075f},    {-0.045f, -0.012f}, {-0.006f, -0.012f},
                       {-0.028f, -0.075f}, {0.048f, 0.016f},   {0.008f, 0.016f}};
    // One plate goes right through the head: 0.182 deep against 0.17, it shows by 0.006 on each
    // face.
    s.plate({0, 0, 0.395}, bolt, 0.182, 0, glow(l.light));
    onBothSides([&](int side) {
        s.box({side * 0.115, 0, 0.288}, {0.035, 0.194, 0.214}, trimOf(l)).round(0.01f);
        // Leaned by 90 degrees to its own side, the block grows outwards from 0.14, which lies
        // inside the head's half length of 0.17, so the two are joined.
        s.block({side * 0.14, 0, 0.395}, {0.24, 0.22, 0.08}, {0.2f, 0.18f}, steel)
            .lean(side * 90.0f)
            .round(0.01f);
        // The wind term has no side factor, so both sparks swing the same way, while the 20
        // degrees spread them apart.
        s.group(Place(side * 0.17, 0, 0.6).lean(side * 20.0f + 12 * l.wind).scale(1.1f), [&] {
            s.plate({0, 0, 0}, bolt, 0.012, 0, glow(l.light));
        });
    });
}

void emberBlade(Scene& s, const Look& l)
{
    haft(s, l, -0.1, 0.07, leatherOf(l));
    const Outline blade = curved({{0.04f, 0},
                                  {0.04f, 0},
                                  {0.05f, 0.15f},
                                  {0.13f, 0.38f},
                                  {0.08f, 0.56f},
                                  {-0.06f, 0.68f},
                                  {-0.06f, 0.68f},
                                  {-0.01f, 0.5f},
                                  {-0.07f, 0.44f},
                                  {-0.07f, 0.44f},
                                  {-0.01f, 0.36f},
                                  {-0.07f, 0.27f},
                                  {-0.07f, 0.27f},
                                  {-0.025f, 0.2f},
                                  {-0.04f, 0},
                                  {-0.04f, 0}});
    s.plate({0, 0, 0.08}, blade, 0.018, 0, glow(l.light));
    // The smaller metal copy covers the middle of the glowing plate, being about 0.039 deep
    // against 0.018, and leaves only a burning edge.
    s.group(Place(-0.008, 0, 0.08).scale(0.78f), [&] { s.plate({0, 0, 0}, blade, 0.05, 0.03, metalOf(l)); });
    s.plate({0, 0, 0.05}, mirrored({{0.03f, 0}, {0.1f, 0.02f}, {0.13f, 0.11f}, {0.07f, 0.055f}, {0, 0.08f}}),
            0.06, 0.02, trimOf(l));
}

void dragonLantern(Scene& s, const Look& l)
{
    // Hangs from the hand: a ring of radius 0.04 centred at -0.04 passes through the origin, and
    // everything else lies below it.
    s.ring({0, 0, -0.04}, 0.04f, 0.01f, trimOf(l)).tilt(90);
    s.cone({0, 0, -0.135}, 0.1f, 0.02f, 0.06f, metalOf(l));
    s.cone({0, 0, -0.33}, 0.05f, 0.09f, 0.04f, metalOf(l));
    // Spans -0.31 to -0.12, so it runs into both metal caps and leaves no gap. Its radius of 0.075
    // keeps it behind the bars, which start at 0.08.
    s.ball({0, 0, -0.215}, {0.075, 0.075, 0.095}, glow(mix(l.light, rgb(0xFFE890), 0.5f)));
    for (int i = 0; i < 5; ++i)
        s.group(Place(0, 0, 0).turn(72.0f * i), [&] {
            bent(s, {Vec(0.08, 0, -0.13), {0.1, 0, -0.18}, {0.1, 0, -0.25}, {0.07, 0, -0.3}}, 0.009, 0.009,
                 trimOf(l));
        });
}

void sickle(Scene& s, const Look& l)
{
    haft(s, l, -0.07, 0.07, leatherOf(l));
    const Outline blade = curved({{0.03f, 0},
                                  {0.03f, 0},
                                  {0.15f, 0.1f},
                                  {0.14f, 0.33f},
                                  {-0.07f, 0.47f},
                                  {-0.07f, 0.47f},
                                  {0.04f, 0.3f},
                                  {0.03f, 0.16f},
                                  {-0.06f, 0.11f},
                                  {-0.06f, 0.11f},
                                  {-0.02f, 0.06f},
                                  {-0.03f, 0},
                                  {-0.03f, 0}});
    // Here the glow is the same size as the steel but thinner and shifted by 0.016 in x and 0.007
    // in z, so it shows along one side only.
    s.plate({0.012, 0, 0.062}, blade, 0.012, 0, glow(l.light));
    s.plate({-0.004, 0, 0.055}, blade, 0.034, 0.035, steel);
    jewel(s, l, {0, 0, 0.085}, 0.02, 0.028);
}

void frostStaff(Scene& s, const Look& l)
{
    haft(s, l, -0.24, 0.42, trimOf(l));
    const Outline arm = mirrored(
        {{0.012f, 0}, {0.012f, 0.075f}, {0.06f, 0.13f}, {0.014f, 0.112f}, {0.026f, 0.15f}, {0, 0.2f}});
    // Six arms, 60 degrees apart, start from one centre. The one pointing down reaches 0.36, past
    // the haft's top at 0.42, which ties the crystal to the staff; the gem covers the meeting
    // point.
    for (int i = 0; i < 6; ++i)
        s.plate({0, 0, 0.56}, arm, 0.03, 0.014, smooth(l.light, 0.9f)).lean(60.0f * i);
    s.ball({0, 0, 0.56}, {0.05, 0.035, 0.05}, gem(l.cloth));
}

void iceShards(Scene& s, const Look& l)
{
    // A fan of three, with the middle shard longest. There is no haft, and the wind term raises
    // them together, so they hover.
    for (const int i : {-1, 0, 1})
        s.plate({0.04 + 0.03 * i, 0, 0.07 + 0.01 * l.wind},
                mirrored({{0, 0}, {0.035f, 0.06f}, {0, i == 0 ? 0.22f : 0.14f}}), 0.06, 0.035,
                smooth(l.light, 0.9f))
            .lean(30.0f * i);
}

} // namespace qv
