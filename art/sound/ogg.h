#pragma once

#include <string>
#include <vector>

namespace qv
{

/// An Ogg Vorbis file of samples that stand left and right in turn.
std::string oggOf(const std::vector<float>& samples);

} // namespace qv
