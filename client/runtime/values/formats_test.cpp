/*
 * Holds one table of calls and wanted results for the helpers that spell times, amounts, texts and
 * records, and compares both sides as JSON. The server clock and the store's products are set
 * before the table, because its calls run while it is being built. The language is switched only
 * after the last row, as the rows rely on the English units.
 */
#include "base/text.h"
#include "client/runtime/values/characters.h"
#include "client/runtime/values/number_format.h"
#include "client/runtime/values/records.h"
#include "client/runtime/values/source_text.h"
#include "client/runtime/values/time_format.h"
#include "engine/store/files.h"
#include "tests/process_fixture.h"

#include <ctime>

using namespace qv;

namespace
{

Value parsed(const char* text) { return *parseJson(text); }

// Spares the rows the format, and marks the number as a span, so that the server clock plays no
// part.
std::string duration(int64_t seconds, bool shortForm = false)
{
    return GlobalTimeFormat(seconds, {.shortForm = shortForm, .isDuration = true});
}

std::string reduced(const char* text, int count)
{
    const ReducedText cut = reduceText(text, count);
    // Joins the text and the flag, so that one row checks both: "城市a true".
    return concat(cut.text, " ", cut.reached);
}

// Writes each run as its type, its text and its number of characters, and then whether there was
// an emoji. "ab城市" gives two plain runs, since its characters take one byte and three.
std::string runsOf(const char* text)
{
    const CharacterRuns split = textSplitEmoji(text);
    std::string out;
    for (const CharacterRun& run : split.runs)
        out += concat(run.etype, ":", run.str, "/", run.data.size(), " ");
    return concat(out, split.hasEmoji);
}

/// 7 March 2026, 09:05 in whatever time zone the test runs.
int64_t aMorning()
{
    // Months count from 0 and years from 1900, so 2 is March and 126 is 2026. With -1 the library
    // finds out by itself whether summer time applies, which keeps the local hour at 9.
    std::tm local{.tm_min = 5, .tm_hour = 9, .tm_mday = 7, .tm_mon = 2, .tm_year = 126, .tm_isdst = -1};
    return timelocal(&local);
}

} // namespace

