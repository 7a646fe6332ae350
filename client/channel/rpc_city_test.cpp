/*
 * Plays the city commands against a scripted server and checks that the player's own record agrees
 * with what that server holds. The strings given to play() order the server to refuse, delay or
 * lose an answer, to push data or to close the connection, and they also hold the waits and the
 * expectations. Most checks end with "expect mirror", which covers the record beyond the one value
 * a case names. The tests differ in what disturbs the exchange: nothing, a late record, a push
 * that overtakes an answer, or a purchase whose answer goes astray.
 */
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_city.h"

#include "client/player/game_user.h"
#include "client/rules/ground.h"
#include "client/runtime/events/game_event.h"
#include "tests/game_fixture.h"

using namespace qv;
using namespace qv::RpcCode;

namespace
{

// Enters each own building with its size on a ground made of the player's land, then asks for a
// free square of that side, with tile 20, 20 as the wish. The result holds only for the layout of
// this moment.
TileXY freePlace(int side)
{
    Ground ground(ownPlayer().getLandList());
    for (const auto& [id, tile] : ownPlayer().getBuildingsCsys()) {
        // The layout gives only the tile of a building; its width and depth must come from the
        // building itself.
        const auto building = ownPlayer().getBuildByBid(id);
        ground.put(id.text(), {tile.x, tile.y, building->getNumTileX(), building->getNumTileY()});
    }
    const Footprint place = ground.getCanBuildingTile({20, 20, side, side}).value();
    return {place.x, place.y};
}

// The tile is sought during the call, so call this directly before saveMap. A result kept across
// another purchase or move could name a tile that is taken by then.
MapChanges buying(int64_t id, int side)
{
    const auto [x, y] = freePlace(side);
    return {.buildItems = {{id, x, y}}};
}

} // namespace

// The steps form one story and their order matters. Layout 1 is copied to 2 before 2 is used, the
// wall is moved before it is sold, and the mine is upgraded before its work is finished. The
// workshop must have a queue before its count can be raised to 3, and the clock order after that
// step lets the goods be ready when they are collected.
TEST_CASE_FIXTURE(GameFixture, "each command of the city leaves the record as the server has it")
{
    const MapId mine("10003_1"), workshop("10019_0"), wall("10013_0");
    const struct {
        const char* name;
        std::function<void(Reply)> ask;
        const char* then = "";
    } steps[] = {
        {"buy", [](Reply done) { saveMap(buying(10001, 3), done); }, "expect user worker_line.0 10001_6"},
        {"move",
         [&](Reply done) {
             // Sought when the step runs, not when the table is built, because the purchase in the
             // step before has taken tiles.
             const auto [x, y] = freePlace(2);
             saveMap({.moveItems = {{wall, x, y}}}, done);
         }},
        {"copy a layout", [](Reply done) { onCopyCustomCityCode(1, 2, done); }},
        {"use it", [](Reply done) { onUseCustomCityCode(2, done); }, "expect user cur_buildings_csys 2"},
        {"save one", [](Reply done) { onSaveCustomCityCode(3, *parseJson(R"({"10013_0": [1, 2]})"), done); }},
        {"sell", [&](Reply done) { saveMap({.sellItems = {wall}}, done); },
         "expect user buildings.10013_0 0"},
        {"harvest", [&](Reply done) { rpcBuildHarvest(mine, done); }},
        {"speed up", [&](Reply done) { onRequestSpeedIncreaseHandle(mine, true, done); }},
        {"upgrade", [&](Reply done) { onBuildUpdateHandle(mine, done); },
         "expect user buildings.10003_1.level 10"},
        {"another worker", [](Reply done) { buyWorker(done); }, "expect user worker_line_num 4"},
        {"a chest", [](Reply done) { openMapBox(ownPlayer().getMapBoxList().begin()->first, done); }},
        {"an hourglass", [](Reply done) { onWorkerLineSpeed(done); }},
        {"finish", [&](Reply done) { cleanOneWorkLine(mine, done); }},
        {"craft", [&](Reply done) { onItemMakeStart(workshop, 56002, 2, done); }},
        {"craft more", [&](Reply done) { onItemMakeChangeNum(workshop, 3, done); },
         R"(server {"clock": 9000})"},
        {"collect", [&](Reply done) { onDeliveryNew(workshop, false, done); }, "expect user worker_line []"},
        {"keys", [](Reply done) { onYeeldKeyCode(done); }},
        {"fragments", [](Reply done) { onFragnentSynthesis(58012, 1, done); }},
        {"land", [](Reply done) { onRequestExtendLandHandle(10, done); },
         "expect user worker_line.0 12000_10"},
    };
    // Stocks the player before the first step: the fragments step needs its item 58012, and other
    // steps spend credits.
    play({R"(server {"set": {"items.58012": 50, "credits": 9000}})"});
    for (const auto& step : steps) {
        CAPTURE(std::string(step.name));
        bool succeeded = false;
        // `done` runs only on success, so the flag stays false both for a refusal and for an
        // answer that takes longer than the wait below.
        step.ask(withSession([&] { succeeded = true; }));
        play({"wait 0.1"});
        // Stops at the first step that fails, since the later ones build on what it should have
        // changed.
        REQUIRE(succeeded);
        if (*step.then)
            play({step.then});
        // Comes after `then`, so a server order given there, such as the new clock, is covered by
        // the comparison too.
        play({"expect mirror"});
    }
}

