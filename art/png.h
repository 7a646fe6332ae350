#pragma once

#include "art/drawing.h"

#include <string>

namespace qv
{

/// In the form that makes the smallest file.
std::string pngOf(const Drawing& drawing);

} // namespace qv
