/*
 * Plays city commands against a server fixture and compares refusals, answers, pushes and stored
 * fields with worked-out numbers. Each test builds its own fixture, puts the player into a state
 * with set, which takes dotted paths, and sends commands with ask or refusalOf. Time moves through
 * wait, which returns the pushes that came meanwhile, so the order of waits and commands decides
 * the sums. Where a command cannot show a value, with reaches the Player directly.
 */
#include "client/channel/codec/socket_ids.h"
#include "client/rules/countdown.h"
#include "client/rules/prices.h"
#include "client/tables/current.h"
#include "client/tables/diamond_prices.h"
#include "server/city/layouts.h"
#include "server/city/production.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;

namespace
{

// The text must be valid JSON, since the parsed result is dereferenced at once.
Value json(std::string_view text) { return *parseJson(text); }

std::string buying(int64_t id, int x, int y)
{
    return concat(R"({"buildItems": [{"id": )", id, R"(, "tileX": )", x, R"(, "tileY": )", y, "}]}");
}

// Finds the first push with this id. Without one it returns an empty Value, so a test can check
// with isNone that nothing was sent.
Value pushOf(const std::vector<Outgoing>& pushes, int id)
{
    const auto found = std::ranges::find(pushes, id, &Outgoing::id);
    return found == pushes.end() ? Value() : found->data;
}

} // namespace

TEST_CASE("the city refuses what its rules forbid")
{
    // Each row names a command, its data, the refusal expected and, where needed, fields to change
    // first. Several sit just past a limit: 99 wood for a mine that costs 100, or a score of 99
    // where 100 is needed.
    const struct {
        const char* name;
        int command;
        std::string data;
        std::string_view refusal;
        const char* changes = "{}";
    } cases[] = {
        {"on a locked plot", ACT_SAVEMAP_CODE, buying(10003, 22, 0), Refused::noRoom},
        {"on the main city", ACT_SAVEMAP_CODE, buying(10003, 14, 14), Refused::noRoom},
        {"off the ground", ACT_SAVEMAP_CODE, buying(10003, -1, 0), Refused::noRoom},
        {"a second barracks", ACT_SAVEMAP_CODE, buying(10004, 0, 0), Refused::tooMany},
        {"another nation's", ACT_SAVEMAP_CODE, buying(10103, 0, 0), Refused::outOfDate},
        {"a main city", ACT_SAVEMAP_CODE, buying(10009, 0, 0), Refused::outOfDate},
        {"a reward that he never got", ACT_SAVEMAP_CODE, buying(10857, 0, 0), Refused::lacksItems},
        {"without wood", ACT_SAVEMAP_CODE, buying(10003, 0, 0), Refused::lacksWood, R"({"wood": 99})"},
        {"without workers", ACT_SAVEMAP_CODE, buying(10003, 0, 0), Refused::noFreeWorker,
         R"({"worker_line_num": 0})"},
        {"selling the barracks", ACT_SAVEMAP_CODE, R"({"sellItems": ["10004_0"]})", Refused::outOfDate},
        {"moving what he lacks", ACT_SAVEMAP_CODE,
         R"({"moveItems": [{"bid": "10001_0", "tileX": 0, "tileY": 0}]})", Refused::outOfDate},
        {"beyond the main city", ACT_BUILD_UPGRADE_CODE, R"({"bid": "10004_0"})", Refused::levelTooLow},
        {"beyond the player", ACT_BUILD_UPGRADE_CODE, R"({"bid": "10009_0"})", Refused::levelTooLow,
         R"({"buildings.10009_0.level": 2})"},
        {"without coins", ACT_BUILD_UPGRADE_CODE, R"({"bid": "10009_0"})", Refused::lacksCoin,
         R"({"coin": 0})"},
        {"a ruined guild hall", ACT_BUILD_UPGRADE_CODE, R"({"bid": "10030_0"})", Refused::outOfDate,
         R"({"buildings.10009_0.level": 3})"},
        {"land too early", ACT_EXPAND_NOW_CODE, R"({"landId": 1})", Refused::noMoreLand},
        {"land out of reach", ACT_EXPAND_NOW_CODE, R"({"landId": 41})", Refused::outOfDate,
         R"({"buildings.10009_0.level": 2})"},
        {"a chest that is not there", ACT_REAL_OPEN_MAP_BOX_CODE, R"({"map_id": 101})", Refused::outOfDate},
        {"an hourglass that he lacks", RpcCode::ACT_WORKER_LINE_SPEED, "{}", Refused::lacksItems},
        {"a sixth worker", ACT_BUY_WOEKER_CODE, "{}", Refused::tooMany, R"({"worker_line_num": 5})"},
        {"an empty layout", ACT_USE_CUSTOM_CITY_CODE, R"({"csysId": 2})", Refused::outOfDate},
        {"an empty layout over his own", ACT_COPY_CUSTOM_CITY_CODE, R"({"csysId1": 2, "csysId2": 1})",
         Refused::outOfDate},
        {"a layout that overlaps", ACT_SAVE_CUSTOM_CITY_CODE,
         R"({"csysId": 2, "csysInfo": {"10009_0": [0, 0], "10004_0": [5, 5]}})", Refused::noRoom},
        {"the week's chest unearned", ACT_GET_ACTIVE_BOX, "{}", Refused::outOfDate,
         R"({"need_score": 100, "taskScore": 99})"},
        {"too few keys", ACT_OPEN_DEF_KEYBOX_CODE, "{}", Refused::lacksItems},
        {"too few fragments", ACT_FRAGMENT_SYNTHESIS_CODE, R"({"itemId": 58012, "num": 1})",
         Refused::lacksItems},
    };
    ServerFixture server("new");
    const Value fresh = server.record();
    for (const auto& one : cases) {
        CAPTURE(one.name);
        // All cases share one server, so the fields of the fresh record are put back before each.
        // Otherwise the missing wood or raised level of one case would decide the refusal of a
        // later one.
        for (const auto& [field, value] : fresh.entries())
            server.set(field, value);
        // Held in a variable so that it outlives the loop over its entries.
        const Value changes = json(one.changes);
        for (const auto& [path, value] : changes.entries())
            server.set(path, value);
        CHECK(server.refusalOf(one.command, one.data) == one.refusal);
    }
}

