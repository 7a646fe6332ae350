#pragma once

#include "art/figures/pose.h"
#include "art/solid/scene.h"

#include <optional>

namespace qv
{

struct Look;

/// Something that a figure has: a helmet, a beard, an axe. It stands in the axes of the part that carries it
/// and takes its colours from the look. x is forward, z up.
using Piece = void (*)(Scene&, const Look&);

void roundEars(Scene& s, const Look& l);
void longEars(Scene& s, const Look& l);
void orcFace(Scene& s, const Look& l); // tusks and ears

/// What all of a nation have in common.
struct People {
    Color skin, hair, eyes;
    Color cloth, second;          // the main colour of clothes, and the one beside it
    Color metal, trim, leather;   // weapons and armour, their edges, belts and boots
    Color light;                  // what glows
    float size, wide, legs, arms; // shares of a human's
    float nose, jaw, chin;        // `jaw`, `chin`: how much broader and longer the lower half of the face is
    Piece ears;
};

inline constexpr People humans{.skin = rgb(0xF2BD92),
                               .hair = rgb(0x6B3F22),
                               .eyes = rgb(0x8A4E22),
                               .cloth = rgb(0x2F66C4),
                               .second = rgb(0xF3EBDD),
                               .metal = rgb(0x8E9BAB),
                               .trim = rgb(0xF2B632),
                               .leather = rgb(0x7A4B2B),
                               .light = rgb(0x6FD6FF),
                               .size = 1,
                               .wide = 1,
                               .legs = 1,
                               .arms = 1,
                               .nose = 1,
                               .jaw = 0,
                               .chin = 0,
                               .ears = roundEars};
inline constexpr People elves{.skin = rgb(0xF9D3AE),
                              .hair = rgb(0xF2CF6A),
                              .eyes = rgb(0x2E8C5A),
                              .cloth = rgb(0x8E5BD0),
                              .second = rgb(0xF6EFE0),
                              .metal = rgb(0xA4B0B8),
                              .trim = rgb(0xF3D26A),
                              .leather = rgb(0x4F7A3A),
                              .light = rgb(0x8FF7FF),
                              .size = 1.02f,
                              .wide = 0.86f,
                              .legs = 1.2f,
                              .arms = 0.85f,
                              .nose = 0.75f,
                              .jaw = -0.35f,
                              .chin = 0.2f,
                              .ears = longEars};
inline constexpr People orcs{.skin = rgb(0x86B04A),
                             .hair = rgb(0xD23B2A),
                             .eyes = rgb(0xC9361E),
                             .cloth = rgb(0xD23B2A),
                             .second = rgb(0x8A6A4A),
                             .metal = rgb(0x7C828C),
                             .trim = rgb(0xF1E2C0),
                             .leather = rgb(0x6D452C),
                             .light = rgb(0xFF8A2A),
                             .size = 1.04f,
                             .wide = 1.2f,
                             .legs = 0.95f,
                             .arms = 1.35f,
                             .nose = 1.45f,
                             .jaw = 1,
                             .chin = 0.5f,
                             .ears = orcFace};

/// A mood, and what else is painted on the head.
struct Face {
    float smile = 0.6f; // from -1 to 1
    float brows = 0;    // degrees: above 0 determined, from 12 on angry, below 0 kind or worried
    float open = 1;     // how far the eyes are open
    float smirk = 0;    // from 0 to 1: one corner of the mouth and one brow go up
    bool lashes = false, laughs = false; // with a smile below 0 the laugh is a roar
    bool freckles = false, scar = false;
    Color warPaint{0, 0, 0, 0};
    float gaze = 0; // -1 to 1, towards its right
};

/// All that tells how a person looks; its icons and its figure are made from the same one.
struct Look {
    People people = humans;
    Color skin = people.skin, hair = people.hair, eyes = people.eyes;
    Color cloth = people.cloth, second = people.second, mantle = cloth;
    Color metal = people.metal, trim = people.trim, leather = people.leather, light = people.light;
    float size = people.size, wide = people.wide, legs = people.legs, arms = people.arms;
    float trunk = 1, head = 1; // shares too; the trunk takes arms and what they hold with it
    float reach = 1;           // the length of the arms
    float held = 1;            // the size of what the hands hold
    float jaw = people.jaw;

    Face face;
    Piece hairdo = nullptr, beard = nullptr, hat = nullptr;
    Piece dress = nullptr, chest = nullptr, back = nullptr;
    Piece shoulder = nullptr, bracer = nullptr;
    bool bareArms = false;
    Piece right = nullptr, left = nullptr; // in the hands
    Stance stance = Stance::Usual;
    std::optional<Pose> pose; // a way to stand of its own; all movements start from it
    float wind = 0;           // told to the pieces by person()
};

inline Material skinOf(const Look& l) { return skin(l.skin); }
inline Material clothOf(const Look& l) { return cloth(l.cloth); }
inline Material secondOf(const Look& l) { return cloth(l.second); }
inline Material metalOf(const Look& l) { return metal(l.metal); }
inline Material trimOf(const Look& l) { return metal(l.trim); }
inline Material leatherOf(const Look& l) { return smooth(l.leather, 0.15f); }
inline Material hairOf(const Look& l) { return smooth(l.hair, 0.42f); }

/// By what it holds.
Blow blowOf(const Look& look);
/// At a moment of a clip.
inline Pose poseOf(const Look& l, const std::string& clip, float moment)
{
    return poseAt(clip, moment, l.stance, l.pose.value_or(resting(l.stance)), blowOf(l));
}
/// From the ground to the middle of the face.
float faceHeight(const Look& look);
/// Where a pose puts all of a body of this size.
Place rootOf(const Pose& pose, float size);
/// Stands on the ground at 0, 0 and faces x.
void person(Scene& s, const Look& look, const Pose& pose);
/// Head and all that is on it, from the neck.
void headOf(Scene& s, const Look& look);

} // namespace qv
