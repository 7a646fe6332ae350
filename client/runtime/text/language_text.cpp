#include "client/runtime/text/language_text.h"

#include "client/runtime/session/globals.h"
#include "client/runtime/text/font_tpye.h"
#include "client/runtime/text/rich_text.h"
#include "engine/host/host.h"
#include "engine/text/number_label.h"
#include "engine/ui/button.h"
#include "engine/ui/text_field.h"

namespace qv
{

namespace
{
constexpr const char* displayFont = "fonts/display.ttf";
constexpr const char* systemFont = "fonts/system.ttf";
constexpr const char* runningTextFont = "fonts/text.ttf"; // labels keep it: long lines read better in it

/// The node itself, or the title of a button.
Ref<Label> labelOf(NodeRef node)
{
    const auto button = node.as<Button>();
    return button ? Ref<Label>(button->title()) : node.as<Label>();
}

void setFont(NodeRef node, std::string font)
{
    if (const auto label = labelOf(std::move(node)); label && label->font() != runningTextFont)
        label->setFont(std::move(font));
}

/// A text field shows them as its placeholder, so that they never mix with what the player types.
void setWords(NodeRef node, std::string_view words)
{
    if (const auto label = labelOf(node))
        label->setText(std::string(words));
    else if (const auto field = node.as<TextField>())
        field->setPlaceholder(std::string(words));
    else if (const auto number = node.as<NumberLabel>())
        number->setText(words);
    else if (const auto rich = node.as<RichText>())
        rich->setString(words);
}

void alignArabic(NodeRef node)
{
    const auto label = node.as<Label>();
    if (label && LANGUAGE() == "ar" && theHost().platform() == "ios")
        label->setAlign(Align::Right, label->alignV());
}
} // namespace

std::string GlobalGetFont(bool alt)
{
    if (LANGUAGE() == "en" || LANGUAGE() == "in")
        return displayFont;
    if (LANGUAGE() == "cn" || LANGUAGE() == "tw")
        return alt ? displayFont : "fonts/cjk.ttf";
    return "fonts/bold.ttf"; // the system's letters, as heavy as those of the other languages
}

void GlobalLanguageHandle(NodeRef node, std::string_view text, const TextOptions& options)
{
    setFont(node, GlobalGetFont(options.alt));
    setWords(node, text);
    if (!options.keepAlign)
        alignArabic(node);
    if (!options.style.empty())
        FontTpye::setStyle(node, options.style);
}

void GlobalNameHandle(NodeRef node, std::string_view name, bool setText, bool keepAlign)
{
    setFont(node, systemFont);
    if (setText)
        setWords(node, node.as<RichText>() ? withoutMarkup(name) : name);
    if (!keepAlign)
        alignArabic(node);
}

void setTTFFontSize(NodeRef node, float size)
{
    if (const auto label = node.as<Label>())
        label->setFontSize(size);
}

} // namespace qv
