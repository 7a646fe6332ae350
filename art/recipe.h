#pragma once

#include "art/cache.h"
#include "art/solid/render.h"

#include <functional>
#include <vector>

namespace qv
{

/// How one picture is made: from solids that a camera looks at, or drawn.
class Recipe
{
public:
    /// `behind` draws what is seen behind the scene.
    Recipe(const Camera& camera, std::function<void(Scene&)> build,
           std::function<void(Drawing&)> behind = nullptr)
        : camera_(camera), build_(std::move(build)), size_(camera.size), draw_(std::move(behind))
    {
    }
    /// The `things` stand in the drawing, the last one in front.
    Recipe(Size size, std::function<void(Drawing&)> draw, std::vector<Recipe> things = {})
        : size_(size), draw_(std::move(draw)), things_(std::move(things))
    {
    }

    /// What this one shows, seen by another camera, to stand in a drawing: 0, 0, 0 of its scene is at `foot`.
    Recipe standing(const Camera& camera, Point foot) const
    {
        Recipe thing(camera, build_);
        thing.foot_ = foot;
        return thing;
    }

    /// `scale` is the number of pixels for each design unit. A draft has rough edges.
    Rendering make(float scale, bool draft, const Cache& cache) const;
    /// The same for the same picture, found without making it. Empty for what is drawn.
    std::string fingerprint(float scale, bool draft) const;

private:
    Rendering render(float scale, bool draft, const Cache& cache) const;
    std::string keyOf(const Scene& scene, float scale, bool draft) const;

    Camera camera_;
    std::function<void(Scene&)> build_;
    Size size_;
    std::function<void(Drawing&)> draw_;
    std::vector<Recipe> things_;
    Point foot_;
};

} // namespace qv