// In the first case a refused harvest makes the client ask for its record, in the second a closed
// connection does. Either record takes 4 to arrive, while the purchase goes out about 1 after the
// order. The record is therefore older than the purchase when it comes and must not undo it.
TEST_CASE_FIXTURE(GameFixture, "a record that comes late takes back nothing that was done since")
{
    const char* const late[] = {
        R"(server {"delay": ["ACT_GET_USER_INFO_CODE", 4], "fail": ["ACT_DELIVERY_NEW_CODE", "fcec0102"]})",
        R"(server {"delay": ["ACT_REQUEST_UPDATE_USERDATA_CODE", 4], "close": true, )"
        R"("set": {"map_box.box_list": {}}})"};
    for (const char* order : late) {
        CAPTURE(std::string(order));
        play({order, "wait 0.5"});
        rpcBuildHarvest(MapId("10003_1"), {});
        play({"wait 0.5"});
        saveMap(buying(10013, 2), {});
        rpcBuildHarvest(MapId("10003_1"), {});
        // Outlasts the delay of 4 and leaves time for whatever the client asks after it.
        play({"wait 8", "expect mirror"});
    }
}

TEST_CASE_FIXTURE(GameFixture, "neither a late answer nor a late record takes back what a push has brought")
{
    // The harvest is answered after 2, but the push with 7000 coins comes after 0.5. The answer is
    // thus the older news and must leave the coins at 7000.
    play({R"(server {"delay": ["ACT_DELIVERY_NEW_CODE", 2]})"});
    rpcBuildHarvest(MapId("10003_1"), {});
    play({"wait 0.5", R"(server {"set": {"coin": 7000}, "push": [38, {"baseData": {"coin": 7000}}]})",
          "wait 2", "expect user coin 7000"});

    // The record asked for after the close still says 0 soldiers and arrives at about 2. The push
    // at 1 has brought 40 by then, so 40 must stand at 3. The second delay order holds back the
    // next record as well, which shows that 40 does not merely come from that one; the last wait
    // lets it arrive.
    play({R"(server {"set": {"soldiers.20001": 0}})", // as the records that are asked for now will say
          R"(server {"close": true, "delay": ["ACT_REQUEST_UPDATE_USERDATA_CODE", 2]})", "wait 1",
          R"(server {"delay": ["ACT_REQUEST_UPDATE_USERDATA_CODE", 2], "set": {"soldiers.20001": 40}})",
          R"(server {"push": [38, {"baseData": {"soldiers": {"20001": 40}}}]})", "wait 2",
          "expect user soldiers.20001 40", "wait 2", "expect mirror"});
}

TEST_CASE_FIXTURE(GameFixture, "a late record is asked for again, also after a push that comes meanwhile")
{
    const char* const recordIsLate = R"(server {"delay": ["ACT_REQUEST_UPDATE_USERDATA_CODE", 2]})";
    const int64_t goals = ownPlayer().getAchievementCanRewardNum();
    // The achievement is only set on the server, without a push order like the one for the
    // soldiers below, so the client has to learn of it from a record.
    play({recordIsLate, R"(server {"close": true})", "wait 1",
          R"(server {"set": {"achievement.1": [1, 90, 1]}})", "wait 0.5"});
    REQUIRE(ownPlayer().getAchievementCanRewardNum() == goals + 1);
    play({recordIsLate, "wait 1.5", R"(server {"set": {"soldiers.20002": 40}})",
          R"(server {"push": [38, {"baseData": {"soldiers": {"20002": 40}}}]})", "wait 4",
          "expect user soldiers.20002 40"});
    // The push spoke only of soldiers; the goal learnt before must still be counted once.
    CHECK(ownPlayer().getAchievementCanRewardNum() == goals + 1);
}

TEST_CASE_FIXTURE(GameFixture, "a purchase that is refused, late or lost is paid once or not at all")
{
    int reloads = 0;
    // One listener serves all cases, so `reloads` adds up over the table: 1 after the refusal,
    // still 1 after the late answer, 2 after the lost one.
    GameEvent::addEventListener(GameEvent::EVENT_CITY_RELOADED, withSession([&] { ++reloads; }));
    // A refusal costs nothing but reloads the city. A late answer is an ordinary success. A lost
    // one needs the long wait until the client gives up on it, and the 200 wood must then have
    // been paid exactly once.
    const struct {
        const char* fate;
        const char* wait;
        int64_t price;
        int reloads;
    } cases[] = {
        {R"(server {"fail": ["ACT_SAVEMAP_CODE", "fcec0305"]})", "wait 0.5", 0, 1},
        {R"(server {"delay": ["ACT_SAVEMAP_CODE", 2]})", "wait 2.5", 200, 1},
        {R"(server {"lose": "ACT_SAVEMAP_CODE"})", "wait 36", 200, 2},
    };
    for (const auto& one : cases) {
        CAPTURE(std::string(one.fate));
        // Read anew for each case, because the purchases before it have already changed both
        // numbers.
        const int64_t wood = ownPlayer().getWood(), walls = ownPlayer().buildOnGrid(10013);
        play({one.fate});
        saveMap(buying(10013, 2), {});
        play({one.wait});
        CHECK(ownPlayer().getWood() == wood - one.price);
        // The price also tells how many walls to expect: 200 / 200 is one more, 0 / 200 is none.
        CHECK(ownPlayer().buildOnGrid(10013) == walls + one.price / 200);
        CHECK(reloads == one.reloads);
        play({"expect mirror"});
    }
}
