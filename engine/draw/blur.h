#pragma once

#include "engine/draw/pictures.h"

namespace qv
{

/// A new picture of the same size in which each point has spread over `radius` design units to all sides.
/// It is reckoned once and has few pixels, so it costs no more to draw than any other.
std::shared_ptr<const Picture> blurred(const Picture& picture, float radius);

} // namespace qv
