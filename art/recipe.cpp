#include "art/recipe.h"

namespace qv
{

Rendering Recipe::make(float scale, bool draft) const
{
    if (build_) {
        Scene scene;
        build_(scene);
        return render(scene, camera_, scale, draft ? 1 : 3);
    }
    Rendering made{Drawing(size_, scale), {0.5f, 0.5f}};
    draw_(made.drawing);
    return made;
}

} // namespace qv
