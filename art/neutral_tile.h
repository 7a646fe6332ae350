#pragma once

#include "art/recipe.h"

#include <string>

namespace qv
{

/// For a picture that nobody has written a recipe for: parchment with a sign that is chosen by its
/// name.
Recipe neutralTile(const std::string& name);

} // namespace qv
