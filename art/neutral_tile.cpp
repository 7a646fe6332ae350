#include "art/neutral_tile.h"

#include "art/noise.h"
#include "art/theme/colors.h"

#include <numbers>

namespace qv
{

namespace
{

Path rosette(Point middle, float outer, float inner, int petals)
{
    std::vector<Point> corners;
    for (int i = 0; i < 2 * petals; ++i) {
        const float angle = std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(petals);
        const float radius = i % 2 ? inner : outer;
        corners.push_back(middle + Point{std::sin(angle) * radius, -std::cos(angle) * radius});
    }
    return polygon(std::move(corners));
}

} // namespace

Recipe neutralTile(const std::string& name)
{
    int seed = 0;
    for (const char letter : name)
        seed = static_cast<int>(hashed(seed, letter, 7) * 16777216);
    return {Size{80, 80}, [seed](Drawing& d) {
                const Path tile = box({2, 2, 76, 76}, 13);
                d.fill(tile, Brush::down(2, 78, {rgb(0xF9ECCA), rgb(0xF0DCAE), rgb(0xE6CC96)}));
                d.stroke(tile, 3, theme::ink);
                const auto chance = [&](int what) { return hashed(seed, what, 11); };
                constexpr Color tints[] = {theme::green.bottom, theme::golden.bottom, theme::blue.bottom,
                                           theme::red.bottom,   rgb(0x8E5BD0),        theme::ink};
                const Color tint = tints[static_cast<int>(chance(1) * 6)];
                const int petals = 3 + static_cast<int>(chance(2) * 7);
                const Path outer = rosette({40, 40}, 27, 10 + 14 * chance(3), petals);
                d.stroke(outer, 5, tint);
                d.fill(outer, tint);
                d.fill(rosette({40, 40}, 15, 5 + 8 * chance(4), petals), rgb(0xF9ECCA));
                d.fill(circle({40, 40}, 3 + 5 * chance(5)), tint);
            }};
}

} // namespace qv
