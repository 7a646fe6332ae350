/*
 * Paints glowing or billowing figures pixel by pixel. Strokes are collected first, already placed
 * and scaled by the frame; paint() then works out depth and heat for the pixels around them, lets
 * churn and dissolve alter these values, and turns them into flat colours with a rim. Places have
 * y upward from the middle of the drawing, while pixel rows run downward, so row() and placeOf()
 * flip the sign. Set churn and dissolve before paint(), and churn also before reach(), which
 * leaves room for it.
 */
#include "art/effects/heat.h"

#include "art/effects/effect.h"
#include "art/noise.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

constexpr float rim = 1.2f;                               // design units
constexpr float thinnest = 0.35f;                         // finer strokes would be nothing but rim
constexpr std::array<float, 3> cuts{0.24f, 0.46f, 0.68f}; // the heat at which the next colour begins

float share(float value) { return std::clamp(value, 0.0f, 1.0f); }
float lengthOf(Point p) { return std::sqrt(p.x * p.x + p.y * p.y); }

// Blends each channel towards its own value, and alpha towards 255, which keeps the pixel
// premultiplied as cairo expects. Half cover of red 200 on an empty pixel gives alpha 128 and red
// 100. The alpha of `color` is not used.
uint32_t over(uint32_t below, Color color, float cover)
{
    const auto part = [&](int shift, float own) {
        const auto old = static_cast<float>(below >> shift & 0xFF);
        return static_cast<uint32_t>(old + (own - old) * cover + 0.5f) << shift;
    };
    return part(24, 255) | part(16, color.r) | part(8, color.g) | part(0, color.b);
}

} // namespace

/// Depth and heat at each pixel of a part of a drawing.
class Heat::Grid
{
public:
    struct Sample {
        // Far enough out that an untouched pixel gets no cover: at scale 1, (-2.4 + 1.2) + 0.5 is
        // below 0.
        float depth = -2 * rim; // design units from the edge, below 0 outside
        float heat = 0;
    };

    Grid(const Drawing& d, const Rect& part)
        : scale_(d.scale()), middle_{d.size().width / 2, d.size().height / 2}
    {
        // Set in the body, since column() and row() read scale_ and middle_. Those are declared
        // after these four and would still be unset if the four stood in the initialiser list.
        // Right and bottom are one past the last pixel.
        left = std::max(0, column(part.x));
        top = std::max(0, row(part.top()));
        right = std::min(d.pixelWidth(), column(part.right()) + 1);
        bottom = std::min(d.pixelHeight(), row(part.y) + 1);
        samples_.resize(static_cast<size_t>((right - left) * (bottom - top)));
    }

    int left, top, right, bottom; // pixels of the drawing

    int column(float x) const { return static_cast<int>((middle_.x + x) * scale_); }
    int row(float y) const { return static_cast<int>((middle_.y - y) * scale_); }
    // Gives the centre of the pixel. In a drawing 100 wide at scale 2, x = 10 falls in column 120,
    // whose centre is at 120.5 / 2 - 50 = 10.25.
    Point placeOf(int x, int y) const
    {
        return {(static_cast<float>(x) + 0.5f) / scale_ - middle_.x,
                middle_.y - (static_cast<float>(y) + 0.5f) / scale_};
    }
    Sample& at(int x, int y) { return samples_[index(x, y)]; }
    const Sample& at(int x, int y) const { return samples_[index(x, y)]; }

    void add(const Stroke& stroke, const Rect& bounds, bool isLit)
    {
        const Point way = stroke.to - stroke.from;
        // The lower limit keeps a ball, whose ends coincide, from dividing by 0; along is then 0
        // and fromRadius counts.
        const float squared = std::max(way.x * way.x + way.y * way.y, 1e-6f);
        // Must stay within the grid: at() clamps its position, so pixels beyond would be written
        // onto the border.
        for (int y = std::max(top, row(bounds.top())); y < std::min(bottom, row(bounds.y) + 1); ++y)
            for (int x = std::max(left, column(bounds.x)); x < std::min(right, column(bounds.right()) + 1);
                 ++x) {
                const Point from = placeOf(x, y) - stroke.from;
                const float along = share((from.x * way.x + from.y * way.y) / squared);
                const float radius = stroke.fromRadius + (stroke.toRadius - stroke.fromRadius) * along;
                const Point out = from - way * along;
                const float depth = radius - lengthOf(out);
                // For matter, heat is measured from a spot half a radius to the upper left. With
                // radius 10 it is 10 at that spot, 6.25 in the middle and -1.25 at the opposite
                // edge.
                const float inner =
                    isLit ? radius - 0.75f * lengthOf(out - Point{-0.3f, 0.4f} * radius) : depth;
                Sample& sample = at(x, y);
                // Taking the greater value joins strokes without seams and makes their order
                // irrelevant.
                sample.depth = std::max(sample.depth, depth);
                // Heat goes on for one unit past the edge, so the colours there do not drop at
                // once. The added 0.4 keeps the divisor above 0 where a stroke tapers to a point.
                if (depth > -1)
                    sample.heat = std::max(sample.heat, stroke.heat * (inner + 0.4f) / (radius + 0.4f));
            }
    }

