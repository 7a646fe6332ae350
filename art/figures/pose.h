#pragma once

#include <string>

namespace qv
{

/// What the hands do while nothing happens.
enum class Stance { Usual, TwoHands, OnShoulder, Bow, Staff, Ride };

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
};

Pose resting(Stance stance);
/// At a moment of a clip, from 0 to just below 1, for one who otherwise stands as in `atRest`.
Pose poseAt(const std::string& clip, float moment, Stance stance, const Pose& atRest);
Pose poseAt(const std::string& clip, float moment, Stance stance);

} // namespace qv