// Many rows stand in pairs at a limit. 59 and 60 seconds part seconds from minutes, 2591999 and
// 2592000 part days from a month of 30 days, and 31104000 is twelve such months, which makes the
// year of 360 days.
TEST_CASE_FIXTURE(ProcessFixture, "times, amounts, texts and records as screens show them")
{
    // Large enough that the row that goes back furthest, by 31104000 seconds, still gives a time
    // above 0.
    constexpr int64_t now = 100'000'000;
    SET_SERVER_TIME(now);
    // Only product 7 exists, so 8 can serve as the unknown one.
    startUp().IOS_PRODUCT_INFO = parsed(R"({"7": {"price": 0.99, "symbol": "$"}})");
    // Some rows take the ends of the range: INT64_MIN has no positive counterpart in 64 bits, so
    // its sign cannot simply be turned round, and INT64_MAX as a date has to give an empty text.
    // The countdown of 90125 seconds is 25 x 3600 + 2 x 60 + 5, hence "25:02:05".
    const struct {
        const char* name;
        // One type for both sides lets texts, numbers, booleans and whole records share the table.
        // For "aé城😀" the length is 4, while the width is 1 + 2 + 2 + 2 = 7.
        Value got, wanted;
    } cases[] = {
        {"no duration", duration(-5), ""},
        {"three units", duration(3661), "1h 1m 1s"},
        {"days push the seconds out", duration(90061), "1d 1h 1m"},
        {"days are the largest unit", duration(400 * 86400), "400d"},
        {"a unit of 0 is left out", duration(3601), "1h 1s"},
        {"short, below an hour", duration(3599, true), "59m 59s"},
        {"short, an hour", duration(3600, true), "1h"},
        {"short, days", duration(90061, true), "1d 1h"},
        {"a day ahead", GlobalTimeFormat(now + 86400), "1d"},
        {"a minute back", GlobalTimeFormat(now - 60, {.ago = true}), "1m ago"},
        {"just now", GlobalTimeFormat(now, {.ago = true}), "1s ago"},
        {"just now", GlobalAgoTimeFormat(now), "0s ago"},
        {"the last second", GlobalAgoTimeFormat(now - 59), "59s ago"},
        {"the first minute", GlobalAgoTimeFormat(now - 60), "1m ago"},
        {"the last day", GlobalAgoTimeFormat(now - 2591999), "29d ago"},
        {"the first month", GlobalAgoTimeFormat(now - 2592000), "1mo ago"},
        {"a year of 360 days", GlobalAgoTimeFormat(now - 31104000), "1y ago"},

        {"countdown, past its end", GlobalTimeMinSec(-3725), "00:00"},
        {"countdown, minutes", GlobalTimeMinSec(65), "01:05"},
        {"countdown, an hour", GlobalTimeMinSec(3600), "1:00:00"},
        {"countdown knows no days", GlobalTimeMinSec(90125), "25:02:05"},
        {"clock with days", timeFormatNumber(90061), "1d 01:01:01"},
        {"clock below 0", timeFormatNumber(-65), "-00:01:05"},
        {"the lowest number of all", timeFormatNumber(INT64_MIN), "-106751991167300d 15:30:07"},
        {"minutes", serverFormatNumber(125), "02:05"},
        {"minutes know no hours", serverFormatNumber(6005), "100:05"},
        {"padded, below 0", serverFormatNumber6(-1), ""},
        {"unpadded", serverFormatNumber7(65), "1:05"},
        {"unpadded, below 0", serverFormatNumber7(-1), ""},
        {"date", serverFormatNumber3(aMorning()), "2026/03/07 09:05"},
        {"date without year", serverFormatNumber5(aMorning()), "03/07 09:05"},
        {"date beyond the calendar", serverFormatNumber3(INT64_MAX), ""},

        {"amount from a text", shopNum("1234"), "x1,234"},
        {"amount that is none", shopNum("many"), "x0"},
        {"amount below 0", shopNum2(-123456.4), "-123,456"},
        {"the store's price", getIosProductInfo(7).value().price, "0.99"},
        {"no such product", getIosProductInfo(8).has_value(), false},

        {"characters", utfLength("aé城😀"), 4},
        {"their width", getUTFLen("aé城😀"), 7},
        {"cut", reduced("城市ab", 3), "城市a true"},
        {"cut at its end", reduced("城市a", 3), "城市a true"},
        {"too short to cut", reduced("城市a", 4), "城市a false"},
        {"cut to nothing keeps one", reduced("城市", 0), "城 true"},
        {"nothing to cut", reduced("", 0), " false"},
        {"runs of scripts", runsOf("ab城市"), "1:ab/2 1:城市/2 false"},
        {"runs of emoji", runsOf("a😀😀b"), "1:a/1 2:😀😀/2 1:b/1 true"},

        {"a text is no record", isTableAndNums("abc"), false},
        {"a part", tEqual(parsed(R"({"x": {"y": [1]}})"), parsed(R"({"x": {"y": [1, 2]}, "z": 2})")), true},
        {"more than the whole", tEqual(parsed(R"({"x": 1, "y": 2})"), parsed(R"({"x": 1})")), false},
        {"another entry deep inside", tEqual(parsed(R"({"x": [1, 2]})"), parsed(R"({"x": [1, 3]})")), false},
        {"a text has no parts", tEqual(Value::map(), "x"), false},
        {"smallest up to a gap", table::min(parsed(R"([5, "3", null, 1])")), 3},
        {"smallest of none", table::min("7"), 0},

        {"spelled out", dumpToStr(parsed(R"({"10001": {"name": "a", "at": [true]}})")),
         "{\n\t[10001] = {\n\t\t[\"name\"] = \"a\",\n\t\t[\"at\"] = {\n\t\t\t[1] = true,\n\t\t},\n\t},\n}\n"},
        {"no text leaves its quotes", dumpToStr("'\\\"\n"), "\"\\'\\\\\\\"\\n\",\n"},
        {"path of a table", absolutePath("a.b"), (theFiles().roots().home / "a/b.json").string()},
        {"bits", hex2bin('A'), "1010"},
        {"small letters have none", hex2bin('a'), ""},
    };
    for (const auto& each : cases) {
        // Shown only when a check in this round fails, and then names the row.
        CAPTURE(std::string(each.name));
        // JSON puts texts in quotes, so a number and a text with the same digits do not pass as
        // equal.
        CHECK(writeJson(each.got) == writeJson(each.wanted));
    }
    // Chinese also drops the gap between the units, which the English rows cannot show.
    setLANGUAGE("cn");
    CHECK(duration(3661) == "1小时1分钟1秒");
}