TEST_CASE("a mine is bought, built, emptied and upgraded, and rests while it is worked on")
{
    ServerFixture server("new");
    const int64_t wood = server.number("wood"), coin = server.number("coin"), exp = server.number("exp");
    const Value bought = server.ask(ACT_SAVEMAP_CODE, buying(10003, 0, 0));
    CHECK(bought["buyItemsResult"][0]["map_id"] == Value("10003_0"));
    CHECK(bought["workerLine"] == json(R"([["build", "10003_0"]])"));
    // Only the wood has changed: the mine costs 100, and its experience waits for the end of the
    // work.
    CHECK(server.answer["baseData"] == Value::map({{"wood", wood - 100}}));
    CHECK(server.refusalOf(ACT_BUILD_UPGRADE_CODE, R"({"bid": "10003_0"})") == Refused::busy);

    // The work lasts 5 seconds, so nothing is pushed after 4. The fifth brings the experience and
    // an empty worker line.
    CHECK(server.wait(4).empty());
    const auto pushes = server.wait(1);
    CHECK(pushOf(pushes, PushId::baseValues)["baseData"]["exp"] == Value(exp + 7));
    CHECK(pushOf(pushes, PushId::deltas)["worker_line"] == Value::list());

    // Half an hour at level 1 yields 300 coins, which is 600 an hour.
    server.wait(1800);
    CHECK(server.ask(ACT_DELIVERY_NEW_CODE, R"({"bid": "10003_0"})")["awards"]["10003_0"] ==
          json(R"(["coin", 300, 0])"));
    // The first harvest restarted production with nothing left inside, so a second one at the same
    // moment finds nothing.
    CHECK(server.ask(ACT_DELIVERY_NEW_CODE, R"({"bid": "10003_0"})")["awards"].empty());
    CHECK(server.number("coin") == coin + 300);

    server.wait(600); // 100 coins at level 1, then a minute of work, then an hour at level 2
    server.ask(ACT_BUILD_UPGRADE_CODE, R"({"bid": "10003_0"})");
    server.wait(60 + 3600);
    // Fills the store until it has room for just 80 coins, so that the harvest must leave some
    // behind.
    server.with([](Player& me) { me.give("coin", me.roomFor("coin") - 80); });
    CHECK(server.ask(ACT_DELIVERY_NEW_CODE, R"({"bid": "10003_0"})")["max"] == Value("max_coin"));
    // Inside were 100 + 780 = 880 coins and 80 were taken, so 800 stay in the mine.
    CHECK(server.number("buildings.10003_0.action.harvestNum") == 100 + 780 - 80);
}

