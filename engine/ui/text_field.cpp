/*
 * Edits text under keys, touches, the clipboard and an input method, and draws it with its caret
 * and selection. TextField passes what comes in to its State, which changes the EditedText and
 * then calls refresh; that fills the label, restarts the blinking and scrolls to the caret. Edits
 * by the player go through changed, which also renews text_ and calls onChange, while setText
 * renews text_ without a call. Composed characters are only shown at the caret until they are
 * typed or the field is left.
 */
#include "engine/ui/text_field.h"

#include "base/text.h"
#include "engine/draw/canvas.h"
#include "engine/engine.h"
#include "engine/host/host.h"
#include "engine/scene/action.h"
#include "engine/text/font_chain.h"
#include "engine/text/text_cursor.h"
#include "engine/text/text_layout.h"
#include "engine/ui/edited_text.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace qv
{

namespace
{

constexpr float caretWidth = 2;
constexpr double blinkTime = 1; // half of it the caret shows
constexpr double doubleTapTime = 0.4;
constexpr float dragDistance = 8; // less than a list needs to take the finger

/// Control characters from a clipboard or an input method have no place in a field.
std::u32string writable(std::string_view text, bool severalLines)
{
    // A carriage return goes too, so "\r\n" becomes "\n" in several lines and nothing in a single
    // one.
    std::u32string characters = codePoints(text);
    std::erase_if(characters, [severalLines](char32_t c) {
        return (c < ' ' && !(severalLines && c == '\n')) || (c >= 0x7f && c < 0xa0) || c == 0x2028 ||
               c == 0x2029; // the last two part lines
    });
    return characters;
}

/// A field may be smaller than its caret: the lower end counts then.
float within(float value, float from, float to) { return std::max(std::min(value, to), from); }

} // namespace

struct TextField::State {
    TextField& field;
    Label& label;     // shows the text, or the placeholder
    std::string look; // without focus
    float fontSize = 20;
    float placeholderSize = 0;
    Color textColor{64, 43, 8, 255};
    Color placeholderColor{64, 43, 8, 140};
    Align align = Align::Start;
    bool masked = false;
    bool severalLines = false;

    EditedText text;
    std::u32string composing; // stands at the caret, not yet part of the text
    bool endsLine = false;    // the caret, see CursorPlace
    double caretMoved = 0;    // it shows at once, then blinks
    double tapped = -1;       // when it was last
    Point tappedAt;
    bool selecting = false; // under a finger
    Point corner;           // upper left of the label, within the space for text

    State(TextField& field, Label& label) : field(field), label(label) {}

    // Takes the padding of the look without focus even while the field has it, so that the text
    // does not move when the look changes.
    Rect space() const
    {
        const Insets padding = theTheme().panel(look).padding;
        return {padding.left, padding.bottom, field.width() - padding.left - padding.right,
                field.height() - padding.top - padding.bottom};
    }

    bool empty() const { return text.characters().empty() && composing.empty(); }

    /// After every change of text, caret or looks.
    void refresh()
    {
        // What is shown is the text with the composed characters put in at the cursor. Indices in
        // the label's layout therefore equal those in the text only while nothing is composed.
        const Rect space = this->space();
        std::u32string shown = text.characters();
        shown.insert(text.cursor(), composing);
        const float size = empty() && placeholderSize > 0 ? placeholderSize : fontSize;
        // The placeholder always keeps to the width of the field. A single line of text does not
        // wrap; it grows beyond the field, and scroll() moves it.
        const bool wraps = severalLines || empty();
        // Leaves room for the caret after the last character of a full line.
        label.setArea({wraps ? std::max(space.width - caretWidth, 1.0f) : 0, 0});
        label.setMaxLines(!empty()       ? 0
                          : severalLines ? std::max(1, static_cast<int>(space.height / (size * lineHeight)))
                                         : 1);
        label.setAlign(align);
        label.setFontSize(size);
        label.setTextColor(empty() ? placeholderColor : textColor);
        // One dot for each character, so that an index in the layout of a password is still an
        // index in its text.
        label.setText(empty()  ? field.placeholder_
                      : masked ? toUtf8(std::u32string(shown.size(), U'•'))
                               : toUtf8(shown));
        caretMoved = theClock().now();
        // Last, because it needs the size and the layout that the label has just got.
        scroll();
    }

    bool runsToLeft() const
    {
        return label.layout().lines.empty() ? textLanguage() == "ar" : label.layout().rightToLeft;
    }

    /// Keeps the caret in view, else the beginning of the text.
    void scroll()
    {
        const Rect space = this->space();
        // Negative where the text is larger than the space. With 200 of space and a label of 40 it
        // is 158 wide: the text begins at 0, 79 or 158, by its alignment.
        const Size spare{space.width - caretWidth - label.width(), space.height - label.height()};
        const bool right = align == Align::Right || (align == Align::Start && runsToLeft());
        const Rect caret = caretInText();
        // Text that is too long for the space ignores its alignment. Without focus it shows its
        // beginning, which is the right end for a script that runs to the left. With focus it
        // moves only as far as the caret needs: space 200, label 300, caret at 250 and corner 0
        // give a highest corner of 200 - 2 - 250 = -52. The clamp from -102 to 0 then leaves no
        // gap at either end.
        if (spare.width >= 0)
            corner.x = spare.width * (align == Align::Center ? 0.5f : right ? 1 : 0);
        else if (!field.focused())
            corner.x = runsToLeft() ? spare.width : 0;
        else
            corner.x =
                std::clamp(within(corner.x, -caret.x, space.width - caretWidth - caret.x), spare.width, 0.0f);
        // Heights count upwards and the corner is the top of the label. A single line is centred:
        // 40 of space and a label of 24 give 40 - 8 = 32. Several lines hang from the top, and the
        // corner rises above it as they scroll: for 100 of space and 150 of text it lies between
        // 100 and 150.
        if (!severalLines)
            corner.y = space.height - spare.height / 2;
        else if (spare.height >= 0 || !field.focused())
            corner.y = space.height;
        else
            corner.y = std::clamp(within(corner.y, -caret.y, space.height - caret.top()), space.height,
                                  space.height - spare.height);
        label.setPosition(space.x + corner.x, space.y + corner.y);
    }

    // Where a line wraps, one index is both its end and the start of the next line; endsLine tells
    // which is meant. The caret stands behind the composed characters.
    CursorPlace caret() const
    {
        return {empty() ? 0 : text.cursor() + composing.size(), endsLine && composing.empty()};
    }

    /// From the upper left corner of the text.
    Rect caretInText() const
    {
        // Without any line there is no box to ask for, so one is made: below the top for several
        // lines, around the label's position for a single one.
        if (!label.layout().lines.empty())
            return boxOf(label.layout(), caret());
        const float height = fontSize * lineHeight;
        const float share = align == Align::Center                                            ? 0.5f
                            : align == Align::Right || (align != Align::Left && runsToLeft()) ? 1
                                                                                              : 0;
        return {label.width() * share, severalLines ? -height : -height / 2, 0, height};
    }

    /// In the field.
    Rect place(const Rect& inText) const
    {
        return {label.position().x + inText.x, label.position().y + inText.y, inText.width, inText.height};
    }

    // Gives the present place while the placeholder or composed characters are shown, as an index
    // found in that layout would not fit the text. A tap then leaves the caret where it is.
    CursorPlace placeNear(Point world) const
    {
        if (empty() || !composing.empty())
            return {text.cursor(), endsLine};
        return cursorNear(label.layout(), field.toLocal(world) - label.position(),
                          [this](size_t index) { return text.mayStandAt(index); });
    }

    void moveTo(CursorPlace place, bool selecting)
    {
        text.moveTo(place.index, selecting);
        // Set before refresh(), which scrolls to the caret and needs to know its line.
        endsLine = place.endsLine;
        refresh();
    }

    void tap(const Touch& touch)
    {
        constexpr float near = 20;
        const bool again = theClock().now() - tapped < doubleTapTime && touch.at.distance(tappedAt) < near;
        // After a double tap -1 makes the next one count as a first: the time since then is at
        // least a second, more than doubleTapTime. A third quick tap thus only places the caret.
        tapped = again ? -1 : theClock().now();
        tappedAt = touch.at;
        moveTo(placeNear(touch.at), theInput().held().shift);
        if (!again)
            return;
        // Where its words begin and end would tell something about the password.
        if (masked)
            text.selectAll();
        else
            text.selectWord(text.cursor());
        refresh();
    }

    /// A finger that goes along the line selects; one that crosses it may scroll what is around.
    void drag(const Touch& touch)
    {
        const Point way = touch.at - touch.start;
        // Before the claim succeeds nothing is selected. After it the selection starts where the
        // finger came down, not where it had got to by then, so the first units of the way are not
        // lost.
        if (!selecting && std::abs(way.x) > std::max(dragDistance, std::abs(way.y)) &&
            theInput().claim(touch.finger, field)) {
            selecting = true;
            // Before the places are looked up, since onFocus may set another text.
            field.focus();
            moveTo(placeNear(touch.start), theInput().held().shift);
        }
        if (selecting)
            moveTo(placeNear(touch.at), true);
    }

    /// The player did it.
    void changed()
    {
        endsLine = false;
        field.text_ = toUtf8(text.characters());
        refresh();
        // The callback comes last, when text_ and the label already agree, so it may read the
        // field or set it anew. Calling a copy lets it replace onChange_ meanwhile.
        if (const auto callback = field.onChange_)
            callback();
    }

    void insert(std::string_view added)
    {
        // What still fits goes in even when the rest does not: with a limit of 4 and two
        // characters there, three more leave four.
        const bool hadRoom = text.insert(writable(added, severalLines));
        changed();
        if (!hadRoom)
            shake();
    }

    /// Else the player may not see that something is missing.
    void shake()
    {
        constexpr int tag = 7411;
        // A second shake takes the place of the first. Its angles are absolute, so the field ends
        // upright even if the first was cut off when tilted.
        field.stopActionsByTag(tag);
        field.run(action::sequence(action::rotateTo(0.05, -1.5f), action::rotateTo(0.08, 1.2f),
                                   action::rotateTo(0.07, -0.8f), action::rotateTo(0.05, 0)),
                  tag);
    }

    void moveByKey(Key key);
    void erase(bool forward);
    void useClipboard(Key key);
};

// Finds the new place in the label's layout. key() keeps these keys away while something is
// composed, so the indices there are those of the text.
void TextField::State::moveByKey(Key key)
{
    const auto [shift, control] = theInput().held();
    const TextLayout& layout = label.layout();
    const size_t line = layout.lines.empty() ? 0 : lineOf(layout, caret());
    // Left and Right follow the eye, the text its reading order: in Arabic Left goes forward.
    const bool forward = (key == Key::Right) != runsToLeft();
    CursorPlace to{text.cursor(), false};
    if (empty())
        to = {};
    else if (key == Key::Home)
        to.index = control ? 0 : layout.lines[line].start;
    else if (key == Key::End)
        to = {control ? text.characters().size() : layout.lines[line].end, true};
    else if (key == Key::Up || key == Key::Down)
        to = (key == Key::Up ? line == 0 : line + 1 == layout.lines.size())
                 ? CursorPlace{key == Key::Up ? 0 : text.characters().size()}
                 : cursorNear(layout, key == Key::Up ? line - 1 : line + 1, boxOf(layout, caret()).x,
                              [this](size_t index) { return text.mayStandAt(index); });
    else if (text.hasSelection() && !shift && !control)
        to.index = forward ? text.selectionEnd() : text.selectionStart();
    else if (control && masked) // its words are a secret
        to.index = forward ? text.characters().size() : 0;
    else
        to.index = control ? text.nextWord(to.index, forward) : text.nextCharacter(to.index, forward);
    moveTo(to, shift);
}

void TextField::State::erase(bool forward)
{
    // With nothing selected, the character or word beside the cursor is selected first, so that
    // one way of erasing serves both. In a password Control takes a single character only.
    if (!text.hasSelection()) {
        const bool wholeWord = theInput().held().control && !masked;
        const size_t from = text.cursor();
        text.moveTo(wholeWord ? text.nextWord(from, forward) : text.nextCharacter(from, forward), true);
    }
    text.eraseSelected();
    changed();
}

void TextField::State::useClipboard(Key key)
{
    if (key == Key::Paste) {
        if (const std::string copied = theHost().copiedText(); !copied.empty())
            insert(copied);
        return;
    }
    // Stands before the copying and the cutting, so Cut leaves a password whole.
    if (masked || !text.hasSelection())
        return;
    theHost().copyText(toUtf8(text.selected()));
    // There is a selection here, so the direction does not matter.
    if (key == Key::Cut)
        erase(true);
}

TextField::TextField(std::string look, Size size) : Panel(std::move(look))
{
    auto& label = add(std::make_unique<Label>());
    // The upper left corner, from which scroll() places the label.
    label.setAnchor(0, 1);
    state_ = std::make_unique<State>(*this, label);
    // Asked of the panel, since the parameter has been moved from.
    state_->look = this->look();
    setSize(size);
}

// Here and not in the header, where State is incomplete and unique_ptr could not delete it.
TextField::~TextField() = default;

void TextField::init()
{
    listen(HoverListener{.came = [] { theInput().hover().setOverText(true); },
                         .went = [] { theInput().hover().setOverText(false); }});
    listen(TouchListener{
        .began =
            [this](const Touch& touch) {
                state_->selecting = false;
                return area().contains(toLocal(touch.at));
            },
        .moved = [this](const Touch& touch) { state_->drag(touch); },
        .ended =
            [this](const Touch& touch) {
                // A finger that has selected, or that left the field before it was lifted, is no
                // tap.
                if (state_->selecting || !area().contains(toLocal(touch.at)))
                    return;
                // Before the tap is placed: onFocus may change the text, and the caret has to
                // stand in the new one.
                focus();
                state_->tap(touch);
            },
    });
}

// --- settings ----------------------------------------------------------------------------------

void TextField::setText(std::string text)
{
    state_->composing.clear();
    // Everything is selected so that the insertion replaces it, under the same limit as typing.
    // The caret ends up behind the text.
    state_->text.selectAll();
    state_->text.insert(writable(text, state_->severalLines));
    text_ = toUtf8(state_->text.characters());
    state_->refresh();
}

void TextField::setPlaceholder(std::string text)
{
    placeholder_ = std::move(text);
    state_->refresh();
}

void TextField::setMaxLength(int characters)
{
    state_->text.setLongest(static_cast<size_t>(std::max(characters, 0)));
    // Set again so that a text already too long is cut. A negative limit counts as 0, which is
    // none.
    setText(text_);
}

void TextField::setPassword(bool masked)
{
    state_->masked = masked;
    state_->refresh();
}

void TextField::setSeveralLines(bool several)
{
    state_->severalLines = several;
    // Going back to a single line filters out the line breaks: "one\ntwo" becomes "onetwo".
    setText(text_);
}

void TextField::setAlign(Align align)
{
    state_->align = align;
    state_->refresh();
}

void TextField::setFont(std::string font)
{
    state_->label.setFont(std::move(font));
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

void TextField::setPlaceholderSize(float size)
{
    state_->placeholderSize = size;
    state_->refresh();
}

std::string TextField::shownText() const { return state_->label.text(); }

// --- typing ------------------------------------------------------------------------------------

void TextField::focus()
{
    // Keeps onFocus from being called again at each tap.
    if (focused())
        return;
    theInput().focus(*this, *this);
    if (theTheme().hasPanel(state_->look + "_focus"))
        setLook(state_->look + "_focus");
    state_->refresh();
    if (const auto callback = onFocus_)
        callback(true);
}

bool TextField::focused() const { return theInput().focused() == this; }

void TextField::focusLost()
{
    // What the player reads in the field is what he means; of a secret he reads nothing.
    const std::u32string unfinished = std::exchange(state_->composing, {});
    // composing is already empty by now, so the label does not show the word twice. onChange comes
    // before onFocus(false), which finds the word in text().
    if (!unfinished.empty() && !state_->masked)
        state_->insert(toUtf8(unfinished));
    state_->text.moveTo(state_->text.cursor());
    setLook(state_->look);
    state_->refresh();
    if (const auto callback = onFocus_)
        callback(false);
}

void TextField::typed(std::string_view text)
{
    // Finished text takes the place of what was composed for it.
    state_->composing.clear();
    state_->insert(text);
}

void TextField::composing(std::string_view text)
{
    state_->composing = writable(text, false);
    // The first composed character replaces a selection as a typed one would, and onChange hears
    // of that.
    if (!state_->composing.empty() && state_->text.hasSelection())
        state_->erase(true);
    else
        state_->refresh();
}

bool TextField::key(Key key)
{
    // Returns whether the field has used the key; these two it leaves to others.
    if (key == Key::Back || key == Key::Tab)
        return false;
    if (!state_->composing.empty() && key != Key::Enter) // the input method's business
        return true;
    switch (key) {
    case Key::Enter:
        if (state_->severalLines) {
            state_->insert("\n");
            break;
        }
        // First, so that an unfinished word is in the text and focused() is false when onReturn_
        // runs.
        theInput().dropFocus();
        if (const auto callback = onReturn_)
            callback();
        break;
    case Key::Backspace:
    case Key::Delete:
        state_->erase(key == Key::Delete);
        break;
    case Key::SelectAll:
        state_->text.selectAll();
        state_->refresh();
        break;
    case Key::Copy:
    case Key::Cut:
    case Key::Paste:
        state_->useClipboard(key);
        break;
    default:
        state_->moveByKey(key);
    }
    return true;
}

Rect TextField::caretBox() const
{
    Rect box = state_->place(state_->caretInText());
    box.width = caretWidth;
    return worldTransform().box(box);
}

// --- looks -------------------------------------------------------------------------------------

void TextField::sizeChanged()
{
    // state_ is null until the constructor has made it.
    if (state_)
        state_->refresh();
}

void TextField::beforeChildren(Canvas& canvas)
{
    const State& state = *state_;
    // Pushed before the early return below, because afterChildren() pops it in any case.
    canvas.pushClip(state.space());
    if (!state.text.hasSelection() || !state.composing.empty())
        return;
    Color marked = state.textColor;
    marked.a = 70;
    // Filled before the label is drawn, so the letters stand on top of the marking.
    for (const Rect& box :
         boxesOf(state.label.layout(), state.text.selectionStart(), state.text.selectionEnd()))
        canvas.fill(state.place(box), marked);
}

void TextField::afterChildren(Canvas& canvas)
{
    const State& state = *state_;
    if (!state.composing.empty())
        for (const Rect& box : boxesOf(state.label.layout(), state.text.cursor(), state.caret().index)) {
            const Rect place = state.place(box);
            canvas.fill({place.x, place.y + 1, place.width, 1}, state.textColor);
        }
    // Counted from the last change: 1.3 seconds after it the remainder is 0.3 and the caret shows,
    // at 1.7 it does not.
    const double blink = std::fmod(theClock().now() - state.caretMoved, blinkTime);
    if (focused() && blink < blinkTime / 2) {
        Rect caret = state.place(state.caretInText());
        caret.width = caretWidth;
        canvas.fill(caret, state.textColor);
    }
    canvas.popClip();
}

bool TextField::clips(Point local) const { return !area().contains(local); }

} // namespace qv
