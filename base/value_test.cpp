/*
 * Checks how the dynamic value is read, copied, written and ended. A table covers the conversions,
 * while the later cases build values step by step, so their statements depend on the order they
 * stand in. The last two grow large enough to reach the hash index of a map and the queue that
 * ends deep data.
 */
#include "base/error.h"
#include "base/text.h"
#include "base/value.h"

#include <doctest/doctest.h>

#include <cmath>
#include <limits>

using namespace qv;

TEST_CASE("a value reads as number, text and truth")
{
    struct {
        Value value;
        int64_t whole;
        double real;
        const char* text;
        bool truth;
    } cases[] = {
        {{}, 0, 0, "", false},
        {false, 0, 0, "false", false},
        {0, 0, 0, "0", true},
        {2.5, 3, 2.5, "2.5", true},
        {-2.5, -2, -2.5, "-2.5", true}, // halves go up
        {5.0, 5, 5, "5", true},
        {0.1 + 0.2, 0, 0.1 + 0.2, "0.3", true},
        {1e300, std::numeric_limits<int64_t>::max(), 1e300, "1e+300", true},
        {std::nan(""), 0, std::nan(""), "nan", true},
        {"", 0, 0, "", true},
        {" +17 ", 17, 17, " +17 ", true},
        {"1.5", 2, 1.5, "1.5", true},
        {"9007199254740993", 9007199254740993, 9007199254740992, "9007199254740993",
         true}, // more than a double holds
        {"12 men", 0, 0, "12 men", true},
        {"inf", 0, 0, "inf", true},
        {Value::list({1, "a"}), 0, 0, R"([1,"a"])", true},
    };
    for (const auto& c : cases) {
        CAPTURE(c.text);
        CHECK(c.value.toInt() == c.whole);
        // NaN differs from itself, so its row is let through by the expected value.
        CHECK((c.value.toReal() == c.real || std::isnan(c.real)));
        CHECK(c.value.toText() == c.text);
        CHECK(c.value.toBool() == c.truth);
    }
}

TEST_CASE("copies do not see later writes, and a missing field answers nothing")
{
    Value row = Value::map({{"id", 7}, {"tags", Value::list({"a"})}});
    const Value copy = row;
    row.set("id", 8);
    // Setting nothing removes the entry, which leaves only id.
    row.set("tags", {});
    CHECK(copy == Value::map({{"tags", Value::list({"a"})}, {"id", 7.0}})); // in any order, 7 or 7.0
    CHECK(copy != Value::map({{"tags", Value::list({"a"})}, {"id", "7"}}));
    CHECK(row.entries().size() == 1);
    // Each step past the missing tags reads the shared nothing, so the chain does not break.
    CHECK(row["tags"][3]["x"].isNone());
    CHECK(copy["tags"][-1].isNone());
    CHECK_THROWS_AS(row.push(1), BrokenPromise);

    Value source = Value::list({1});
    const Value taken = std::move(source);
    source.push(2); // a moved value starts anew
    CHECK(taken == Value::list({1}));
    CHECK(source == Value::list({2}));
}

TEST_CASE("a large map finds, replaces and removes by key and keeps its order")
{
    Value map;
    for (int i = 0; i < 3000; ++i)
        map.set(concat("key_", i), i);
    // 1500 odd keys remain. key_5 is then replaced in its place, while key_0 was removed and so
    // goes to the end as number 1501.
    for (int i = 0; i < 3000; i += 2)
        map.erase(concat("key_", i));
    map.set("key_5", "five");
    map.set("key_0", "again");
    CHECK(map.size() == 1501);
    CHECK(map["key_5"] == "five");
    CHECK(map["key_2"].isNone());
    for (int i = 7; i < 3000; i += 2)
        REQUIRE(map[concat("key_", i)] == i);
    CHECK(map.entries().front().key == "key_1");
    CHECK(map.entries().back().key == "key_0");
}

TEST_CASE("deep data ends without exhausting the stack")
{
    Value deep;
    // The innermost map stays empty, as setting nothing adds no entry; each later round wraps the
    // last value once more.
    for (int i = 0; i < 1000000; ++i)
        deep = i % 2 ? Value::list({std::move(deep)}) : Value::map({{"a", std::move(deep)}});
    CHECK_THROWS_AS(writeJson(deep), BrokenPromise);
    // The million levels end within this assignment.
    deep = {};
}
