#pragma once

#include "engine/text/label.h"
#include "engine/text/number_label.h"

#include <memory>
#include <string>

namespace qv
{

/// Labels that code makes. Lines break at the width of `area`; a height of 0 grows with the text.

/// In the font of the current language.
std::unique_ptr<Label> LabelTTF(std::string text, float size = 20, Size area = {});
/// In the font of numbers and titles.
std::unique_ptr<Label> LabelTTFDisplay(std::string text, float size = 20, Size area = {});
/// In the Chinese font, whatever the language.
std::unique_ptr<Label> LabelNew(std::string text, float size = 20, Size area = {});
/// In the system's font, as a plain Label is, or in another one.
std::unique_ptr<Label> TextTTF(std::string text, float size = 20, Size area = {},
                               std::string font = "fonts/system.ttf");
/// Digits and signs made of pictures.
std::unique_ptr<NumberLabel> LabelBMFont(std::string_view text, std::string_view font);

} // namespace qv
