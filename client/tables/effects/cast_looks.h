#pragma once

#include "base/geometry.h"

#include <span>
#include <string_view>
#include <vector>

namespace qv
{

class Random;

/// One figure of an effect. Places are counted from the cast point, and mirrored for the defender.
struct EffectPart {
    enum class On : uint8_t {
        effect, // above the units; it travels with the effect
        ground,
        area,   // on the ground, stretched from 200 x 200 to the area that is hit
        units,  // in front of the rows above it
        caster, // likewise, but counted from his feet
        screen, // stretched over all of it
    };
    struct Glide {
        Point by;
        double seconds = 0;
        float growth = 1;
    };

    std::string_view figure; // or a picture, with its ending
    Point at;
    double after = 0; // seconds from the launch
    float scale = 1;
    float squash = 1; // multiplies its height
    int z = 0;
    On on = On::effect;
    float speed = 1;
    float rotation = 0;        // degrees, clockwise
    int rounds = 1;            // how often it plays
    double lasts = 0;          // above 0: it loops for so many seconds instead
    std::vector<Glide> glides; // one after another
    int shake = 0;             // the pattern in which the screen shakes when it appears
};

/// What an effect may depend on.
struct CastPlace {
    float x = 0; // of the cast point
    bool isAttacker = true;
    Random& random;
};

struct Element {
    Color color;            // of the mark on the area that is hit
    std::string_view sound; // at the hit
};

/// An effect class of skills and scrolls.
struct CastLook {
    std::string_view name;
    Element element;
    std::string_view bit; // the small figure that springs up all over the area, if any
    std::vector<EffectPart> parts;
    /// For parts that follow from chance or from the place.
    std::vector<EffectPart> (*compose)(const CastPlace&) = nullptr;
    double hold = 0; // it ends with its last part, and not before so many seconds

    std::vector<EffectPart> allParts(const CastPlace& place) const;
};

std::span<const CastLook> castLooks();
/// nullptr for a name that is no class.
const CastLook* findCastLook(std::string_view name);

} // namespace qv
