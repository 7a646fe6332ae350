/*
 * Gives the builder its style and growth, and the helpers that place things on a circle or towards
 * the viewer. Angles run from x towards y, while parts face y, hence the 90 degrees taken off in
 * outward(): at 90 nothing is turned, at 0 the part faces x.
 */
#include "art/buildings/builder.h"

#include <numbers>

namespace qv
{

Vec around(double radius, double angle, double height)
{
    const float a = static_cast<float>(angle) * std::numbers::pi_v<float> / 180;
    return {radius * std::cos(a), radius * std::sin(a), height};
}

Place outward(double radius, double angle, double height)
{
    return Place(around(radius, angle, height)).turn(static_cast<float>(angle - 90));
}

Place facing(Vec at) { return Place(at).turn(-34).tilt(-12); }

// Follows a quadratic curve in five straight limbs, so it passes near `bend` without touching it.
// The thickness falls slowly at first: 78% of the radius halfway, 12% at the tip.
void horn(Scene& s, Vec from, Vec bend, Vec tip, double radius, const Material& material)
{
    constexpr int pieces = 5;
    const auto at = [&](float part) { return mix(mix(from, bend, part), mix(bend, tip, part), part); };
    const auto thick = [&](float part) { return radius * (1 - 0.88 * part * part); };
    for (int i = 0; i < pieces; ++i) {
        const float low = static_cast<float>(i) / pieces, high = static_cast<float>(i + 1) / pieces;
        s.limb(at(low), at(high), thick(low), thick(high), material);
    }
}

Builder::Builder(Scene& scene, Nation of, int at) : s(scene), nation(of), stage(at), style(styleOf(of, at)) {}

void Builder::dye(uint32_t human, uint32_t elf, uint32_t orc)
{
    if (stage >= 3)
        style.roof.color = rgb(pick(human, elf, orc));
}

void Builder::grown(const Place& at, const std::function<void()>& add)
{
    // Indexed by stage - 1, so the stage has to be 1 to 5.
    static constexpr std::array sizes{0.76f, 0.85f, 0.93f, 0.97f, 1.03f};
    s.group(Place(at).scale(sizes[static_cast<size_t>(stage - 1)]), add);
}

} // namespace qv