    /// What lies `by` design units from a pixel.
    Sample beside(int x, int y, Point by) const
    {
        // Mixes the four pixels around the spot, so that a push by part of a pixel moves smoothly.
        // Places have y upward, hence the minus for v.
        const float u = static_cast<float>(x) + by.x * scale_, v = static_cast<float>(y) - by.y * scale_;
        const int i = static_cast<int>(std::floor(u)), j = static_cast<int>(std::floor(v));
        const auto between = [](Sample a, Sample b, float part) {
            return Sample{a.depth + (b.depth - a.depth) * part, a.heat + (b.heat - a.heat) * part};
        };
        const float across = u - static_cast<float>(i);
        return between(between(at(i, j), at(i + 1, j), across),
                       between(at(i, j + 1), at(i + 1, j + 1), across), v - static_cast<float>(j));
    }

    /// Colours meet within one pixel, however fast the heat changes.
    Color colorAt(int x, int y, const Palette& palette) const
    {
        const Sample here = at(x, y);
        // The change of heat per pixel. With slope 0.1 and a cut at 0.24, the colours change over
        // between about 0.19 and 0.29. The small addend below prevents a division by 0 where heat
        // is even.
        const float slope =
            lengthOf({at(x + 1, y).heat - at(x - 1, y).heat, at(x, y + 1).heat - at(x, y - 1).heat}) / 2;
        Color color = palette.bands[0];
        for (size_t i = 0; i < cuts.size(); ++i)
            color = mix(color, palette.bands[i + 1], share((here.heat - cuts[i]) / (slope + 1e-3f) + 0.5f));
        // The fill gives way to the rim within half a pixel of depth 0.
        return mix(palette.rim, color, share(here.depth * scale_ + 0.5f));
    }

private:
    // Row by row. Clamping lets colorAt() and beside() ask for neighbours past the border and get
    // the nearest pixel.
    size_t index(int x, int y) const
    {
        return static_cast<size_t>((std::clamp(y, top, bottom - 1) - top) * (right - left) +
                                   std::clamp(x, left, right - 1) - left);
    }

    float scale_;
    Point middle_;
    std::vector<Sample> samples_;
};

Point Heat::placed(Point point) const
{
    // The cosine is the sine a quarter turn later. Turning comes before flattening, so the figure
    // turns within the ground: at turn 0.25 and flat 0.42, the point 1, 0 lands at 0, 0.42 before
    // scaling.
    const float sine = wave(frame_.turn), cosine = wave(frame_.turn + 0.25f);
    const Point turned{point.x * cosine - point.y * sine, point.x * sine + point.y * cosine};
    return frame_.at + Point{turned.x, turned.y * frame_.flat} * frame_.size;
}

void Heat::stroke(Point from, Point to, float fromRadius, float toRadius, float heat)
{
    const float scale = frame_.size * frame_.weight;
    // The thicker end decides, so pointed strokes survive. At size 40 and weight 1 a radius of
    // 0.008 becomes 0.32 and is dropped, so a shape may leave no strokes at all.
    if (std::max(fromRadius, toRadius) * scale >= thinnest)
        strokes_.push_back({placed(from), placed(to), std::max(0.0f, fromRadius * scale),
                            std::max(0.0f, toRadius * scale), heat});
}

void Heat::streak(Point from, Point to, float radius, float heat)
{
    // Thickest at 0.6 of the way, which makes the end at `to` the blunter one.
    const Point belly = from + (to - from) * 0.6f;
    stroke(from, belly, 0, radius, heat);
    stroke(belly, to, radius, 0, heat);
}

