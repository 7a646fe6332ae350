#pragma once

#include <string>
#include <string_view>

namespace qv
{

/// What a skill with a status does at a level, with its figures as markup in a colour such as "a65d00".
std::string skillText(int skill, size_t level, std::string_view color);

} // namespace qv
