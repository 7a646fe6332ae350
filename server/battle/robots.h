#pragma once

#include "base/random.h"
#include "base/value.h"

namespace qv::server
{

/// How far a ruler has come; a robot made for him has nothing that he could not have.
struct Standing {
    int64_t level = 1;
    int64_t mainLevel = 1;
    int64_t barracksLevel = 1;
    int64_t soldierLevel = 1;
    int64_t heroes = 0; // in his defence
    int64_t leader = 0; // a hero who comes in any case
};

/// The record of an army that no player commands, of about that strength (troops.h), and never empty. Its
/// people, its troops and its order of battle are drawn.
Value makeRobot(const Standing& standing, double strength, Random& random);

} // namespace qv::server
