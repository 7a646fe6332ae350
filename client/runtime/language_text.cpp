/*
 * Puts words, fonts and pictures on nodes whose kind is known only at run time: each function
 * tries the kinds it can serve and leaves other nodes alone. Translated text gets the font of the
 * current language, while players' names get the system font; both go through the same helper.
 */
#include "client/runtime/language_text.h"

#include "client/kit/layout_format.h"
#include "client/runtime/globals.h"
#include "engine/draw/sprite.h"
#include "engine/host/host.h"
#include "engine/scene/stage.h"
#include "engine/ui/button.h"
#include "engine/ui/text_field.h"

namespace qv
{

namespace
{
constexpr const char* displayFont = "fonts/display.ttf";
constexpr const char* systemFont = "fonts/system.ttf";
constexpr const char* runningTextFont = "fonts/text.ttf"; // labels keep it: long lines read better in it

/// What the kinds of nodes have in common: words in a font. A text field shows them as its placeholder, so
/// that they never mix with what the player types.
void setWords(NodeRef node, std::string_view words, const std::string& font)
{
    // A label already in the running text font keeps it and gets only the new words.
    if (const auto label = node.as<Label>()) {
        if (label->font() != runningTextFont)
            label->setFont(font);
        label->setText(std::string(words));
    } else if (const auto button = node.as<Button>()) {
        button->title().setFont(font);
        button->title().setText(std::string(words));
    } else if (const auto field = node.as<TextField>()) {
        field->setPlaceholder(std::string(words));
    }
}

void alignArabic(NodeRef node)
{
    const auto label = node.as<Label>();
    if (label && LANGUAGE() == "ar" && theHost().platform() == "ios")
        label->setAlign(Align::Right);
}
} // namespace

// Arabic comes first and ignores `alt`. English has the display font either way; another language
// such as "de" gets it only with `alt`, and the cjk font otherwise.
std::string GlobalGetFont(bool alt)
{
    if (LANGUAGE() == "ar")
        return "fonts/bold.ttf";
    return alt || LANGUAGE() == "en" ? displayFont : "fonts/cjk.ttf";
}

void GlobalLanguageHandle(NodeRef node, std::string_view text, const TextOptions& options)
{
    setWords(node, text, GlobalGetFont(options.alt));
    if (!options.keepAlign)
        alignArabic(node);
    if (!options.style.empty() && node.as<Label>())
        FontTpye::setStyle(node, options.style);
}

void GlobalNameHandle(NodeRef node, std::string_view name, bool setText, bool keepAlign)
{
    if (setText && !name.empty()) {
        setWords(node, name, systemFont);
        if (!keepAlign)
            alignArabic(node);
    } else if (const auto label = node.as<Label>()) {
        // With no words to set only the font changes, here even on a label in the running text
        // font, which setWords would spare. A text field is left as it is.
        label->setFont(systemFont);
    } else if (const auto button = node.as<Button>()) {
        button->title().setFont(systemFont);
    }
}

void setTTFFontSize(NodeRef node, float size)
{
    if (const auto label = node.as<Label>())
        label->setFontSize(size);
}

void GlobalUpdateSpriteFrame(NodeRef sprite, std::string_view picture, bool keepSize)
{
    const auto shown = sprite.as<Sprite>();
    // A picture that is not held leaves the sprite with the one it shows.
    if (shown && thePictures().has(picture))
        shown->setPicture(picture, keepSize);
}

// An empty node returns early, and then `onDone` is not called. Otherwise it runs after both steps
// of 0.1 seconds: a scale of 0.8 goes to 0.88 and back to 0.8.
void GlobalPopViewActionQv(NodeRef node, std::function<void()> onDone)
{
    if (!node)
        return;
    const Point middle = theStage().center();
    node->setAnchor(0.5f, 0.5f);
    // A position counts in the parent's coordinates, so the middle of the stage has to be
    // converted when there is a parent.
    node->setPosition(node->parent() ? node->parent()->toLocal(middle) : middle);
    node->stopAllActions();
    const float scale = node->scale();
    using namespace action;
    node->run(sequence(scaleTo(0.1, 1.1f * scale), scaleTo(0.1, scale), call([node, onDone] {
                           node->stopAllActions();
                           if (onDone)
                               onDone();
                       })));
}

} // namespace qv
