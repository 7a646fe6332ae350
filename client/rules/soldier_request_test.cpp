/*
 * Tests how gifts are judged and how a list of needs is filtered, using the rows of the shipped
 * tables. The expected results rest on the populations in those rows, so a change there can break
 * a case while the rules still hold.
 */
#include "client/rules/soldier_request.h"
#include "tests/tables_fixture.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{

using enum SoldierRequest::Gift;

// The parsed text is used without a check, so `needs` has to be valid JSON.
SoldierRequest request(int64_t wanted, int64_t donated, std::string_view needs)
{
    return {wanted, donated, SoldierRequest::readNeeds(*parseJson(needs))};
}

} // namespace

TEST_CASE_FIXTURE(ShippedTables, "soldiers are welcome as far as the room for others allows")
{
    constexpr int64_t small = 20001, other = 20002, large = 20003; // of 2, 2 and 4 people
    // The reserve of four small ones is 8 people. With 8 open nothing is free for others, with 12
    // open 4 are, just enough for a large one, and with 10 open only 2.
    const struct {
        const char* name;
        SoldierRequest request;
        int64_t soldier, level;
        SoldierRequest::Gift gift;
    } cases[] = {
        {"any soldier", request(20, 8, "{}"), large, 1, welcome},
        {"any, but too large", request(20, 18, "{}"), large, 1, tooLarge},
        {"a wanted one", request(20, 12, R"({"20001": [4, 3]})"), small, 3, welcome},
        {"a wanted one of too low a level", request(20, 12, R"({"20001": [4, 3]})"), small, 2, notWanted},
        {"one of whom enough came", request(20, 8, R"({"20001": [0, 1]})"), small, 1, notWanted},
        {"another one, while all room is kept", request(20, 12, R"({"20001": [4, 1]})"), other, 9, notWanted},
        {"another one in the free part", request(20, 8, R"({"20001": [4, 1]})"), large, 1, welcome},
        {"another one too large for it", request(20, 10, R"({"20001": [4, 1]})"), large, 1, notWanted},
        {"no soldier", request(20, 0, "{}"), 10009, 1, notWanted},
    };
    for (const auto& each : cases) {
        INFO(each.name);
        CHECK(each.request.judge(each.soldier, each.level) == each.gift);
    }
}

TEST_CASE_FIXTURE(ShippedTables, "a request that another client has made up keeps only what makes sense")
{
    const auto needs = SoldierRequest::readNeeds(*parseJson(
        R"({"20001": [3, 2], "20002": [-1, 1], "20003": [1000, 1], "20004": [1, 99], "10009": [1, 1], "x": 5,
            "20101": [2]})"));
    CHECK(writeJson(SoldierRequest::written(needs)) == R"({"20001":[3,2],"20101":[2,1]})");
    // Three of 20001 make 6 people, and two of 20101 the other 4.
    CHECK(SoldierRequest::populationOf(needs) == 10);
}
