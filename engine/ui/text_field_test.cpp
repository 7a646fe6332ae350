/*
 * Drives a text field through the engine's input as a player would, with taps, drags, keys, typed
 * and composed text, and checks text(), shownText() and the caret. The fixture puts one field of
 * 200 by 40 into the scene, and its helpers take places within the field and turn them into world
 * points. Double taps depend on the clock, so some cases wait between taps.
 */
#include "engine/ui/text_field.h"

#include "base/text.h"
#include "engine/host/host.h"
#include "tests/engine_fixture.h"

using namespace qv;

namespace
{

class FieldFixture : public EngineFixture
{
public:
    FieldFixture() { field.setPosition(400, 300); }

    void tap(float x)
    {
        theInput().press(0, field.toWorld({x, 20}));
        theInput().release(0, field.toWorld({x, 20}));
    }
    void keys(std::initializer_list<Key> keys)
    {
        for (const Key key : keys)
            theInput().key(key);
    }
    // Lets the held keys go afterwards, so that they do not change the next step.
    void keysWith(HeldKeys held, std::initializer_list<Key> pressed)
    {
        theInput().hold(held);
        keys(pressed);
        theInput().hold({});
    }
    // Moves twice, half way and to the end, so the field sees a way and not just a jump.
    void drag(Point from, Point to)
    {
        theInput().press(0, field.toWorld(from));
        theInput().move(0, field.toWorld((from + to) * 0.5f));
        theInput().move(0, field.toWorld(to));
        theInput().release(0, field.toWorld(to));
    }
    float caretX() { return field.caretBox().x - field.worldBox().x; }

    TextField& field = scene().add(create<TextField>("text_field", Size{200, 40}));
};

} // namespace

TEST_CASE_FIXTURE(FieldFixture, "A player types into a field after tapping it")
{
    field.setPlaceholder("Account");
    CHECK(field.shownText() == "Account");
    // Without focus the typed text goes nowhere.
    theInput().type("lost");
    CHECK(field.text() == "");

    int changes = 0, returns = 0;
    field.onChange([&] { ++changes; });
    // Counts only if the focus is already gone when the callback runs.
    field.onReturn([&] { returns += field.focused() ? 0 : 1; });
    tap(20);
    // The line break, the control character and the line separator are filtered out.
    theInput().type("Ann\n\x01\u2028");
    CHECK(field.text() == "Ann");
    // The caret goes to "An|n", Backspace leaves "A|n", and the d makes "Adn".
    keys({Key::Left, Key::Backspace});
    theInput().type("d");
    CHECK(field.text() == "Adn");
    keys({Key::Home, Key::Delete, Key::End});
    theInput().type("!");
    CHECK(field.shownText() == "dn!");
    // Three insertions, one Backspace and one Delete; moving the caret is no change.
    CHECK(changes == 5);

    keys({Key::Enter});
    CHECK(returns == 1);
    theInput().type("?");
    CHECK(field.text() == "dn!");

    tap(20);
    // The focus is lost as soon as the finger comes down elsewhere, before it is lifted.
    theInput().press(0, {10, 10});
    CHECK(!field.focused());
    theInput().release(0, {10, 10});

    theInput().hover().pointAt(field.toWorld({20, 20}));
    wait(0.1);
    CHECK(theInput().hover().overText());
    // A field that goes away under the pointer must still take back what it told the hover.
    field.remove();
    wait(0.1);
    CHECK(!theInput().hover().overText());
}

TEST_CASE_FIXTURE(FieldFixture, "The limit counts characters, whoever sets the text")
{
    field.setMaxLength(4);
    tap(20);
    theInput().type("长弓");
    // Two and three characters against a limit of 4: the last one is dropped. Each takes three
    // bytes, so counting bytes would give another result.
    theInput().type("手们你");
    CHECK(field.text() == "长弓手们");
    CHECK(field.hasActions()); // it tells that not all of it had room
    theInput().type("x");
    CHECK(field.text() == "长弓手们");
    field.setText("abcdef");
    CHECK(field.text() == "abcd");
}

TEST_CASE_FIXTURE(FieldFixture, "A password is never shown")
{
    field.setPassword(true);
    field.setText("geheim");
    CHECK(field.shownText() == "••••••");
    CHECK(field.text() == "geheim");
    tap(20);
    theInput().compose("é");
    // Six dots for the text and one for the composed character. Characters are counted, since a
    // dot is more than one byte.
    CHECK(codePoints(field.shownText()).size() == 7);
}