TEST_CASE("a speed-up doubles a mine for its hour, and no longer")
{
    ServerFixture server("new");
    server.ask(ACT_SAVEMAP_CODE, buying(10003, 0, 0));
    // Five seconds of building, then ten minutes at the plain rate, which makes the first 100
    // coins.
    server.wait(5 + 600);
    const int64_t diamonds = server.number("credits");
    CHECK(server.refusalOf(ACT_SPEED_INCREASE_CODE, R"({"bid": "10003_0", "isAll": 0})") == "");
    // With `isAll` 1 the mine is skipped because its speed-up still runs. No building is left to
    // speed up, so the command is refused, and the next check shows that only the first one was
    // paid for.
    CHECK(server.refusalOf(ACT_SPEED_INCREASE_CODE, R"({"bid": "10003_0", "isAll": 1})") == Refused::busy);
    CHECK(server.number("credits") == diamonds - 2);
    CHECK(pushOf(server.wait(3600 + 600), PushId::buildings).has("10003_0"));
    // 100 coins from before the speed-up, 1200 for the doubled hour and 100 for the ten minutes
    // after it.
    CHECK(server.ask(ACT_DELIVERY_NEW_CODE, R"({"bid": "10003_0"})")["awards"]["10003_0"][1] ==
          Value(100 + 1200 + 100));
}

TEST_CASE("what is left of a mine's speed-up waits for the end of its upgrade")
{
    // The upgrade ends by itself in one run and by diamonds in the other. Both must give the same
    // sum, as the speed-up resumes when the work really ends, not when it was due to.
    for (const bool isHurried : {false, true}) {
        CAPTURE(isHurried);
        ServerFixture server("new");
        server.ask(ACT_SAVEMAP_CODE, buying(10003, 0, 0));
        server.wait(5);
        server.ask(ACT_SPEED_INCREASE_CODE, R"({"bid": "10003_0", "isAll": 0})");
        // Half of the bought hour is used here at twice 600 an hour; the other 1800 seconds are
        // left.
        server.wait(1800); // 600 coins
        server.ask(ACT_BUILD_UPGRADE_CODE, R"({"bid": "10003_0"})");
        server.wait(30);
        if (isHurried)
            server.ask(ACT_CLEAN_ONE_WORK_LINE_CODE, R"({"bid": "10003_0"})");
        // Both runs get 7200 seconds after the end of the work: 1800 doubled give 780 coins, and
        // the other 5400 give 1170. The work itself adds nothing.
        server.wait(isHurried ? 7200 : 30 + 7200); // half an hour at twice 780, the rest at 780
        server.with(
            [](Player& me) { CHECK(uncollectedIn(me.building(MapId("10003_0"))) == 600 + 780 + 1170); });
    }
}

