#pragma once

#include "engine/scene/ref.h"

#include <string_view>

/// Sheets of pictures by their short names. A sheet stays while one of its holders does.
namespace qv::GlobalFun
{

void load(NodeRef holder, std::string_view sheet);
/// The copy for the current language.
void loadLang(NodeRef holder, std::string_view sheet);

} // namespace qv::GlobalFun
