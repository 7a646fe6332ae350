/*
 * Drives the city models with a server clock that is set by hand and checks what they answer at
 * chosen seconds. Buildings are made from rows in the server's JSON form, then asked for level,
 * state, time left, place and looks. The fixture loads an own player first, because work
 * speed-ups, coins, layout tiles and barracks are read from that record. Events are counted to
 * show that a change is announced once and not again on later questions.
 */
#include "client/player/build_item_model.h"
#include "client/player/create_soldier_model.h"
#include "client/player/hero_model.h"
#include "tests/player_fixture.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{

class CityFixture : public ChannelFixture
{
public:
    CityFixture()
    {
        // The times in the tests below are reckoned from this 1000, so a start of 996 is four
        // seconds ago.
        SET_SERVER_TIME(1000);
        REQUIRE(loadOwnPlayer(*parseJson(R"({"uid": 7, "buildings_csys1": {"10003_0": [3, 4]}})")).ok());
        setCity({idle("10009_0", 1), idle("10004_0", 1)});
    }

    static BuildItemModel building(std::string_view row) { return BuildItemModel(*parseJson(row)); }

    // Replaces the latest speed-up of the work lines: from server time `start`, for `seconds`.
    static void speedUpWorkers(int64_t start, int64_t seconds)
    {
        ownPlayer().setWorkerSpeedTime(start);
        ownPlayer().setWorkerSpeedCd(seconds);
    }

    // All counted events share `heard`, so a test that counted two kinds could not tell them
    // apart.
    void count(std::string_view event)
    {
        GameEvent::addEventListener(event, withSession([this] { ++heard; }));
    }

    int heard = 0;
};

} // namespace

TEST_CASE_FIXTURE(CityFixture, "an upgrade ends by the server's clock, and stays ended")
{
    BuildItemModel mine = building(R"({"cid": 10003, "level": 4, "action": {"startTime": 1000}})");
    // The row names level 5, the one being built. The model answers 4 until 2400 seconds of work,
    // begun at 1000, are done.
    mine.onUpdata(*parseJson(R"({"level": 5, "build_start_time": 1000, "build_cd": 2400, "action": {}})"));
    CHECK(mine.getLevel() == 4);
    CHECK(mine.getLevelTime() == 2400);
    CHECK(mine.getProductionState() == BuildState::building_up);

    speedUpWorkers(1000, 600);
    SET_SERVER_TIME(1599);
    // 599 seconds at factor 4 do 2396 of the 2400, so 4 are left. The figure counts work, not the
    // one second of real time that remains.
    CHECK(mine.getBuildingTimeShow() == 4);
    CHECK(mine.getHaveHourglassTimeAndTimes().factor == 4);
    SET_SERVER_TIME(1600);
    CHECK(mine.getLevel() == 5);
    // A newer speed-up takes the place of the one that finished the work. Reckoned afresh, 1000 to
    // 1600 would be only 600 of 2400 seconds and the level would fall back to 4, so the end has to
    // be remembered.
    speedUpWorkers(1600, 3600);
    CHECK(mine.getLevel() == 5);

    mine.onUpdata(*parseJson(R"({"level": 6, "build_start_time": 1600, "build_cd": 7200})"));
    CHECK(mine.getBuildingTimeShow() == 7200);
}

TEST_CASE_FIXTURE(CityFixture, "a mine is worth collecting with a tenth of an hour in it")
{
    BuildItemModel mine = building(R"({"cid": 10003, "action": {"startTime": 1000, "harvestNum": 0}})");
    const auto stateAt = [&](int64_t time) {
        SET_SERVER_TIME(time);
        return mine.getProductionState();
    };
    // After 5 seconds there is 5 * 600 / 3600 = 0.83, after 6 a whole 1. A tenth of the hourly 600
    // is 60, reached after 360 seconds, at 1360.
    CHECK(stateAt(1005) == BuildState::building); // 600 an hour
    CHECK(stateAt(1006) == BuildState::make);
    CHECK(stateAt(1359) == BuildState::make);
    // Hiding alone does not change the state; complete_hide needs the player's gold to be at its
    // limit as well.
    mine.setIsHide(true);
    CHECK(stateAt(1360) == BuildState::complete);
    ownPlayer().updateCoin(ownPlayer().getGoldLimit());
    CHECK(stateAt(1360) == BuildState::complete_hide);

    CHECK(building(R"({"cid": 10004, "build_start_time": 1300, "build_cd": 900})").getProductionState() ==
          BuildState::normal);
}

