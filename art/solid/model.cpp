/*
 * Turns a scene into bodies in the axes of the camera and finds what rays meet, by stepping along
 * a ray as far as the distance to the nearest surface allows. The constructor boxes the bodies as
 * seen by the camera and by the sun, and sorts them into cells across the light. near() then picks
 * bodies for a piece of the picture, look() finds the hit, and sunshine() and openness() tell how
 * light reaches it. Lists, cells and hits point into bodies_, which must not change after the
 * constructor.
 */
#include "art/solid/model.h"

#include <algorithm>
#include <numbers>

namespace qv
{

namespace
{

constexpr float penumbra = 0.09f;      // how fast the edge of a shadow gets soft, for each unit of distance
constexpr float widestPenumbra = 0.1f; // in units
// Nearer than this counts as touching. look() compares it in the part's own units for a body of
// one part, and in units of the scene otherwise.
constexpr float precise = 0.001f;

Vec least(Vec a, Vec b) { return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)}; }
Vec most(Vec a, Vec b) { return {std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z)}; }

// Sets the box around the part in its own axes, before scaling. A lone part is followed only
// inside this box, so one too small cuts the shape off, while one too large merely costs steps.
void giveBox(Part& part)
{
    const Vec s = part.size;
    switch (part.shape) {
    case Solid::Shape::Box:
        part.low = {-s.x / 2, -s.y / 2, 0};
        part.high = {s.x / 2, s.y / 2, s.z};
        break;
    case Solid::Shape::Block: {
        const float x = std::max(s.x, part.top.x) / 2, y = std::max(s.y, part.top.y) / 2;
        part.low = {-x, -y, 0};
        part.high = {x, y, s.z};
        break;
    }
    case Solid::Shape::Cone: {
        const float r = std::max(s.x, s.y);
        part.low = {-r, -r, 0};
        part.high = {r, r, s.z};
        break;
    }
    case Solid::Shape::Ball:
        part.low = -s;
        part.high = s;
        break;
    case Solid::Shape::Limb: {
        const float r = std::max(s.x, s.y);
        // Radius s.x around 0 and radius s.y around s.z: {0.2, 0.3, 1} runs from -0.2 to 1.3. The
        // min and max matter when one end swallows the other.
        part.low = {-r, -r, std::min(-s.x, s.z - s.y)};
        part.high = {r, r, std::max(s.x, s.z + s.y)};
        break;
    }
    case Solid::Shape::Plate:
        // Starts inside out, so that the first corner sets both ends. The outline lies in x and z;
        // y is the thickness.
        part.low = {1e9, -s.y / 2, 1e9};
        part.high = {-1e9, s.y / 2, -1e9};
        for (const Point corner : part.outline) {
            part.low = least(part.low, {corner.x, 0, corner.y});
            part.high = most(part.high, {corner.x, 0, corner.y});
        }
        break;
    case Solid::Shape::Drape: {
        const double r = std::max(s.x, s.y) + part.drape.deep + part.drape.thick;
        part.low = {-r, -r, -s.z};
        part.high = {part.drape.around > 180 ? r : 0, r,
                     std::min(part.drape.deep - part.drape.from * s.z, 0.0)};
        break;
    }
    case Solid::Shape::Ring:
        part.low = {-s.x - s.y, -s.x - s.y, -s.y};
        part.high = {s.x + s.y, s.x + s.y, s.y};
        break;
    }
}

// The smaller distance, lowered where both are alike so that the surfaces flow together.
// `distance` must be above 0. Two distances of 0.1 that melt over 0.2 give 0.1 - 0.04 / 0.8 =
// 0.05; once they differ by 0.2 the plain minimum is left.
float melted(float a, float b, float distance)
{
    const float near = std::max(distance - std::abs(a - b), 0.0f);
    return std::min(a, b) - near * near / (4 * distance);
}

} // namespace

