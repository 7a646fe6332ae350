/*
 * Makes the materials of solids. The functions at the end pair a pattern with its usual gloss,
 * while the members return changed copies, so that calls can be chained, as in
 * wood(c).lying().withSize(2), and the material they start from stays as it was.
 */
#include "art/solid/material.h"

namespace qv
{

using Pattern = Material::Pattern;

Material Material::withColor(Color other) const
{
    Material copy = *this;
    copy.color = other;
    return copy;
}

Material Material::withGloss(float other) const
{
    Material copy = *this;
    copy.gloss = other;
    return copy;
}

Material Material::withSize(float other) const
{
    Material copy = *this;
    copy.size = other;
    return copy;
}

Material Material::lying() const
{
    Material copy = *this;
    copy.across = true;
    return copy;
}

// The braces fill the fields in the order of their declaration: color, pattern, gloss. Size and
// direction come from the defaults, so a field put before `gloss` would shift the values here.
Material smooth(Color color, float gloss) { return {color, Pattern::Smooth, gloss}; }
Material skin(Color color) { return {color, Pattern::Skin, 0.1f}; }
Material brick(Color color) { return {color, Pattern::Brick, 0.08f}; }
Material cobble(Color color) { return {color, Pattern::Cobble, 0.08f}; }
Material roofTile(Color color) { return {color, Pattern::Tile, 0.25f}; }
Material plank(Color color) { return {color, Pattern::Plank, 0.1f}; }
Material wood(Color color) { return {color, Pattern::Wood, 0.12f}; }
Material plaster(Color color) { return {color, Pattern::Plaster, 0.04f}; }
Material hide(Color color) { return {color, Pattern::Hide, 0.12f}; }
Material cloth(Color color) { return {color, Pattern::Cloth, 0.06f}; }
Material leaf(Color color) { return {color, Pattern::Leaf, 0.15f}; }
Material fur(Color color) { return {color, Pattern::Fur, 0.2f}; }
Material rock(Color color) { return {color, Pattern::Rock, 0.06f}; }
Material gem(Color color) { return {color, Pattern::Gem, 0.85f}; }
Material metal(Color color) { return {color, Pattern::Metal, 0.9f}; }
// Gloss has no say in the light here: Painter::shade() returns the colour of a glow before it
// works out any.
Material glow(Color color) { return {color, Pattern::Glow, 0}; }

} // namespace qv
