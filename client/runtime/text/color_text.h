#pragma once

#include "base/geometry.h"

#include <string_view>

namespace qv
{

/// Colours as tables and markup write them. What is no digit or no number counts as 0.

/// "5c361e"; black for a text of any other length.
Color Color16ToC3b(std::string_view text);
/// "5c361e", or at any other length "92,54,30".
Color Color16ToC4b(std::string_view text);

} // namespace qv
