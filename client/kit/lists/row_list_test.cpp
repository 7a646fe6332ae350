/*
 * Plays the guests window through scripted taps, drags and keys, and reads the result from the
 * nodes that can be found on the screen. The tests cover removal of rows, rows that are used again
 * after scrolling, and the order in which stacked dialogs close. Positions and texts are read
 * before a step, so that they can be compared after it.
 */
#include "base/text.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"
#include "tests/game_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(GameFixture, "rows that go leave no gap, and the last one leaves the words for none")
{
    play({"open guests"});
    const Value rows = ask("find ttf_gift")["found"];
    REQUIRE(rows.size() == 3);
    CHECK(count("ttf_empty") == 0);

    play({"tap btn_sure#2", "wait 0.5"});
    const Value left = ask("find ttf_gift")["found"];
    REQUIRE(left.size() == 2);
    CHECK(left[0]["text"] == "3,000");
    CHECK(left[0]["y"] == rows[1]["y"]);

    // The window must stay open with its words when the last row goes.
    play({"tap btn_sure", "wait 0.5", "tap btn_sure", "until \"Nobody is waiting at the gate.\" 1"});
    CHECK(count("GuestsView") == 1);
}

TEST_CASE_FIXTURE(GameFixture,
                  "a drag from a row's button scrolls, and a row used again acts for what it shows")
{
    play({"open guests_many", "drag 900 200 900 560 0.2", "wait 3"});
    CHECK(count("\"1,000\"") == 0);
    CHECK(count("ttf_gift") < 8);

    // The limit of 420 leaves out a row that is cut off at the upper edge; of the rest the
    // greatest y wins, as y grows upward.
    const auto topmost = [&] { // of those that are wholly in sight
        Value top;
        for (const Value found = ask("find ttf_gift")["found"]; const Value& gift : found.items())
            if (gift["y"].toInt() < 420 && gift["y"].toInt() > top["y"].toInt())
                top = gift;
        return top;
    };
    const Value gift = topmost();
    // The row has been filled more than once by now. If its button still acted for an earlier
    // element, the gift read here would remain.
    play({concat("tap 900 ", gift["y"].toInt() + 28), "wait 0.5"});
    CHECK(count(concat("\"", gift["text"], "\"")) == 0);
}

TEST_CASE_FIXTURE(GameFixture,
                  "a dialog closes by its button, beside it and by the back key, the front one first")
{
    for (const char* way : {"tap btn_close", "tap 20 20", "key back"}) {
        CAPTURE(way);
        play({"open guests", "tap 640 120"});
        AlertYesNo::create({.msg = "?"});
        play({"wait 0.5", way, "gone AlertYesNo 0"});
        CHECK(count("GuestsView") == 1);
        play({"wait 0.5", way, "gone GuestsView 0"});
        // Each dialog has to take itself off the scene's list when it goes, whichever way closed
        // it.
        CHECK_FALSE(runningView()->isHaveSamallPopList());
    }
}
