/*
 * Pins down how a number of seconds is worded and how a countdown label runs. The first two tests
 * read the text right after setting it. The other two start the scheduler, set the server's clock
 * and let time pass, so the label has to take what is left from that clock.
 */
#include "client/kit/text/rich_text_count_down.h"

#include "client/runtime/events/game_event.h"
#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "a countdown chooses its units")
{
    // `two` allows two units and `three` one more. They part at a full hour: 3600 is "60m" in the
    // first form but "1h" in the second, while 86400 is "24h" in both. At zero and below nothing
    // is shown.
    struct Case {
        int64_t seconds;
        std::string two, three;
    };
    const Case cases[] = {{90061, "1d 1h", "1d 1h 1m"},
                          {86400, "24h", "24h"},
                          {3661, "1h 1m", "1h 1m 1s"},
                          {3600, "60m", "1h"},
                          {120, "2m", "2m"},
                          {59, "59s", "59s"},
                          {0, "", ""},
                          {-5, "", ""}};
    for (const Case& one : cases) {
        CAPTURE(one.seconds);
        CHECK(timeFormatsmh(one.seconds)->shownText() == one.two);
        CHECK(createCountDownRichText(one.seconds)->shownText() == one.three);
    }
}

TEST_CASE_FIXTURE(ProcessFixture, "a countdown keeps its texts, with spaces where the language has them")
{
    const auto text = createCountDownRichText(5, {.frontText = "Only", .behindText = "left"});
    text->setString(61);
    CHECK(text->shownText() == "Only 1m 1s left");
    text->setString(0);
    CHECK(text->shownText() == "Only left");
    // New texts replace the old ones, and brackets get no space beside the time.
    text->setString(61, "(", ")");
    CHECK(text->shownText() == "(1m 1s)");
    setLANGUAGE("cn");
    text->setString(61, "还剩", "");
    CHECK(text->shownText() == "还剩1分钟1秒");
}

TEST_CASE_FIXTURE(ProcessFixture, "a running countdown follows the server's clock, and goes at its end")
{
    SET_SERVER_TIME(1000);
    const Ref<RichTextCountDown> text = scene().add(createCountDownRichText(100));
    const Ref<RichTextCountDown> still = scene().add(createCountDownRichText(100));
    const Ref<RichTextCountDown> staying = scene().add(createCountDownRichText(1, {.frontText = "In"}));
    int ends = 0;
    text->openScheduler([&ends] { ++ends; });
    staying->openScheduler();
    wait(2.5);
    CHECK(text->shownText() == "1m 38s");

    SET_SERVER_TIME(1098); // as after a time in the background
    wait(0.1);
    // It began at 1000 with 100 seconds, so it ends at 1100 and has 2 left at 1098.
    CHECK(text->shownText() == "2s");
    CHECK(ends == 0);
    wait(3);
    CHECK(ends == 1);
    // The label without texts removed itself at its end, which empties the Ref; the one with a
    // front text stays and shows just that.
    CHECK_FALSE(text);
    CHECK(still->shownText() == "1m 40s");
    CHECK(staying->shownText() == "In");
}

TEST_CASE_FIXTURE(ProcessFixture, "a running countdown ends although its screen keeps setting it")
{
    SET_SERVER_TIME(1000);
    const Ref<RichTextCountDown> text = scene().add(createCountDownRichText(2));
    int ends = 0;
    text->openScheduler([&ends] { ++ends; });
    // The listener sets 1002 - SERVERTIME(), which reaches 0 at the same moment as the countdown
    // itself. The end must still be told, and only once, though the wait runs about 2 seconds past
    // it.
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME,
                                {*text, [text] { text->setString(1002 - SERVERTIME()); }});
    wait(4);
    CHECK(ends == 1);
}
