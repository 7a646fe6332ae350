/*
 * Gathers the solids of a scene, each with its place, material and group. The shape methods all
 * end in Scene::add, which stamps the state of the moment on a new solid: the group's frame, the
 * melted body, the painting and the cast material. The methods that take a callback set one part
 * of that state, run the callback and then reset it. The fingerprint turns the finished solids and
 * paintings into bytes and hashes them.
 */
#include "art/solid/scene.h"

#include "art/drawing.h"
#include "base/codec.h"
#include "base/error.h"

#include <algorithm>
#include <numbers>

namespace qv
{

namespace
{

constexpr float radians = std::numbers::pi_v<float> / 180;

Matrix turned(float degrees)
{
    const float s = std::sin(degrees * radians), c = std::cos(degrees * radians);
    return {{c, -s, 0}, {s, c, 0}, {0, 0, 1}};
}
Matrix leaned(float degrees)
{
    const float s = std::sin(degrees * radians), c = std::cos(degrees * radians);
    return {{c, 0, s}, {0, 1, 0}, {-s, 0, c}};
}
Matrix tilted(float degrees)
{
    const float s = std::sin(degrees * radians), c = std::cos(degrees * radians);
    return {{1, 0, 0}, {0, c, s}, {0, -s, c}};
}

void append(std::string& bytes, const auto& value)
{
    bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
}

} // namespace

// Each round replaces an edge by its points at a quarter and three quarters, so an edge from 0 to
// 4 leaves 1 and 3, and the corners between edges are cut off. A corner that stands twice makes an
// edge of no length, whose two points are the corner itself, so it survives both rounds. The
// repeats are dropped only at the end, since they are what keeps it sharp.
Outline curved(Outline corners)
{
    for (int round = 0; round < 2; ++round) {
        Outline cut;
        for (size_t i = 0; i < corners.size(); ++i) {
            const Point from = corners[i], way = corners[(i + 1) % corners.size()] - from;
            cut.push_back(from + way * 0.25f);
            cut.push_back(from + way * 0.75f);
        }
        corners = std::move(cut);
    }
    corners.erase(std::unique(corners.begin(), corners.end()), corners.end());
    return corners;
}

Outline mirrored(Outline half)
{
    // Walks backwards so that the outline goes on in one direction. A last point on the axis then
    // stands twice in a row, which makes curved() keep it as a sharp tip.
    for (size_t i = half.size(); i-- > 0;)
        half.push_back({-half[i].x, half[i].y});
    return half;
}

Drawing Painting::drawn(float pixels) const
{
    // Rounded up to whole pixels: 47.2 gives 48, a scale of 0.48 for the 100 units.
    Drawing drawing({100, 100}, std::ceil(pixels) / 100);
    draw(drawing);
    return drawing;
}

Frame Frame::operator*(const Frame& inner) const
{
    // The outer frame stands on the left, and its scale also stretches the inner offset: at 1 with
    // scale 2, an inner offset of 3 lands at 7.
    return {rotation * inner.rotation, at + rotation * inner.at * scale, scale * inner.scale};
}

Place& Place::turn(float degrees)
{
    turn_ += degrees;
    return *this;
}
Place& Place::lean(float degrees)
{
    lean_ += degrees;
    return *this;
}
Place& Place::tilt(float degrees)
{
    tilt_ += degrees;
    return *this;
}
Place& Place::scale(float factor)
{
    scale_ *= factor;
    return *this;
}

// The rightmost matrix acts first. As the setters only sum up angles, the order of their calls is
// lost here.
Frame Place::frame() const { return {turned(turn_) * leaned(lean_) * tilted(tilt_), at_, scale_}; }

Solid& Solid::turn(float degrees)
{
    own_.turn(degrees);
    return *this;
}
Solid& Solid::lean(float degrees)
{
    own_.lean(degrees);
    return *this;
}
Solid& Solid::tilt(float degrees)
{
    own_.tilt(degrees);
    return *this;
}
Solid& Solid::round(float radius)
{
    // Replaces the radius, while the angles above add up over several calls.
    round_ = radius;
    return *this;
}

Solid& Scene::add(Solid::Shape shape, const Place& own, Vec size, Vec top, const Material& material)
{
    // A deque never moves its elements when it grows at the end, so the reference handed out stays
    // good while more solids are added. A cast material wins over the one asked for.
    Solid& solid =
        solids_.emplace_back(Solid(shape, group_, own, size, top, cast_ ? *cast_ : material, melt_));
    solid.painting_ = painting_;
    return solid;
}

Solid& Scene::box(Vec at, Vec size, const Material& material)
{
    return add(Solid::Shape::Box, at, size, {}, material);
}

Solid& Scene::cone(Vec at, float radius, float topRadius, float height, const Material& material)
{
    // The three sizes travel as x, y and z of one Vec, and Part::distance must read them in the
    // same order.
    return add(Solid::Shape::Cone, at, {radius, topRadius, height}, {}, material);
}

Solid& Scene::block(Vec at, Vec size, Point top, const Material& material)
{
    return add(Solid::Shape::Block, at, size, {top.x, top.y, 0}, material);
}

Solid& Scene::ball(Vec center, Vec radii, const Material& material)
{
    return add(Solid::Shape::Ball, center, radii, {}, material);
}

Solid& Scene::ball(Vec center, float radius, const Material& material)
{
    return ball(center, {radius, radius, radius}, material);
}

Solid& Scene::limb(Vec from, Vec to, float radius, float endRadius, const Material& material)
{
    // Stands in its own axes; leaning and turning bring its top to the other point.
    const Vec way = to - from;
    const float flat = std::sqrt(way.x * way.x + way.y * way.y);
    Place own(from);
    // A way of {0, 3, 4} leans by 36.9 degrees towards x, then turns by 90 towards y, with a
    // length of 5. Straight up needs no rotation, and straight down has no direction to turn to,
    // so it just leans over.
    if (flat > 0)
        own.turn(std::atan2(way.y, way.x) / radians).lean(std::atan2(flat, way.z) / radians);
    else if (way.z < 0)
        own.lean(180);
    return add(Solid::Shape::Limb, own, {radius, endRadius, length(way)}, {}, material);
}

Solid& Scene::ring(Vec center, float radius, float thickness, const Material& material)
{
    return add(Solid::Shape::Ring, center, {radius, thickness, 0}, {}, material);
}

Solid& Scene::plate(Vec at, Outline outline, double thick, double bevel, const Material& material)
{
    // The size carries bevel and thickness, while the outline is set afterwards because add() has
    // no room for it.
    Solid& solid = add(Solid::Shape::Plate, at, {bevel, thick, 0}, {}, material).round(0.004f);
    solid.outline_ = std::move(outline);
    return solid;
}

Solid& Scene::drape(Vec at, const Drape& drape, const Material& material)
{
    Solid& solid = add(Solid::Shape::Drape, at, {drape.bottom, drape.top, drape.length}, {}, material);
    solid.drape_ = drape;
    return solid;
}

void Scene::painted(const Place& place, double width, std::function<void(Drawing&)> draw,
                    const std::function<void()>& add)
{
    // The colour is copied because the drawing runs later, when cast_ may be null again. ATOP
    // colours only what the lines have covered and leaves the rest clear.
    if (cast_) // a statue keeps the lines, in its own colour
        draw = [draw, color = cast_->color](Drawing& d) {
            draw(d);
            cairo_set_operator(d.cairo(), CAIRO_OPERATOR_ATOP);
            d.fill(qv::box({0, 0, 100, 100}), faded(mix(color, rgb(0x2B1A21), 0.35f), 0.75f));
        };
    paintings_.push_back({group_ * place.frame(), static_cast<float>(width), std::move(draw)});
    // Taken after the push, so numbers start at 1 and 0 can mean no painting.
    painting_ = static_cast<int>(paintings_.size());
    add();
    painting_ = 0;
}

void Scene::group(const Place& place, const std::function<void()>& add)
{
    const Frame around = group_;
    // Multiplied onto the frame around it, which makes nested groups add up.
    group_ = around * place.frame();
    add();
    group_ = around;
}

void Scene::melt(float distance, const std::function<void()>& add)
{
    ensure(melt_ == 0, "a melted body within another");
    // Kept in units of the whole scene: 0.1 within a group of scale 2 becomes 0.2.
    melts_.push_back(distance * group_.scale);
    melt_ = static_cast<int>(melts_.size());
    add();
    melt_ = 0;
}

void Scene::cast(const Material& material, const std::function<void()>& add)
{
    // Only borrowed while the callback runs, as each solid keeps its own copy.
    cast_ = &material;
    add();
    cast_ = nullptr;
}

std::string Scene::fingerprint() const
{
    // Fields go in one by one, since the outline holds a pointer and gaps between fields may hold
    // stray bytes. A new field of Solid or Material counts only once it is appended here. The
    // order of the solids counts too.
    std::string bytes;
    for (const Solid& solid : solids_) {
        append(bytes, solid.shape_);
        append(bytes, solid.group_);
        append(bytes, solid.own_);
        append(bytes, solid.size_);
        append(bytes, solid.top_);
        append(bytes, solid.round_);
        const Material& material = solid.material_;
        append(bytes, material.color);
        append(bytes, material.pattern);
        append(bytes, material.gloss);
        append(bytes, material.size);
        append(bytes, material.across);
        // The number follows as well, to tell apart two bodies that melt over the same distance.
        append(bytes, solid.melt_ ? melts_[static_cast<size_t>(solid.melt_ - 1)] : 0);
        append(bytes, solid.melt_);
        append(bytes, solid.painting_);
        append(bytes, solid.drape_);
        for (const Point corner : solid.outline_)
            append(bytes, corner);
    }
    for (const Painting& painting : paintings_) {
        append(bytes, painting.frame);
        append(bytes, painting.width);
        // A function has no bytes to compare, so its picture stands in for it.
        const Drawing small = painting.drawn(48); // any change shows in the shades of its edges
        for (int y = 0; y < small.pixelHeight(); ++y)
            bytes.append(reinterpret_cast<const char*>(small.row(y)), sizeof(uint32_t) * small.pixelWidth());
    }
    return sha256Hex(bytes);
}

} // namespace qv
