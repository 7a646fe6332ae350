#pragma once

#include "engine/scene/ref.h"

#include <string_view>

namespace qv::FontTpye
{

/// Applies a text style of data/layouts/theme.json, such as "w20", to a label; unknown names give the common
/// one. What the style leaves open stays as it was.
void setStyle(NodeRef label, std::string_view name);

} // namespace qv::FontTpye
