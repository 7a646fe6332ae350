/*
 * Builds animals, and people riding them, from simple solids for one instant of an animation,
 * given by a clip name and a moment. In the layout x points forward, y sideways and z up; paired
 * parts come from loops over a side of -1 and 1. Walking beasts share one routine for trunk and
 * legs, winged ones share another for the wings, and each mount ends by placing its rider in the
 * beast's own frame. Nothing is kept between calls: every pose is worked out afresh from clip and
 * moment, so frames can be drawn in any order.
 */
#include "art/figures/beasts.h"

#include <cmath>
#include <numbers>

namespace qv
{

namespace
{

// Shared by several beasts: dark serves pupils, noses and nostrils, bone serves tusks, fangs and
// wing claws, so a change here shows on many of them.
const Material dark = smooth(rgb(0x2A1B20), 0.6f), bone = smooth(rgb(0xF1E2C0), 0.25f);

// One full sine for each unit of moment: 0 at 0, 1 at 0.25, 0 at 0.5 and -1 at 0.75. Value and
// slope agree at 0 and 1, so a looping clip has no jump at its seam.
float waveAt(float moment) { return std::sin(moment * 2 * std::numbers::pi_v<float>); }

// `at` is the midpoint between the eyes and `apart` the distance from there to each one, so the
// pair stands 2 * apart wide. Offsets and radii are multiples of `size`, which lets one number
// scale the whole eye.
void eyes(Scene& s, Vec at, double apart, double size, const Material& iris)
{
    // Each layer must reach further forward than the one before or it is swallowed: in units of
    // size the white ends at x = 0.9, the iris at 0.35 + 0.65 = 1.0 and the pupil at 0.62 + 0.45 =
    // 1.07. The sideways shifts carry the sign of the side, so both eyes look slightly outwards.
    for (const int side : {-1, 1}) {
        const Vec place = at + Vec(0, side * apart, 0);
        s.ball(place, Vec(0.9, 0.55, 1.1) * size, smooth(rgb(0xFFFBF2), 0.3f));
        s.ball(place + Vec(0.35, side * 0.22, -0.05) * size, Vec(0.65, 0.42, 0.85) * size, iris);
        s.ball(place + Vec(0.62, side * 0.38, -0.05) * size, Vec(0.45, 0.3, 0.6) * size, dark);
        s.ball(place + Vec(0.85, side * 0.62, 0.4) * size, 0.2f * static_cast<float>(size),
               glow(rgb(0xFFFFFF)));
    }
}

/// Sits astride with the hip at `seat`.
void rider(Scene& s, const Look& l, Vec seat, double size, const std::string& clip, float moment)
{
    // A copy, because only the figure on the beast's back shrinks; callers go on using the same
    // look for saddles, cloths and trim.
    Look small = l;
    small.size = static_cast<float>(size * l.people.size);
    // The figure's origin goes below the seat by a quarter of the leg measure at the reduced size.
    // With legs of 1 and a small.size of 0.8 that is 0.2, so a rider with longer legs is lowered
    // further and the hip stays put.
    s.group(Place(seat - Vec(0, 0, 0.25 * l.legs * small.size)),
            [&] { person(s, small, poseAt(clip, moment, Stance::Ride, blowOf(l))); });
}

// Filled by position, so the order of the fields matters to each beast. `high` is the height of
// the trunk's axis above the hooves, which stand at z = 0.
struct Quadruped {
    Material coat, hoof;
    double high, long_, thick; // of the legs, from breast to rump, of the trunk
    // Comes last so that a beast may leave it out, as the horse does.
    double leg = 0.045;        // radius
};

/// Trunk and legs; breast at x = long_ / 2.
void fourLegs(Scene& s, const Quadruped& q, const std::string& clip, float moment)
{
    // Degrees of swing to either side of rest. Clips other than "run" give 0, which leaves the
    // legs standing.
    const float stride = clip == "run" ? 32 * waveAt(moment) : 0;
    s.melt(0.06f, [&] {
        s.ball({q.long_ * 0.3, 0, q.high}, Vec(1, 0.95, 1.05) * q.thick, q.coat);
        s.ball({-q.long_ * 0.3, 0, q.high}, Vec(1.05, 1, 1.05) * q.thick, q.coat);
        s.limb({q.long_ * 0.3, 0, q.high}, {-q.long_ * 0.3, 0, q.high}, static_cast<float>(q.thick * 0.85),
               static_cast<float>(q.thick * 0.85), q.coat);
    });
    // Each leg gets its own group with the origin at its upper end, so leaning swings it from
    // there. The sign end * side makes diagonal legs move together, as in a trot: at moment 0.25
    // the front leg on side 1 leans 32 + 3 = 35 degrees, the hind leg on side -1 leans 32 - 3 =
    // 29, and the other two go the opposite way.
    for (const int end : {-1, 1})
        for (const int side : {-1, 1})
            s.group(Place(end * q.long_ * 0.32, side * q.thick * 0.6, q.high - q.thick * 0.4)
                        .lean(static_cast<float>(end * side) * stride + static_cast<float>(end) * 3),
                    [&] {
                        // The ground as seen from the top of the leg. For the horse the leg starts
                        // at 0.4 - 0.06 = 0.34, so low is -0.34 and the hoof rests at z = 0 while
                        // the leg hangs straight.
                        const double low = q.thick * 0.4 - q.high;
                        s.melt(0.03f, [&] {
                            // The slight bend at half height goes backwards in the front legs and
                            // forwards in the hind ones, through the sign of `end`.
                            s.limb({0, 0, 0}, {-end * 0.012, 0, low * 0.5}, static_cast<float>(q.leg * 1.6),
                                   static_cast<float>(q.leg), q.coat);
                            // Stops 0.07 above the ground, which is the height of the hoof; change
                            // both together.
                            s.limb({-end * 0.012, 0, low * 0.5}, {0, 0, low + 0.07},
                                   static_cast<float>(q.leg), static_cast<float>(q.leg * 1.05), q.coat);
                        });
                        s.cone({0.012, 0, low}, static_cast<float>(q.leg * 1.45),
                               static_cast<float>(q.leg * 1.1), 0.07f, q.hoof)
                            .round(0.015f);
                    });
}

// Also filled by position. `feathers` chooses between two ways of building the wing, and `rib`
// changes its part with it: every other feather in one, the arm and finger bones in the other.
struct Flyer {
    Material body, belly, wing, rib;
    bool feathers = false;
    double span = 1;
};

/// Both wings, from the shoulders at `at`. Portraits have no room for them spread.
void beat(Scene& s, const Flyer& f, Vec at, const std::string& clip, float moment)
{
    const bool folded = clip == "portrait";
    // Degrees above the horizontal: "stop" beats gently between 30 and 70, while other clips sweep
    // from 6 to 78.
    const float flapping = clip == "stop" ? 50 + 20 * waveAt(moment) : 42 + 36 * waveAt(moment);
    // The portrait comes first, then dying, and the beat is what remains. While dying the wings
    // sink from 60 degrees at moment 0 to -10 at moment 1, just below level. `back` sweeps a
    // folded wing 74 degrees to the rear and is 0 otherwise.
    const float lift = folded ? 18 : clip == "dying" ? 60 - 70 * moment : flapping, back = folded ? 74 : 0;
    for (const int side : {-1, 1})
        s.group(
            Place(at + Vec(0, side * 0.08, 0))
                .turn(static_cast<float>(side) * back)
                .scale(static_cast<float>(f.span)),
            [&] {
                // z runs along the wing
                s.group(Place(0, 0, 0).tilt(static_cast<float>(side) * (90 - lift)), [&] {
                    // The feathered wing is a bent arm of two limbs with a row of overlapping
                    // feathers behind it.
                    if (f.feathers) {
                        s.melt(0.025f, [&] {
                            s.limb({0.04, 0, 0}, {0.07, 0, 0.26}, 0.05f, 0.04f, f.wing);
                            s.limb({0.07, 0, 0.26}, {0.0, 0, 0.52}, 0.04f, 0.02f, f.wing);
                        });
                        // Eight feathers fan out along the arm. The first leans -112 degrees, back
                        // and a little towards the body, and each next one 9 degrees less, so the
                        // last leans -49 and points out towards the tip.
                        for (int i = 0; i < 8; ++i) {
                            const double along = 0.06 + 0.062 * i;
                            // From the sixth feather on the root slips back 0.016 a step,
                            // following the outer arm as it runs from x = 0.07 to 0. The growing y
                            // offset layers the feathers so that neighbours don't lie in one
                            // plane.
                            s.group(Place(0.045 - (i > 4 ? 0.016 * (i - 4) : 0), 0.004 * i * side, along)
                                        .lean(-112.0f + 9 * static_cast<float>(i)),
                                    [&] {
                                        const double long_ = 0.125 + 0.006 * i;
                                        // The centre lies one half-length from the root, so the
                                        // feather begins at its root however long it is.
                                        s.ball({0, 0, long_}, {0.045, 0.013, long_}, i % 2 ? f.wing : f.rib);
                                    });
                        }
                    } else {
                        // The three fingers, the claw and the patches of skin all start from this
                        // point, so moving it reshapes the whole outer wing.
                        const Vec wrist{0.1, 0, 0.27};
                        s.melt(0.01f, [&] {
                            s.limb({0.02, 0, 0}, wrist, 0.034f, 0.026f, f.rib);
                            for (const Vec tip : {Vec(0.0, 0, 0.62), Vec(-0.16, 0, 0.5), Vec(-0.24, 0, 0.3)})
                                s.limb(wrist, tip, 0.022f, 0.007f, f.rib);
                        });
                        s.limb(wrist, wrist + Vec(0.07, 0, 0.03), 0.018f, 0.002f, bone);
                        s.melt(0.02f, [&] { // skin between the fingers
                            // These lie a little inside the ends of the fingers, so the bones
                            // stick out past the skin. The last one has no finger and leads the
                            // skin back towards the body.
                            const Vec tips[] = {Vec(-0.02, 0, 0.58), Vec(-0.15, 0, 0.47), Vec(-0.22, 0, 0.28),
                                                Vec(-0.16, 0, 0.06)};
                            // Four points give three patches, since each pass also reads tips[i +
                            // 1]. A patch sits at the centre of the triangle of wrist and two
                            // neighbouring points: the first is at x = (0.1 - 0.02 - 0.15) / 3,
                            // about -0.023, and z = (0.27 + 0.58 + 0.47) / 3 = 0.44.
                            for (int i = 0; i < 3; ++i) {
                                const Vec middle = (wrist + tips[i] + tips[i + 1]) / 3;
                                s.ball(middle, {0.125, 0.01, 0.14}, f.wing);
                            }
                            // Fills the gap between the inner arm and the body, which the three
                            // patches leave open.
                            s.ball({0.0, 0, 0.14}, {0.12, 0.01, 0.16}, f.wing);
                        });
                    }
                });
            });
}

} // namespace

void onHorse(Scene& s, const Look& l, const std::string& clip, float moment)
{
    const Quadruped horse{smooth(rgb(0xF4EFE6), 0.12f), smooth(rgb(0x4A3428), 0.3f), 0.4, 0.62, 0.15};
    const Material mane = fur(rgb(0xC9A878)).withSize(0.5f);
    // The anchor of the head: muzzle, eyes, ears, forehead plate and the top of the mane are
    // placed from it and move with it. The neck's lower end is fixed, so a shift here stretches
    // the neck.
    const Vec poll{0.44, 0, 0.79};
    fourLegs(s, horse, clip, moment);
    s.melt(0.05f, [&] {
        s.limb({0.24, 0, 0.46}, poll - Vec(0.04, 0, 0.04), 0.12f, 0.085f, horse.coat);
        s.limb(poll - Vec(0.02, 0, 0.03), poll + Vec(0.17, 0, -0.13), 0.088f, 0.062f, horse.coat);
    });
    s.ball(poll + Vec(0.185, 0, -0.145), {0.05, 0.056, 0.045}, smooth(rgb(0xD9B9A8), 0.15f));
    eyes(s, poll + Vec(0.05, 0, 0.0), 0.075, 0.03, smooth(rgb(0x4A2C1A), 0.5f));
    for (const int side : {-1, 1}) {
        s.limb(poll + Vec(-0.02, side * 0.045, 0.05), poll + Vec(-0.02, side * 0.06, 0.135), 0.028f, 0.006f,
               horse.coat);
        s.ball(poll + Vec(0.222, side * 0.028, -0.13), 0.01f, dark);
        // The reins start at the muzzle and follow `poll`, but end at a fixed point before the
        // saddle, at the height of the rider's seat.
        s.limb(poll + Vec(0.13, side * 0.068, -0.1), {0.14, side * 0.09, 0.6}, 0.009f, 0.009f, leatherOf(l));
    }
    s.melt(0.02f, [&] {
        for (int i = 0; i < 7; ++i) {
            // Seven tufts divided by 6, so the row takes in both ends of the neck. The middle one,
            // i = 3, lands halfway at x = 0.305, z = 0.705.
            const Vec root = mix(poll + Vec(0.03, 0, 0.06), {0.14, 0, 0.56}, static_cast<float>(i) / 6);
            s.limb(root, root + Vec(-0.06, 0.05, -0.06), 0.036f, 0.012f, mane);
        }
        s.limb({-0.33, 0, 0.46}, {-0.46, 0, 0.38}, 0.04f, 0.055f, mane);
        s.limb({-0.46, 0, 0.38}, {-0.5, 0, 0.14}, 0.055f, 0.012f, mane);
    });
    // Its solids are a little larger than the trunk beneath, 0.168 and 0.17 across against at most
    // 0.15, or the hide would show through. The two cones hang down to z = 0.22 and hide the tops
    // of the legs.
    s.melt(0.03f, [&] { // a coat in the colours of the nation
        s.ball({0.2, 0, 0.41}, {0.165, 0.168, 0.165}, clothOf(l));
        s.ball({-0.18, 0, 0.41}, {0.18, 0.17, 0.17}, clothOf(l));
        s.cone({-0.18, 0, 0.22}, 0.19f, 0.16f, 0.16f, clothOf(l)).round(0.02f);
        s.cone({0.18, 0, 0.22}, 0.18f, 0.15f, 0.16f, clothOf(l)).round(0.02f);
    });
    // The trim sits just above the lower edge of the cones, and its radius has to follow theirs.
    s.ring({-0.18, 0, 0.228}, 0.186f, 0.016f, trimOf(l));
    s.ring({0.18, 0, 0.228}, 0.176f, 0.016f, trimOf(l));
    s.melt(0.01f, [&] { // a plate for the forehead
        s.ball(poll + Vec(0.07, 0, 0.035), {0.085, 0.05, 0.035}, metalOf(l)).lean(38);
    });
    s.limb(poll + Vec(0.05, 0, 0.06), poll + Vec(0.09, 0, 0.13), 0.018f, 0.003f, trimOf(l));
    // The saddle's top is at 0.575 + 0.04 = 0.615, so the rider's seat at 0.6 sinks in slightly
    // and leaves no gap.
    s.ball({-0.01, 0, 0.575}, {0.13, 0.1, 0.04}, leatherOf(l));
    rider(s, l, {-0.01, 0, 0.6}, 0.86, clip, moment);
}

void onBoar(Scene& s, const Look& l, const std::string& clip, float moment)
{
    const Quadruped boar{
        fur(rgb(0x6B4A38)).withSize(0.7f), smooth(rgb(0x2E211C), 0.3f), 0.32, 0.56, 0.2, 0.055};
    fourLegs(s, boar, clip, moment);
    s.melt(0.05f, [&] {
        s.ball({0.32, 0, 0.36}, {0.17, 0.17, 0.17}, boar.coat);
        s.limb({0.38, 0, 0.32}, {0.54, 0, 0.27}, 0.12f, 0.075f, boar.coat);
    });
    s.ball({0.595, 0, 0.27}, {0.035, 0.07, 0.06}, smooth(rgb(0xD99A8A), 0.3f));
    eyes(s, {0.45, 0, 0.41}, 0.085, 0.03, smooth(rgb(0xC9361E), 0.6f));
    for (const int side : {-1, 1}) {
        // Centred on the front face of the snout, at 0.595 + 0.035 = 0.63, so half of each nostril
        // shows.
        s.ball({0.63, side * 0.025, 0.275}, {0.01, 0.012, 0.018}, dark);
        // A tusk is two limbs that meet at one point with the same radius, 0.02: the first goes
        // outwards, the second turns up to a tip.
        s.limb({0.52, side * 0.08, 0.22}, {0.58, side * 0.13, 0.27}, 0.028f, 0.02f, bone);
        s.limb({0.58, side * 0.13, 0.27}, {0.58, side * 0.12, 0.38}, 0.02f, 0.003f, bone);
        s.limb({0.34, side * 0.12, 0.48}, {0.3, side * 0.19, 0.56}, 0.04f, 0.008f, boar.coat);
        // The group's origin is the middle of the drum, and the tilt takes the sign of the side so
        // the pair is mirrored. The wood ends at -0.13 + 0.24 = 0.11, so the drumhead, which
        // starts at 0.1, overlaps it and no slit opens.
        s.group(Place(0.08, side * 0.27, 0.4).tilt(side * 24), [&] { // a drum
            s.cone({0, 0, -0.13}, 0.1f, 0.13f, 0.24f, plank(rgb(0x9A5F33)).withSize(0.4f)).round(0.02f);
            s.cone({0, 0, 0.1}, 0.122f, 0.122f, 0.025f, smooth(rgb(0xF1DDB4)));
            s.ring({0, 0, 0.1}, 0.13f, 0.018f, clothOf(l));
            s.ring({0, 0, -0.1}, 0.11f, 0.016f, clothOf(l));
        });
    }
    s.melt(0.015f, [&] { // bristles
        // The crest runs back from x = 0.4 to 0.04 in steps of 0.06, each bristle slightly lower
        // than the last, and takes the hair colour of the rider's look.
        for (int i = 0; i < 7; ++i)
            s.limb({0.4 - 0.06 * i, 0, 0.5}, {0.33 - 0.06 * i, 0, 0.6 - 0.006 * i}, 0.035f, 0.005f,
                   fur(l.hair).withSize(0.5f));
    });
    s.limb({-0.42, 0, 0.36}, {-0.52, 0.03, 0.42}, 0.018f, 0.01f, boar.coat);
    s.ball({-0.1, 0, 0.52}, {0.16, 0.14, 0.05}, fur(l.second).withSize(0.6f));
    // The pole rises behind the rider and leans back. Neither it nor its cloth depends on the
    // clip, so the banner keeps its place while the legs move.
    s.limb({-0.24, -0.05, 0.45}, {-0.3, -0.05, 1.3}, 0.018f, 0.014f, wood(rgb(0x8A5A34))); // a banner
    s.melt(0.02f, [&] {
        s.box({-0.42, -0.05, 1.0}, {0.24, 0.018, 0.26}, clothOf(l)).round(0.01f).turn(8);
        s.limb({-0.5, -0.04, 1.0}, {-0.5, -0.04, 0.9}, 0.03f, 0.005f, clothOf(l));
        s.limb({-0.36, -0.05, 1.0}, {-0.36, -0.05, 0.9}, 0.03f, 0.005f, clothOf(l));
    });
    s.ball({-0.42, -0.03, 1.14}, {0.05, 0.02, 0.05}, bone);
    rider(s, l, {-0.08, 0, 0.54}, 0.84, clip, moment);
}

// Takes no look because it has no rider or nation's colours. `bow` lowers the head: 0 holds it up,
// and 1 swings neck and head 78 degrees forward and down.
void stag(Scene& s, const std::string& clip, float moment, float bow)
{
    const Quadruped deer{smooth(rgb(0xB9763C), 0.12f), smooth(rgb(0x3A2620), 0.3f), 0.46, 0.56, 0.14, 0.036};
    const Material pale = smooth(rgb(0xF3DEBA)), horn = smooth(rgb(0xFFE9BC), 0.25f);
    // Measured from the shoulder, because the head is drawn in a group whose origin is there. That
    // makes the neck turn about its root when the stag bows.
    const Vec shoulder{0.22, 0, 0.5}, poll = Vec(0.47, 0, 0.82) - shoulder;
    // In the run the body's lift swings between 0.07 - 0.06 = 0.01 and 0.13, so it stays above the
    // ground; in other clips both values are 0 and the hooves stand at z = 0.
    const float leap = clip == "run" ? waveAt(moment) : 0, high = clip == "run" ? 0.07f : 0;
    const auto head = [&] {
        s.melt(0.05f, [&] {
            s.limb({0, 0, 0}, poll - Vec(0.05, 0, 0.04), 0.115f, 0.075f, deer.coat);
            s.limb(poll - Vec(0.02, 0, 0.02), poll + Vec(0.16, 0, -0.1), 0.082f, 0.05f, deer.coat);
        });
        s.limb({0.08, 0, -0.03}, poll - Vec(0, 0, 0.14), 0.09f, 0.05f, pale);
        s.ball(poll + Vec(0.2, 0, -0.12), {0.03, 0.034, 0.028}, dark);
        eyes(s, poll + Vec(0.06, 0, 0.01), 0.068, 0.03, smooth(rgb(0x3F7A2E), 0.5f));
        for (const int side : {-1, 1}) {
            s.limb(poll + Vec(-0.03, side * 0.06, 0.03), poll + Vec(-0.08, side * 0.17, 0.06), 0.03f, 0.008f,
                   deer.coat);
            // Mirrors a point of the antler to the current side, so the shape is written once, for
            // side 1.
            const auto at = [&](double x, double y, double z) { return poll + Vec(x, side * y, z); };
            const auto tine = [&](Vec from, Vec to, float thick) { s.limb(from, to, thick, 0.008f, horn); };
            s.melt(0.015f, [&] {
                // Two limbs make the main beam. The tines start on it: the first at the middle of
                // the lower limb, the second at the joint, the third near the middle of the upper
                // limb. Move the beam and their starts must move too.
                s.limb(at(0, 0.03, 0.06), at(-0.06, 0.15, 0.22), 0.03f, 0.026f, horn);
                s.limb(at(-0.06, 0.15, 0.22), at(-0.1, 0.2, 0.42), 0.026f, 0.01f, horn);
                tine(at(-0.03, 0.09, 0.14), at(0.1, 0.13, 0.24), 0.024f);
                tine(at(-0.06, 0.15, 0.22), at(0.06, 0.21, 0.35), 0.022f);
                tine(at(-0.08, 0.18, 0.32), at(-0.2, 0.2, 0.42), 0.02f);
            });
        }
    };
    // The lean is negative while the body is high, so the nose goes up on the rise and dips on the
    // fall.
    s.group(Place(0, 0, high + 0.06 * leap).lean(-9 * leap), [&] {
        fourLegs(s, deer, clip, moment);
        s.ball({-0.02, 0, 0.38}, {0.24, 0.1, 0.08}, pale);
        s.limb({-0.3, 0, 0.54}, {-0.38, 0, 0.64}, 0.05f, 0.02f, pale);
        s.group(Place(shoulder).lean(78 * bow), head);
    });
}

void onGriffin(Scene& s, const Look& l, const std::string& clip, float moment)
{
    const Material coat = fur(rgb(0xD9A254)).withSize(0.6f), white = fur(rgb(0xFBF5E6)).withSize(0.5f),
                   beak = smooth(rgb(0xF2A32A), 0.5f);
    // It hovers between 0.27 and 0.33 in every clip. Wings and rider are drawn inside the same
    // group, so they share the bobbing and the raised breast.
    const float up = 0.3f + 0.03f * waveAt(moment);
    s.group(Place(0, 0, up).lean(-8), [&] {
        s.melt(0.06f, [&] {
            s.ball({0.14, 0, 0.34}, {0.18, 0.16, 0.17}, white);
            s.ball({-0.18, 0, 0.3}, {0.2, 0.15, 0.15}, coat);
            s.limb({0.2, 0, 0.42}, {0.3, 0, 0.6}, 0.12f, 0.1f, white);
        });
        s.melt(0.03f, [&] { // a ruff
            // Nine tufts 40 degrees apart make the full 360; another count needs another step.
            for (int i = 0; i < 9; ++i)
                s.group(Place(0.22, 0, 0.47).lean(34).turn(40.0f * static_cast<float>(i)), [&] {
                    s.limb({0.08, 0, 0.03}, {0.15, 0, -0.07}, 0.05f, 0.008f, white);
                });
        });
        s.ball({0.34, 0, 0.66}, {0.135, 0.125, 0.12}, white);
        s.melt(0.015f, [&] {
            s.limb({0.43, 0, 0.65}, {0.53, 0, 0.64}, 0.055f, 0.036f, beak);
            s.limb({0.53, 0, 0.64}, {0.56, 0, 0.575}, 0.034f, 0.005f, beak);
        });
        eyes(s, {0.41, 0, 0.7}, 0.083, 0.036, smooth(rgb(0xF2A32A), 0.6f));
        for (const int side : {-1, 1}) {
            s.limb({0.28, side * 0.07, 0.75}, {0.2, side * 0.11, 0.87}, 0.035f, 0.006f, white);
            s.limb({0.47, side * 0.06, 0.755}, {0.38, side * 0.1, 0.765}, 0.014f, 0.018f, white); // brows
            // The front feet take the beak's colour and the hind ones the coat's, so the two
            // halves of the beast stay distinct. Each foot spreads three toes from the end of its
            // leg.
            for (const int end : {-1, 1}) {
                const double x = end > 0 ? 0.16 : -0.24;
                s.limb({x, side * 0.1, 0.24}, {x + 0.08, side * 0.11, 0.1}, 0.06f, 0.036f,
                       end > 0 ? beak : coat);
                for (const int toe : {-1, 0, 1})
                    s.limb({x + 0.08, side * 0.11, 0.1}, {x + 0.14, side * 0.11 + toe * 0.035, 0.05}, 0.022f,
                           0.006f, end > 0 ? beak : coat);
            }
        }
        s.limb({-0.36, 0, 0.32}, {-0.56, 0.02, 0.26}, 0.028f, 0.02f, coat);
        s.ball({-0.6, 0.02, 0.27}, {0.07, 0.05, 0.05}, fur(rgb(0x8A5A2E)).withSize(0.5f));
        // The feathers alternate between white and the colour of the coat, through `wing` and
        // `rib`.
        beat(s, {coat, white, white, coat, true, 1.15}, {0.1, 0, 0.46}, clip, moment);
        s.ball({-0.06, 0, 0.46}, {0.13, 0.12, 0.04}, clothOf(l));
        rider(s, l, {-0.06, 0, 0.49}, 0.8, clip, moment);
    });
}

void onOwl(Scene& s, const Look& l, const std::string& clip, float moment)
{
    const Material white = fur(rgb(0xFBF5E6)).withSize(0.5f), grey = fur(rgb(0xCDB8DC)).withSize(0.5f);
    s.group(Place(0, 0, 0.26 + 0.03 * waveAt(moment)), [&] {
        s.melt(0.05f, [&] {
            s.ball({-0.05, 0, 0.3}, {0.23, 0.17, 0.17}, white);
            s.ball({0.17, 0, 0.42}, {0.17, 0.18, 0.16}, white);
            s.limb({-0.22, 0, 0.28}, {-0.42, 0, 0.22}, 0.1f, 0.04f, grey);
        });
        for (const int side : {-1, 1}) { // a face of two discs
            // The discs of an eye are stacked forwards, each smaller than the one behind and
            // reaching further out: 0.035, 0.046, then 0.054. The glint's offset ignores the side,
            // so both eyes catch the light alike.
            s.group(Place(0.29, side * 0.068, 0.44).turn(side * 20), [&] {
                s.ball({0, 0, 0}, {0.035, 0.078, 0.085}, grey);
                s.ball({0.02, 0, 0}, {0.026, 0.055, 0.06}, smooth(rgb(0xF7C02E), 0.6f));
                s.ball({0.032, 0, 0}, {0.022, 0.034, 0.038}, dark);
                s.ball({0.052, 0.012, 0.018}, 0.01f, glow(rgb(0xFFFFFF)));
            });
            s.limb({0.22, side * 0.09, 0.54}, {0.18, side * 0.16, 0.66}, 0.04f, 0.006f, grey);
            s.limb({0.06, side * 0.07, 0.16}, {0.1, side * 0.07, 0.06}, 0.03f, 0.02f,
                   smooth(rgb(0xF2A32A), 0.4f));
        }
        s.limb({0.33, 0, 0.42}, {0.36, 0, 0.36}, 0.028f, 0.004f, smooth(rgb(0xF2A32A), 0.4f));
        beat(s, {white, white, white, grey, true, 1}, {0.02, 0, 0.4}, clip, moment);
        s.ball({-0.08, 0, 0.45}, {0.1, 0.1, 0.035}, clothOf(l));
        rider(s, l, {-0.09, 0, 0.47}, 0.74, clip, moment);
    });
}

void onBat(Scene& s, const Look& l, const std::string& clip, float moment)
{
    const Material coat = fur(rgb(0x5E4250)).withSize(0.5f), skin = smooth(rgb(0xB0453C), 0.2f),
                   inner = smooth(rgb(0xE58A78));
    s.group(Place(0, 0, 0.28 + 0.035 * waveAt(moment)), [&] {
        s.melt(0.05f, [&] {
            s.ball({-0.04, 0, 0.3}, {0.2, 0.16, 0.16}, coat);
            s.ball({0.18, 0, 0.38}, {0.15, 0.16, 0.14}, coat);
            s.ball({0.3, 0, 0.34}, {0.06, 0.075, 0.055}, coat);
        });
        eyes(s, {0.295, 0, 0.425}, 0.07, 0.036, smooth(rgb(0xF7C02E), 0.6f));
        s.ball({0.36, 0, 0.36}, {0.02, 0.03, 0.022}, dark);
        for (const int side : {-1, 1}) {
            s.ball({0.14, side * 0.13, 0.57}, {0.04, 0.07, 0.13}, coat).tilt(side * 24);
            // Smaller than the ear but set forward, reaching x = 0.191 against 0.18, so the lining
            // shows in front alone. It needs the same tilt as the ear or it would poke out at the
            // edge.
            s.ball({0.165, side * 0.13, 0.56}, {0.026, 0.045, 0.095}, inner).tilt(side * 24);
            s.limb({0.34, side * 0.03, 0.31}, {0.35, side * 0.03, 0.25}, 0.014f, 0.002f, bone);
            s.limb({-0.1, side * 0.06, 0.18}, {-0.1, side * 0.06, 0.09}, 0.02f, 0.014f, dark);
        }
        // With `feathers` false this takes the branch with fingers and skin; the coat colours the
        // bones.
        beat(s, {coat, coat, skin, coat, false, 1.1}, {0.02, 0, 0.4}, clip, moment);
        s.ball({-0.06, 0, 0.45}, {0.1, 0.1, 0.035}, leatherOf(l));
        rider(s, l, {-0.08, 0, 0.46}, 0.72, clip, moment);
    });
}

namespace
{

/// `hide`, `belly` and the colour of the wings are those of the look's skin, second and cloth.
void dragonBody(Scene& s, const Look& l, const std::string& clip, float moment)
{
    // The whole palette comes from the look, so a caller recolours the beast by passing a changed
    // copy.
    const Material skin = smooth(l.skin, 0.35f), belly = smooth(l.second, 0.2f), spike = smooth(l.trim, 0.4f);
    s.melt(0.06f, [&] {
        s.ball({0, 0, 0.34}, {0.24, 0.19, 0.2}, skin);
        s.limb({0.12, 0, 0.42}, {0.27, 0, 0.66}, 0.12f, 0.09f, skin);
        s.limb({-0.16, 0, 0.32}, {-0.42, 0, 0.22}, 0.13f, 0.07f, skin);
        s.limb({-0.42, 0, 0.22}, {-0.62, 0.06, 0.32}, 0.07f, 0.02f, skin);
    });
    s.melt(0.03f, [&] {
        s.ball({0.06, 0, 0.31}, {0.2, 0.15, 0.185}, belly);
        s.limb({0.19, 0, 0.43}, {0.325, 0, 0.6}, 0.085f, 0.06f, belly);
    });
    s.melt(0.04f, [&] {
        s.ball({0.3, 0, 0.74}, {0.15, 0.145, 0.13}, skin);
        s.ball({0.44, 0, 0.69}, {0.1, 0.105, 0.07}, skin);
    });
    s.ball({0.42, 0, 0.655}, {0.1, 0.098, 0.045}, belly);
    // Fire appears in the attack clip when the look has nothing for the right hand, and then only
    // while the strike is past half. The far end widens with it: at 0.6 its radius is 0.054.
    if (const float breath = clip == "attack" && !l.right ? struckOut(moment) : 0; breath > 0.5f)
        s.limb({0.54, 0, 0.66}, {0.72, 0, 0.62}, 0.03f, 0.09f * breath, glow(rgb(0xFFB52A)));
    eyes(s, {0.385, 0, 0.785}, 0.09, 0.042, smooth(l.eyes, 0.6f));
    for (const int side : {-1, 1}) {
        s.ball({0.53, side * 0.04, 0.72}, {0.012, 0.014, 0.011}, dark);
        s.limb({0.22, side * 0.08, 0.83}, {0.1, side * 0.12, 0.95}, 0.034f, 0.005f, spike);
        s.limb({0.2, side * 0.13, 0.74}, {0.1, side * 0.22, 0.77}, 0.04f, 0.005f, skin);
        s.limb({0.5, side * 0.06, 0.66}, {0.505, side * 0.06, 0.61}, 0.012f, 0.002f, bone);
        for (const int end : {-1, 1}) {
            const double x = end > 0 ? 0.14 : -0.12;
            s.limb({x, side * 0.13, 0.26}, {x + 0.06, side * 0.15, 0.1}, end > 0 ? 0.045f : 0.075f, 0.04f,
                   skin);
            for (const int toe : {-1, 0, 1})
                s.limb({x + 0.06, side * 0.15, 0.1}, {x + 0.13, side * 0.15 + toe * 0.035, 0.06}, 0.026f,
                       0.004f, spike);
        }
    }
    // Set by hand along the neck, back and tail, so they must be moved with the body. The gap
    // between x = 0.05 and -0.2 leaves room for the seat of a rider.
    const Vec back[] = {{0.18, 0, 0.8},  {0.12, 0, 0.66},  {0.05, 0, 0.55},
                        {-0.2, 0, 0.47}, {-0.33, 0, 0.36}, {-0.46, 0, 0.3}};
    for (const Vec at : back)
        s.limb(at, at + Vec(-0.07, 0, 0.06), 0.034f, 0.004f, spike);
    // Its y of 0.07 follows the tail, whose last limb curves aside to 0.06.
    s.ball({-0.64, 0.07, 0.34}, {0.06, 0.02, 0.07}, clothOf(l));
    beat(s, {skin, belly, smooth(l.cloth, 0.2f), skin, false, 1.25}, {-0.02, 0, 0.48}, clip, moment);
}

} // namespace

void dragon(Scene& s, const Look& l, const std::string& clip, float moment)
{
    s.group(Place(0, 0, 0.26 + 0.03 * waveAt(moment)).scale(1.12f), [&] { dragonBody(s, l, clip, moment); });
}

void onWyvern(Scene& s, const Look& l, const std::string& clip, float moment)
{
    // The beast gets its own colours while the rider keeps those of `l`. What isn't replaced still
    // comes from the rider: the spikes wear the trim colour, and the beast breathes fire just when
    // the rider's right hand is empty.
    Look beast = l;
    beast.skin = rgb(0x9A3B2C);
    beast.second = rgb(0xE8B873);
    beast.cloth = rgb(0x5E2A3C);
    beast.eyes = rgb(0xF7C02E);
    // The scale covers the rider as well, so the figure ends up at 0.74 * 1.1, about 0.81 of its
    // usual size.
    s.group(Place(0, 0, 0.26 + 0.03 * waveAt(moment)).scale(1.1f), [&] {
        dragonBody(s, beast, clip, moment);
        s.ball({-0.1, 0, 0.51}, {0.12, 0.12, 0.04}, fur(l.second).withSize(0.6f));
        rider(s, l, {-0.12, 0, 0.53}, 0.74, clip, moment);
    });
}

} // namespace qv
