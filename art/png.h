#pragma once

#include "art/drawing.h"

#include <filesystem>

namespace qv
{

/// With a list of colours when there are few of them, or else with all four channels.
void writePng(const Drawing& drawing, const std::filesystem::path& path);

} // namespace qv