void Heat::curve(const std::function<Point(float)>& place, const std::function<float(float)>& radius,
                 int pieces)
{
    for (int i = 0; i < pieces; ++i) {
        const float from = static_cast<float>(i) / static_cast<float>(pieces),
                    to = static_cast<float>(i + 1) / static_cast<float>(pieces);
        // Neighbouring pieces share their end point and radius, so the curve has no gaps.
        stroke(place(from), place(to), radius(from), radius(to));
    }
}

void Heat::churn(float amount, float time)
{
    churn_ = amount * frame_.size;
    churnTime_ = time;
}

Rect Heat::boundsOf(const Stroke& stroke) const
{
    // Room for the rim and for smoothing beyond the thicker end: radius 10 gives 13.4.
    const float margin = std::max(stroke.fromRadius, stroke.toRadius) + 2 * rim + 1;
    // minmax returns references, which hold here because they point into the stroke and not to
    // temporaries.
    const auto [left, right] = std::minmax(stroke.from.x, stroke.to.x);
    const auto [bottom, top] = std::minmax(stroke.from.y, stroke.to.y);
    return grown({left, bottom, right - left, top - bottom}, margin);
}

Rect Heat::bounds() const
{
    // Needs at least one stroke; reach() and paint() return early without any.
    Rect all = boundsOf(strokes_.front());
    for (const Stroke& stroke : strokes_) {
        const Rect one = boundsOf(stroke);
        const float left = std::min(all.x, one.x), bottom = std::min(all.y, one.y);
        all = {left, bottom, std::max(all.right(), one.right()) - left,
               std::max(all.top(), one.top()) - bottom};
    }
    return grown(all, churn_);
}

Size Heat::reach() const
{
    if (strokes_.empty())
        return {};
    const Rect all = bounds();
    // Half sizes around the place of the figure, so the farther side counts: from -10 to 30 gives
    // 30.
    return {std::max(-all.x, all.right()), std::max(-all.y, all.top())};
}

void Heat::paint(Drawing& d, const Palette& palette) const
{
    if (strokes_.empty())
        return;
    Grid plain(d, bounds());
    float thickest = 0;
    for (const Stroke& stroke : strokes_) {
        plain.add(stroke, boundsOf(stroke), palette.isLit);
        thickest = std::max({thickest, stroke.fromRadius, stroke.toRadius});
    }

    // When time grows by 1, `risen` shifts by 3, the very period passed to noise, and so the
    // movement repeats.
    constexpr int period = 3;
    // The pattern grows with the figure, though more slowly: at size 40 one step of noise is 12.8
    // units.
    const float grain = 1 / (frame_.size * 0.22f + 4);
    // Churn reads from the untouched copy; reading from the grid being changed would push some
    // samples twice.
    Grid grid = plain;
    for (int y = grid.top; y < grid.bottom && (churn_ > 0 || dissolved_ > 0); ++y)
        for (int x = grid.left; x < grid.right; ++x) {
            const Point at = grid.placeOf(x, y) * grain;
            Grid::Sample& sample = grid.at(x, y);
            if (churn_ > 0) {
                const float risen = at.y * 0.7f - churnTime_ * period;
                const Point push{noise(at.x, risen, 1, period) - 0.5f, noise(at.x, risen, 2, period) - 0.5f};
                sample = plain.beside(x, y, push * (2 * churn_));
            }
            if (dissolved_ > 0 && sample.depth > -2 * rim) {
                // Scaled by the thickest radius, so that thick figures are eaten as fast as thin
                // ones. With dissolved_ 0.5, noise 0.5 and radius 10, eaten is 0.4: depth loses 4
                // and heat 0.24.
                const float eaten = dissolved_ * (0.15f + 1.3f * noise(at.x * 1.3f, at.y * 1.3f, 3));
                sample = {sample.depth - eaten * thickest, sample.heat - eaten * 0.6f};
            }
        }

    // A separate pass, since colorAt() compares neighbours, which must all have their final heat.
    for (int y = grid.top; y < grid.bottom; ++y) {
        uint32_t* row = d.row(y);
        for (int x = grid.left; x < grid.right; ++x)
            if (const float cover = share((grid.at(x, y).depth + rim) * d.scale() + 0.5f); cover > 0)
                row[x] = over(row[x], grid.colorAt(x, y, palette), cover);
    }
    // The pixels were written past cairo, which has to be told before it draws on this surface
    // again.
    cairo_surface_mark_dirty(d.surface());
}

} // namespace qv
