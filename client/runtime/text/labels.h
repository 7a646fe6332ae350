#pragma once

#include "engine/text/label.h"

#include <memory>
#include <string>

namespace qv
{

/// Labels that code makes. Lines break at the width of `area`; a height of 0 grows with the text.

/// In the font of the current language.
std::unique_ptr<Label> LabelTTF(std::string text, float size = 20, Size area = {});
/// In the font of numbers and titles.
std::unique_ptr<Label> LabelTTFDisplay(std::string text, float size = 20, Size area = {});

} // namespace qv
