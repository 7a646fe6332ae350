/*
 * Runs the game with its gallery and goes through the pages by tapping "btn_next", as a player
 * would. One set of tests looks for texts that cannot be read, in four languages and three widths
 * of screen; the other looks for Latin words that stay after a change of language.
 */
#include "app/driver/driver.h"
#include "app/driver/screen_search.h"
#include "app/gallery/pages.h"
#include "app/game_run.h"
#include "base/text.h"

#include <doctest/doctest.h>
#include <regex>

using namespace qv;

namespace
{
void readAllPages(const std::string& language)
{
    // The height stays the same while the shape goes from 4:3 through 16:9 to 21:9.
    for (const Size frame : {Size{960, 720}, Size{1280, 720}, Size{1680, 720}}) {
        GameRun run({.drive = true, .gallery = true, .frame = frame, .language = language});
        Driver driver(run);
        for (const GalleryPage& page : galleryPages()) {
            CAPTURE(frame.width);
            CAPTURE(page.name);
            run.wait(0.2);
            CHECK(ScreenSearch().unreadable() == "");
            // The loop only names the page, while this tap turns it; should a tap fail, the two
            // would be out of step.
            CHECK(driver.order("tap btn_next")["ok"] == true);
        }
    }
}

/// Texts with words in Latin letters, other than names from code and what players have typed.
std::string latinWords()
{
    // A word is a Latin letter with two small ones behind it: "Level" counts, "HP" and "x10" do
    // not. The exemption may match anywhere in the path, so it also covers what lies below such a
    // node.
    static const std::regex word("[A-Za-z][a-z]{2}"), exempt("code_name|typed");
    const ScreenSearch screen;
    std::string found;
    for (const SeenNode& seen : screen.seen()) {
        const std::string path = pathOf(*seen.node), text = seen.node->shownText();
        if (std::regex_search(text, word) && !std::regex_search(path, exempt))
            found += concat(text, " (", path, ")\n");
    }
    return found;
}
} // namespace

TEST_CASE("every page of the gallery opens without errors and can be read: en") { readAllPages("en"); }
TEST_CASE("every page of the gallery opens without errors and can be read: cn") { readAllPages("cn"); }
TEST_CASE("every page of the gallery opens without errors and can be read: tw") { readAllPages("tw"); }
TEST_CASE("every page of the gallery opens without errors and can be read: ar") { readAllPages("ar"); }

TEST_CASE("when the language changes, no English stays on any page")
{
    GameRun run({.drive = true, .gallery = true, .language = "en"});
    Driver driver(run);
    for (const GalleryPage& page : galleryPages()) {
        CAPTURE(page.name);
        run.wait(0.2);
        // Shows that the search does find words on this page; without it, the empty results below
        // would prove little.
        CHECK(latinWords() != "");
        for (const char* button : {"tap btn_cn", "tap btn_ar"}) {
            REQUIRE(driver.order(button)["ok"] == true);
            run.wait(0.2);
            CHECK(latinWords() == "");
        }
        // Back to English before turning, since the next page must begin with Latin words.
        driver.order("tap btn_en");
        driver.order("tap btn_next");
    }
}