TEST_CASE("workers end when a client reckons that they do, whatever hourglasses come and go")
{
    ServerFixture server;
    server.set("level", 50);
    server.set("coin", 10'000'000);
    server.set("wood", 10'000'000);
    server.set("items.50004", 3);
    // Reckons the time left with the client's own Countdown, from the fields that a client would
    // receive. On each call it also checks that the server agrees on whether the building is still
    // worked on.
    const auto secondsLeft = [&](const char* id) {
        int64_t left = 0;
        server.with([&](Player& me) {
            Countdown countdown;
            countdown.take(me["buildings"][id]);
            left = countdown.secondsLeft(me.now(),
                                         {me["worker_speed_time"].toInt(), me["worker_speed_cd"].toInt()});
            CHECK((left > 0) == me.building(MapId(id)).isWorkedOn());
        });
        return left;
    };
    server.set("buildings.10009_0.level", 9);
    server.ask(ACT_BUILD_UPGRADE_CODE, R"({"bid": "10009_0"})");
    const int64_t whole = secondsLeft("10009_0");
    // The upgrade must be long enough to be still running at the last check, 8 hours and 200
    // seconds into it.
    REQUIRE(whole > 12 * 3600 + 200);
    server.ask(RpcCode::ACT_WORKER_LINE_SPEED);
    server.ask(RpcCode::ACT_WORKER_LINE_SPEED);
    server.ask(ACT_BUILD_UPGRADE_CODE, R"({"bid": "10022_1"})");
    REQUIRE(secondsLeft("10022_1") > 7300);
    // Too long to end in 7300 plain seconds, yet short enough for two hours at fourfold speed. It
    // therefore ends during the wait only if the hourglasses used before its start count for it
    // too.
    REQUIRE(secondsLeft("10022_1") < 4 * 7200);
    server.wait(7200 + 100);
    // The two hourglasses make 7200 seconds count four times, which is 8 hours of work. The last
    // 100 seconds count once.
    CHECK(secondsLeft("10009_0") == whole - 8 * 3600 - 100);
    server.ask(RpcCode::ACT_WORKER_LINE_SPEED);
    // A new hourglass must not bring work that has already ended back to life.
    CHECK(secondsLeft("10022_1") == 0);
    // 25 seconds at fourfold speed do 100 seconds of work, which turns the 100 above into 200.
    server.wait(25);
    const int64_t left = secondsLeft("10009_0");
    CHECK(left == whole - 8 * 3600 - 200);

    server.set("credits", 5000);
    CHECK(server.ask(ACT_CLEAN_ONE_WORK_LINE_CODE)["buildings"]["10009_0"]["level"] == Value(10));
    CHECK(secondsLeft("10009_0") == 0);
    server.ask(ACT_CLEAN_ONE_WORK_LINE_CODE, R"({"bid": "10009_0"})"); // a second tap costs nothing
    server.with([&](Player& me) {
        // No time has passed since `left` was taken, so the price must be the client's price for
        // exactly that many seconds, paid once.
        CHECK(me.count("credits") == 5000 - getDiamondsByNeedTime(double(left), "build"));
    });
}

TEST_CASE("a row of walls moves along itself and is sold for a tenth")
{
    ServerFixture server("new");
    server.ask(ACT_SAVEMAP_CODE, buying(10013, 0, 0));
    server.ask(ACT_SAVEMAP_CODE, buying(10013, 2, 0));
    // Walls have no building time, so they take no worker.
    CHECK(server.me("worker_line").empty());
    // The first wall goes to the tile where the second still stands. That passes because saveMap
    // checks the layout after all moves, not after each.
    CHECK(server.refusalOf(ACT_SAVEMAP_CODE, R"({"moveItems": [{"bid": "10013_0", "tileX": 2, "tileY": 0},
                                                               {"bid": "10013_1", "tileX": 4, "tileY": 0}]})") ==
          "");
    // Keeps a copy of both walls in slot 3, to see below what becomes of it when they are sold.
    CHECK(server.refusalOf(ACT_COPY_CUSTOM_CITY_CODE, R"({"csysId1": 1, "csysId2": 3})") == "");
    // With the store full, a refund could only be seen if it may go above the limit.
    server.with([](Player& me) { me.give("wood", me.roomFor("wood")); });
    const int64_t wood = server.number("wood");
    CHECK(
        server.ask(ACT_SAVEMAP_CODE, R"({"sellItems": ["10013_0", "10013_1"]})")["sellItemsResult"].size() ==
        2);
    // Each of the two walls brings back 20 wood.
    CHECK(server.number("wood") == wood + 40); // above the limit of his store
    // Selling also clears the wall from layouts that are not in use. The layout can therefore be
    // used afterwards without naming a building that is gone.
    CHECK(server.me("buildings_csys3.10013_0").isNone());
    CHECK(server.refusalOf(ACT_USE_CUSTOM_CITY_CODE, R"({"csysId": 3})") == "");
}

