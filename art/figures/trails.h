#pragma once

#include "art/figures/look.h"

namespace qv
{

/// The way that the weapon has just come, in the axes of the trunk.
void trailOfBlow(Scene& s, const Look& l, const Pose& pose);
/// A star of the look's light, in the axes of the right hand.
void flashAtTip(Scene& s, const Look& l, const Pose& pose);

} // namespace qv
