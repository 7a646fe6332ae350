/*
 * Shows a picture through a clip of the share that is set: a sector or an upright box. A setter
 * only drops the kept shape; the next draw or hit test builds it anew, so both go by the same
 * outline.
 */
#include "engine/draw/gauge.h"

#include "engine/draw/canvas.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace qv
{

void Gauge::setPercent(float percent)
{
    percent_ = std::clamp(percent, 0.0f, 100.0f);
    shape_.reset();
}

void Gauge::setStart(float degrees)
{
    start_ = degrees;
    shape_.reset();
}

const Polygon& Gauge::shape() const
{
    if (!shape_) {
        const bool isRound = way_ == Way::Clockwise || way_ == Way::Anticlockwise;
        shape_ = isRound ? sector() : Polygon::roundedBox(part(), 0);
    }
    return *shape_;
}

Polygon Gauge::sector() const
{
    // Its corners lie so far away that the straight sides between them stay outside the picture.
    constexpr int most = 8;
    // With at most 45 degrees to a side, the middle of a side lies at cos 22.5° = 0.92 of the
    // radius, and 1.2 * 0.92 = 1.1 half diagonals still clears the corners.
    const float radius = 1.2f * std::hypot(width(), height()) / 2;
    const int sides = std::max(1, static_cast<int>(std::ceil(percent_ / 100 * most)));
    const float sweep = percent_ / 100 * 360 * (way_ == Way::Clockwise ? 1 : -1);
    Outline corners;
    // A full turn needs no corner in the middle.
    if (percent_ < 100)
        corners.push_back(area().center());
    for (int i = 0; i <= sides; ++i) {
        const float degrees = start_ + sweep * static_cast<float>(i) / static_cast<float>(sides);
        const float angle = degrees * std::numbers::pi_v<float> / 180;
        corners.push_back(area().center() + Point{std::sin(angle), std::cos(angle)} * radius);
    }
    return Polygon(std::move(corners));
}

Rect Gauge::part() const
{
    // Only the side that moves must cut the picture; the others lie outside.
    const float share = percent_ / 100, w = width(), h = height();
    // With w = 200 and a share of 0.25, Right ends at -200 + 250 = 50 and Left begins at 200 - 50
    // = 150.
    switch (way_) {
    case Way::Right:
        return {-w, -h, w + w * share, 3 * h};
    case Way::Left:
        return {w - w * share, -h, w + w * share, 3 * h};
    case Way::Up:
        return {-w, -h, 3 * w, h + h * share};
    default:
        return {-w, h - h * share, 3 * w, h + h * share};
    }
}

void Gauge::draw(Canvas& canvas)
{
    if (percent_ <= 0)
        return;
    canvas.pushClip(shape());
    Sprite::draw(canvas);
    canvas.popClip();
}

} // namespace qv