TEST_CASE("a cleared plot leaves a chest, and chests give what they showed")
{
    ServerFixture server;
    server.set("coin", 5000);
    server.set("wood", 5000);
    CHECK(server.ask(ACT_EXPAND_NOW_CODE, R"({"landId": 10})")["workerLine"] == json(R"([["land", 10]])"));
    CHECK(server.refusalOf(ACT_SAVEMAP_CODE, buying(10001, 33, 3)) != "");
    // For work on land, the bid is the number of the plot, not the id of a building.
    CHECK(server.ask(ACT_CLEAN_ONE_WORK_LINE_CODE, R"({"bid": "10"})")["removeWorkerLine"] ==
          json(R"(["land", 10])"));
    // Waiting 0 seconds fetches the pushes that are ready without moving the clock.
    const Value landChest = pushOf(server.wait(0), PushId::landBox)["building"];
    CHECK(landChest["action"]["landId"] == Value(10));

    const std::string mapChest = server.me("map_box.box_list").entries().at(0).key;
    // Read before the chest is opened, since its entry is empty afterwards.
    const Value content = server.me("map_box.box_list")[mapChest]["box_awards"];
    CHECK(server.refusalOf(ACT_REAL_OPEN_MAP_BOX_CODE, concat(R"({"map_id": )", mapChest, "}")) == "");
    // While a chest is opening, a second request for it is refused.
    CHECK(server.refusalOf(ACT_REAL_OPEN_MAP_BOX_CODE, concat(R"({"map_id": )", mapChest, "}")) ==
          Refused::busy);
    const int64_t diamonds = server.number("credits");
    const Value opened = pushOf(server.wait(300), PushId::baseValues);
    CHECK(opened["type"] == Value("map_box"));
    CHECK(opened["data"]["awards"] == content);
    // The opened chest keeps its key in the answer but with an empty map, which marks it as gone.
    CHECK(opened["baseData"]["map_box"] == Value::map({{mapChest, Value::map()}}));
    CHECK(opened["baseData"]["credits"] == Value(diamonds + content["credits"].toInt()));

    const std::string id = landChest["map_id"].toText();
    CHECK(server.refusalOf(RpcCode::ACT_OPEN_LAND_BOX_CODE, concat(R"({"bid": ")", id, "\"}")) == "");
    server.wait(60);
    // The land chest stood among the buildings and leaves them once it has opened.
    CHECK_FALSE(server.me("buildings").has(id));

    server.wait(100 * 3600);
    // However long he waits, new chests do not pile up: after 100 hours the list holds three.
    CHECK(server.me("map_box.box_list").size() == 3);
}

TEST_CASE("what a chest held that opened while he was away is told at his next login")
{
    ServerFixture server;
    const std::string chest = server.me("map_box.box_list").entries().at(0).key;
    const Value content = server.me("map_box.box_list")[chest]["box_awards"];
    const std::string resource = content.has("coin") ? "coin" : "wood";
    server.ask(ACT_REAL_OPEN_MAP_BOX_CODE, concat(R"({"map_id": )", chest, "}"));
    // Leaves room for just 7 of the coins or wood, so that the award has to be cut.
    server.with([&](Player& player) { player.give(resource, player.roomFor(resource) - 7); });
    // The clock is moved and the game caught up by hand instead of through wait, so the chest
    // opens without this client fetching the push.
    server.clock.advance(300);
    server.game.catchUp();

    // The new login brings a new key, which the following commands must use.
    server.key = server.game.logIn(server.uid);
    server.ask(ACT_GET_USER_INFO_CODE, R"({"userId": ["100001"], "type": 0})");
    const Value told = pushOf(server.wait(0), PushId::baseValues)["data"];
    CHECK(told["awards"]["credits"] == content["credits"]);
    CHECK(told["awards"][resource] == 7); // his store took no more
    CHECK(told["awardLimit"] == Value::map({{resource, 1}}));
    // The message is told once and does not come again.
    CHECK(pushOf(server.wait(1), PushId::baseValues).isNone());
}

