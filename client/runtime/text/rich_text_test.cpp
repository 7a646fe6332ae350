/*
 * Checks the looks that the two kinds of rich text give their runs, how setString replaces a text,
 * and how typed text shows. looksOf shortens each run to a code such as "2/18o", for red 2, size
 * 18, an outline and no shadow. The tests compare these codes, and fonts, widths and line counts
 * where those matter.
 */
#include "client/runtime/text/rich_text.h"

#include "base/text.h"
#include "client/runtime/text/rich_text_con.h"
#include "engine/text/label.h"
#include "tests/process_fixture.h"

using namespace qv;

namespace
{
/// Of each run: the red of its colour, its size, "o" for an outline and "s" for a shadow.
std::string looksOf(const RichLabel& text)
{
    std::string out;
    for (size_t i = 0; i < text.count(); ++i) {
        const RichElement& run = text.element(i);
        out += concat(i ? " " : "", int{run.look.color.r}, "/", static_cast<int>(run.size),
                      run.look.outlineWidth > 0 ? "o" : "", run.look.shadowColor.a > 0 ? "s" : "");
    }
    return out;
}
// The first run names its colour and the second does not, so a red of 1 comes from the markup and
// 70 from the widget's default.
constexpr const char* sample = "[color=1]a[/color]b";
constexpr Color second{2, 0, 0}, black{0, 0, 0};
} // namespace

TEST_CASE_FIXTURE(ProcessFixture, "the options of a rich text dress its runs")
{
    struct Case {
        std::string name;
        RichTextOptions options;
        std::string looks;
    };
    // "second colour" shows that a shadow without an outline is ignored. In "both" the first run
    // has the widget's colour and no outline, and the second is 2 smaller. "all" adds a shadow,
    // which switches the second colour off, so both runs keep their own colour and size.
    const Case cases[] = {
        {"plain", {}, "1/20 70/20"},
        {"one colour", {.useDefaultColor = true}, "70/20 70/20"},
        {"second colour", {.secondColor = second, .shadowColor = black}, "2/20 2/20"},
        {"outline", {.outlineColor = black, .outlineSize = 1, .useDefaultColor = true}, "1/20o 70/20o"},
        {"both", {.secondColor = second, .outlineColor = black, .outlineSize = 1}, "70/20 2/18o"},
        {"all",
         {.secondColor = second, .outlineColor = black, .outlineSize = 1, .shadowColor = black},
         "1/20os 70/20os"},
    };
    for (const Case& one : cases) {
        CAPTURE(one.name);
        CHECK(looksOf(*create<RichText>(sample, one.options)) == one.looks);
    }
    // The second colour leaves no trace, since RichTextSpecial dresses the runs itself: the first
    // goes from 20 to 18 and keeps its red of 1.
    CHECK(looksOf(*create<RichTextSpecial>(sample, RichTextOptions{.secondColor = second})) == "1/18o 70/20");
}

TEST_CASE_FIXTURE(ProcessFixture, "a rich text wraps, and another text replaces all of it")
{
    const auto text = create<RichText>("many words that need more than one line",
                                       RichTextOptions{.area = {120, 0}, .secondColor = second});
    CHECK(text->width() == 120);
    CHECK(text->lineCount() > 2);
    // The second colour of the options no longer counts: both runs keep 1 and 70 and take the
    // outline from this call.
    text->setString(sample, black, 1);
    CHECK(looksOf(*text) == "1/20o 70/20o");
    CHECK(text->lineCount() == 1);
}

TEST_CASE_FIXTURE(ProcessFixture, "what a player typed shows once, each script in its font")
{
    // Each space belongs to the run before it, so three words in three scripts make three runs.
    RichTextCon text(stringDivisionByLanguages("Ömer 长弓 أهلا"));
    text.onShow();
    // The second onShow() must replace the three runs of the first, not add to them, and bring in
    // the changed look.
    text.setTextColor(second).enableOutline(black, 2).onShow();
    CHECK(text.shownText() == "Ömer 长弓 أهلا");
    // Required, because the lines below read elements 0 to 2.
    REQUIRE(looksOf(text) == "2/22o 2/22o 2/22o");
    CHECK(text.element(0).font == "fonts/English_new.ttf");
    CHECK(text.element(1).font == "fonts/cjk.ttf");
    CHECK(text.element(2).font == "fonts/system.ttf");
}

TEST_CASE_FIXTURE(ProcessFixture, "a name without markup looks the same on a plain label")
{
    // The joiner behind "[" must take no room, also on a label that does not remove it.
    CHECK(Label(withoutMarkup("[VIP] Ada")).width() == doctest::Approx(Label("[VIP] Ada").width()));
}