Model::Model(const Scene& scene, const Camera& camera) : hasGround_(camera.shadow > 0)
{
    constexpr float radians = std::numbers::pi_v<float> / 180;
    const float st = std::sin(camera.turn * radians), ct = std::cos(camera.turn * radians);
    const float se = std::sin(camera.elevation * radians), ce = std::cos(camera.elevation * radians);
    // The rows are the directions right, up and towards the viewer. At turn 45 and elevation 30
    // the ground point (1, 1, 0) lands at x 0 and y -0.71, straight below the origin.
    view_ = {{st, -ct, 0}, {-se * ct, -se * st, ce}, {ce * ct, ce * st, se}};
    up_ = view_ * Vec(0, 0, 1);
    // camera.sun is already in the camera's axes, so view_ is not applied. It must not point along
    // y, where the product below would vanish.
    sun_.z = normal(camera.sun);
    sun_.x = normal(cross(Vec(0, 1, 0), sun_.z));
    sun_.y = cross(sun_.z, sun_.x);

    paintings_ = scene.paintings_;
    for (Painting& painting : paintings_)
        painting.frame = Frame{view_, {}, 1} * painting.frame;

    // For each melt number the place of its body plus one, or 0 while there is none. Number 0
    // means that a solid melts with nothing and gets a body of its own.
    std::vector<size_t> meltedBody(scene.melts_.size() + 1);
    for (const Solid& solid : scene.solids_) {
        const Frame frame = solid.group_ * solid.own_.frame();
        Part part{solid.shape_,
                  solid.size_,
                  solid.top_,
                  solid.round_,
                  solid.material_,
                  (view_ * frame.rotation).transposed(),
                  view_ * frame.at,
                  frame.scale,
                  {},
                  {},
                  {},
                  0,
                  solid.painting_,
                  solid.outline_,
                  solid.drape_};
        giveBox(part);
        part.center = part.toOwn.transposed() * ((part.low + part.high) / 2) * part.scale + part.at;
        part.reach = length(part.high - part.low) / 2 * part.scale;
        const size_t number = static_cast<size_t>(solid.melt_);
        size_t& known = meltedBody[number];
        if (number == 0 || known == 0) {
            bodies_.push_back({{}, number ? scene.melts_[number - 1] : 0, low_, high_, sunLow_, sunHigh_});
            bodies_.back().low = bodies_.back().sunLow = {1e9, 1e9, 1e9};
            bodies_.back().high = bodies_.back().sunHigh = {-1e9, -1e9, -1e9};
            known = bodies_.size();
        }
        Body& body = bodies_[number ? known - 1 : bodies_.size() - 1];
        const Matrix toView = part.toOwn.transposed();
        // melted() lowers the distance between two surfaces by up to a quarter of `melt`, so they
        // can bulge that far out of their boxes.
        const float swelling = body.melt / 4;
        for (int corner = 0; corner < 8; ++corner) {
            const Vec own{corner & 1 ? part.high.x : part.low.x, corner & 2 ? part.high.y : part.low.y,
                          corner & 4 ? part.high.z : part.low.z};
            const Vec point = toView * own * part.scale + part.at, lit = sun_ * point;
            const Vec more{swelling, swelling, swelling};
            body.low = least(body.low, point - more);
            body.high = most(body.high, point + more);
            body.sunLow = least(body.sunLow, lit - more);
            body.sunHigh = most(body.sunHigh, lit + more);
        }
        body.parts.push_back(std::move(part));
    }
    for (const Body& body : bodies_) {
        low_ = least(low_, body.low);
        high_ = most(high_, body.high);
        sunLow_ = least(sunLow_, body.sunLow);
        sunHigh_ = most(sunHigh_, body.sunHigh);
    }

    // cell() measures by sunLow_ and sunHigh_, so these totals must be complete before the cells
    // are filled.
    casters_.resize(cells * cells);
    for (const Body& body : bodies_) {
        const Vec low = body.sunLow, high = body.sunHigh;
        // Widened by the softest edge, so that a place just beside the body still finds it in its
        // cell and gets the half shadow.
        for (int y = cell(low.y - widestPenumbra, sunLow_.y, sunHigh_.y);
             y <= cell(high.y + widestPenumbra, sunLow_.y, sunHigh_.y); ++y)
            for (int x = cell(low.x - widestPenumbra, sunLow_.x, sunHigh_.x);
                 x <= cell(high.x + widestPenumbra, sunLow_.x, sunHigh_.x); ++x)
                casters_[static_cast<size_t>(y * cells + x)].push_back(&body);
    }
}

