/*
 * Lays out texts in many scripts and compares the results with tables of expected lines, orders
 * and widths. linesOf() and seen() turn the character indexes of a layout back into text, so that
 * a case can be read beside its source. The text language is shared by all tests: UseLanguage sets
 * it for one scope and puts back "en" for whatever runs next.
 */
#include "engine/text/text_layout.h"

#include "base/text.h"
#include "engine/text/face.h"
#include "engine/text/fonts.h"

#include <doctest/doctest.h>

#include <algorithm>

using namespace qv;

namespace
{

// Must live while layOut() runs. It restores "en" and not the language before, so it cannot be
// nested.
struct UseLanguage {
    explicit UseLanguage(std::string_view language) { setTextLanguage(language); }
    ~UseLanguage() { setTextLanguage("en"); }
};

/// The lines, with a | between them.
std::string linesOf(std::string_view text, const TextLayout& layout)
{
    const std::u32string characters = codePoints(text);
    std::u32string lines;
    // Spaces at a wrap belong to the line and show before the |, while a line end belongs to none:
    // "one\n\ntwo" gives "one||two".
    for (const TextLayout::Line& line : layout.lines)
        lines += (lines.empty() ? U"" : U"|") + characters.substr(line.start, line.end - line.start);
    return toUtf8(lines);
}

/// The characters as they stand from left to right.
std::string seen(std::string_view text, const TextLayout& layout)
{
    const std::u32string characters = codePoints(text);
    std::u32string order;
    for (const TextLayout::Cluster& cluster : layout.clusters)
        order += characters[cluster.character];
    return toUtf8(order);
}

} // namespace

TEST_CASE("Lines break after the rules of each script")
{
    struct Case {
        std::string_view name, language, font, text;
        float width; // 0: free
        std::string_view lines;
        float widest;
    };
    // Chinese characters are 20 wide here. Seven would fit into 150, but then "。" would begin the
    // next line, so the seventh moves down with it and 6 * 20 = 120 remain. "就看看这里。" needs 120
    // where 100 are free and is split into two lines of 60, not into 80 and 40.
    const Case cases[] = {
        {"one word", "en", "fonts/display.ttf", "Barracks", 0, "Barracks", 76},
        {"words", "en", "fonts/system.ttf", "Holds the front line with a shield", 200,
         "Holds the front line |with a shield", 187},
        {"a word wider than the line", "en", "fonts/system.ttf", "at Donaudampfschiff", 100,
         "at |Donauda|mpfschiff", 96},
        {"own line ends", "en", "fonts/system.ttf", "one\n\ntwo", 200, "one||two", 37},
        {"no closing sign begins a line", "cn", "fonts/cjk.ttf", "他离开了这座城。然后", 150,
         "他离开了这座|城。然后", 120},
        {"numbers stay whole", "cn", "fonts/cjk.ttf", "获得金币128450个", 120, "获得金币|128450个", 90},
        {"no character stands alone at the end", "cn", "fonts/cjk.ttf",
         "欢迎回来！你离开了很久，就看看这里。", 340, "欢迎回来！你离开了很久，就看|看这里。", 280},
        {"a short text is halved", "cn", "fonts/cjk.ttf", "就看看这里。", 100, "就看看|这里。", 60},
        {"flags", "en", "fonts/system.ttf", "from 🇩🇪 to 🇫🇷", 100, "from 🇩🇪 |to 🇫🇷", 75.6f},
        {"Arabic", "ar", "fonts/system.ttf", "يمكنك ترقية القلعة الآن", 120, "يمكنك ترقية |القلعة الآن", 101},
    };
    for (const Case& c : cases) {
        CAPTURE(c.name);
        const UseLanguage language(c.language);
        const TextLayout layout = layOut(c.text, {.font = c.font, .size = 20, .width = c.width});
        CHECK(linesOf(c.text, layout) == c.lines);
        float widest = 0;
        for (const TextLayout::Line& line : layout.lines)
            widest = std::max(widest, line.width);
        CHECK(widest == doctest::Approx(c.widest).epsilon(0.02));
        // Lines are 1.25 * 20 = 25 high, empty ones too: "one\n\ntwo" takes 75.
        CHECK(layout.size.height == doctest::Approx(25 * layout.lines.size()));
    }
}

TEST_CASE("Words and numbers keep their own order within Arabic")
{
    struct Case {
        std::string_view language, text, seen;
    };
    // The expected order runs from left to right, so Arabic words look spelled backwards while
    // Latin words and numbers do not. The language decides where a text that starts with a name
    // begins: "Ahmed" stands at the right end for "ar" and at the left end for "en".
    const Case cases[] = {
        {"en", "abc 12", "abc 12"},
        {"en", "لديك 128,450 قطعة", "ةعطق 128,450 كيدل"},
        {"en", "قام Ahmed 7 بذلك", "كلذب Ahmed 7 ماق"},
        // The sentence begins with a name, yet is read from the right by those who chose Arabic.
        {"ar", "Ahmed قام بذلك", "كلذب ماق Ahmed"},
        {"en", "Ahmed قام بذلك", "Ahmed كلذب ماق"},
        // What there is stands in front of what there can be.
        {"ar", "86 / 120", "86 / 120"},
        {"ar", "لديك 1.2K / 3K قطعة", "ةعطق 1.2K / 3K كيدل"},
        {"ar", "قلعة / 5 / سور", "روس / 5 / ةعلق"},
        {"ar", "-12", "-12"},
        {"ar", "قوة +30%", "+30% ةوق"},
        // A player's name cannot turn round what stands beside it.
        {"en", "\u202eabc\u2067 12", "\u202eabc\u2067 12"},
    };
    for (const Case& c : cases) {
        CAPTURE(c.text);
        const UseLanguage language(c.language);
        CHECK(seen(c.text, layOut(c.text, {})) == c.seen);
    }
}

