/*
 * Draws a flat ring on the ground with runes travelling along it. sizeChanged() works out the two
 * outlines and the closed path between them, with the distance to each of its points. update()
 * just adds to a distance, which draw() hands to runeAt() to place the runes. kindle() and flare()
 * run actions that write the shares draw() reads. Until a size has been set there is no path, and
 * nothing is drawn.
 */
#include "client/battle/effects/rune_ring.h"

#include "base/text.h"
#include "client/tables/effects/effect_needs.h"
#include "engine/draw/canvas.h"
#include "engine/draw/draw_picture.h"
#include "engine/draw/pictures.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace qv
{

namespace
{

constexpr int corners = 72;
constexpr float beyond = 1.06f; // of the area's size, so that its corners are not far outside
constexpr Size band{26, 18};    // the ring lies flat: it is broader at its sides
constexpr float runeGap = 37, runeSpeed = 16;
constexpr Color rim{24, 12, 34, 120};

// The cap matters, as draw() asks for up to 1.3 during a flare, and 1.3 * 255 does not fit into
// the byte.
Color whiteOf(float share) { return {255, 255, 255, static_cast<uint8_t>(std::min(share, 1.0f) * 255)}; }

/// Fuller than an ellipse; a long one is straight between its ends.
std::vector<Point> ringAround(Point middle, Size half)
{
    constexpr float fullness = 2.5f, roundest = 1.5f;
    // With half a size of 300 by 100, each end is 150 wide and the middle is pushed out by another
    // 150.
    const float end = std::min(half.width, half.height * roundest), straight = half.width - end;
    // pow() of a negative number with a broken exponent is NaN, so the sign is put back
    // afterwards.
    const auto bent = [](float x) { return std::copysign(std::pow(std::abs(x), 2 / fullness), x); };
    std::vector<Point> points;
    for (int i = 0; i < corners; ++i) {
        // The half step keeps points off the vertical axis, so each belongs clearly to the left or
        // the right end.
        const float angle =
            2 * std::numbers::pi_v<float> * (static_cast<float>(i) + 0.5f) / static_cast<float>(corners);
        const float x = bent(std::cos(angle)), y = bent(std::sin(angle));
        points.push_back(middle + Point{x * end + std::copysign(straight, x), y * half.height});
    }
    return points;
}

} // namespace

RuneRing::RuneRing()
{
    const auto sheet = thePictures().holdSheetOf(effect::areaMark); // its pictures keep themselves alive
    glow_ = thePictures().get(effect::areaMark);
    setName(std::string(effect::areaMark));
    setAnchor(0.5f, 0.5f);
    for (int rune = 1; rune <= 6; ++rune)
        runes_.push_back(thePictures().get(concat("effect_rune_", rune, ".png")));
    setUpdating(true);
}

void RuneRing::kindle(double seconds)
{
    kindled_ = 0;
    run(action::vary(seconds, 0, 1, [this](float share) { kindled_ = share; }));
}

void RuneRing::flare()
{
    run(action::vary(0.45, 1, 0, [this](float share) { flare_ = share; }));
}

void RuneRing::sizeChanged()
{
    const Size half = size() * (beyond / 2);
    const auto inside = [&](float share) {
        // The least half size of 4 keeps a small area from turning the inner outline inside out.
        return ringAround(area().center(), {std::max(4.0f, half.width - band.width * share),
                                            std::max(4.0f, half.height - band.height * share)});
    };
    outer_ = inside(0);
    inner_ = inside(1);
    path_ = inside(0.5f);
    // The first point is repeated so that the last stretch is measured too, and ways_.back() is
    // the whole way round.
    path_.push_back(path_.front());
    ways_ = {0};
    for (size_t i = 1; i < path_.size(); ++i)
        ways_.push_back(ways_.back() + path_[i].distance(path_[i - 1]));
}

void RuneRing::update(double seconds) { turned_ += runeSpeed * static_cast<float>(seconds); }

Point RuneRing::runeAt(float way) const
{
    way = std::fmod(way, ways_.back());
    // With ways 0, 10, 20 and a way of 12, next is 2 and the share 0.2. The entry found is greater
    // than way, so the division below is not by zero.
    const auto next = static_cast<size_t>(std::ranges::upper_bound(ways_, way) - ways_.begin());
    if (next >= path_.size())
        return path_.back();
    const float share = (way - ways_[next - 1]) / (ways_[next] - ways_[next - 1]);
    return path_[next - 1] + (path_[next] - path_[next - 1]) * share;
}

void RuneRing::draw(Canvas& canvas)
{
    if (path_.empty())
        return;
    if (glow_->texture) {
        const Rect around{-0.2f * width(), -0.2f * height(), 1.4f * width(), 1.4f * height()};
        const Quad glow{around, glow_->source, whiteOf(0.3f + flare_)};
        canvas.quads(*glow_->texture, {&glow, 1}, Blend::Add);
    }
    canvas.line(outer_, 6.5f, rim, true);
    canvas.line(outer_, 3.2f, {}, true);
    canvas.line(inner_, 4, rim, true);
    canvas.line(inner_, 1.8f, {}, true);

    if (flare_ > 0) { // a wave runs outward
        // From 0.2 of the area's size at the start, over 0.875 at a flare of 0.5, to 1.1 at the
        // end.
        const float out = 0.2f + 0.9f * (1 - flare_ * flare_);
        canvas.line(ringAround(area().center(), size() * (out / 2)), 12 * flare_, whiteOf(flare_), true);
    }

    const int count = std::max(6, static_cast<int>(ways_.back() / runeGap));
    // The gap is stretched so that the runes close evenly: a way of 500 gives 13 runes, 38.5
    // apart.
    const float gap = ways_.back() / static_cast<float>(count);
    for (int i = 0; i < static_cast<int>(std::ceil(kindled_ * static_cast<float>(count))); ++i) {
        const Picture& rune = *runes_[static_cast<size_t>(i) % runes_.size()];
        const Point at = runeAt(turned_ + gap * static_cast<float>(i));
        drawPicture(
            canvas, rune,
            {at.x - rune.size.width / 2, at.y - rune.size.height / 2, rune.size.width, rune.size.height});
    }
}

} // namespace qv