TEST_CASE("a workshop makes its queue one by one, and gives back what is taken out of it")
{
    ServerFixture server;
    // Sends the number as the window does: the total with finished pieces when adding, the new
    // queue when taking away.
    const auto change = [&](int number) {
        return server.refusalOf(RpcCode::ACT_ITEM_MAKE_CHANGE_NUM_CODE,
                                concat(R"({"bid": "10019_0", "num": )", number, "}"));
    };
    for (const char* material : {"items.50017", "items.50018", "items.50019"})
        server.set(material, 100);
    const int64_t potions = server.number("items.56002");
    const char* start = R"({"bid": "10019_0", "item_id": 56002, "num": 3})";
    CHECK(server.refusalOf(ACT_ITEM_MAKE_START_CODE, R"({"bid": "10019_0", "item_id": 59200, "num": 1})") !=
          "");
    CHECK(server.refusalOf(ACT_ITEM_MAKE_START_CODE, start) == "");
    // The workshop already has an action, so a second start is refused. More pieces go through the
    // change command.
    CHECK(server.refusalOf(ACT_ITEM_MAKE_START_CODE, start) == Refused::busy);
    server.wait(200);
    CHECK(change(11) == Refused::tooMany);
    // Of 3 pieces, 1 is finished and 2 are queued. A total of 5 adds 5 - 2 - 1 = 2, so the queue
    // becomes 4.
    CHECK(change(5) == ""); // one finished, four to come
    // Five pieces have been paid for at 5 of this material each, which takes 25 of 100.
    CHECK(server.number("items.50017") == 75);
    server.with([](Player& me) { me.give("wood", me.roomFor("wood")); });
    const int64_t wood = server.number("wood");
    // 1 - 4 - 1 is negative, so the number is read as the new queue: 1 - 4 = -3 gives three pieces
    // back. Their 15 materials return, and their wood goes above the full store.
    CHECK(change(1) == "");
    CHECK(server.number("items.50017") == 90);
    CHECK(server.number("wood") == wood + 3 * 1500);
    // With the 200 seconds before, this is time enough for a second piece, the last in the queue.
    server.wait(160);
    const Value collected = server.ask(ACT_DELIVERY_NEW_CODE, R"({"bid": "10019_0", "isAll": 0})");
    // Once the queue is empty and everything is collected, the action is an empty map, which
    // leaves the workshop free for a new start.
    CHECK(collected["actions"]["10019_0"] == Value::map());
    CHECK(server.number("items.56002") == potions + 2);
}

TEST_CASE("keys, fragments and the week's chest are each given once")
{
    ServerFixture server;
    const int64_t keys = server.number("box_key");
    // What the first call adds is taken as the measure, so the test does not depend on how many
    // keys a round brings.
    const int64_t oneRound = server.ask(ACT_YIELD_KEY_CODE)["box_key"].toInt() - keys;
    CHECK(oneRound > 0);
    // Asked again at the same moment, the command adds no keys.
    CHECK(server.ask(ACT_YIELD_KEY_CODE)["box_key"] == Value(keys + oneRound));
    server.wait(3600); // with the hour that was left over
    CHECK(server.ask(ACT_YIELD_KEY_CODE)["box_key"] == Value(keys + 2 * oneRound));

    server.set("items.58001", 120);
    // The two pieces are drawn one by one but answered as a single entry with their sum.
    CHECK(server.ask(ACT_FRAGMENT_SYNTHESIS_CODE, R"({"itemId": 58001, "num": 2})")["awards"] ==
          json(R"({"51001": 2})"));
    CHECK(server.number("items.58001") == 20);

    // The score has to reach the needed one; equal is enough, while 99 of 100 is refused in the
    // table above.
    for (const char* field : {"need_score", "taskScore"})
        server.set(field, 100);
    server.set("awards", json(R"({"credits": 7})"));
    CHECK(server.ask(ACT_GET_ACTIVE_BOX)["awards"] == json(R"({"credits": 7})"));
    // The chest was marked as taken by the first request, so it cannot be had twice.
    CHECK(server.refusalOf(ACT_GET_ACTIVE_BOX) != "");
}
