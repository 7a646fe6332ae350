#include "engine/ui/text_field.h"

#include "base/text.h"
#include "engine/draw/canvas.h"
#include "engine/engine.h"
#include "engine/text/face.h"
#include "engine/text/text_layout.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

constexpr float caretWidth = 2;
constexpr double blinkTime = 1; // half of it the caret shows

/// What fits into a single line; control characters from a clipboard or an input method do not.
std::u32string singleLine(std::string_view text)
{
    std::u32string characters = codePoints(text);
    std::erase_if(characters, [](char32_t c) {
        return c < ' ' || (c >= 0x7f && c < 0xa0) || c == 0x2028 || c == 0x2029; // the last two part lines
    });
    return characters;
}

} // namespace

struct TextField::State {
    TextField& field;
    Label* label;
    std::string look; // without focus
    std::string font = "fonts/system.ttf";
    float fontSize = 20;
    Color textColor{64, 43, 8, 255};
    Color placeholderColor{64, 43, 8, 140};
    size_t maxLength = 0;
    bool masked = false;

    std::u32string characters;
    std::u32string composing; // stands at the caret, not yet part of the text
    size_t caret = 0;         // in front of this character
    double caretMoved = 0;    // it shows at once, then blinks

    TextLayout layout; // of what the label shows
    float left = 0;    // of the label, within the space for text

    State(TextField& field, Label& label) : field(field), label(&label) {}

    Rect space() const
    {
        const Insets padding = theTheme().panel(look).padding;
        return {padding.left, padding.bottom, field.width() - padding.left - padding.right,
                field.height() - padding.top - padding.bottom};
    }

    std::u32string hidden(std::u32string_view text) const
    {
        return masked ? std::u32string(text.size(), U'•') : std::u32string(text);
    }

    /// After every change of text, caret or looks.
    void refresh()
    {
        const bool empty = characters.empty() && composing.empty();
        std::u32string shown = characters;
        shown.insert(caret, composing);
        const std::string text = empty ? field.placeholder_ : toUtf8(hidden(shown));
        label->setFont(font);
        label->setFontSize(fontSize);
        label->setTextColor(empty ? placeholderColor : textColor);
        label->setText(text);
        layout = layOut(text, {.font = font, .size = fontSize});
        caretMoved = theClock().now();
        scroll();
    }

    /// Keeps the caret in view, else the beginning of the text.
    void scroll()
    {
        const Rect space = this->space();
        const float spare = space.width - caretWidth - label->width();
        if (spare >= 0) {
            left = layout.rightToLeft ? spare : 0;
        } else if (!field.focused()) {
            left = layout.rightToLeft ? spare : 0;
        } else {
            const float x = caretPlace(caret + composing.size());
            left = std::clamp(left, -x, space.width - caretWidth - x);
            left = std::clamp(left, spare, 0.0f);
        }
        label->setPosition(space.x + left, space.y + space.height / 2);
    }

    /// Behind the character before `index`, on the side where the next one will come.
    float caretPlace(size_t index) const
    {
        if (characters.empty() && composing.empty())
            return layout.rightToLeft ? layout.size.width : 0;
        const size_t character = index > 0 ? index - 1 : 0;
        const TextLayout::Cluster* found = nullptr;
        size_t end = characters.size() + composing.size(); // of the characters that it stands for
        for (const TextLayout::Cluster& cluster : layout.clusters)
            if (cluster.character > character)
                end = std::min(end, cluster.character);
            else if (!found || cluster.character > found->character)
                found = &cluster;
        if (!found)
            return 0;
        const float share =
            static_cast<float>(index - found->character) / static_cast<float>(end - found->character);
        return found->left + found->width * (found->rightToLeft ? 1 - share : share);
    }

    /// Not between a letter and its marks.
    bool canStandAt(size_t index) const
    {
        return index >= characters.size() || !belongsToPrevious(characters[index]);
    }

    void moveCaret(bool forward)
    {
        const size_t end = forward ? characters.size() : 0;
        while (caret != end) {
            caret += forward ? 1 : -1;
            if (canStandAt(caret))
                return;
        }
    }

    /// `x` within the space for text.
    void setCaretNear(float x)
    {
        float nearest = 0;
        size_t best = caret;
        for (size_t i = 0; i <= characters.size(); ++i) {
            const float distance = std::abs(caretPlace(i) - (x - left));
            if (canStandAt(i) && (i == 0 || distance < nearest)) {
                nearest = distance;
                best = i;
            }
        }
        caret = best;
    }

    void insert(std::u32string text)
    {
        if (maxLength > 0)
            text.resize(std::min(text.size(), maxLength - std::min(maxLength, characters.size())));
        characters.insert(caret, text);
        caret += text.size();
    }

    /// The player did it.
    void changed()
    {
        field.text_ = toUtf8(characters);
        refresh();
        if (const auto callback = field.onChange_)
            callback();
    }
};

