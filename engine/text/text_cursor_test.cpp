/*
 * Checks cursor places against real layouts, at wraps, on an empty line and in text that runs from
 * right to left.
 */
#include "engine/text/text_cursor.h"

#include "engine/text/text_layout.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE("A cursor stands where the next letter comes, and a point finds it again")
{
    struct Case {
        std::string_view name, text;
        CursorPlace cursor;
        size_t line;
        float x;
    };
    const TextFormat format{.font = "fonts/cjk.ttf", .size = 20, .width = 100};
    const Case cases[] = {
        {"start", "一二三四五六七", {0}, 0, 0},
        {"within", "一二三四五六七", {2}, 0, 40},
        {"end of a line that wraps", "一二三四五六七", {5, true}, 0, 100},
        {"start of the next one", "一二三四五六七", {5}, 1, 0},
        {"end", "一二三四五六七", {7, true}, 1, 40},
        {"empty line", "一\n\n二", {2, true}, 1, 0},
        {"start of Arabic", "مرحبا", {0}, 0, 100},
    };
    for (const Case& c : cases) {
        CAPTURE(c.name);
        const TextLayout layout = layOut(c.text, format);
        CHECK(lineOf(layout, c.cursor) == c.line);
        const Rect box = boxOf(layout, c.cursor);
        CHECK(box.x == doctest::Approx(c.x));
        // The way back: the middle of the cursor's box must lead to the same index and line, also
        // where two lines share an index.
        const CursorPlace found = cursorNear(layout, box.center(), [](size_t) { return true; });
        CHECK(found.index == c.cursor.index);
        CHECK(lineOf(layout, found) == c.line);
    }
}

TEST_CASE("What is selected across a change of direction fills two boxes")
{
    const std::string_view text = "abc مرحبا";
    const TextLayout layout = layOut(text, {.size = 20});
    REQUIRE(boxesOf(layout, 0, 9).size() == 1);
    CHECK(boxesOf(layout, 0, 9)[0].width == doctest::Approx(layout.size.width));
    // Characters 1 to 3 are "bc" and the space; 4 and 5 are the first Arabic letters, which stand
    // at the far right. The unselected letters lie between the two boxes.
    const std::vector<Rect> parts = boxesOf(layout, 1, 6);
    REQUIRE(parts.size() == 2);
    CHECK(parts[1].right() == doctest::Approx(layout.size.width));
}