TEST_CASE("Arabic letters are joined, also across runs, which stand where the sentence has them")
{
    // A letter that stands alone has a glyph of its own; finding it below would mean that joining
    // stopped at the edge of a run.
    const uint32_t alone = layOut("ج", {}).glyphs.at(0).number;
    const TextRun runs[] = {{"abc ج"}, {"جج"}, {.size = 20, .thing = Size{30, 60}}, {" 12"}};
    const TextLayout layout = layOut(runs, {});
    std::string order;
    for (const TextLayout::Glyph& glyph : layout.glyphs) {
        CHECK(glyph.number != alone);
        order += std::to_string(glyph.run);
    }
    // From the left: "abc " of run 0, " 12" of run 3 with its space on the right, then both
    // letters of run 1 and the Arabic letter of run 0. The thing, run 2, has no glyph.
    CHECK(order == "0000333110"); // the number follows the thing, to its left
    REQUIRE(layout.things.size() == 1);
    CHECK(layout.things[0].place.height == 60);
    CHECK(layout.size.height == 60); // the letters at its middle
}

TEST_CASE("A text that is too long ends in a sign that there is more")
{
    struct Case {
        std::string_view text;
        int lines;
        std::string_view shown;
    };
    const Case cases[] = {
        {"Holds the front line", 1, "Holds the…"},
        {"Holds the front line with a shield and a spear", 2, "Holds the front line…"},
        {"one\ntwo", 1, "one…"},
        {"one\ntwo", 2, "one\ntwo"},
        {"他离开了这座城。然后", 1, "他离开了这…"},
    };
    for (const Case& c : cases) {
        CAPTURE(c.text);
        const TextLayout layout = layOut(c.text, {.width = 130, .maxLines = c.lines});
        CHECK(layout.lines.size() == static_cast<size_t>(c.lines));
        // The sign counts as a character: "Holds the…" ends at 10, "one…" at 4. The uncut
        // "one\ntwo" ends at 7.
        CHECK(layout.lines.back().end == codePoints(c.shown).size());
    }
}

TEST_CASE("Players have names in any script")
{
    for (const std::string_view name : {"สมชาย", "राजा", "דוד", "გიორგი", "𝕶𝖎𝖓𝖌", "★♞", "김철수", "Ωmega"}) {
        CAPTURE(name);
        // In a font, glyph 0 is the box for what it lacks. The loop keeps the temporary layout
        // alive until it ends.
        for (const TextLayout::Glyph& glyph : layOut(name, {.font = "fonts/display.ttf"}).glyphs)
            CHECK(glyph.number != 0);
    }
}

TEST_CASE("Each region has its own forms of Chinese characters, and quotes that fit them")
{
    const auto face = [](std::string_view language, size_t glyph) {
        // When this returns, the language is "en" again and the layout is gone; only the addresses
        // of faces are compared.
        const UseLanguage use(language);
        return layOut("“直”", {.font = "fonts/display.ttf"}).glyphs.at(glyph).face;
    };
    CHECK(face("cn", 1) != face("tw", 1));
    CHECK(face("cn", 0) == face("cn", 1));
}

TEST_CASE("What no font has is a box, and broken UTF-8 a replacement sign")
{
    const auto glyph = [](std::string_view text) { return layOut(text, {}).glyphs.at(0).number; };
    CHECK(glyph("\U000E8ABC") == 0);
    CHECK(glyph("\xff") == glyph("\uFFFD"));
    CHECK(glyph("\uFFFD") != 0);
    // readable() turns both control signs into U+2060, which must take no room.
    CHECK(layOut("a\x01\r", {}).size == layOut("a", {}).size);
}

TEST_CASE("Aligned lines stand within the width")
{
    const auto left = [](Align align) {
        // The first line is the shorter one, so its place must come from the width of 100 and not
        // from the longer line.
        return layOut("ab\nabab", {.width = 100, .align = align}).lines.at(0).left;
    };
    const float width = layOut("ab", {}).size.width;
    CHECK(left(Align::Left) == 0);
    CHECK(left(Align::Center) == doctest::Approx((100 - width) / 2));
    CHECK(left(Align::Right) == doctest::Approx(100 - width));
}

TEST_CASE("Signs of players become pictures, letters or a box, each in one piece")
{
    struct Case {
        std::string_view name, text;
        size_t glyphs;
        bool colored;
    };
    const Case cases[] = {
        {"face", "😀", 1, true},
        {"family", "👨‍👩‍👧", 1, true},
        {"skin tone", "👍🏽", 1, true},
        {"flag", "🇹🇼", 1, true},
        {"heart as a letter", "♥", 1, false},
        {"heart as a picture", "♥️", 1, true},
        {"digit", "7", 1, false},
        {"keycap", "7️⃣", 1, true},
        {"nobody's sign", "\U000e8abc", 1, false},
    };
    for (const Case& c : cases) {
        CAPTURE(c.name);
        const TextLayout layout = layOut(c.text, {.font = "fonts/display.ttf", .size = 20});
        size_t painted = 0;
        for (const TextLayout::Glyph& glyph : layout.glyphs) {
            const GlyphImage image = glyph.face->paint(glyph.number, {.size = 20});
            // Glyphs without an image do not count, so a sequence has to end up as one picture:
            // the family is five code points.
            painted += image.width > 0;
            CHECK(image.colored == c.colored);
            CHECK(image.height < 27);
        }
        CHECK(painted == c.glyphs);
        CHECK(layout.size.width > 5);
    }
}
