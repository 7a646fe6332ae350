#pragma once

#include <optional>
#include <string>

namespace qv
{

/// What the hands do while nothing happens.
enum class Stance { Usual, TwoHands, OnShoulder, Bow, Staff, Ride };

/// How it attacks.
enum class Blow { Cut, TwoCuts, Thrust, Shoot, Spell, Drop, Drum, Smash };

/// How a figure stands, in degrees. The first of two is its right side, which the battle shows.
struct Pose {
    float lean = 0, turn = 0, fall = 0, hop = 0;
    float nod = 0, look = 0, cocked = 0; // of the head
    float legs[2] = {0, 0};              // forward
    float straddle = 0;                  // legs apart
    float arms[2] = {12, 12}, elbows[2] = {35, 60}, spread[2] = {14, 18};
    float points[2] = {48, 0}; // what a hand holds: 0 upright, 90 forward
    float tips[2] = {0, 0};    // and outward
    float twists[2] = {0, 0};  // about its own length; -60 shows the flat of a blade to the viewer
    float wind = 0;            // from -1 to 1, in capes
    bool eyesShut = false;
    float lunge = 0;       // all of it forward
    float arc = 0;         // from 0 to 1: the bright trail of a blow
    float flash = 0;       // from 0 to 1: light at the tip of what it holds
    bool hasLetGo = false; // of its arrow or bomb
    float cries = 0;       // with an open mouth: 1 for joy, -1 in rage
};

inline constexpr float runningStep = 40; // degrees, to each side

Pose resting(Stance stance);
/// At a moment of a clip, from 0 to just below 1, for one who otherwise stands as in `atRest`.
Pose poseAt(const std::string& clip, float moment, Stance stance, const Pose& atRest, Blow blow = Blow::Cut);
Pose poseAt(const std::string& clip, float moment, Stance stance, Blow blow = Blow::Cut);

/// The clips of a battle: "run", "attack", "beattack", "skill", "dying" and "idle". Nothing for any other.
std::optional<Pose> fightingPose(const std::string& clip, float moment, Stance stance, const Pose& atRest,
                                 Blow blow);

/// 0 before `from`, 1 after `to`, gently in between.
float rise(float from, float to, float x);
/// Of an attack, both from 0 to 1: how far it has drawn back, and how far it has struck.
float drawnBack(float moment);
float struckOut(float moment);

} // namespace qv
