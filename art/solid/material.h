#pragma once

#include "art/paint.h"

namespace qv
{

/// What a solid is made of. The functions below make the usual ones.
struct Material {
    enum class Pattern : uint8_t {
        Smooth,
        Brick,
        Cobble,
        Tile,
        Plank,
        Wood,
        Plaster,
        Hide,
        Cloth,
        Leaf,
        Fur,
        Rock,
        Gem,
        Metal,
        Glow,
        Skin,
    };

    Color color;
    Pattern pattern = Pattern::Smooth;
    float gloss = 0.1f;  // 0 dull to 1 polished
    float size = 1;      // of bricks, boards, leaves and so on
    bool across = false; // boards and grain lie instead of standing

    Material withColor(Color other) const;
    Material withGloss(float other) const;
    Material withSize(float other) const;
    Material lying() const;
};

Material smooth(Color color, float gloss = 0.1f); // paint, clay
Material skin(Color color);                       // light goes into it, so that its shadows are soft and warm
Material brick(Color color);
Material cobble(Color color); // paving and rubble walls
Material roofTile(Color color);
Material plank(Color color); // boards with joints
Material wood(Color color);  // one piece: beams, logs, handles
Material plaster(Color color);
Material hide(Color color);
Material cloth(Color color);
Material leaf(Color color);
Material fur(Color color); // also hair and thatch
Material rock(Color color);
Material gem(Color color); // cut into facets
Material metal(Color color);
Material glow(Color color); // shines by itself: windows, fire, magic

} // namespace qv
