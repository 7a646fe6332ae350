/*
 * Turns markup into the elements of a RichLabel and dresses them by the widget's options. The
 * constructor only stores text and options; init() builds the first elements and passes each
 * through the virtual onDrawText, which a subclass can replace. setString does not use that hook,
 * so later texts have the colours of their markup and, at most, the outline given with the call.
 */
#include "client/runtime/text/rich_text.h"

#include "client/runtime/session/globals.h"
#include "client/runtime/text/language_text.h"

namespace qv
{

namespace
{
constexpr float smallerBy = 2;

void outline(RichElement& run, Color color, float width)
{
    run.look.outlineColor = color;
    run.look.outlineWidth = width;
}
} // namespace

RichText::RichText(std::string text, RichTextOptions options)
    : firstText_(std::move(text)), options_(std::move(options))
{
    // Settled once, here: texts set after a change of language still use this font.
    if (options_.font.empty())
        options_.font = LANGUAGE() == "ar" ? "fonts/system.ttf" : GlobalGetFont();
}

void RichText::init()
{
    setArea(options_.area);
    // This waits for init() because a virtual call from the constructor would not reach an
    // override. The exchange empties firstText_, so a second init() would show nothing.
    std::vector<RichElement> runs = elementsOf(std::exchange(firstText_, {}));
    for (size_t i = 0; i < runs.size(); ++i)
        onDrawText(runs[i], i);
    setElements(std::move(runs));
}

void RichText::setString(std::string_view text, std::optional<Color> outlineColor, float outlineSize)
{
    std::vector<RichElement> runs = elementsOf(text);
    if (outlineColor)
        for (RichElement& run : runs)
            outline(run, *outlineColor, outlineSize);
    setElements(std::move(runs));
}

std::vector<MarkupRun> RichText::parseString(std::string_view text) const
{
    return parseMarkup(text, {.color = options_.color, .font = options_.font, .size = options_.fontSize});
}

std::vector<RichElement> RichText::elementsOf(std::string_view text) const
{
    std::vector<RichElement> elements;
    // parseMarkup gives one run even for an empty text; this check leaves such a text without
    // elements. Tags count from 1.
    if (!text.empty())
        for (MarkupRun& run : parseString(text))
            elements.push_back({.text = std::move(run.text),
                                .font = std::move(run.font),
                                .size = run.size,
                                .look = {.color = run.color},
                                .tag = static_cast<int>(elements.size()) + 1});
    return elements;
}

void RichText::onDrawText(RichElement& run, size_t index) const
{
    // Without an outline, secondColor wins, then the widget's colour if useDefaultColor is set,
    // then the colour of the run itself; a shadow is not looked at.
    if (!options_.outlineColor) {
        run.look.color =
            options_.secondColor.value_or(options_.useDefaultColor ? options_.color : run.look.color);
        return;
    }
    if (options_.shadowColor) {
        run.look.shadowColor = *options_.shadowColor;
        run.look.shadowOffset = options_.shadowOffset;
    } else if (options_.secondColor) {
        // Both branches replace the colour from the markup. The first run then leaves without an
        // outline, while later ones also shrink, from 20 to 18, but not below 1.
        run.look.color = index == 0 ? options_.color : *options_.secondColor;
        if (index == 0)
            return;
        run.size = std::max(1.f, run.size - smallerBy);
    }
    outline(run, *options_.outlineColor, options_.outlineSize);
}

void RichTextSpecial::onDrawText(RichElement& run, size_t index) const
{
    // The second colour, outline and shadow of the options play no part in this version.
    if (index > 0)
        return;
    run.size = std::max(1.f, run.size - smallerBy);
    outline(run, {0, 0, 0}, 1);
}

} // namespace qv
