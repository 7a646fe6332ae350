/*
 * Plays the item commands against a test server and compares what the player owns before and
 * after. The fixture sets a stock to an exact number, the commands go through `ask` when they
 * should succeed and through `refusalOf` when they should not. The steps within a case build on
 * each other: stores fill up, cards add up and the clock moves on, so their order matters.
 */
#include "client/tables/diamond_prices.h"
#include "server/city/work.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;

namespace
{
struct Items : ServerFixture {
    int64_t count(const Value& thing)
    {
        int64_t owned = 0;
        with([&](Player& player) { owned = player.count(thing); });
        return owned;
    }
    // Pays away whatever he has and then gives the wanted number, so the result does not depend on
    // what the fixture started with. Zero is neither paid nor given.
    void own(const Value& thing, int64_t wanted)
    {
        with([&](Player& player) {
            if (const int64_t owned = player.count(thing); owned > 0)
                player.pay(thing, owned);
            if (wanted > 0)
                player.give(thing, wanted);
        });
    }
};
} // namespace

TEST_CASE_FIXTURE(Items, "coins and wood cost diamonds, and are sold only as far as the stores hold them")
{
    own("coin", 0);
    own("credits", 100'000);
    int64_t price = 0, limit = 0;
    // Read while he has no coins, so `limit` is the size of the whole store and not just what is
    // left of it.
    with([&](Player& player) {
        price = getDiamondsByNeedTime(1000, "coin");
        limit = player.roomFor("coin");
    });
    ask(ACT_BUY_COIN_CODE, R"({"coin": 1000})");
    CHECK(count("coin") == 1000);
    CHECK(count("credits") == 100'000 - price);
    ask(ACT_BUY_COIN_OR_WOOD_CODE, R"({"itemId": "coin_50"})");
    // The bundle is half of the whole store, whatever is already in it.
    CHECK(count("coin") == 1000 + limit / 2);
    // A second half no longer fits beside the first 1000 coins.
    CHECK(refusalOf(ACT_BUY_COIN_OR_WOOD_CODE, R"({"itemId": "coin_50"})") == Refused::storeFull);
    ask(ACT_BUY_COIN_OR_WOOD_CODE, R"({"itemId": "coin_max"})");
    CHECK(count("coin") == limit);
    CHECK(refusalOf(ACT_BUY_COIN_CODE, R"({"coin": 1})") == Refused::storeFull);
    CHECK(refusalOf(ACT_BUY_WOOD_CODE, R"({"wood": -5})") == Refused::outOfDate);
    // The wood is emptied as well, since a full store would be refused before the price is looked
    // at.
    own("credits", 0);
    own("wood", 0);
    CHECK(refusalOf(ACT_BUY_WOOD_CODE, R"({"wood": 5})") == Refused::lacksDiamonds);
}

TEST_CASE("work brings what his card gave when it ended, also while he was away")
{
    int64_t gained[2]; // without and with the card
    for (const int64_t hours : {0, 1}) {
        ServerFixture server;
        // With 0 hours the card ends at this very moment and counts as over; with 1 it outlasts
        // the work but not the wait of two hours.
        server.set("buff", Value::list({Value::list({62006, 1, server.game.world().time() + hours * 3600})}));
        server.with([](Player& me) {
            Building barracks = me.building(MapId("10004_0"));
            barracks.set("level", barracks.level() + 1);
            Job(me, barracks.id()).start(600);
        });
        const int64_t before = server.number("exp");
        server.wait(2 * 3600);
        gained[hours] = server.number("exp") - before;
    }
    CHECK(gained[0] > 0);
    // The card adds half. It had run out when the two hours were over, so the higher gain shows
    // that the work was reckoned at the time it ended.
    CHECK(gained[1] == gained[0] * 3 / 2);
}

TEST_CASE_FIXTURE(Items, "cards and hourglasses add their time to what still runs; only what he has is used")
{
    own(50077, 2);
    set("buff", Value::list());
    ask(ACT_USE_EXP_CARD_CODE, R"({"status_id": 50077})");
    const Value buffs = ask(ACT_USE_EXP_CARD_CODE, R"({"status_id": 50077})")["buff"];
    // The clock of the fixture stands at 1'700'000'000, and the second card starts where the first
    // one ends.
    CHECK(buffs == Value::list({Value::list({62006, 1, 1'700'000'000 + 2 * 7200})}));
    CHECK(refusalOf(ACT_USE_EXP_CARD_CODE, R"({"status_id": 50077})") == Refused::lacksItems);

    set("exp", 0);
    with([](Player& player) { CHECK(player.give("exp", 100).awards["exp"] == 150); });
    // Exactly the time of both cards, because a card is over as soon as its end is reached.
    wait(2 * 7200);
    with([](Player& player) { CHECK(player.give("exp", 100).awards["exp"] == 100); });
    CHECK(me("buff").empty());

    own(50000, 2);
    ask(RpcCode::ACT_USE_HOURGLASS, R"({"itemId": 50000})");
    // Each hourglass adds 3600 seconds, so two make 7200 and the third below makes 10800.
    CHECK(ask(RpcCode::ACT_USE_HOURGLASS, R"({"itemId": 50000})")["buildings"]["10004_0"]["speed_duration"] ==
          7200);
    CHECK(refusalOf(RpcCode::ACT_USE_HOURGLASS, R"({"itemId": 50000})") == Refused::lacksItems);
    own(50000, 1);
    set("buildings.10004_0.build_end_time", 2'000'000'000); // while it is upgraded, it trains on
    CHECK(ask(RpcCode::ACT_USE_HOURGLASS, R"({"itemId": 50000})")["buildings"]["10004_0"]["speed_duration"] ==
          10800);

    own(50068, 1);
    CHECK(refusalOf(ACT_USE_ITEMS_BAG_CODE, R"({"itemId": 50068, "itemNum": 2})") == Refused::lacksItems);
    // Refused for its type, before it is asked how many he has.
    CHECK(refusalOf(ACT_USE_ITEMS_BAG_CODE, R"({"itemId": 50017, "itemNum": 1})") == Refused::outOfDate);
}
