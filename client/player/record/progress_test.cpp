/*
 * Feeds server data to the fixture's player and checks what the record derives from it: tiers,
 * stages, openings, claims and memberships. Within a case the steps build on each other, so a
 * later check often depends on an earlier change, and moving one can alter the expected numbers
 * below it.
 */
#include "client/tables/current.h"
#include "client/tables/rows/goal_row.h"
#include "tests/player_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(PlayerFixture, "the season's track: tiers at 0, 100 (a stage), 200 and 300 trophies")
{
    // The tiers count from 1, and the stage at tier 2 has nothing to claim. With 250 trophies tier
    // 3 is reached: one claim, and 50 of the 100 towards tier 4. From 300 on there is no next
    // tier, so the span is 0 and the share stays 1.
    const struct {
        int64_t trophies, claimable, gained, span;
        double share;
        bool hasNewStage;
    } cases[] = {
        {0, 0, 0, 100, 0, false}, {100, 0, 0, 100, 0, true}, {250, 1, 50, 100, 0.5, true},
        {300, 2, 0, 0, 1, true},  {400, 2, 100, 0, 1, true},
    };
    for (const auto& each : cases) {
        CAPTURE(each.trophies);
        me().setTrophy(each.trophies);
        CHECK(me().getSeasonCanRewardNum() == each.claimable);
        CHECK(me().getSeasonDifferNum().gained == each.gained);
        CHECK(me().getSeasonDifferNum().span == each.span);
        CHECK(me().getSeasonDifferNum().share == each.share);
        CHECK(me().getSeasonStage().cup.has_value() == each.hasNewStage);
    }
    // The player still has 400 trophies. With tier 4 taken, tier 3 is the highest left to claim
    // and supplies the 5000 coins. Stage 2 is marked as celebrated, so no cup remains.
    me().update(json(R"({"activity_slave": {"activity_awards": {"4": 1}, "tip_stage_info": [2]}})"));
    CHECK(me().getSeasonAwardNum().highest["coin"] == 5000);
    CHECK(!me().getSeasonStage().cup);
    // Without a track there is no tier to measure from, and the share must be 0 instead of the 1
    // of a finished track.
    me().update(json(R"({"activity_slave": {"seasonAwardConfig": []}})"));
    CHECK(me().getSeasonDifferNum().share == 0);
}

TEST_CASE_FIXTURE(PlayerFixture, "each hero has a track of his own")
{
    me().setHeroTrophyes(json(R"({"40001": 200, "40003": 99999})"));
    CHECK(me().getHeroSeasonAwardNum(40001) == std::vector<int64_t>{3, 4, 5}); // 2 is taken
    CHECK(me().getHeroSeasonAwardNum(40101).empty());
    // A hero's stage is never reported below 1.
    CHECK(me().getSeasonHeroStage(40101) == 1);
    const GameUser::NewStages reached = me().getSeasonStage();
    REQUIRE(reached.hero.size() == 1);
    CHECK(reached.hero.at(40003).stage_index == me().getSeasonHeroStage(40003));
    // Marking the highest stage reached is enough to silence the hero, because older stages are
    // not offered in its place.
    me().setHeroTipStageInfo(me().getSeasonHeroStage(40003), 40003);
    CHECK(me().getSeasonStage().hero.empty());
}

TEST_CASE_FIXTURE(PlayerFixture, "stages of the training hall open the other modes")
{
    CHECK(me().isCanAutoBattle().isOpen);
    CHECK(!me().isOpenTrialTower().isOpen);
    CHECK(me().isOpenTrialTower().stage == 10);
    // An empty record must change nothing: the three stages of the fixture stay, so 4 is still the
    // next.
    me().setTraining(Value::map());
    CHECK(me().isTrainingMaxPoint(4));
    // The new list replaces `stage_info` whole and raises the highest stage to 5, which is enough
    // for isOpenActive.
    me().updataTraningSaoDangData(json(R"({"stage_info": [{}, {}, {}, {}, {}], "ret": 1})")); // keys 1 to 5
    CHECK(me().isOpenActive().isOpen);
    CHECK(!me().getTraining().has("ret"));
}

