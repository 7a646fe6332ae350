#pragma once

#include "client/runtime/text/markup.h"
#include "client/runtime/values/constants.h"
#include "engine/text/rich_label.h"

#include <optional>

namespace qv
{

struct RichTextOptions {
    float fontSize = 20;
    Color color = COLOR_BROWN;
    Size area;        // lines break at its width; a height of 0 grows with the text
    std::string font; // empty: that of the language
    /// Of all runs; with an outline of those after the first, which then alone have it and are smaller.
    std::optional<Color> secondColor;
    std::optional<Color> outlineColor;
    float outlineSize = 0;
    std::optional<Color> shadowColor; // only with an outline, and then without the second colour
    Point shadowOffset;
    bool useDefaultColor = false; // a text without outline is all in `color`, whatever its markup says
};

/// Shows a text with markup (see markup.h).
///     add(create<RichText>(description, RichTextOptions{.fontSize = 18, .area = {300, 0}}));
class RichText : public RichLabel
{
public:
    explicit RichText(std::string text = {}, RichTextOptions options = {});
    void init() override;

    /// Another text, in the colours of its markup. Of the options only size, colour, area and font still
    /// count.
    void setString(std::string_view text, std::optional<Color> outlineColor = {}, float outlineSize = 0);
    /// With this widget's colour, font and size where the markup names none.
    std::vector<MarkupRun> parseString(std::string_view text) const;

protected:
    /// Dresses run `index` of the first text, which comes in its own colour, font and size.
    virtual void onDrawText(RichElement& run, size_t index) const;

private:
    std::vector<RichElement> elementsOf(std::string_view text) const;

    std::string firstText_;
    RichTextOptions options_;
};

/// Its first run is a smaller one with a black outline; the others are plain.
class RichTextSpecial : public RichText
{
public:
    using RichText::RichText;

protected:
    void onDrawText(RichElement& run, size_t index) const override;
};

} // namespace qv
