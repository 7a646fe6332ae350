#pragma once

#include "art/figures/look.h"

namespace qv
{

/// A place on the skin, `around` in degrees from the nose, `height` from the middle of the head. What stands
/// there looks outward along x.
Place onHead(const Look& l, float around, float height, float out = 0);
/// A place above the skull: `up` in degrees from the level of the ears.
Vec overHead(double around, double up, double out = 0);

/// Eyes, brows and mouth, as seen from the front; see Scene::painted().
void paintFace(Drawing& d, const Look& l);

} // namespace qv
