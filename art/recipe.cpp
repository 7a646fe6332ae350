#include "art/recipe.h"

#include "art/palette.h"
#include "base/text.h"

#include <cmath>

namespace qv
{

namespace
{

/// Above two pixels for each unit, edges are fine with fewer.
int samplesOf(float scale, bool draft) { return draft ? 1 : scale > 2 ? 2 : 3; }

} // namespace

Rendering Recipe::make(float scale, bool draft, const Cache& cache) const
{
    if (!draw_)
        return render(scale, draft, cache);
    Rendering made{Drawing(size_, scale), {0.5f, 0.5f}};
    draw_(made.drawing);
    if (build_)
        made.drawing.draw(render(scale, draft, cache).drawing);
    for (const Recipe& thing : things_) {
        const Rendering shown = thing.render(scale, draft, cache);
        const Size size = shown.drawing.size();
        const Point at =
            (thing.foot_ - Point{shown.anchor.x * size.width, (1 - shown.anchor.y) * size.height}) * scale;
        // On whole pixels, or it would be blurred.
        made.drawing.draw(shown.drawing, Point{std::round(at.x), std::round(at.y)} * (1 / scale));
    }
    return made;
}

std::string Recipe::fingerprint(float scale, bool draft) const
{
    if (draw_)
        return {};
    Scene scene;
    build_(scene);
    return keyOf(scene, scale, draft);
}

std::string Recipe::keyOf(const Scene& scene, float scale, bool draft) const
{
    return concat(scene.fingerprint(), camera_.fingerprint(), scale, " ", samplesOf(scale, draft));
}

Rendering Recipe::render(float scale, bool draft, const Cache& cache) const
{
    Scene scene;
    build_(scene);
    const std::string key = keyOf(scene, scale, draft);
    if (auto known = cache.find(key))
        return std::move(*known);
    Rendering made = qv::render(scene, camera_, scale, samplesOf(scale, draft));
    reduceColors(made.drawing);
    cache.keep(key, made);
    return made;
}

} // namespace qv
