#pragma once

#include "art/drawing.h"

#include <string>

namespace qv
{

/// For scenes that fill their picture: a fifth of what a PNG takes.
std::string jpgOf(const Drawing& drawing);

bool isOpaque(const Drawing& drawing);

} // namespace qv