TEST_CASE_FIXTURE(CityFixture, "a workshop announces each finished item once, and an idle one nothing")
{
    count(GameEvent::EVENT_CHANGE_MAKE_BUILD_STATE);
    // Nothing is ordered here: without an itemId and with itemNum 0 no item counts as finished,
    // although the 600 seconds since startTime 1 are long over.
    BuildItemModel shop = building(R"({"cid": 10019, "action": {"itemNum": 0, "cd": 600, "startTime": 1}})");
    CHECK(shop.getProductionState() == BuildState::building);
    CHECK(shop.getMakeSurplusTime() == 0);
    CHECK(heard == 0);

    shop.setAction(*parseJson(R"({"itemId": 50100, "itemNum": 2, "cd": 600, "startTime": 1000})"));
    SET_SERVER_TIME(1600);
    CHECK(shop.getProductionState() == BuildState::complete);
    CHECK(shop.getCurrentMakeSurplusTimeShow() == 600);
    // The item finished at 1600 has left the order of 2, and the next one has its full 600 seconds
    // ahead.
    CHECK(shop.getction()["itemNum"] == 1);
    CHECK(heard == 1);

    for (const int64_t time : {2200, 2800, 9000}) {
        SET_SERVER_TIME(time);
        // Asked for its effect: the question itself moves the count on. The second item ends at
        // 2200; 2800 and 9000 must add neither an item nor an event.
        shop.getProductionState();
    }
    CHECK(shop.getMakeHarvestNum() == 2);
    CHECK(heard == 2);

    shop.setAction({}); // no word of it
    CHECK(shop.getMakeHarvestNum() == 2);
    // An empty list, an empty text and an empty map all mean that the order is gone, unlike the
    // null above. Each is tried on a copy, so one cannot prepare the ground for the next.
    for (const Value& none : {Value::list(), Value(""), Value::map()}) {
        BuildItemModel collected = shop;
        collected.setAction(none);
        CHECK(collected.getProductionState() == BuildState::normal);
        CHECK(collected.getMakeHarvestNum() == 0);
    }
}

TEST_CASE_FIXTURE(CityFixture, "guild hall and cages stand apart from the layout")
{
    // This tile comes from the layout that the fixture loaded; the cage below has no entry there
    // and still has a place.
    CHECK(building(R"({"cid": 10003, "map_id": "10003_0"})").getTileXY() == TileXY{3, 4});
    CHECK(building(R"({"cid": 11001, "map_id": "11001_3"})").getTileXY() == TileXY{16, -7});

    BuildItemModel hall = building(R"({"cid": 10030, "action": {"locked": 1, "soldier": [[20001, 3, 1]],
                                       "army": [0, [20001, 1]]}})");
    CHECK(hall.getTileXY() == TileXY{-6, 21});
    CHECK(hall.getCurForce() == 8);
    CHECK(hall.getCityDefAddition() == 0);
    // The 300 count only from this call on; until then the hall adds 0.
    hall.setCountryOpened();
    CHECK(hall.getCityDefAddition() == 300);
}

