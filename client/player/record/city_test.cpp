/*
 * Checks the figures a player's record derives from its data and the server clock. The cases start
 * from the fixture's sample player, change him through setCity, update or single setters, and read
 * the results back through me(). Where time matters, SET_SERVER_TIME moves the clock, mostly
 * counted from sampleTime, and the same record must then give other answers without any new
 * message.
 */
#include "client/tables/config_items.h"
#include "client/tables/diamond_prices.h"
#include "client/tables/item_ids.h"
#include "tests/player_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(PlayerFixture, "storages and output are those of the buildings as they are now")
{
    // A busy building carries the level it is working towards and counts with the one below. So
    // 10018_1, on its way to level 1, adds nothing yet, and 10018_2 adds the 6,000 of level 1.
    setCity({idle("10009_0", 1), idle("10018_0", 2), busy("10018_1", 1), busy("10018_2", 2)});
    CHECK(me().getWoodLimit() == 10'000 + 11'000 + 6'000);
    // Both works have ended by now: 10018_1 brings 6,000 and 10018_2 now 11,000, which lifts the
    // limit from 27,000 to 38,000.
    SET_SERVER_TIME(sampleTime + 600);
    CHECK(me().getWoodLimit() == 10'000 + 11'000 + 6'000 + 11'000);
    CHECK(me().getGoldLimitProp() == 1);

    load();
    // The clock would otherwise still stand 600 seconds later, and the output below depends on
    // which works are running.
    SET_SERVER_TIME(sampleTime);
    const auto hourly = [](int level) { return BuildItemModel(10003, level).getGoldProAddition(); };
    CHECK(me().getGoldTotalProAddition() == 2 * hourly(5) + hourly(2)); // one sped up, one being upgraded
    me().needAddBuild = true;
    // One sum checks three figures at once: while needAddBuild is set, the buildings count for
    // nothing, though they are still in the record.
    CHECK(me().getGoldTotalProAddition() + me().getGoldLimit() + me().get_maxHp() == 0);
    CHECK(GameUser().getGoldLimitProp() == 0);
}

TEST_CASE_FIXTURE(PlayerFixture, "the bar of experience, also at the highest level")
{
    CHECK(GameUser::getExpStr(130, 1).gained == 130);
    // The experience passed in is the total, not that of the level: 1,500 at level 3 shows 100, so
    // the levels before took 1,400.
    CHECK(GameUser::getExpStr(1500, 3).gained == 100);
    CHECK(GameUser::getExpStr(1500, 3).needed == 1200);
    // Level 50 has no next one to fill the bar for, so it goes on showing the need of level 49.
    CHECK(GameUser::getExpStr(0, 50).needed == GameUser::getExpStr(0, 49).needed);
    me().setLevel(50);
    const int64_t most = me().getFriendMaxNum();
    // A level beyond the highest is treated like the highest, not as a missing entry that would
    // give 0.
    me().setLevel(77);
    CHECK(me().getFriendMaxNum() == most);
    CHECK(GameUser().getFriendMaxNum() == 0);
}

TEST_CASE_FIXTURE(PlayerFixture, "why there cannot be one more of a building")
{
    using Reason = GameUser::Reason;
    const Value city = idle("10009_0", 3), one = idle("10018_0", 1), two = idle("10018_1", 1);
    // In a row, `coin` is what the player holds and `need` the level he must reach, 0 when a level
    // is not the obstacle. The prices are those of the tables: 100 coins are enough for 10018 and
    // 99 are not. Missing coins alone do not stop a building from being suggested.
    const struct {
        const char* name;
        Value::Items buildings;
        int64_t wanted, coin;
        std::optional<Reason> reason;
        int64_t need;
        bool isSuggested;
    } cases[] = {
        {"room and coins", {city, one}, 10018, 100, {}, 0, true},
        {"coins to save up", {city, one}, 10018, 99, Reason::needMoney, 0, true},
        {"two until level 6", {city, one, two}, 10018, 100, Reason::needLevel, 6, false},
        {"only ever one", {idle("10009_0", 12), idle("10012_0", 1)}, 10012, 0, Reason::buildLimit, 0, false},
        {"diamonds come first", {idle("10009_0", 12)}, 10818, 0, Reason::needGold, 0, false},
    };
    // The last row needs a player without diamonds. He has no coins in that row either, which
    // shows that the diamonds are reported.
    me().setCredits(0);
    for (const auto& each : cases) {
        CAPTURE(std::string(each.name));
        setCity(each.buildings);
        me().updateCoin(each.coin);
        const auto obstacle = me().canBuildReason(each.wanted);
        CHECK((obstacle ? std::optional(obstacle->reason) : std::nullopt) == each.reason);
        CHECK((obstacle ? obstacle->need : 0) == each.need);
        CHECK(me().isSuggestBuild(each.wanted) == each.isSuggested);
    }
}

TEST_CASE_FIXTURE(PlayerFixture, "finding buildings, and how far they may grow")
{
    CHECK(me().getBuildByType("collect").front()->getBid() == 10003);
    CHECK(me().getBuildByIDSameLv(10003, 5).empty()); // sped up
    CHECK(me().getBuildByIDSameLv(10003, 2).empty()); // being upgraded
    CHECK(me().getBuildByIDSameLv(10005, 1).size() == 2);
    CHECK(me().getBuildLevelLimit(*me().getBuildByBid(MapId("10004_0"))) == 6);
    CHECK(me().getBuildLevelLimit(*me().getBuildByBid(MapId("10001_0"))) == 0);

    // 10004_0 is still being built to level 1 and so does not count as a building of its type.
    // 10021_0 is being raised to 3 and heals like level 2, as 10021_1 does, hence twice the figure
    // of level 2.
    setCity(
        {busy("10004_0", 1), busy("10021_0", 3), idle("10021_1", 2), idle("10027_0", 1), idle("10026_0", 2)});
    CHECK(!me().isHaveBuildByType("soldier"));
    CHECK(me().getDefBuilds().front()->getBid() == 10026);
    CHECK(me().getisNotHaveCureBuildCanUse());
    CHECK(me().getCureBuildSoldierLimit() == 2 * BuildItemModel(10021, 2).getBuildCureSoldier());
}

TEST_CASE_FIXTURE(PlayerFixture,
                  "of several towers of a kind the highest sends its soldiers, of equals the first")
{
    setCity({idle("10022_0", 2), idle("10022_1", 5), idle("10022_2", 5), busy("10023_0", 1)});
    // REQUIRE ends the case here if the list is wrong, since front() of an empty list is
    // undefined. The fourth tower is missing because its first level is not finished.
    REQUIRE(me().getFightDefBuilds().size() == 3);
    CHECK(me().getFightDefBuilds().front()->mapId() == MapId("10022_1"));
}

TEST_CASE_FIXTURE(PlayerFixture, "workers and plots are free as soon as their time is up")
{
    const auto price = [](double seconds) { return getDiamondsByNeedTime(seconds, "build"); };
    CHECK(!me().getFreeConstructionWorker().isAnyFree);
    // The price is that of the shortest wait: the first worker comes free in 50 seconds.
    CHECK(me().getCleanOneWorkerCost() == price(50));
    CHECK(me().getLandList() == std::vector<int64_t>{1, 2});

    SET_SERVER_TIME(sampleTime + 50);
    CHECK(me().getFreeConstructionWorker().free == 1);
    CHECK(me().getFreeConstructionWorker(true).busy == 2);
    // This work ends 120 seconds after sampleTime, so 70 are left at 50.
    CHECK(me().getWorkerTime(MapId("10003_1")) == 70);
    CHECK(me().getCleanOneWorkerCost(MapId("12000_3")) == 0);
    CHECK(me().getLandList().size() == 3);

    SET_SERVER_TIME(sampleTime + 120);
    CHECK(me().getCleanOneWorkerCost() == 0);
}

TEST_CASE_FIXTURE(PlayerFixture, "layouts are copied, and know who lacks a place")
{
    const MapId barracks("10004_0");
    CHECK(me().getBuildingsNotCreated().empty()); // hall, cages and chest need none
    CHECK(me().getBuildingsNotCreated(2).size() == 12);
    me().changeCityCsys(1, 3);
    // A place of nullopt takes the building off the layout. This comes after the copying, so a
    // change that reached layout 1 as well would show in the check of the barracks' place below.
    me().setBuildingsCsysByBid(barracks, std::nullopt, 3);
    // There is no layout 4: the call must leave no trace instead of creating one.
    me().setBuildingsCsysByBid(barracks, TileXY{1, 1}, 4);
    CHECK(me().getBuildingsNotCreated(3) == std::vector{barracks});
    CHECK(me().getBuildingsCsysByBid(barracks) == TileXY{16, 12});
    CHECK(me().getBuildingsCsys(4).empty());
}

TEST_CASE_FIXTURE(PlayerFixture, "a chest that comes where one has gone is a new one")
{
    const MapId chest("12001_101");
    listen({GameEvent::EVENT_QV_CITY_MAP_BOX_LIST_LOST_CODE});
    // The message names no awards, so the 500 coins known before must survive it. The countdown is
    // start plus 30 seconds, seen from the start itself.
    me().setMapBox(json(R"({"101": {"start_time": 1700000000, "box_cd": 30}})"));
    CHECK(me().getBuildByBid(chest)->box_awards["coin"] == 500);
    CHECK(me().getWorkerTime(chest) == 30);
    // An empty list in place of the chest's fields means that it is gone.
    me().setMapBox(json(R"({"box_list": {"101": []}})"));
    CHECK(lastFields["treasureId"] == "101");
    // Nothing of the old chest may shine through: this one has no start time, so its countdown is
    // 0 and not what was left of the 30 seconds.
    me().setMapBox(json(R"({"box_list": {"101": {"box_awards": {"wood": 9}}}})"));
    CHECK(me().getBuildByBid(chest)->box_awards["wood"] == 9);
    CHECK(me().getWorkerTime(chest) == 0);
    me().lostMapBox("10001_0");
    CHECK(lastFields["bid"] == "10001_0");
}

TEST_CASE_FIXTURE(PlayerFixture, "the defence brings keys every two hours, up to its limit")
{
    // Two hours are 7,200 seconds. Keys come in lots of 9: at 4,399 there are still 10, a second
    // later 19. A clock far behind takes none away below 1, and at 99,000 the lots would add up to
    // 136 but stop at 36.
    const std::tuple<int64_t, int64_t, bool> cases[] = {
        {-20'000, 1, false}, {0, 10, false}, {4'399, 10, false}, {4'400, 19, false}, {99'000, 36, true}};
    for (const auto& [later, keys, isMax] : cases) {
        SET_SERVER_TIME(sampleTime + later);
        CHECK(me().getBoxKeyAvailable() == keys);
        CHECK(me().isBoxKeyMax() == isMax);
    }
    CHECK(!me().box_key.old);
    me().setBoxKey(55);
    // The difference is counted from the number held before the call: 55 after 40 gives 15.
    CHECK(me().getBoxKeyDifference() == 15);
    CHECK(me().getSlaveBox()["box_key"] == 55);
}

TEST_CASE_FIXTURE(PlayerFixture, "badges of shop and pack")
{
    // A number of chests goes before the free gift, so isFree stays off while there are 2 to show.
    me().setShopSign(json(R"({"boxes": 2, "dailyGift": "free"})"));
    CHECK((me().getShopSignApply().num == 2 && !me().getShopSignApply().isFree));
    me().setShopSign(json(R"({"boxes": false, "gift": "new"})"));
    me().setGoldBoxKey(0); // too few for a chest
    CHECK(me().getShopSignApply().isNew);
    // Keys for exactly three chests count as 3, even though the server has just sent `false` for
    // the boxes.
    me().setGoldBoxKey(3 * ConfigHelp::getItemConfigNeedKeyNum(BoxOfGoldId));
    CHECK(me().getShopSignApply().num == 3);
    me().setShopSignApply({}); // he has opened the shop
    me().setGoldBoxKey(0);
    CHECK((me().getShopSignApply().num == 0 && me().getShopSignApply().isNew));

    me().update(json(R"({"new_item_sign": {"50017": 3, "50018": 4, "51001": 1}})"));
    CHECK(me().getNewPackSignNumByType("material") == 1); // he has no 50018
    me().setItemsOld(50017);
    CHECK(me().getIsItemsNew(50017) == 0);
    CHECK(me().getItemBySortType("emblem").contains(51001));
    CHECK(me().getItemBySortType("prewar").size() == 1);
}

TEST_CASE_FIXTURE(PlayerFixture, "offers and VIP cards end by the clock")
{
    // Three offers stay: -1 and a missing end time mean no end, and the third has one second left.
    // The one that ends at this very second is over, and the null is skipped.
    me().setPlayerGiftCart(
        json(R"([{"end_time": -1}, null, {"end_time": 1700000000}, {"end_time": 1700000001}, {}])"));
    CHECK(me().getGiftBagTotalNum() == 3);
    setCity({idle("10009_0", 9)});
    CHECK(me().getFirstRecharge().isNone());

    CHECK(me().getVipData()["cd"] == 200'000);
    CHECK(!me().isVipDisappearWithTime(600));
    // This is 1,700,000,000 plus the 200,000 seconds of `cd`: in the second of its end the card no
    // longer counts as open.
    SET_SERVER_TIME(1'700'200'000);
    CHECK(!me().isOpenVip());
    CHECK(me().isVipDisappearWithTime(600));
    CHECK(!me().isVip1DisappearWithTime(600)); // he never had it
}
