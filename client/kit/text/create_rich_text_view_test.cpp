/*
 * Checks both forms of the typed text. The first case calls the label form repeatedly on one label
 * and looks at the parent's children and at the look taken over; the second follows the size of a
 * view that holds its text itself.
 */
#include "client/kit/text/create_rich_text_view.h"

#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "a typed name takes the place and look of its label, once")
{
    Node& card = scene().add(create<Node>());
    Label& label = card.add(create<Label>("Ada", 26));
    label.setAnchor(0, 1);
    label.setPosition(30, 40);
    CreateFontFormatOfThePlayerInputText(label);
    label.setText("[size=99]长弓");
    // Same default tag as the call above, so this text replaces "Ada" and the card keeps two
    // children: the label and one text.
    const auto text =
        CreateFontFormatOfThePlayerInputText(label, {.textColor = Color{1, 2, 3}, .outlineSize = 2})
            ->richTextCon();

    CHECK(card.children().size() == 2);
    CHECK_FALSE(label.visible());
    // The bracketed part is shown letter by letter and does not change the size, which stays 26.
    CHECK(text->shownText() == "[size=99]长弓");
    CHECK(text->box().x == 30);
    CHECK(text->box().top() == 40);
    CHECK(text->element(0).size == 26);
    CHECK(text->element(0).look.color == Color{1, 2, 3});
    CHECK(text->element(0).look.outlineColor == Color{0, 0, 0});

    const auto styled =
        CreateFontFormatOfThePlayerInputText(label, {.style = "t16", .tag = 4})->richTextCon();
    CHECK(card.children().size() == 3);
    CHECK(styled->element(0).size == 16);
    CHECK(styled->element(0).look.outlineWidth == 0);
}

TEST_CASE_FIXTURE(ProcessFixture, "a view of a typed text is as large as the text")
{
    const auto view = CreateFontFormatOfThePlayerInputText("Who helps\r\n me at the gate?",
                                                           {.style = "w20", .area = {100, 0}});
    CHECK(view->richTextCon()->shownText() == "Who helps me at the gate?");
    const float tight = view->height();
    // Spacing adds height because the text breaks into several lines at a width of 100.
    view->setLineSpacing(10);
    CHECK(view->height() > tight);
    CHECK(view->richTextCon()->box() == view->area());
}
