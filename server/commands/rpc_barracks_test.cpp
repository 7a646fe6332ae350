/*
 * Follows the wood of one queue while the price changes under it. Each command sends the whole
 * queue, so a smaller number means that soldiers leave.
 */
#include "base/text.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;

TEST_CASE_FIXTURE(ServerFixture, "who leaves a queue brings back what was paid for him")
{
    const auto queue = [this](int footmen) {
        ask(ACT_CREATE_SOLDIER_CODE, concat(R"({"bid": "10004_0", "soldierList": [)",
                                            footmen > 0 ? concat("[20001,", footmen, "]") : "", "]}"));
        return number("wood");
    };
    set("wood", 100'000);
    set("soldiers", Value::map()); // room for new ones
    const int64_t price = 100'000 - queue(1);
    REQUIRE(price > 1);
    set("activity_special_soldier.20001", 4'000'000'000);
    // The second soldier costs half, rounded up: 75 would give 38.
    const int64_t half = 100'000 - price - queue(2);
    CHECK(half == (price + 1) / 2);
    set("activity_special_soldier", Value::map()); // the offer ends
    // The newest leaves and returns his half price, so just the first one's full price is still
    // out.
    CHECK(queue(1) == 100'000 - price);
    CHECK(queue(0) == 100'000);

    queue(1);
    with([](Player& player) { player.give("wood", player.roomFor("wood")); });
    const int64_t full = number("wood");
    // The wood comes back in full, though the store has no room left.
    CHECK(queue(0) == full + price);
}
