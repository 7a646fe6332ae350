/*
 * Checks when signing in opens and closes, and that the HUD's model and the festival's page work
 * on one progress object. The clock is moved by hand, and the block is given again where its
 * arrival matters.
 */
#include "client/events/models/activity_model.h"
#include "client/festival/models/festival_model.h"
#include "tests/feature_fixture.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE_FIXTURE(FeatureFixture,
                  "signing in opens within the festival, and shares its progress with its page")
{
    using enum FestivalProgress::State;
    constexpr int64_t start = 1'705'143'600; // 13 January 2024, 11:00
    const Value block = json(R"({"holiday_activity": [
        {"data": {"2": {"activity_time": [{"11": 1}], "activity_award": [{"12": 1}]}}},
        {"config": {"12": {"activity": 2, "login_num": 2}, "11": {"activity": 2, "login_num": 1},
                    "40": {"activity": 4}}}]})");
    FestivalModel& festival = FestivalModel::getInstance();
    FestivalLoginModel& signIn = FestivalLoginModel::getInstance();
    // One second early the pages are made, but signing in stays shut and its list empty.
    SET_SERVER_TIME(start - 1);
    ActivityModel::getInstance().setActivityData(block);
    CHECK(festival.getData().size() == 2);
    CHECK(signIn.getList().empty());

    SET_SERVER_TIME(start);
    ActivityModel::getInstance().setActivityData(block);
    // The window is stored at the very start, yet isInAction() compares strictly, so it holds only
    // from the next second.
    CHECK_FALSE(signIn.isInAction());
    SET_SERVER_TIME(start + 1);
    CHECK(signIn.isInAction());
    // The block lists "12" first; sorting by login_num puts "11" ahead.
    CHECK(signIn.getList()[0]["key"] == "11");
    // Step 12 is listed as taken but not as reached, and being reached is tested first.
    CHECK(signIn.getDateState(12) == notReached);
    CHECK(signIn.isCanGetAward());
    festival.getDataObj(2)->setComplateOfKey(11);
    CHECK_FALSE(signIn.isCanGetAward());
    SET_SERVER_TIME(start + 15 * 86400);
    CHECK_FALSE(signIn.isInAction());
}