TEST_CASE_FIXTURE(CityFixture, "a building looks as its level does")
{
    const BuildItemModel post(10022, 5);
    CHECK(post.getBuildPic() == "build022_2");
    // A level given here overrides the building's own 5, and 99 falls back on the first picture
    // instead of an empty name.
    CHECK(post.getBuildPic(99) == "build022_1");
    CHECK(post.getDefBuildIcon() == "qv_fw_build022.png");
    CHECK(post.getStatueOffset(40001, 0, 1) == Point{-10, 50});
    CHECK(BuildItemModel(10026, 1).getAddValue().value == "+15");
    CHECK(BuildItemModel(10005, 1).getHeroBuildPic(3) == "human_hero_2");
    CHECK(BuildItemModel(10104, 1).getBuildAnimation(5)->offset == Point{-26, -5});
    CHECK_FALSE(BuildItemModel(10104, 1).getBuildAnimation(6));
}

TEST_CASE_FIXTURE(CityFixture, "a barracks keeps step with the server, unless it is held")
{
    count(GameEvent::EVENT_UPDATA_SOLDIER_CREATE_NEW_STATE);
    const MapId camp("10004_0");
    CreateSoldierModel& model = createSoldierModel();
    const auto leftAt = [&](int64_t time) {
        SET_SERVER_TIME(time);
        // Lets the timer, which looks every 0.1 seconds, run at least once after the clock was
        // set.
        wait(0.2);
        return model.getProduceSoldierListTotalTime(camp);
    };
    model.restore(*parseJson(R"({"10004_0": {"id": 20001, "queue": [[20001, 9]], "startTime": 996},
                                 "10004_7": {"id": 20001, "queue": [[20001, 1]], "startTime": 996}})"));
    // 10004_7 is in the copy but not in the city, so its soldier does not appear.
    CHECK(model.getSolderListqueue() == Batches{{20001, 9}});
    // A soldier takes 10 seconds: begun at 996, the first ends at 1006. All nine need 90, until
    // 1086, which leaves 81 at 1005 and 60 at 1026.
    CHECK(model.getFirstTimeLeft(camp) == 6);
    CHECK(leftAt(1005) == 81);
    CHECK(heard == 0);
    CHECK(leftAt(1026) == 60); // also across a time in the background
    // Three soldiers were finished by 1026, but one look found them, so there is one event.
    CHECK(heard == 1);

    // Time that passes while the queue is held is lost to it: 60 stay left from 1026 to 1100.
    model.setIsFirstAdd(camp, true);
    CHECK(leftAt(1100) == 60);
    model.setIsFirstAdd(camp, false);
    ownPlayer().getBuildByBid(camp)->setSpeedingTime(
        Value::map({{"speed_time", 1100}, {"speed_duration", 3600}}));
    // Five seconds at factor 4 train 20 of the 60.
    CHECK(leftAt(1105) == 40);

    model.closeSchedule();
    CHECK(leftAt(1200) == 0);
    CHECK(heard == 2);

    // One that comes before the clock has caught up after a pause.
    SET_SERVER_TIME(2000);
    model.restore(*parseJson(R"({"10004_0": {"id": 20001, "queue": [[20001, 9]], "startTime": 2100}})"));
    // Counting starts at the copy's 2100 although the clock stood at 2000, and the speed-up still
    // runs: 4 seconds do 16 of 90, leaving 74.
    CHECK(leftAt(2104) == 74);
}

TEST_CASE_FIXTURE(CityFixture, "a hero comes back from death and from a task by the clock")
{
    HeroModel hero(40001, *parseJson(R"({"level": 10, "state": 2, "end_time": 1100})"));
    // Has no effect while he is on the task, which ends at 1100. The same call at 1101, when he is
    // back to normal, starts a reborn time.
    hero.resetRebornTime();
    CHECK(hero.isRewardOffer());
    CHECK(hero.getRebornTime() == 0);

    SET_SERVER_TIME(1101);
    CHECK(hero.isNormal());
    hero.resetRebornTime();
    CHECK(hero.getRebornTime() == 2220);
    CHECK_FALSE(hero.checkIsLive());
    // Setting the state brings him back at once, without waiting for the clock.
    hero.setState(HeroState::home);
    CHECK(hero.checkIsLive());
}
