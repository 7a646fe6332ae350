#pragma once

#include "art/drawing.h"

#include <filesystem>

namespace qv
{

/// In the form that makes the smallest file.
void writePng(const Drawing& drawing, const std::filesystem::path& path);

} // namespace qv
