#pragma once

#include <string_view>

namespace qv
{

/// Which region's forms Chinese characters take ("cn", "tw") and in which direction a text
/// without letters runs ("ar"). Visible labels follow.
void setTextLanguage(std::string_view language);

} // namespace qv
