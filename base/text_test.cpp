/*
 * Checks the text helpers against tables of input and expected output: formatting with its edge
 * cases, UTF-8 in both directions, then cutting, replacing and digit grouping.
 */
#include "base/text.h"

#include <doctest/doctest.h>

#include <limits>

using namespace qv;

TEST_CASE("formatText fills directives and never fails")
{
    // A null expected text marks the one result checked by length only. Rounding follows the
    // stored binary number: 1.005 lies just below its decimal form and prints 1.00, while -2.25 is
    // an exact tie and goes to the even digit, -2.2.
    struct {
        const char* pattern;
        std::vector<Value> arguments;
        const char* expected;
    } cases[] = {
        {"%s has %d of %d%%", {"Ann", 3, 10}, "Ann has 3 of 10%"},
        {"wait % s", {"5m"}, "wait 5m"},
        {"%.2f|%05.1f|%+d|%x", {1.005, -2.25, 4, 255}, "1.00|-02.2|+4|ff"},
        {"[%4d][%-4d][%04d]", {7, 7, -7}, "[   7][7   ][-007]"},
        {"[%3s][%.2s]", {"城", "城市人"}, "[  城][城市]"},
        {"%d %d", {"12", "none"}, "12 0"},
        {"%s and %s", {"one"}, "one and "},
        {"%d left", {}, " left"},
        {"%s", {"one", "surplus"}, "one"},
        {"%s %s", {"%d", 5}, "%d 5"}, // arguments are not scanned again
        {"%n %q 50%", {1}, "%n %q 50%"},
        {"%999999999d%.999f", {1, 1}, "%999999999d%.999f"},
        {"Open %s{a chest|* chests}, %d{one key|* keys}.", {1, 2}, "Open a chest, 2 keys."},
        {"%s{a coin|* coins}", {"1,001"}, "1,001 coins"},
        {"%s{one|two|* few|* many|* full}", {2}, "two"},
        {"%s{one|two|* few|* many|* full}", {110}, "110 few"},
        {"%s{one|two|* few|* many|* full}", {11}, "11 many"},
        {"%s{one|two|* few|* many|* full}", {200}, "200 full"},
        {"%s{x} %s{a|b", {1, 2}, "1{x} 2{a|b"}, // these are no forms
        {"%.99f", {1e300}, nullptr},            // longest print
    };
    for (const auto& c : cases) {
        CAPTURE(c.pattern);
        const std::string text = formatText(c.pattern, c.arguments);
        // 1e300 has 301 digits before the point; with the point and 99 decimals that makes 401.
        if (c.expected)
            CHECK(text == c.expected);
        else
            CHECK(text.size() == 401);
    }
}

TEST_CASE("UTF-8 is decoded, and what is broken is replaced")
{
    // One U+FFFD stands for each broken byte, not for each broken sequence: E5 9F without its
    // third byte gives two.
    struct {
        const char* name;
        std::string bytes;
        std::u32string expected;
        bool valid;
    } cases[] = {
        {"all lengths", "aä城😀", U"aä城😀", true},
        {"cut off", "a\xE5\x9F", U"a\uFFFD\uFFFD", false},
        {"overlong", "\xC0\x80", U"\uFFFD\uFFFD", false},
        {"surrogate", "\xED\xA0\x80", U"\uFFFD\uFFFD\uFFFD", false},
        {"beyond Unicode", "\xF5\x80\x80\x80", U"\uFFFD\uFFFD\uFFFD\uFFFD", false},
        {"lone continuation", "\x80z", U"\uFFFDz", false},
    };
    for (const auto& c : cases) {
        CAPTURE(c.name);
        CHECK((codePoints(c.bytes) == c.expected));
        CHECK(isUtf8(c.bytes) == c.valid);
        // Encoding gives the bytes back only for valid input, as U+FFFD itself encodes to EF BF
        // BD.
        CHECK((toUtf8(c.expected) == c.bytes) == c.valid);
    }
}

TEST_CASE("texts are cut, replaced and grouped")
{
    CHECK(split("a##b#", '#') == std::vector<std::string>{"a", "", "b", ""});
    CHECK(split("", '#') == std::vector<std::string>{""});
    // Inserted text is not searched again, or this replacement would never end.
    CHECK(replaceAll("a-a", "a", "aa") == "aa-aa");
    CHECK(replaceAll("abc", "", "x") == "abc");
    CHECK(withThousands(0) == "0");
    CHECK(withThousands(999) == "999");
    CHECK(withThousands(1234567) == "1,234,567");
    CHECK(withThousands(-123456) == "-123,456");
    // The smallest int64_t has no positive counterpart, so negating it first would overflow.
    CHECK(withThousands(std::numeric_limits<int64_t>::min()) == "-9,223,372,036,854,775,808");
}
