/*
 * Tests the markup parser, the escape for typed text and the colour readers. runsOf writes the
 * parsed runs as one compact string, so that a table can set each input beside its expected
 * result. A further case puts random mixtures of brackets and pieces of tags through withoutMarkup
 * and expects them to stay text.
 */
#include "client/runtime/text/markup.h"

#include "base/random.h"
#include "base/text.h"
#include "client/runtime/text/color_text.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{
// A tag that sets just these values would leave no trace in runsOf, so the cases use others.
const MarkupRun plain{.color = {1, 2, 3}, .font = "plain", .size = 20};

/// Each run in angle brackets, with what is not plain about it.
std::string runsOf(std::string_view text)
{
    std::string out;
    for (const MarkupRun& run : parseMarkup(text, plain)) {
        out += "<" + run.text;
        if (run.color != plain.color)
            out += concat("|", int{run.color.r}, ",", int{run.color.g}, ",", int{run.color.b});
        if (run.size != plain.size)
            out += concat("|", static_cast<int>(run.size));
        if (run.font != plain.font)
            out += "|" + run.font;
        for (const auto& [key, value] : run.others)
            out += concat("|", key, ":", value);
        out += ">";
    }
    return out;
}
} // namespace

TEST_CASE("markup is cut into runs")
{
    struct Case {
        std::string name, text, runs;
    };
    // In "two are red" the value is not six signs long, so it is read as decimal parts: 12, and 0
    // for the two that are missing. "link=x=y" is split at each "=" and only the second part is
    // kept. In "nested" the inner tag stays text, because the words up to "[/size]" are not parsed
    // again.
    const Case cases[] = {
        {"nothing", "", "<>"},
        {"no markup", "a b", "<a b>"},
        {"spaces stay", "a [color=5c361e]5[/color] b", "<a ><5|92,54,30>< b>"},
        {"side by side", "[color=FF0000]a[/color][color=0,255,0]b[/color]", "<a|255,0,0><b|0,255,0>"},
        {"an empty run", "[color=301D07][/color]", "<|48,29,7>"},
        {"six digits are hexadecimal", "[color=001020]a[/color]", "<a|0,16,32>"},
        {"two are red", "[color=12]a[/color]", "<a|12,0,0>"},
        {"the first attribute names the tag", "[size=30 font=f link=x=y]a[/size]b", "<a|30|f|link:x><b>"},
        {"brackets that are no tag", "[VIP] a[1 [=] [/color] [", "<[VIP] a[1 [=] [/color] [>"},
        {"a bracket before a tag", "[[size=30]a[/size]]", "<[><a|30><]>"},
        {"not closed", "a[size=30]b", "<a><b|30>"},
        {"nested", "[size=30]a[color=0]b[/color][/size]", "<a[color=0]b[/color]|30>"},
        {"an attribute without a value", "[size=30 bold]a[/size]", "<a|30>"},
        {"sizes that cannot be drawn", "[size=-4]a[/size][size=x]b[/size][size=9999999]c", "<a><b><c|200>"},
    };
    for (const Case& one : cases) {
        CAPTURE(one.name);
        CHECK(runsOf(one.text) == one.runs);
    }
}

TEST_CASE("whatever a player types, it neither opens nor closes a run")
{
    // Picked in a row, these can form whole tags, as "[", "size=99" and "]" do; the last one takes
    // several bytes.
    const std::vector<std::string> bits{"[",     "]",       "/",        "=",         " ",
                                        "color", "size=99", "[/color]", "[color=0]", "长"};
    Random random(1);
    for (int i = 0; i < 300; ++i) {
        std::string name;
        for (int k = 0; k < 6; ++k)
            name += random.pick(bits);
        CAPTURE(name);
        // Unescaped, the name may well open tags, so no more is asked than one run.
        CHECK_FALSE(parseMarkup(name, plain).empty());
        const std::string safe = withoutMarkup(name);
        // The escaped name stands before a tag and inside it: the first must not open a run, the
        // second must not close "[color=9]" early, and both must read as it was typed.
        CHECK(runsOf(concat(safe, "[color=9]", safe, "[/color]!")) ==
              concat("<", name, "><", name, "|9,0,0><!>"));
    }
}

TEST_CASE("colours are read from texts")
{
    CHECK(Color16ToC3b("642f22") == Color{100, 47, 34});
    // "z" and "g" are no digits and count as 0, so "1g" is 16 * 1 + 0.
    CHECK(Color16ToC3b("FFzz1g") == Color{255, 0, 16});
    CHECK(Color16ToC3b("fff") == Color{0, 0, 0});
    // The fourth part is dropped, and 300 is held at 255.
    CHECK(Color16ToC4b("300,x,7,9") == Color{255, 0, 7});
}
