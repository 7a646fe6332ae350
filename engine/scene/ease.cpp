/*
 * Holds the curves that turn a share of time into a share of way, from 0 at the start to 1 at the
 * end. Several are mirror images of another, made as 1 - f(1 - t).
 */
#include "engine/scene/action.h"

#include <cmath>
#include <numbers>

namespace qv::ease
{

float linear(float t) { return t; }

float sineOut(float t) { return std::sin(t * std::numbers::pi_v<float> / 2); }

float sineInOut(float t) { return (1 - std::cos(t * std::numbers::pi_v<float>)) / 2; }

float backOut(float t)
{
    constexpr float overshoot = 1.70158f; // a tenth beyond the end
    const float left = t - 1;
    return left * left * ((overshoot + 1) * left + overshoot) + 1;
}

float bounceIn(float t) { return 1 - bounceOut(1 - t); }

/// Four parabolas, each a quarter as high as the one before.
float bounceOut(float t)
{
    constexpr float steep = 7.5625f; // 2.75 squared: the first one reaches the end at 1 / 2.75
    if (t < 1 / 2.75f)
        return steep * t * t;
    if (t < 2 / 2.75f) {
        // Moves t to the middle of this arc. At t = 1 / 2.75 it gives 0.25 + 0.75 = 1, where the
        // first arc ended.
        t -= 1.5f / 2.75f;
        return steep * t * t + 0.75f;
    }
    if (t < 2.5f / 2.75f) {
        t -= 2.25f / 2.75f;
        return steep * t * t + 0.9375f;
    }
    t -= 2.625f / 2.75f;
    return steep * t * t + 0.984375f;
}

float bounceInOut(float t) { return t < 0.5f ? bounceIn(t * 2) / 2 : (1 + bounceOut(t * 2 - 1)) / 2; }

// The power alone would give about 0.001 at the start, hence the exact 0.
float exponentialIn(float t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); }

float exponentialOut(float t) { return 1 - exponentialIn(1 - t); }

// The type of Easing's parameter picks the float overload of std::pow.
Easing in(float rate) { return {std::pow, rate}; }

Easing out(float rate)
{
    return {[](float t, float power) { return 1 - std::pow(1 - t, power); }, rate};
}

} // namespace qv::ease
