/*
 * Makes labels that the caller owns; the functions differ in how they choose the font, and those
 * for words all end in TextTTF, which sets the area.
 */
#include "client/runtime/text/labels.h"

#include "client/runtime/session/globals.h"
#include "client/runtime/text/language_text.h"

namespace qv
{

std::unique_ptr<Label> LabelTTF(std::string text, float size, Size area)
{
    // Other languages get the bold font whatever GlobalGetFont() says, so for "tw" this differs
    // from GlobalLanguageHandle, which takes cjk.
    const bool hasOwnFont = LANGUAGE() == "en" || LANGUAGE() == "cn";
    return TextTTF(std::move(text), size, area, hasOwnFont ? GlobalGetFont() : "fonts/bold.ttf");
}

std::unique_ptr<Label> LabelTTFDisplay(std::string text, float size, Size area)
{
    return TextTTF(std::move(text), size, area, GlobalGetFont(true));
}

std::unique_ptr<Label> LabelNew(std::string text, float size, Size area)
{
    return TextTTF(std::move(text), size, area, "fonts/cjk.ttf");
}

std::unique_ptr<Label> TextTTF(std::string text, float size, Size area, std::string font)
{
    auto label = create<Label>(std::move(text), size, std::move(font));
    label->setArea(area);
    return label;
}

std::unique_ptr<NumberLabel> LabelBMFont(std::string_view text, std::string_view font)
{
    return create<NumberLabel>(font, text);
}

} // namespace qv
