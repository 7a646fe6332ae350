/*
 * Makes labels, text fields and rich texts from what a layout says about them. Labels and the
 * parts of a rich text share one way of reading a style: a named style first, then the single
 * properties written beside it. A field hands the name of its style to the widget and sets single
 * properties afterwards. Keys that are left out either keep what the style gave or fall back to a
 * plain default.
 */
#include "engine/layout/texts.h"

#include "base/text.h"
#include "engine/layout/description.h"
#include "engine/text/rich_label.h"
#include "engine/ui/text_field.h"

namespace qv
{

namespace
{

/// The named style, and what stands beside it.
TextStyle readStyle(Description& written)
{
    TextStyle style;
    // The named style has to come first, because it fills the whole of `style`. If it gives size
    // 24 and "fontSize" says 30, the size is 30 and the colour is still that of the style.
    if (const auto name = written.get<std::string>("style"))
        style = theTheme().text(*name);
    const auto read = [&](std::string_view key, auto& to) {
        // The type to read is taken from the field itself, and a key that is not written leaves
        // the field as it was.
        if (auto value = written.get<typename std::decay_t<decltype(to)>::value_type>(key))
            to = std::move(value);
    };
    read("font", style.font);
    read("fontSize", style.size);
    read("color", style.color);
    read("outlineColor", style.outlineColor);
    read("outlineWidth", style.outlineWidth);
    read("shadowColor", style.shadowColor);
    read("shadowOffset", style.shadowOffset);
    read("shadowBlur", style.shadowBlur);
    return style;
}

Align readAlign(Description& written)
{
    // The choice is cast straight to the enum, so the words must stay in the order of Align.
    return static_cast<Align>(written.choice("align", {"start", "left", "center", "right"}));
}

AlignV readAlignV(Description& written)
{
    return static_cast<AlignV>(written.choice("alignV", {"top", "center", "bottom"}));
}

} // namespace

void fillLabel(Label& label, Description& written)
{
    TextStyle style = readStyle(written);
    // Read here and not in readStyle, which also serves the parts of a rich text, where the
    // spacing is set for the text as a whole.
    if (const auto spacing = written.get<float>("lineSpacing"))
        style.lineSpacing = spacing;
    label.apply(style);
    label.setBold(written.flag("bold"));
    label.setAlign(readAlign(written), readAlignV(written));
    // Numbers are read as float and cut, so 2.9 gives 2 lines.
    label.setMaxLines(static_cast<int>(written.get<float>("maxLines").value_or(0)));
    label.setText(written.get<std::string>("text").value_or(""));
}

std::unique_ptr<Node> makeField(Description& written)
{
    auto field = create<TextField>(written.get<std::string>("style").value_or("text_field"));
    // From here on a setter is called only for a key that is written; otherwise what the field got
    // from its style stays.
    if (auto font = written.get<std::string>("font"))
        field->setFont(*font);
    if (const auto size = written.get<float>("fontSize"))
        field->setFontSize(*size);
    if (const auto color = written.get<Color>("color"))
        field->setTextColor(*color);
    if (const auto size = written.get<float>("placeholderSize"))
        field->setPlaceholderSize(*size);
    if (const auto color = written.get<Color>("placeholderColor"))
        field->setPlaceholderColor(*color);
    field->setAlign(readAlign(written));
    field->setMaxLength(static_cast<int>(written.get<float>("maxLength").value_or(0)));
    field->setPassword(written.flag("masked"));
    field->setSeveralLines(written.flag("severalLines"));
    return field;
}

std::unique_ptr<Node> makeRichText(Description& written)
{
    auto text = create<RichLabel>();
    text->setAlign(readAlign(written), readAlignV(written));
    text->setLineSpacing(written.get<float>("lineSpacing").value_or(0));
    text->setBreakAnywhere(written.flag("breakAnywhere"));
    std::vector<RichElement> elements;
    for (const Value& item : written.list("parts").items()) {
        Description part(item, "parts");
        RichElement element;
        // A picture takes a height and no style. Text, name and underline are read for both kinds.
        if (const auto picture = part.get<std::string>("picture"))
            element = RichElement::picture(*picture, part.get<float>("height").value_or(0));
        else
            element.apply(readStyle(part));
        element.text = part.get<std::string>("text").value_or("");
        element.name = part.get<std::string>("name").value_or("");
        element.look.underlined = part.flag("underlined");
        // An error in a part is passed on to the description of the whole text, and the loop goes
        // on with the next part.
        if (const Result<void> done = part.finish("part"); !done)
            written.fail(done.error());
        elements.push_back(std::move(element));
    }
    text->setElements(std::move(elements));
    return text;
}

} // namespace qv
