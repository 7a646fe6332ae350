#pragma once

#include "art/figures/look.h"

#include <string>

namespace qv
{

// What is no lone person. The look tells the colours and how the rider is dressed.
using Build = void (*)(Scene& s, const Look& look, const std::string& clip, float moment);

void onHorse(Scene& s, const Look& l, const std::string& clip, float moment);
void onBoar(Scene& s, const Look& l, const std::string& clip, float moment); // with two drums
void onGriffin(Scene& s, const Look& l, const std::string& clip, float moment);
void onOwl(Scene& s, const Look& l, const std::string& clip, float moment);
void onBat(Scene& s, const Look& l, const std::string& clip, float moment);
void dragon(Scene& s, const Look& l, const std::string& clip, float moment);
void onWyvern(Scene& s, const Look& l, const std::string& clip, float moment);

/// Without a rider. Its head is up at 0, and on the ground at a `bow` of 1.
void stag(Scene& s, const std::string& clip, float moment, float bow = 0);

inline bool hasWings(Build build)
{
    return build == onGriffin || build == onOwl || build == onBat || build == onWyvern || build == dragon;
}

void golem(Scene& s, const Look& l, const std::string& clip, float moment);
void treant(Scene& s, const Look& l, const std::string& clip, float moment);

void balloon(Scene& s, const Look& l, const std::string& clip, float moment);
void catapult(Scene& s, const Look& l, const std::string& clip, float moment);
void ballista(Scene& s, const Look& l, const std::string& clip, float moment);
void skullThrower(Scene& s, const Look& l, const std::string& clip, float moment);

} // namespace qv
