#pragma once

#include <string_view>

namespace qv
{

/// Reads an effect before playSound() needs it.
void loadSound(std::string_view stem);

} // namespace qv
