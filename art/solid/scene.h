#pragma once

#include "art/solid/material.h"
#include "art/solid/vec.h"

#include <deque>
#include <functional>
#include <string>
#include <vector>

namespace qv
{

class Drawing;

/// From the axes of a thing to those around it.
struct Frame {
    Matrix rotation;
    Vec at;
    float scale = 1;

    Frame operator*(const Frame& inner) const;
};

/// Where a thing stands and how it is turned, in degrees. Whatever the order of the calls, it is tilted
/// first, then leaned, then turned.
class Place
{
public:
    Place(double x, double y, double z) : at_(x, y, z) {}
    Place(Vec at) : at_(at) {}

    Place& turn(float degrees); // about the upright axis, from x towards y
    Place& lean(float degrees); // the top goes towards x, which is forward
    Place& tilt(float degrees); // the top goes towards y
    Place& scale(float factor);

    Frame frame() const;

private:
    Vec at_;
    float turn_ = 0, lean_ = 0, tilt_ = 0, scale_ = 1;
};

/// The corners of a flat shape, as x and z.
using Outline = std::vector<Point>;
/// Bends smoothly near the corners, except at those that stand twice in a row.
Outline curved(Outline corners);
/// The right half, from the upright axis back to it, and its mirror image.
Outline mirrored(Outline half);

/// Cloth that hangs in folds around the upright axis and opens downward: a skirt, or a cape.
struct Drape {
    double top, bottom; // radii
    double length;
    double around = 360; // degrees, to both sides of the back
    double folds = 10;   // that a whole round would have
    double deep = 0.02;  // of the folds at the hem
    double from = 0;     // the share of its length that is left out above: a hem of another colour
    double thick = 0.016;
};

/// What is painted on solids.
struct Painting {
    Frame frame;
    float width;
    std::function<void(Drawing&)> draw;

    Drawing drawn(float pixels) const;
};

/// One shape of a scene. The calls answer the solid itself: scene.box(...).turn(30).round(0.05);
class Solid
{
public:
    enum class Shape : uint8_t { Box, Cone, Ball, Block, Limb, Ring, Plate, Drape };

    Solid& turn(float degrees);
    Solid& lean(float degrees);
    Solid& tilt(float degrees);
    /// Radius of the edges of boxes, cones and blocks.
    Solid& round(float radius);

private:
    friend class Scene;
    friend class Model;

    Solid(Shape shape, const Frame& group, const Place& own, Vec size, Vec top, const Material& material,
          int melt)
        : shape_(shape), group_(group), own_(own), size_(size), top_(top), material_(material), melt_(melt)
    {
    }

    Shape shape_;
    Frame group_;
    Place own_;
    Vec size_, top_; // what they mean depends on the shape
    float round_ = 0.015f;
    Material material_;
    int melt_;         // 0, or the number of the body that this solid melts into
    int painting_ = 0; // or its number
    Outline outline_;
    Drape drape_{};
};

/// A thing made of solids. Recipes add shapes and groups; what is added first or last makes no difference.
/// The middle of its footprint is at 0, 0, 0.
class Scene
{
public:
    /// Stands on `at`, the middle of its lower side. `size`: along x, y and z.
    Solid& box(Vec at, Vec size, const Material& material);
    /// Stands on `at`. With equal radii a pillar or disc, with 0 above a pointed roof.
    Solid& cone(Vec at, float radius, float topRadius, float height, const Material& material);
    /// Stands on `at` and tapers to `top` (along x and y): {2, 0} is a gable roof with its ridge along x,
    /// {0, 0} a pyramid or a blade.
    Solid& block(Vec at, Vec size, Point top, const Material& material);
    /// `center` is its middle, `radii` go along x, y and z.
    Solid& ball(Vec center, Vec radii, const Material& material);
    Solid& ball(Vec center, float radius, const Material& material);
    /// From one point to another, round at both ends: arms, logs, horns, spears.
    Solid& limb(Vec from, Vec to, float radius, float endRadius, const Material& material);
    /// Lies flat around `center`; `thickness` is the radius of the tube.
    Solid& ring(Vec center, float radius, float thickness, const Material& material);
    /// Cut from a board that faces y: blades, wings, signs. It gets sharp over `bevel` towards its edge.
    Solid& plate(Vec at, Outline outline, double thick, double bevel, const Material& material);
    /// Hangs from `at`.
    Solid& drape(Vec at, const Drape& drape, const Material& material);

    /// What `add` puts into the scene is placed as one thing, counted from `place`. May be nested.
    void group(const Place& place, const std::function<void()>& add);
    /// What `add` puts into the scene melts into one body, softly over this distance: crowns of trees,
    /// bodies, hair.
    void melt(float distance, const std::function<void()>& add);
    /// What `add` puts into the scene is all made of this: statues.
    void cast(const Material& material, const std::function<void()>& add);
    /// What `add` puts into the scene is painted from the front, as far as it lies before `place`: faces,
    /// coats of arms. The drawing has 100 x 100 units and covers `width` around `place`.
    void painted(const Place& place, double width, std::function<void(Drawing&)> draw,
                 const std::function<void()>& add);

    /// The same for the same solids, whatever code made them.
    std::string fingerprint() const;

private:
    friend class Model;

    Solid& add(Solid::Shape shape, const Place& own, Vec size, Vec top, const Material& material);

    std::deque<Solid> solids_;
    std::vector<float> melts_;        // distance of each melted body, the first has number 1
    std::vector<Painting> paintings_; // numbered alike
    Frame group_;
    int melt_ = 0, painting_ = 0;
    const Material* cast_ = nullptr;
};

} // namespace qv
