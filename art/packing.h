#pragma once

#include <vector>

namespace qv
{

/// In pixels, from the top left.
struct Parcel {
    int width = 0, height = 0;
    int x = 0, y = 0;
};

/// Gives each parcel a place, `gap` away from all others, and answers what lies around them all: as small as
/// it can find, since empty pixels of a texture take memory like full ones. No side is above `largest`.
Parcel pack(std::vector<Parcel>& parcels, int gap, int largest);

} // namespace qv