TEST_CASE_FIXTURE(FieldFixture, "Composed text shows at the caret and counts when it is done")
{
    tap(20);
    theInput().type("ab");
    keys({Key::Left});
    theInput().compose("ni");
    CHECK(field.shownText() == "anib");
    CHECK(field.text() == "ab");
    // Neither the shown nor the real text loses a character to this key while something is
    // composed.
    keys({Key::Backspace}); // the input method took that one
    theInput().compose("");
    theInput().type("你");
    CHECK(field.text() == "a你b");
}

TEST_CASE_FIXTURE(FieldFixture, "An unfinished word counts when the field is left, but not in a password")
{
    std::string left;
    // Noted while the callback runs, which shows that the word is in the text before the loss of
    // focus is told.
    field.onFocus([&](bool focused) { left = focused ? "" : field.text(); });
    tap(20);
    theInput().type("ab");
    theInput().compose("ni hao");
    theInput().dropFocus();
    CHECK(left == "abni hao");

    // Longer than a double tap allows. Otherwise the next tap would select the whole password, and
    // composing would erase it.
    wait(1);
    field.setPassword(true);
    tap(20);
    theInput().compose("secret");
    theInput().dropFocus();
    CHECK(left == "abni hao");
}

TEST_CASE_FIXTURE(FieldFixture, "The caret goes where the player taps and stays in view")
{
    field.setText("iiiiiiii");
    tap(20);
    keys({Key::Home});
    const float left = caretX();
    // Far right of the short text, so the caret goes behind its last letter. The tap is 170 away
    // from the first and makes no double tap with it.
    tap(190);
    CHECK(caretX() > left);
    theInput().type("W");
    CHECK(field.text() == "iiiiiiiiW");

    theInput().type(std::string(60, 'W'));
    // The text is now wider than the field and has to scroll; Home must bring it back to exactly
    // where it began.
    CHECK(caretX() < 200);
    keys({Key::Home});
    CHECK(caretX() == left);
}

TEST_CASE_FIXTURE(FieldFixture, "Arabic stands at the right end and its caret runs to the left")
{
    field.setText("مرحبا");
    // The right end is the start of this text, so Left goes forward from there.
    tap(195);
    const float start = caretX();
    CHECK(start > 150);
    keys({Key::Left});
    CHECK(caretX() < start);
    keys({Key::End});
    // The end of the text is on the left, and the new letter is still the last one in the string.
    theInput().type("ك");
    CHECK(field.text() == "مرحباك");
}

TEST_CASE_FIXTURE(FieldFixture, "Keys move by characters and words, select with Shift, and use the clipboard")
{
    struct Case {
        std::string_view name;
        HeldKeys held;
        std::vector<Key> keys;
        /// "brave new 👨‍👩‍👧e\u0301" at first, with the caret at its end, then "|" typed.
        std::string_view text;
    };
    // The members stand in the order shift, control.
    const HeldKeys none, shift{.shift = true}, control{.control = true}, both{true, true};
    // The order counts: "nothing to paste" needs an empty clipboard and must come before the rows
    // that copy. There the selection survives the failed Paste, and Right goes to its end.
    const Case cases[] = {
        {"a letter with its mark", none, {Key::Left}, "brave new 👨‍👩‍👧|e\u0301"},
        {"an emoji of three", none, {Key::Left, Key::Backspace}, "brave new |e\u0301"},
        {"selected is replaced", shift, {Key::Left, Key::Left}, "brave new |"},
        {"words", control, {Key::Left, Key::Left, Key::Left}, "brave |new 👨‍👩‍👧e\u0301"},
        {"forward by words", control, {Key::Home, Key::Right}, "brave |new 👨‍👩‍👧e\u0301"},
        {"words selected", both, {Key::Home, Key::Right}, "brave |"},
        {"word erased", control, {Key::Home, Key::Delete}, "|new 👨‍👩‍👧e\u0301"},
        {"all", none, {Key::SelectAll}, "|"},
        {"nothing to paste",
         none,
         {Key::SelectAll, Key::Paste, Key::Right},
         "brave new 👨‍👩‍👧e\u0301|"},
        {"copied",
         none,
         {Key::SelectAll, Key::Copy, Key::Left, Key::Paste},
         "brave new 👨‍👩‍👧e\u0301|brave new 👨‍👩‍👧e\u0301"},
        {"cut",
         none,
         {Key::SelectAll, Key::Cut, Key::Paste, Key::Paste},
         "brave new 👨‍👩‍👧e\u0301brave new 👨‍👩‍👧e\u0301|"},
    };
    tap(20);
    for (const Case& c : cases) {
        CAPTURE(c.name);
        field.setText("brave new 👨‍👩‍👧e\u0301");
        theInput().hold(c.held);
        for (const Key key : c.keys)
            theInput().key(key);
        theInput().hold({});
        // Marks the caret, and replaces whatever is still selected.
        theInput().type("|");
        CHECK(field.text() == c.text);
    }
}

