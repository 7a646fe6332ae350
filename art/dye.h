#pragma once

#include "art/drawing.h"

#include <string>
#include <vector>

namespace qv
{

/// Gives finished pictures other colours, so that nothing is rendered twice for them.
struct Dye {
    /// Hues in degrees: 0 is red, 120 green, 240 blue.
    struct Turn {
        float from, reach; // the hues that it takes: so far to both sides
        float to;
        float palest; // the least saturation that it takes; skin and steel have less
    };
    std::vector<Turn> turns;

    void apply(Drawing& drawing) const;
    /// Empty for one that changes nothing.
    std::string fingerprint() const;
};

/// By the folder of the sheet: "hs/red/" and "hs/violet/". It changes nothing on all others.
Dye dyeOf(const std::string& sheet);

} // namespace qv