TextField::TextField(std::string look, Size size) : Panel(std::move(look))
{
    auto& label = add(std::make_unique<Label>());
    label.setAnchor(0, 0.5f);
    state_ = std::make_unique<State>(*this, label);
    state_->look = this->look();
    setSize(size);
    state_->refresh();
}

TextField::~TextField() = default;

void TextField::init()
{
    listen(TouchListener{
        .began = [this](const Touch& touch) { return area().contains(toLocal(touch.at)); },
        .ended =
            [this](const Touch& touch) {
                const Point at = toLocal(touch.at);
                if (!area().contains(at))
                    return;
                focus();
                state_->setCaretNear(at.x - state_->space().x);
                state_->refresh();
            },
    });
}

// --- settings ----------------------------------------------------------------------------------

void TextField::setText(std::string text)
{
    state_->characters.clear();
    state_->composing.clear();
    state_->caret = 0;
    state_->insert(singleLine(text));
    text_ = toUtf8(state_->characters);
    state_->refresh();
}

void TextField::setPlaceholder(std::string text)
{
    placeholder_ = std::move(text);
    state_->refresh();
}

void TextField::setMaxLength(int characters)
{
    state_->maxLength = static_cast<size_t>(std::max(characters, 0));
    setText(text_);
}

void TextField::setPassword(bool masked)
{
    state_->masked = masked;
    state_->refresh();
}

void TextField::setFont(std::string font)
{
    state_->font = std::move(font);
    state_->refresh();
}

void TextField::setFontSize(float size)
{
    state_->fontSize = size;
    state_->refresh();
}

void TextField::setTextColor(Color color)
{
    state_->textColor = color;
    state_->refresh();
}

void TextField::setPlaceholderColor(Color color)
{
    state_->placeholderColor = color;
    state_->refresh();
}

std::string TextField::shownText() const { return state_->label->text(); }

// --- typing ------------------------------------------------------------------------------------

void TextField::focus()
{
    theInput().focus(*this, *this);
    if (theTheme().hasPanel(state_->look + "_focus"))
        setLook(state_->look + "_focus");
    state_->refresh();
}

bool TextField::focused() const { return theInput().focused() == this; }

void TextField::focusLost()
{
    state_->composing.clear();
    setLook(state_->look);
    state_->refresh();
}

void TextField::typed(std::string_view text)
{
    state_->composing.clear();
    state_->insert(singleLine(text));
    state_->changed();
}

void TextField::composing(std::string_view text)
{
    state_->composing = singleLine(text);
    state_->refresh();
}

bool TextField::key(Key key)
{
    State& state = *state_;
    if (key == Key::Enter) {
        theInput().dropFocus();
        if (const auto callback = onReturn_)
            callback();
        return true;
    }
    if (key == Key::Back || key == Key::Tab)
        return false;
    if (!state.composing.empty()) // the input method's business
        return true;

    const size_t before = state.caret;
    switch (key) {
    case Key::Left:
    case Key::Right:
        state.moveCaret((key == Key::Right) != state.layout.rightToLeft);
        break;
    case Key::Home:
        state.caret = 0;
        break;
    case Key::End:
        state.caret = state.characters.size();
        break;
    case Key::Backspace:
    case Key::Delete:
        state.moveCaret(key == Key::Delete);
        state.characters.erase(std::min(before, state.caret),
                               std::max(before, state.caret) - std::min(before, state.caret));
        state.caret = std::min(before, state.caret);
        state.changed();
        return true;
    default:
        break;
    }
    state.refresh();
    return true;
}

Rect TextField::caretBox() const
{
    const State& state = *state_;
    const Rect space = state.space();
    const float x = space.x + state.left + state.caretPlace(state.caret + state.composing.size());
    return worldTransform().box({x, space.y, caretWidth, space.height});
}

// --- looks -------------------------------------------------------------------------------------

void TextField::sizeChanged()
{
    if (state_)
        state_->scroll();
}

void TextField::beforeChildren(Canvas& canvas) { canvas.pushClip(state_->space()); }

void TextField::afterChildren(Canvas& canvas)
{
    const State& state = *state_;
    const Rect space = state.space();
    const float height = std::min(space.height, state.fontSize * lineHeight);
    const float bottom = space.y + (space.height - height) / 2;
    const auto x = [&](size_t index) { return space.x + state.left + state.caretPlace(index); };
    if (!state.composing.empty()) {
        const float from = x(state.caret), to = x(state.caret + state.composing.size());
        canvas.fill({std::min(from, to), bottom, std::abs(to - from), 1}, state.textColor);
    }
    const double blink = std::fmod(theClock().now() - state.caretMoved, blinkTime);
    if (focused() && blink < blinkTime / 2)
        canvas.fill({x(state.caret + state.composing.size()), bottom, caretWidth, height}, state.textColor);
    canvas.popClip();
}

bool TextField::clips(Point local) const { return !area().contains(local); }

} // namespace qv
