#pragma once

#include "engine/anim/figure.h"
#include "engine/layout/loaded_layout.h"
#include "engine/layout/timeline.h"
#include "engine/text/text_style.h"

#include <memory>
#include <string_view>

namespace qv
{

// What the tutorial points with. The caller adds each and places it on what is meant.

/// Left and Right point downward at a slant.
enum class ArrowDirection { Under, Left, Right };

/// Its tip lies at its position. It bobs only with `play`; `rotation` (degrees clockwise) turns one that
/// plays Under.
LoadedLayout guideArrowAction(bool play = true, ArrowDirection direction = ArrowDirection::Under,
                              float rotation = 0);
/// Rings around a button. The caller starts them: timeline().play(Loop::Yes).
LoadedLayout guideButtonLight();
/// A halo that turns.
std::unique_ptr<Figure> addGuideAperture(float scale = 1);
/// A few words in a frame that grows with them.
std::unique_ptr<Node> addGuideKuang(std::string_view text, Align alignment = Align::Start);

} // namespace qv