TEST_CASE_FIXTURE(PlayerFixture, "a task is claimed once, and the task of all waits for the others")
{
    // The row is looked up by its type, so the test does not depend on its number.
    const auto all = std::ranges::find(tableOf<TaskRow>(), "all", &TaskRow::actionType);
    // Four entries go in and three stay: 99 is the one that is dropped. The task of all then needs
    // the two others.
    me().setCurTask(json(concat(R"({"11001": [0], "11005": [2], "99": [1], ")", all->key, R"(": []})")));
    CHECK(me().getCurTask().size() == 3);
    CHECK(me().geCurTaskCanRewardNum() == 1);
    CHECK(me().getCurTaskById(all->number)->getCompleteNeedNum() == 2);

    // Finishing 11001 makes two more claims, its own and that of the task of all, so 1 becomes 3.
    me().setCurTaskById(11001, json("[999]"));
    CHECK(me().geCurTaskCanRewardNum() == 3);
    TaskModel& task = *me().getCurTaskById(11005);
    // Empty info means claimed. The count falls by just one, because a claimed task still counts
    // as done for the task of all.
    task.upDateInfo({});
    CHECK(me().geCurTaskCanRewardNum() == 2);
    CHECK(task.getNameTaskDesc().find('2') != std::string::npos);
    CHECK(task.awardTreat()[0] == json(R"({"id": "coin", "name": "Coins", "value": 520})"));
    CHECK(task.awardTreat().size() == 4); // with wood, experience and score

    // None of these three forms may put a task on the list, not even the bare number.
    for (const char* change : {R"([1, [1, {"11001": []}]])", R"([2, {"11001": []}])", "7"})
        me().addToTaskCompleteList(json(change));
    CHECK(!me().getTaskCompleteListFristId());
    // The same message comes twice, yet the single removal below must leave nothing waiting,
    // neither a second 11001 nor 11005.
    for (int twice = 0; twice < 2; ++twice)
        me().addToTaskCompleteList(json(R"([1, [0, {"11005": [], "11001": []}]])"));
    CHECK(me().getTaskCompleteListFristId() == 11001);
    me().removeTaskCompleteListFristId();
    CHECK(!me().getTaskCompleteListFristId());
}

TEST_CASE_FIXTURE(PlayerFixture, "an achievement earns a star with each phase")
{
    // The first number is the phase, and the phases before it give a star each: phase 3 has 2, or
    // 3 once its last number is 1. A last number of 2 keeps the star but leaves nothing to claim.
    // Phase 9 gives 8 stars while the row stays at 10005.
    const struct {
        const char* info;
        int64_t stars, row;
        bool canClaim;
    } cases[] = {{"null", 0, 10001, false},
                 {"[3, 5, 0]", 2, 10003, false},
                 {"[3, 50, 1]", 3, 10003, true},
                 {"[5, 400, 2]", 5, 10005, false},
                 {"[9, 0, 0]", 8, 10005, false}};
    for (const auto& each : cases) {
        CAPTURE(std::string(each.info));
        me().setAchievement(json(concat(R"({"1": )", each.info, "}")));
        const TaskModel& achievement = *me().getAchievementById(1);
        CHECK(achievement.getStarNum() == each.stars);
        CHECK(achievement.config().number == each.row);
        CHECK(me().getAchievementCanRewardNum() == (each.canClaim ? 1 : 0));
    }
}

TEST_CASE_FIXTURE(PlayerFixture, "levels above the player's own have nothing to claim")
{
    CHECK(me().geLevelTaskAndPlayerLevelAwardNum() == 2); // the task of level 6, the award of 9
    // The task of level 10 is finished here, but the player is below that level, so the sum stays
    // 2.
    me().setLevelTaskById(10, json("[1, 1]"));
    CHECK(me().geLevelTaskAndPlayerLevelAwardNum() == 2);
    CHECK(me().getTrainingCampFinishTaskNum() == 2);
    CHECK(me().getTrainingCampNotGetAwards() == 1);
    CHECK(me().isGuideSignComplete(GameUser::GOLDBOXOPENSIGN));
    CHECK(!me().isGuideSignComplete("1019", 0));
}

TEST_CASE_FIXTURE(PlayerFixture, "friends are known by number or text, and leaving a guild forgets it")
{
    // Added as text and deleted as a number, 1002 must be the same friend, or it would still be
    // listed.
    me().addToFriend("1002");
    me().deleteFriend(1002);
    CHECK(me().getFriends() == std::vector<std::string>{"1003"});
    CHECK(me().isEnemy(1007));
    CHECK(me().getSociatyPosition() == 4);
    CHECK(me().getSociatMemberNums().online == 1);
    CHECK(me().getSociatyName() == "Iron Oak");

    me().setSociaty(0);
    CHECK(!me().isInSociaty());
    CHECK(me().getSociatyName() == "");
    CHECK(!me().getSociatyPosition());
    CHECK(me().getNewCountryChat() == 0);
    // The dot and the slash cannot be part of a picture's name, so the flag reads as empty.
    me().setSociatyInfo(json(R"({"sid": 3, "sFlag": "../flag"})"));
    CHECK(me().getCountryFlag() == "");
}
