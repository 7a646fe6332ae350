#pragma once

#include "art/effects/heat.h"

/// The few shapes that all effects of the battle are made of. `t` runs from 0 to 1. What has a direction goes
/// to the right; what stands has its foot at 0, 0.
namespace qv::shapes
{

using Shape = void (*)(Heat&, float t);

// --- they come and go
void burst(Heat&, float t);     // a spiky star
void explosion(Heat&, float t); // billows up
void puffs(Heat&, float t);     // roll apart along the ground
void ring(Heat&, float t);      // runs outward
void sparks(Heat&, float t);
void rubble(Heat&, float t); // thrown up, and falls
void slash(Heat&, float t);  // a crescent
void thrust(Heat&, float t); // a point with its speed lines
void beam(Heat&, float t);   // from -1 to 1
void column(Heat&, float t); // three times as high as its size
void bolt(Heat&, float t);   // likewise, from the sky
void spikes(Heat&, float t); // crystals or rocks break through the ground
void cracks(Heat&, float t);
void fountain(Heat&, float t);

// --- they loop
void flames(Heat&, float t);
void crackle(Heat&, float t);
void swirl(Heat&, float t);
void funnel(Heat&, float t);
void seal(Heat&, float t); // a circle of marks
void thorns(Heat&, float t);
void rays(Heat&, float t);
void comet(Heat&, float t);
void icicle(Heat&, float t);
void serpent(Heat&, float t); // a long body behind 0, 0
void breaker(Heat&, float t); // a wave
void foam(Heat&, float t);    // on its crest
void cloud(Heat&, float t);
void orbit(Heat&, float t); // stars around a head
void sleet(Heat&, float t);
// Small things that rise; with half a turn they fall.
void glints(Heat&, float t);
void crosses(Heat&, float t);
void bubbles(Heat&, float t);
void drops(Heat&, float t);
void chevrons(Heat&, float t);

} // namespace qv::shapes
