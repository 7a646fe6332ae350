/*
 * Lays a style over a look: what the style sets replaces the old value, but its font, size and
 * line spacing have no place there.
 */
#include "engine/text/text_style.h"

namespace qv
{

void TextLook::apply(const TextStyle& style)
{
    color = style.color.value_or(color);
    outlineColor = style.outlineColor.value_or(outlineColor);
    outlineWidth = style.outlineWidth.value_or(outlineWidth);
    shadowColor = style.shadowColor.value_or(shadowColor);
    shadowOffset = style.shadowOffset.value_or(shadowOffset);
    shadowBlur = style.shadowBlur.value_or(shadowBlur);
}

} // namespace qv
