#pragma once

#include "base/geometry.h"

#include <vector>

namespace qv::battle
{

/// Plays a card. One that is cast where its hero stands needs neither point nor marks.
struct Cast {
    int card = 0; // its place in Hand::cards
    Point point;
    std::vector<int> marked; // Aim::marked, as the player last saw it
};

/// Drinks a potion, or throws a scroll at `point`.
struct UseItem {
    int item = 0;
    Point point;
    std::vector<int> marked;
};

/// The cards play themselves.
struct SetAuto {
    bool isOn = false;
};

} // namespace qv::battle
