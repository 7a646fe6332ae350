/*
 * Draws four machines of war, each whole and for one moment of a named clip, with no state between
 * calls. The three that throw turn clip and moment into a wheel angle, the swing of the arm or bow
 * and whether the shot is still there, through the same small helpers, so that these stay in step.
 * crew() stands a smaller figure beside them, while the balloon bobs by a wave of its own and
 * carries its pilot in the basket.
 */
#include "art/figures/beasts.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace qv
{

namespace
{

const Material iron = metal(rgb(0x8E9BAB)), rope = smooth(rgb(0xD9C49D)), bone = smooth(rgb(0xF1E2C0), 0.25f);

void wheel(Scene& s, Vec at, double size, const Material& rim, const Material& hub, float rolled)
{
    // The tilt stands the wheel on edge with its axle along y, the lean is the roll, and all
    // inside is measured for size 1.
    s.group(Place(at).tilt(90).lean(rolled).scale(static_cast<float>(size)), [&] {
        s.ring({0, 0, 0}, 0.16f, 0.034f, rim);
        // Each bar spans the whole wheel, so four of them 45 degrees apart make eight spokes.
        // -0.014 is half their thickness and centres them.
        for (int i = 0; i < 4; ++i)
            s.box({0, 0, -0.014}, {0.3, 0.032, 0.028}, rim).turn(45.0f * static_cast<float>(i));
        s.ball({0, 0, 0}, {0.045, 0.045, 0.045}, hub);
    });
}

/// In degrees. A quarter of a turn brings the spokes back to where they were.
float rolledAt(const std::string& clip, float moment) { return clip == "run" ? 90 * moment : 0; }

/// From 0 to 1: the arm flies up at the middle of an attack, and is wound down again.
float thrownAt(const std::string& clip, float moment)
{
    // drawnBack() pulls the arm beyond its rest: with 0 struck and 1 drawn the result is -0.14,
    // which leans the catapult's arm 74 * 0.14 = 10.4 degrees further back.
    return clip == "attack" ? struckOut(moment) - 0.14f * drawnBack(moment) : 0;
}

// The shot vanishes from the machine at 0.5, the middle of an attack, and is back when the clip
// starts anew.
bool isLoaded(const std::string& clip, float moment) { return clip != "attack" || moment < 0.5f; }

/// Someone who serves the machine and stands beside it.
void crew(Scene& s, const Look& l, Vec at, const std::string& clip, float moment)
{
    Look small = l;
    small.size *= 0.8f;
    s.group(Place(at), [&] {
        // Helpers do not fall with the machine: during `dying` they take the pose of `beattack`.
        // The blow is fixed, whatever the look holds.
        person(s, small, poseAt(clip == "dying" ? "beattack" : clip, moment, small.stance, Blow::Drop));
    });
}

/// His feet stay in the basket.
Pose seatedIn(const std::string& clip, float moment, const Look& pilot)
{
    // A moving balloon does not make him walk, so `run` becomes `stop`.
    Pose pose = poseAt(clip == "run" ? "stop" : clip, moment, pilot.stance, Blow::Drop);
    // Clears what would carry him off his spot, also while dying; the other parts of the pose
    // stay.
    pose.fall = pose.hop = pose.lunge = pose.legs[0] = pose.legs[1] = 0;
    return pose;
}

} // namespace

void balloon(Scene& s, const Look& l, const std::string& clip, float moment)
{
    // One full wave per clip, equal at moments 0 and 1, so a loop has no jump. At 0.25 the balloon
    // is 0.03 higher and leans by 1 degree.
    const float wave = std::sin(moment * 2 * std::numbers::pi_v<float>);
    s.group(Place(0, 0, 0.22 + 0.03 * wave).lean(wave), [&] {
        s.cone({0, 0, 0}, 0.15f, 0.18f, 0.19f, plank(rgb(0xB5743F)).withSize(0.35f).lying()).round(0.03f);
        s.ring({0, 0, 0.19}, 0.18f, 0.026f, leatherOf(l));
        for (const int i : {0, 1, 2, 3})
            s.group(Place(0, 0, 0).turn(90.0f * static_cast<float>(i) - 8), [&] {
                s.limb({0.175, 0, 0.19}, {0.22, 0, 0.86}, 0.008f, 0.008f, rope);
                s.ball({0.19, 0, 0.06}, {0.05, 0.05, 0.065}, leatherOf(l)); // sand
            });
        Look pilot = l;
        // Set, not multiplied as in crew(): a pilot of any nation gets the size that fits the
        // basket.
        pilot.size = 0.7f;
        s.group(Place(0.02, 0, 0.03), [&] { person(s, pilot, seatedIn(clip, moment, pilot)); });
        s.group(Place(0, 0, 1.12), [&] {
            // An even count, so the colours also alternate where the last gore meets the first.
            // Each gore melts only within itself, which keeps the seams sharp.
            for (int i = 0; i < 12; ++i) // gores in two colours
                s.group(Place(0, 0, 0).turn(30.0f * static_cast<float>(i)), [&] {
                    const Material gore = i % 2 ? secondOf(l) : clothOf(l);
                    s.melt(0.02f, [&] {
                        s.ball({0.21, 0, 0.04}, {0.13, 0.092, 0.23}, gore);
                        s.limb({0.22, 0, -0.05}, {0.1, 0, -0.25}, 0.07f, 0.03f, gore);
                        s.limb({0.2, 0, 0.12}, {0.04, 0, 0.27}, 0.08f, 0.03f, gore);
                    });
                });
            s.ring({0, 0, -0.26}, 0.11f, 0.022f, trimOf(l));
            s.ring({0, 0, 0.02}, 0.335f, 0.018f, trimOf(l));
            s.ball({0, 0, 0.3}, 0.04f, trimOf(l));
        });
        s.ball({0, 0, 0.78}, {0.04, 0.04, 0.06}, glow(rgb(0xFFB52A)));
    });
}

void catapult(Scene& s, const Look& l, const std::string& clip, float moment)
{
    const Material beam = wood(rgb(0xA8703F)).withSize(0.7f);
    const float thrown = 74 * thrownAt(clip, moment);
    for (const int side : {-1, 1}) {
        s.box({0, side * 0.2, 0.14}, {0.9, 0.08, 0.1}, beam.lying()).round(0.02f);
        s.limb({-0.1, side * 0.2, 0.2}, {0.05, side * 0.2, 0.62}, 0.036f, 0.036f, beam);
        s.limb({0.26, side * 0.2, 0.2}, {0.05, side * 0.2, 0.62}, 0.036f, 0.036f, beam);
        for (const double x : {-0.3, 0.3})
            wheel(s, {x, side * 0.28, 0.17}, 0.95, beam, trimOf(l), rolledAt(clip, moment));
        s.ball({0.05, side * 0.2, 0.64}, 0.05f, trimOf(l));
    }
    for (const double x : {-0.38, 0.38})
        s.box({x, 0, 0.15}, {0.08, 0.4, 0.08}, beam).round(0.02f);
    s.limb({0.05, -0.22, 0.6}, {0.05, 0.22, 0.6}, 0.034f, 0.034f, beam);
    s.limb({0.05, -0.17, 0.27}, {0.05, 0.17, 0.27}, 0.05f, 0.05f, rope);
    // Rests at -62 degrees, tipped back, and ends at 74 - 62 = 12, just past upright. It turns in
    // the rope at 0.27.
    s.group(Place(0.05, 0, 0.28).lean(-62 + thrown), [&] { // the arm
        s.limb({0, 0, 0}, {0, 0, 0.6}, 0.038f, 0.03f, beam);
        for (const double z : {0.15, 0.3})
            s.ring({0, 0, z}, 0.036f, 0.013f, rope);
        s.ball({0.02, 0, 0.66}, {0.05, 0.11, 0.11}, leatherOf(l));
        if (isLoaded(clip, moment))
            s.ball({0.07, 0, 0.66}, 0.095f, rock(rgb(0xA29B98)).withSize(0.5f));
    });
    s.group(Place(0.45, 0, 0.2), [&] { // a shield for the crew
        s.box({0, 0, 0}, {0.05, 0.46, 0.3}, plank(rgb(0xB5743F)).withSize(0.5f)).round(0.015f).lean(12);
        // 90 degrees make the disc face forward and 12 more match the lean of the shield behind
        // it.
        s.group(Place(0.075, 0, 0.16).lean(102), [&] {
            s.cone({0, 0, -0.01}, 0.11f, 0.1f, 0.025f, smooth(l.cloth, 0.3f));
            s.ring({0, 0, 0.005}, 0.11f, 0.016f, trimOf(l));
            s.ball({0, 0, 0.012}, {0.034, 0.034, 0.02}, trimOf(l));
        });
    });
    crew(s, l, {-0.16, 0.5, 0}, clip, moment);
}

void ballista(Scene& s, const Look& l, const std::string& clip, float moment)
{
    const Material ivory = smooth(rgb(0xF6EFE0), 0.35f), green = smooth(rgb(0x2E9C78), 0.35f);
    const float drawn = 1 - thrownAt(clip, moment);
    for (const int side : {-1, 1}) {
        wheel(s, {-0.02, side * 0.24, 0.2}, 1.15, ivory, trimOf(l), rolledAt(clip, moment));
        s.limb({-0.42, side * 0.1, 0.08}, {0, side * 0.12, 0.24}, 0.034f, 0.045f, ivory);
    }
    s.limb({0, -0.24, 0.2}, {0, 0.24, 0.2}, 0.034f, 0.034f, green);
    s.group(Place(0, 0, 0.42).lean(-8), [&] {
        s.melt(0.05f, [&] { // the stock is a swan
            s.limb({-0.4, 0, 0}, {0.34, 0, 0.02}, 0.06f, 0.075f, ivory);
            s.limb({0.34, 0, 0.02}, {0.52, 0, 0.14}, 0.07f, 0.05f, ivory);
            s.limb({0.52, 0, 0.14}, {0.47, 0, 0.3}, 0.048f, 0.042f, ivory);
            s.ball({0.5, 0, 0.36}, {0.085, 0.06, 0.06}, ivory);
        });
        s.limb({0.56, 0, 0.35}, {0.65, 0, 0.33}, 0.03f, 0.01f, trimOf(l));
        for (const int side : {-1, 1}) {
            s.ball({0.54, side * 0.05, 0.375}, {0.016, 0.01, 0.016}, smooth(rgb(0x2A1B20), 0.7f));
            s.melt(0.012f, [&] { // the bow is a pair of wings
                s.limb({0.26, 0, 0.07}, {0.28, side * 0.26, 0.1}, 0.042f, 0.034f, trimOf(l));
                s.limb({0.28, side * 0.26, 0.1}, {0.12, side * 0.5, 0.13}, 0.034f, 0.01f, trimOf(l));
            });
            for (int i = 0; i < 5; ++i) {
                // Five feathers from 0.12 to 0.46 along the wing; from the fourth on they step
                // back by 0.05 each, as the wing sweeps back there.
                const double t = 0.12 + 0.085 * i;
                s.group(Place(0.27 - (i > 2 ? 0.05 * (i - 2) : 0), side * t, 0.1)
                            .lean(-100)
                            .tilt(side * 10.0f * static_cast<float>(i)),
                        [&] {
                            s.ball({0, 0, 0.08}, {0.014, 0.042, 0.1}, i % 2 ? green : smooth(l.cloth, 0.3f));
                        });
            }
            // The middle of the string is at 0.1 - 0.34 = -0.24 when `drawn` is 1, just behind the
            // bolt, and at 0.1 once it is loosed.
            s.limb({0.12, side * 0.49, 0.13}, {0.1 - 0.34 * drawn, 0, 0.09}, 0.007f, 0.007f, rope);
        }
        // Leaves only this lambda: the bolt is skipped and the crew still drawn. Parts that should
        // outlast the shot belong above this line.
        if (!isLoaded(clip, moment))
            return;
        s.limb({-0.22, 0, 0.095}, {0.42, 0, 0.12}, 0.016f, 0.016f, trimOf(l));
        s.limb({0.42, 0, 0.12}, {0.62, 0, 0.125}, 0.04f, 0.004f, glow(l.light));
    });
    crew(s, l, {-0.22, 0.46, 0}, clip, moment);
}

void skullThrower(Scene& s, const Look& l, const std::string& clip, float moment)
{
    const Material log = wood(rgb(0x7A5236)).withSize(0.8f);
    const float thrown = 78 * thrownAt(clip, moment);
    for (const int side : {-1, 1}) {
        s.limb({-0.45, side * 0.21, 0.17}, {0.48, side * 0.21, 0.17}, 0.06f, 0.055f, log);
        s.limb({-0.16, side * 0.2, 0.2}, {0.13, side * 0.13, 0.78}, 0.046f, 0.032f, log);
        s.limb({0.3, side * 0.2, 0.2}, {0.03, side * 0.13, 0.78}, 0.046f, 0.032f, log);
        // Drawn without wheel(), as solid slices, yet turned by the same rolledAt(). -0.04 centres
        // the thickness of 0.08 on the axle.
        for (const double x : {-0.29, 0.31})
            s.group(Place(x, side * 0.29, 0.17).tilt(90).lean(rolledAt(clip, moment)),
                    [&] { // slices of a trunk
                        s.cone({0, 0, -0.04}, 0.17f, 0.17f, 0.08f, log).round(0.02f);
                        s.ring({0, 0, 0}, 0.17f, 0.016f, iron);
                        s.ball({0, 0, 0}, {0.04, 0.04, 0.07}, iron);
                    });
        s.limb({0.5, side * 0.15, 0.2}, {0.72, side * 0.19, 0.3}, 0.036f, 0.003f, bone); // spikes
    }
    s.limb({0.08, -0.17, 0.62}, {0.08, 0.17, 0.62}, 0.04f, 0.04f, log);
    s.ring({0.08, 0, 0.7}, 0.16f, 0.02f, rope).tilt(90);
    s.group(Place(0.08, 0, 0.6).lean(-52 + thrown), [&] {
        // The arm runs both ways from its pivot, so the stone at its foot swings back as the claw
        // goes from -52 to 78 - 52 = 26 degrees.
        s.limb({0, 0, -0.3}, {0, 0, 0.52}, 0.045f, 0.034f, log);
        s.box({0, 0, -0.48}, {0.2, 0.22, 0.2}, rock(rgb(0x8D7F78)).withSize(0.5f)).round(0.04f);
        for (int i = 0; i < 5; ++i) // a claw of ribs
            s.group(Place(0, 0, 0.53).turn(72.0f * static_cast<float>(i)), [&] {
                s.limb({0.02, 0, 0}, {0.1, 0, 0.05}, 0.02f, 0.018f, bone);
                s.limb({0.1, 0, 0.05}, {0.09, 0, 0.15}, 0.018f, 0.003f, bone);
            });
        if (!isLoaded(clip, moment))
            return;
        // Lies in the claw: its underside, 0.62 - 0.085 = 0.535, is just above the ribs' root at
        // 0.53.
        s.ball({0, 0, 0.62}, 0.085f, glow(l.light));
        s.limb({0, 0, 0.64}, {-0.06, 0, 0.8}, 0.06f, 0.005f, glow(l.light));
    });
    s.group(Place(0.55, 0, 0.22), [&] { // the skull of something large
        s.melt(0.03f, [&] {
            s.ball({0, 0, 0.1}, {0.12, 0.13, 0.11}, bone);
            s.ball({0.1, 0, 0.04}, {0.09, 0.08, 0.06}, bone);
        });
        for (const int side : {-1, 1}) {
            s.ball({0.085, side * 0.06, 0.13}, {0.036, 0.034, 0.036}, smooth(rgb(0x2A1B20)));
            s.ball({0.182, side * 0.022, 0.055}, {0.014, 0.014, 0.018}, smooth(rgb(0x2A1B20)));
            s.limb({-0.02, side * 0.1, 0.17}, {-0.02, side * 0.25, 0.25}, 0.04f, 0.03f, bone);
            s.limb({-0.02, side * 0.25, 0.25}, {0.06, side * 0.28, 0.38}, 0.03f, 0.003f, bone);
        }
    });
    s.limb({-0.42, -0.1, 0.2}, {-0.44, -0.1, 1.0}, 0.02f, 0.014f, log);
    s.melt(0.02f, [&] {
        // The flag's front edge, -0.55 + 0.1 = -0.45, touches the pole, which has slanted to about
        // -0.434 here and is 0.016 in radius.
        s.box({-0.55, -0.1, 0.74}, {0.2, 0.016, 0.22}, clothOf(l)).round(0.01f);
        s.limb({-0.6, -0.1, 0.75}, {-0.62, -0.1, 0.64}, 0.03f, 0.004f, clothOf(l));
        s.limb({-0.49, -0.1, 0.75}, {-0.49, -0.1, 0.66}, 0.03f, 0.004f, clothOf(l));
    });
    crew(s, l, {-0.2, 0.52, 0}, clip, moment);
}

} // namespace qv
