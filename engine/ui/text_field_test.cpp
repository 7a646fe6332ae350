#include "engine/ui/text_field.h"

#include "base/text.h"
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
    float caretX() { return field.caretBox().x - field.worldBox().x; }

    TextField& field = scene().add(create<TextField>("text_field", Size{200, 40}));
};

} // namespace

TEST_CASE_FIXTURE(FieldFixture, "A player types into a field after tapping it")
{
    field.setPlaceholder("Account");
    CHECK(field.shownText() == "Account");
    theInput().type("lost");
    CHECK(field.text() == "");

    int changes = 0, returns = 0;
    field.onChange([&] { ++changes; });
    field.onReturn([&] { returns += field.focused() ? 0 : 1; });
    tap(20);
    theInput().type("Ann\n\x01\u2028");
    CHECK(field.text() == "Ann");
    keys({Key::Left, Key::Backspace});
    theInput().type("d");
    CHECK(field.text() == "Adn");
    keys({Key::Home, Key::Delete, Key::End});
    theInput().type("!");
    CHECK(field.shownText() == "dn!");
    CHECK(changes == 5);

    keys({Key::Enter});
    CHECK(returns == 1);
    theInput().type("?");
    CHECK(field.text() == "dn!");

    tap(20);
    theInput().press(0, {10, 10});
    CHECK(!field.focused());
}

TEST_CASE_FIXTURE(FieldFixture, "The limit counts characters, whoever sets the text")
{
    field.setMaxLength(4);
    tap(20);
    theInput().type("长弓");
    theInput().type("手们你");
    CHECK(field.text() == "长弓手们");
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
    keys({Key::Backspace}); // the input method took that one
    theInput().compose("");
    theInput().type("你");
    CHECK(field.text() == "a你b");
}

TEST_CASE_FIXTURE(FieldFixture, "The caret goes where the player taps and stays in view")
{
    field.setText("iiiiiiii");
    tap(20);
    keys({Key::Home});
    const float left = caretX();
    tap(190);
    CHECK(caretX() > left);
    theInput().type("W");
    CHECK(field.text() == "iiiiiiiiW");

    theInput().type(std::string(60, 'W'));
    CHECK(caretX() < 200);
    keys({Key::Home});
    CHECK(caretX() == left);
}

TEST_CASE_FIXTURE(FieldFixture, "Arabic stands at the right end and its caret runs to the left")
{
    field.setText("مرحبا");
    tap(195);
    const float start = caretX();
    CHECK(start > 150);
    keys({Key::Left});
    CHECK(caretX() < start);
    keys({Key::End});
    theInput().type("ك");
    CHECK(field.text() == "مرحباك");
}
