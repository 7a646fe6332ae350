#pragma once

#include "base/value.h"

#include <string>
#include <vector>

namespace qv
{

/// What the soldiers and heroes of the current tables lack for a battle, in either of their colours: a
/// figure, a clip, or the blow in the middle of their attack. `figures`: as in the manifest of the made
/// pictures.
std::vector<std::string> missingClips(const Value& figures);

} // namespace qv
