/*
 * Holds a text with its settings and keeps the node's size in step with them. Setters that affect
 * the size go through State::change, which lays the text out again at once; those for colour,
 * outline and shadow only make the painter forget. Drawing uses the finished layout, and first
 * renews it if the text language has changed since.
 */
#include "engine/text/label.h"

#include "engine/text/font_chain.h"
#include "engine/text/text_layout.h"
#include "engine/text/text_painter.h"

#include <algorithm>

namespace qv
{

struct Label::State {
    std::string text;
    std::string font;
    // As it was asked for. Shrinking to `maxWidth` leaves it alone, so the text can grow back.
    float fontSize = 0;
    bool bold = false;
    float lineSpacing = 0;
    Size area;
    Align align = Align::Start;
    AlignV alignV = AlignV::Top;
    float maxWidth = 0;
    int maxLines = 0;
    TextLook look;

    std::string language; // for which it is laid out
    TextLayout layout;
    TextPainter painter;

    void layOut(Label& label);
    /// Sets what the size depends on.
    template <class T>
    void change(Label& label, T& setting, T value)
    {
        // Setting the same value again, even in each frame, costs no layout.
        if (setting == value)
            return;
        setting = std::move(value);
        layOut(label);
    }
};

// Tries up to three layouts: at full size, then smaller if a line exceeds `maxWidth`, then broken
// or cut at that width if it is still too wide.
void Label::State::layOut(Label& label)
{
    language = textLanguage();
    TextFormat format{bold ? boldFont(font) : font, fontSize, lineSpacing, area.width, align};
    format.maxLines = maxLines;
    layout = qv::layOut(text, format);
    // Reads the layout of the moment, so it can be asked again after the text was laid out anew.
    const auto widest = [this] {
        float width = 0;
        for (const TextLayout::Line& line : layout.lines)
            width = std::max(width, line.width);
        return width;
    };
    if (const float width = widest(); maxWidth > 0 && width > maxWidth) {
        // Words go into a second line rather than becoming tiny; two such lines take little more height.
        constexpr float twoLines = 0.66f;
        const int lines = static_cast<int>(layout.lines.size());
        const bool wraps =
            maxWidth / width < twoLines && lines == 1 && maxLines != 1 && text.find(' ') != text.npos;
        format.size = fontSize * std::max(maxWidth / width, wraps ? twoLines : 0.5f);
        layout = qv::layOut(text, format);
        if (widest() > maxWidth * 1.01f) { // beyond what rounding adds
            format.width = maxWidth;
            // Text that does not wrap keeps the number of lines it had at full size, so the
            // narrower width cuts it rather than adding lines.
            format.maxLines = wraps ? 2 : lines;
            // Two lines of unequal length would look lopsided in a label that hangs by its middle.
            // Only the format changes; align() still answers Start.
            if (wraps && align == Align::Start && label.anchor().x == 0.5f)
                format.align = Align::Center;
            layout = qv::layOut(text, format);
        }
    }
    painter.forget();
    // Each direction for itself: an area of {200, 0} fixes the width and leaves the height to the
    // text.
    label.setSize({area.width > 0 ? area.width : layout.size.width,
                   area.height > 0 ? area.height : layout.size.height});
}

Label::Label(std::string text, float fontSize, std::string font) : state_(std::make_unique<State>())
{
    // The fields are set directly rather than through the setters, so that one layout serves them
    // all. The anchor comes before it because layOut reads it.
    state_->text = std::move(text);
    state_->font = std::move(font);
    state_->fontSize = fontSize;
    setAnchor(0.5f, 0.5f);
    state_->layOut(*this);
}

// Stands here because unique_ptr can delete State only where it is complete.
Label::~Label() = default;

const std::string& Label::text() const { return state_->text; }
void Label::setText(std::string text) { state_->change(*this, state_->text, std::move(text)); }

const std::string& Label::font() const { return state_->font; }
void Label::setFont(std::string font) { state_->change(*this, state_->font, std::move(font)); }
float Label::fontSize() const { return state_->fontSize; }
void Label::setFontSize(float size) { state_->change(*this, state_->fontSize, size); }
void Label::setLineSpacing(float space) { state_->change(*this, state_->lineSpacing, space); }

bool Label::bold() const { return state_->bold; }
void Label::setBold(bool bold) { state_->change(*this, state_->bold, bold); }

const TextLook& Label::look() const { return state_->look; }

void Label::setLook(const TextLook& look)
{
    // No layout: outline and shadow reach outside and do not count in the size.
    state_->look = look;
    state_->painter.forget();
}

void Label::setTextColor(Color color)
{
    TextLook look = state_->look;
    look.color = color;
    setLook(look);
}

void Label::setOutline(Color color, float width)
{
    TextLook look = state_->look;
    look.outlineColor = color;
    look.outlineWidth = width;
    setLook(look);
}

void Label::setShadow(Color color, Point offset, float blur)
{
    TextLook look = state_->look;
    look.shadowColor = color;
    look.shadowOffset = offset;
    look.shadowBlur = blur;
    setLook(look);
}

void Label::apply(const TextStyle& style)
{
    State& state = *state_;
    TextLook look = state.look;
    look.apply(style);
    setLook(look);

    // What the style leaves open stays as it was. The three are set together for the sake of a
    // single layout.
    state.font = style.font.value_or(state.font);
    state.fontSize = style.size.value_or(state.fontSize);
    state.lineSpacing = style.lineSpacing.value_or(state.lineSpacing);
    state.layOut(*this);
}

void Label::setArea(Size area) { state_->change(*this, state_->area, area); }

Align Label::align() const { return state_->align; }
AlignV Label::alignV() const { return state_->alignV; }

void Label::setAlign(Align horizontal, AlignV vertical)
{
    // Needs no layout, since draw works out the height afresh each time. The horizontal one is
    // part of the format.
    state_->alignV = vertical;
    state_->change(*this, state_->align, horizontal);
}

void Label::setMaxWidth(float width) { state_->change(*this, state_->maxWidth, width); }
float Label::maxWidth() const { return state_->maxWidth; }
void Label::setMaxLines(int lines) { state_->change(*this, state_->maxLines, lines); }
int Label::lineCount() const { return static_cast<int>(state_->layout.lines.size()); }
const TextLayout& Label::layout() const { return state_->layout; }

void Label::draw(Canvas& canvas)
{
    State& state = *state_;
    // The size can change here, so a label that is not drawn keeps its old one after a change of
    // language.
    if (state.language != textLanguage())
        state.layOut(*this);
    float top = height();
    // The y axis points up, and the text hangs from `top`. With a height of 90 and a text of 50,
    // centred text starts at 70 and bottom text at 50, so that it ends at 0. A text higher than
    // its area stands out, when centred, equally above and below.
    if (state.alignV != AlignV::Top)
        top -= (height() - state.layout.size.height) * (state.alignV == AlignV::Center ? 0.5f : 1);
    state.painter.draw(canvas, state.layout, {&state.look, 1}, {0, top});
}

} // namespace qv
