#pragma once

#include "art/solid/camera.h"
#include "art/solid/shapes.h"

namespace qv
{

/// A scene as the camera sees it: x to the right, y up, z towards the viewer. Rays can ask what they meet.
class Model
{
public:
    Model(const Scene& scene, const Camera& camera);

    /// One solid, or several that melt into each other.
    struct Body {
        std::vector<Part> parts;
        float melt = 0;
        Vec low, high;       // the box around it
        Vec sunLow, sunHigh; // the same as the sun sees it, z towards the sun
    };
    struct Hit {
        const Body* body = nullptr;
        Vec point;
        explicit operator bool() const { return body; }
    };

    const std::vector<Body>& bodies() const { return bodies_; }
    const std::vector<Painting>& paintings() const { return paintings_; }
    Vec up() const { return up_; }
    Vec sun() const { return sun_.z; }
    /// A place of the scene in the axes of the camera.
    Vec seen(Vec place) const { return view_ * place; }
    Vec low() const { return low_; }
    Vec high() const { return high_; }

    using Some = std::vector<const Body*>;
    /// Whose box comes near this part of the picture; the nearest to the viewer first.
    Some near(float left, float bottom, float right, float top, float margin) const;

    /// The first thing that is seen at this place.
    Hit look(const Some& some, float x, float y) const;
    /// 0 in full shadow, 1 in the sun.
    float sunshine(Vec point) const;
    /// 0 in a narrow corner, 1 under the free sky. `some` holds what is near.
    float openness(const Some& some, Vec point, Vec normal) const;
    /// Where the ray through this place of the picture meets the ground.
    Vec ground(float x, float y) const { return {x, y, -up_.y * y / up_.z}; }

    static float distance(const Body& body, Vec point);
    static Vec normalAt(const Body& body, Vec point);
    /// Whose surface is nearest.
    static const Part& partAt(const Body& body, Vec point);

private:
    std::vector<Body> bodies_;
    std::vector<Painting> paintings_;
    bool hasGround_; // which hides what is below it
    Matrix view_;
    Vec up_;
    Matrix sun_; // two directions across the light, and the one towards the sun
    Vec low_{1e9, 1e9, 1e9}, high_{-1e9, -1e9, -1e9};

    // What could throw a shadow, in cells across the light.
    static constexpr int cells = 48;
    int cell(float at, float low, float high) const;
    std::vector<Some> casters_;
    Vec sunLow_{1e9, 1e9, 1e9}, sunHigh_{-1e9, -1e9, -1e9};
};

} // namespace qv
