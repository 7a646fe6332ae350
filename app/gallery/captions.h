#pragma once

#include "engine/text/label.h"

#include <memory>
#include <string>
#include <string_view>

namespace qv
{

/// The gallery's own wording, "gallery_" + `key` of the language tables.
std::string galleryText(std::string_view key);
std::unique_ptr<Label> caption(std::string_view key, float size = 18);
/// The name of a function, a style or a picture, which is the same in all languages.
std::unique_ptr<Label> codeName(std::string name, float size = 18);

} // namespace qv
