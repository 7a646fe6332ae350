#pragma once

#include "art/cache.h"
#include "art/solid/render.h"

#include <functional>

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
    Recipe(Size size, std::function<void(Drawing&)> draw) : size_(size), draw_(std::move(draw)) {}

    /// `scale` is the number of pixels for each design unit. A draft has rough edges.
    Rendering make(float scale, bool draft, const Cache& cache) const;

private:
    Rendering render(float scale, bool draft, const Cache& cache) const;

    Camera camera_;
    std::function<void(Scene&)> build_;
    Size size_;
    std::function<void(Drawing&)> draw_;
};

} // namespace qv
