#pragma once

#include "engine/scene/node.h"
#include "engine/text/text_style.h"

#include <memory>
#include <string>
#include <string_view>

namespace qv
{

struct TextLayout;

/// Text in any of the game's languages: shaped, in reading order, with the fonts that its characters need.
/// Its size is that of the text, at once after each change, unless an area is set.
class Label : public Node
{
public:
    explicit Label(std::string text = {}, float fontSize = 20, std::string font = "fonts/system.ttf");
    ~Label() override;

    const std::string& text() const;
    void setText(std::string text);

    const std::string& font() const;
    void setFont(std::string font);
    float fontSize() const;
    void setFontSize(float size);
    bool bold() const;
    void setBold(bool bold);
    Color textColor() const { return look().color; }
    void setTextColor(Color color);
    /// Width 0: none.
    void setOutline(Color color, float width);
    void setShadow(Color color, Point offset, float blur);
    /// Colour, outline and shadow.
    const TextLook& look() const;
    void setLook(const TextLook& look);
    /// Extra space between lines.
    void setLineSpacing(float space);
    void apply(const TextStyle& style);

    /// Lines break at `width`; `height` 0 lets the text grow. {0, 0} ends it.
    void setArea(Size area);
    Align align() const;
    AlignV alignV() const;
    void setAlign(Align horizontal, AlignV vertical = AlignV::Top);
    /// Lines become smaller, down to half their size, rather than wider than this; what is longer even then
    /// ends in "…". 0 ends it.
    void setMaxWidth(float width);
    float maxWidth() const;
    /// What does not fit into so many lines of the area ends in "…"; 0 ends it.
    void setMaxLines(int lines);
    int lineCount() const;
    /// Of the text as it is drawn, for a cursor in it.
    const TextLayout& layout() const;

    std::string_view kind() const override { return "text"; }
    std::string shownText() const override { return text(); }
    void draw(Canvas&) override;

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace qv