// Maps a place to one of 48 cells: 0.5 between -1 and 1 gives 36. What lies outside goes to the
// border cells, and a flat range does not divide by zero.
int Model::cell(float at, float low, float high) const
{
    return std::clamp(static_cast<int>((at - low) / std::max(high - low, 0.001f) * cells), 0, cells - 1);
}

float Model::distance(const Body& body, Vec point)
{
    float distance = 1e9f;
    for (const Part& part : body.parts) {
        // A part farther off than this cannot lower the result, not even by melting.
        if (part.farFrom(point, distance + body.melt))
            continue;
        const float own = part.distance(part.own(point)) * part.scale;
        distance = body.melt > 0 ? melted(distance, own, body.melt) : own;
    }
    return distance;
}

// The direction in which the distance grows, from the four corners of a tetrahedron instead of six
// places along the axes. The corners add up to zero, so the distance common to them cancels out.
Vec Model::normalAt(const Body& body, Vec point)
{
    constexpr float step = 0.0015f;
    Vec sum;
    for (const Vec corner : {Vec(1, -1, -1), Vec(-1, -1, 1), Vec(-1, 1, -1), Vec(1, 1, 1)})
        sum = sum + corner * distance(body, point + corner * step);
    return normal(sum);
}

// Ignores melting, so the material changes sharply along a seam. The body must have a part; on a
// tie the earlier one wins.
const Part& Model::partAt(const Body& body, Vec point)
{
    const Part* nearest = &body.parts.front();
    float least = 1e9f;
    if (body.parts.size() > 1)
        for (const Part& part : body.parts) {
            if (part.farFrom(point, least))
                continue;
            if (const float distance = part.distance(part.own(point)) * part.scale; distance < least) {
                least = distance;
                nearest = &part;
            }
        }
    return *nearest;
}

Model::Some Model::near(float left, float bottom, float right, float top, float margin) const
{
    Some some;
    for (const Body& body : bodies_)
        if (body.low.x - margin < right && body.high.x + margin > left && body.low.y - margin < top &&
            body.high.y + margin > bottom)
            some.push_back(&body);
    // look() stops at the first body that lies wholly behind its hit, which is right only in this
    // order.
    std::stable_sort(some.begin(), some.end(),
                     [](const Body* a, const Body* b) { return a->high.z > b->high.z; });
    return some;
}

Model::Hit Model::look(const Some& some, float x, float y) const
{
    Hit hit;
    float nearest = hasGround_ ? ground(x, y).z : -1e9f;
    for (const Body* body : some) {
        if (body->high.z <= nearest)
            break;
        if (x < body->low.x || x > body->high.x || y < body->low.y || y > body->high.y)
            continue;
        if (body->parts.size() == 1) {
            const Part& part = body->parts.front();
            // A lone part is followed in its own axes, so the ray is turned once and not at each
            // step. It starts at z 0 and `at` counts own units: -0.5 at scale 2 is a hit at z 1.
            const Vec origin = part.own({x, y, 0});
            const Vec way = part.toOwn * Vec(0, 0, -1);
            const Span span = within(part.low, part.high, origin, way);
            const float last = std::min(span.to, -nearest / part.scale);
            float at = span.from;
            for (int step = 0; step < 64 && at <= last; ++step) {
                const float distance = part.distance(origin + way * at);
                if (distance < precise) {
                    nearest = -at * part.scale;
                    hit = {body, {x, y, nearest}};
                    break;
                }
                at += distance;
            }
        } else {
            float z = body->high.z;
            const float last = std::max(body->low.z, nearest);
            for (int step = 0; step < 64 && z > last; ++step) {
                const float distance = Model::distance(*body, {x, y, z});
                if (distance < precise) {
                    nearest = z;
                    hit = {body, {x, y, z}};
                    break;
                }
                z -= distance;
            }
        }
    }
    return hit;
}