TEST_CASE_FIXTURE(FieldFixture, "A password cannot be copied, nor can its words be found")
{
    theHost().copyText("before");
    field.setPassword(true);
    field.setText("two words");
    tap(20);
    // Everything is selected, yet neither key reaches the clipboard and Cut removes nothing.
    keys({Key::SelectAll, Key::Copy, Key::Cut});
    CHECK(theHost().copiedText() == "before");
    CHECK(field.text() == "two words");
    keys({Key::End});
    // Control would take "words" from a plain text; here it takes one letter.
    keysWith({.control = true}, {Key::Backspace});
    CHECK(field.text() == "two word");
}

TEST_CASE_FIXTURE(FieldFixture, "A finger along the line selects, two taps select a word")
{
    field.setText("good morning");
    // Sideways 185 and upwards 2, so the field claims the finger. Lifting it is then no tap, which
    // would undo the selection.
    drag({14, 20}, {199, 22});
    CHECK(field.focused());
    theInput().type("evening");
    CHECK(field.text() == "evening");

    field.setText("good morning");
    wait(1);
    tap(20);
    // The second tap, at the same place and time, selects "good".
    tap(20);
    theInput().type("bad");
    CHECK(field.text() == "bad morning");
}

TEST_CASE_FIXTURE(FieldFixture, "Several lines wrap, take Enter and are crossed by keys")
{
    field.setSeveralLines(true);
    field.setSize(200, 100);
    tap(20);
    theInput().type("one\ntwo");
    // Enter adds a line and keeps the focus, unlike in a single line.
    keys({Key::Enter});
    theInput().type("three");
    CHECK(field.focused());
    CHECK(field.text() == "one\ntwo\nthree");
    keys({Key::Up, Key::Home});
    theInput().type("2 ");
    // The first Up reaches the first line, the second goes to the start of the text.
    keys({Key::Up, Key::Up});
    theInput().type("1 ");
    CHECK(field.text() == "1 one\n2 two\nthree");

    field.setText(
        "a b c d e f g h i j k l m n o p q r s t u v w x y z a b c d e f g h i j k l m n o p q r s t u v w");
    const Rect box = field.worldBox();
    keys({Key::End});
    CHECK(field.caretBox().y >= box.y); // scrolled into view
    // Back at the top, the caret may not stand above the field.
    keysWith({.control = true}, {Key::Home});
    CHECK(field.caretBox().top() <= box.top());
}

TEST_CASE_FIXTURE(FieldFixture, "The field tells when typing begins and ends")
{
    std::string heard;
    field.setText("old");
    field.onFocus([&](bool focused) {
        heard += focused ? "+" : "-";
        // Empties the field while the tap is still being handled, so the caret must be placed
        // after this.
        if (focused)
            field.setText("");
    });
    tap(20);
    // The field has the focus already, so no second "+" is heard.
    tap(20);
    theInput().type("new");
    theInput().press(0, {10, 10});
    CHECK(heard == "+-");
    CHECK(field.text() == "new");
}

TEST_CASE_FIXTURE(FieldFixture,
                  "The text stands where it is aligned, and so does the caret of an empty field")
{
    // The same ranges serve both texts: they are wide enough for the caret to stand behind two
    // digits.
    for (const std::string_view text : {"", "25"})
        for (const auto& [align, from, to] :
             {std::tuple{Align::Left, 10, 40}, {Align::Center, 85, 115}, {Align::Right, 160, 190}}) {
            field.setAlign(align);
            field.setText(std::string(text));
            field.focus();
            CHECK(caretX() >= from);
            CHECK(caretX() <= to);
        }
}
