#pragma once

#include "engine/scene/node.h"
#include "engine/text/text_style.h"

#include <memory>
#include <string>
#include <string_view>

namespace qv
{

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
    Color textColor() const;
    void setTextColor(Color color);
    /// Width 0: none.
    void setOutline(Color color, float width);
    void setShadow(Color color, Point offset, float blur);
    /// Extra space between lines.
    void setLineSpacing(float space);
    void apply(const TextStyle& style);

    /// Lines break at `width`; `height` 0 lets the text grow. {0, 0} ends it.
    void setArea(Size area);
    Size textArea() const;
    void setAlign(Align horizontal, AlignV vertical = AlignV::Top);
    /// Lines become smaller, down to half their size, rather than wider than this; 0 ends it.
    void setMaxWidth(float width);
    int lineCount() const;

    std::string_view kind() const override { return "text"; }
    std::string shownText() const override { return text(); }
    void draw(Canvas&) override;

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace qv
