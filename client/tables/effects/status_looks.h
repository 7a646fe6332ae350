#pragma once

#include "base/geometry.h"

#include <array>
#include <span>
#include <string_view>
#include <vector>

namespace qv
{

/// One figure of a mark on a unit.
struct MarkPart {
    enum class Plays : uint8_t { looping, once, onceAtFirst }; // in each period, or only in the first
    enum class Stands : uint8_t { atMark, atFeet, underFeet };

    std::string_view figure; // or a picture, with its ending
    Point at;
    float scale = 1;
    float speed = 1;
    Plays plays = Plays::looping;
    Stands stands = Stands::atMark;
    double after = 0;
    double lasts = 0;                     // above 0: it is hidden after so many seconds
    float bob = 0;                        // it floats up so far and down again, 10 pixels in a second
    float squash = 1;                     // multiplies its height
    std::array<float, 3> bySize{1, 1, 1}; // multiplies its scale on units of 1 x 1, 2 x 1 and 2 x 2 tiles
};

/// An effect class that marks a unit for a period of a status.
struct StatusLook {
    /// How long it is held between its fades.
    enum class Hold : uint8_t {
        atLeast, // `seconds`, or longer so that it fills the period
        period,  // `seconds` only without one
        fixed,
        played, // until all its parts have played
    };

    std::string_view name;
    int number = 0; // higher ones are drawn in front
    Hold hold = Hold::played;
    double seconds = 0;
    double fadeIn = 0, fadeOut = 0;
    std::vector<MarkPart> parts;
    bool shakes = false; // the unit, as each period begins

    double holdFor(double span) const;
};

std::span<const StatusLook> statusLooks();
/// nullptr for a name that is no class.
const StatusLook* findStatusLook(std::string_view name);

} // namespace qv