float Model::sunshine(Vec point) const
{
    const Vec lit = sun_ * point;
    // Beyond the reach of all shadows. An empty scene, whose box is still inside out, also returns
    // here.
    if (lit.x < sunLow_.x - widestPenumbra || lit.x > sunHigh_.x + widestPenumbra ||
        lit.y < sunLow_.y - widestPenumbra || lit.y > sunHigh_.y + widestPenumbra)
        return 1;
    float light = 1;
    const Some& casters = casters_[static_cast<size_t>(cell(lit.y, sunLow_.y, sunHigh_.y) * cells +
                                                       cell(lit.x, sunLow_.x, sunHigh_.x))];
    for (const Body* body : casters) {
        if (body->sunHigh.z < lit.z || lit.x < body->sunLow.x - widestPenumbra ||
            lit.x > body->sunHigh.x + widestPenumbra || lit.y < body->sunLow.y - widestPenumbra ||
            lit.y > body->sunHigh.y + widestPenumbra)
            continue;
        // The small start keeps a surface from shading itself where the ray leaves it.
        float at = std::max(body->sunLow.z - lit.z - widestPenumbra, 0.012f), last = body->sunHigh.z - lit.z;
        const bool single = body->parts.size() == 1;
        const Part& part = body->parts.front();
        // Divided by the scale, so that `at` counts units of the scene, unlike in look().
        const Vec origin = part.own(point), way = part.toOwn * sun_.z / part.scale;
        if (single) {
            const float margin = widestPenumbra / part.scale;
            const Vec more{margin, margin, margin};
            const Span span = within(part.low - more, part.high + more, origin, way);
            at = std::max(at, span.from);
            last = std::min(last, span.to);
        }
        for (int step = 0; step < 32 && at < last; ++step) {
            const float distance = single ? part.distance(origin + way * at) * part.scale
                                          : Model::distance(*body, point + sun_.z * at);
            const float soft = std::min(penumbra * at, widestPenumbra);
            if (distance < precise)
                return 0;
            // A ray that passes closely is partly covered: 0.0225 away at 0.5 along, where the
            // edge is 0.045 soft, leaves half the light.
            light = std::min(light, distance / soft);
            // Moves on by a small step at least, or a ray that skims a surface would use up its
            // steps on the spot.
            at += std::max(distance, soft * 0.3f + 0.003f);
        }
    }
    return light * light * (3 - 2 * light);
}

// Goes out along the normal to five distances and compares each with the free room found there;
// nearer ones weigh more. Nothing in the way gives 1, and full cover 1 - 3.23 * 0.3 = 0.03. `some`
// must hold what lies within 0.26, the longest of them.
float Model::openness(const Some& some, Vec point, Vec normal) const
{
    float hidden = 0, strength = 1;
    for (const float reach : {0.02f, 0.05f, 0.1f, 0.17f, 0.26f}) {
        const Vec at = point + normal * reach;
        float free = reach;
        for (const Body* body : some) {
            if (at.x < body->low.x - free || at.x > body->high.x + free || at.y < body->low.y - free ||
                at.y > body->high.y + free || at.z < body->low.z - free || at.z > body->high.z + free)
                continue;
            free = std::min(free, distance(*body, at));
        }
        if (hasGround_)
            free = std::min(free, dot(at, up_));
        hidden += (reach - std::max(free, 0.0f)) / reach * strength;
        strength *= 0.78f;
    }
    return std::clamp(1 - hidden * 0.3f, 0.0f, 1.0f);
}

} // namespace qv
