/*
 * Checks the JSON reader and writer against each other and at their limits: texts that must come
 * out as they went in, numbers at the edge of their types, input that must be refused, and keys
 * that come more than once.
 */
#include "base/value.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE("JSON is written as it was read")
{
    for (const char* text : {
             R"({"b":1,"a":[true,null,"\"\\\n\u0001ä城"],"c":{}})",
             "[0,-1,9223372036854775807,-9223372036854775808]",
             "[0.1,1.5,-1e+300,0.30000000000000004]",
         }) {
        CAPTURE(text);
        const Result<Value> read = parseJson(text);
        REQUIRE(read.ok());
        CHECK(writeJson(*read) == text);
    }
    // The cut leaves the first byte of a two-byte character, which is written as one U+FFFD.
    CHECK(writeJson(std::string("M\xC3\xBCnc").substr(0, 2)) == "\"M\uFFFD\""); // cut in two
    // The third number is 2^64 - 1. It does not fit an int64_t, and the nearest double is 2^64,
    // hence the last digit 6 below.
    const Value numbers = *parseJson("[3, 3.0, 18446744073709551615]");
    CHECK(numbers[0].kind() == Value::Kind::Int);
    CHECK(numbers[1].kind() == Value::Kind::Real);
    CHECK(writeJson(numbers) == "[3,3,18446744073709551616]");
    CHECK(numbers[2].toReal() == 18446744073709551616.0);
    CHECK(parseJson("0e38")->toReal() == 0);
    CHECK(*parseJson(R"({"a":1,"a":2,"gone":null})") == Value::map({{"a", 2}})); // the last one counts
}

TEST_CASE("broken JSON is refused")
{
    const std::string deep(100000, '[');
    struct {
        const char* name;
        std::string text;
    } cases[] = {
        {"empty", ""},
        {"cut off", R"({"a":[1,)"},
        {"two documents", "{} {}"},
        {"text after a zero byte", std::string("{}\0x", 4)},
        {"deep", deep + std::string(100000, ']')},
        {"deep and cut off", deep},
        {"invalid UTF-8", "\"\xC3(\""},
        {"invalid UTF-8 in a key", "{\"\xFF\":1}"},
        {"a number that no double holds", "1e309"},
        {"lone surrogate", R"("\udc00")"},
    };
    for (const auto& c : cases) {
        CAPTURE(c.name);
        CHECK_FALSE(parseJson(c.text).ok());
    }
    // Exactly the depth limit, which must still be accepted.
    CHECK(parseJson(std::string(128, '[') + std::string(128, ']')).ok());
}

TEST_CASE("a key that comes again with null is gone, however many do")
{
    // "b" gets a value after its null and stays; "a" does not.
    CHECK(*parseJson(R"({"a":1,"b":2,"c":3,"a":null,"b":null,"b":4})") == *parseJson(R"({"b":4,"c":3})"));

    // The first round sets 40,000 keys and the second withdraws them all, so "last" alone is left.
    std::string text = "{";
    for (const char* value : {"1", "null"})
        for (int key = 0; key < 40'000; ++key) // many minutes, if each moved the others
            text += "\"" + std::to_string(key) + "\":" + value + ",";
    CHECK(parseJson(text + R"("last":1})")->size() == 1);
}
