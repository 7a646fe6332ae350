/*
 * Checks which font, words and look the text helpers leave on a node. The cases call
 * GlobalLanguageHandle and GlobalNameHandle on labels, a button, a text field and a rich text,
 * then read the result back from the node. The first case also compares these fonts with those of
 * the label makers, which choose by a rule of their own.
 */
#include "client/runtime/text/language_text.h"

#include "client/runtime/text/labels.h"
#include "client/runtime/text/rich_text.h"
#include "engine/ui/button.h"
#include "engine/ui/text_field.h"
#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "each language has its fonts")
{
    // `words` is the font from GlobalLanguageHandle, `numbers` that from LabelTTFDisplay and
    // `label` that from LabelTTF; in the "tw" row all three differ.
    struct Case {
        std::string language, words, numbers, label;
    };
    const Case cases[] = {{"en", "display", "display", "display"},
                          {"cn", "cjk", "display", "cjk"},
                          {"tw", "cjk", "display", "bold"},
                          {"ar", "bold", "bold", "bold"}};
    for (const Case& one : cases) {
        CAPTURE(one.language);
        setLANGUAGE(one.language);
        Label label;
        GlobalLanguageHandle(label, "1");
        CHECK(label.font() == "fonts/" + one.words + ".ttf");
        CHECK(LabelTTFDisplay("1")->font() == "fonts/" + one.numbers + ".ttf");
        CHECK(LabelTTF("1")->font() == "fonts/" + one.label + ".ttf");
    }
}

TEST_CASE_FIXTURE(ProcessFixture, "words reach each kind of node, and never replace what the player typed")
{
    Button& button = scene().add(create<Button>("btn_close.png"));
    GlobalLanguageHandle(button, "Train");
    CHECK(button.title().text() == "Train");

    TextField& field = scene().add(create<TextField>());
    // Set before the handler runs, so that words written to the text instead of the placeholder
    // would show.
    field.setText("Ada");
    GlobalLanguageHandle(field, "Your name");
    CHECK(field.text() == "Ada");
    CHECK(field.placeholder() == "Your name");

    RichText& rich = scene().add(create<RichText>());
    GlobalLanguageHandle(rich, "[size=30]Big[/size]");
    CHECK(rich.shownText() == "Big");
    // The same string now keeps its brackets, because GlobalNameHandle escapes it for a rich text;
    // the joiner is taken out again when the runs are made.
    GlobalNameHandle(rich, "[size=30]Big[/size]");
    CHECK(rich.shownText() == "[size=30]Big[/size]");

    const NodeRef gone = scene().add(create<Label>());
    gone->remove();
    // Font, words, alignment and style must each cope with a node that was removed.
    CHECK_NOTHROW(GlobalLanguageHandle(gone, "Too late", {.style = "w20"}));
}

TEST_CASE_FIXTURE(ProcessFixture, "a row that is used again does not keep the name of another player")
{
    Label name("Ada", 20, "fonts/display.ttf");
    GlobalNameHandle(name, "Bob", false);
    CHECK(name.text() == "Ada");
    CHECK(name.font() == "fonts/system.ttf");
    // An empty name must still overwrite the old one, or a row used again would show "Ada".
    GlobalNameHandle(name, "");
    CHECK(name.text() == "");
}

TEST_CASE_FIXTURE(ProcessFixture, "a style sets what it names and leaves the rest")
{
    Label label;
    GlobalLanguageHandle(label, "12", {.style = "g40"});
    // This style leaves the size open, so the 40 of "g40" stays while the colour changes.
    GlobalLanguageHandle(label, "12", {.style = "shop_item_coin"});
    CHECK(label.fontSize() == 40);
    CHECK(label.textColor() == Color{244, 255, 62});

    GlobalLanguageHandle(label, "12", {.style = "r1_22"}); // no such style
    // The "default" style steps in and does set a size, so 40 does not survive it.
    CHECK(label.fontSize() == 20);
    CHECK(label.textColor() == COLOR_WHITE);
    CHECK(label.look().shadowOffset == Point{0, -1});
}
