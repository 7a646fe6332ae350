/*
 * Plays the windows of tasks and of the season by scripts of steps and compares the screen with
 * the player's model. A script sets the server's state, taps and waits; the checks in between read
 * ownPlayer() or texts and nodes of the running view. Model values are read before a claim and
 * compared after it, so the steps within a case depend on their order.
 */
#include "client/channel/codec/command_codes.h"
#include "client/goals/goals.h"
#include "client/goals/rpc_goals.h"
#include "client/goals/task_order.h"
#include "client/player/game_user.h"
#include "client/player/season_track.h"
#include "client/runtime/screen/scene_base.h"
#include "engine/layout/find_below.h"
#include "engine/ui/list_view.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

struct GoalsFixture : GameFixture {
    using GameFixture::GameFixture;

    /// The next answer tells the client of it.
    void set(std::string_view fields)
    {
        play({concat(R"(server {"set": )", fields, "}")});
        // Asked only for the sake of an answer that carries the new fields. It runs in the
        // background, hence the wait: a test that went on at once could still see the old values.
        RpcCode::getTaskInfo({});
        play({"wait 0.5"});
    }
    std::string chosenLevel() { return textOf("layout_lv/ttf_desc"); }
};

} // namespace

// In each case the first row has to win. Only the two tasks are set, so the front of the list is
// the winner.
TEST_CASE_FIXTURE(GoalsFixture, "tasks: what can be claimed goes first, then what is nearest to its end")
{
    struct Case {
        const char* name;
        Value first, second;
    };
    const auto row = [](int64_t count, int64_t claimed, int64_t time) {
        return Value::list({count, claimed, time});
    };
    // The rows hold count, claimed and time. 2 of 3 is nearer than 10 of 50 although its count is
    // lower; 50 of 50 goes before 2 of 3. Of two that can be claimed the later time (9 before 8)
    // leads, of two claimed ones the earlier (8 before 9), and a task with no progress still goes
    // before a claimed one.
    const Case cases[] = {
        {"nearer to its end", row(2, 0, 0), row(10, 0, 0)}, // of 3 and of 50
        {"claimable", row(50, 0, 9), row(2, 0, 0)},         {"claimable later", row(50, 0, 9), row(3, 0, 8)},
        {"claimed earlier", row(50, 1, 8), row(3, 1, 9)},   {"not claimed", row(0, 0, 0), row(3, 1, 9)},
    };
    constexpr const char *trains = "13004", *occupies = "13006";
    for (const Case& each : cases) {
        INFO(each.name);
        // The first case needs its winner on the task that ends at 3, the others on the one that
        // ends at 50, so the two ids change places.
        const bool isNearer = &each == &cases[0];
        ownPlayer().setCurTask(Value::map(
            {{isNearer ? occupies : trains, each.first}, {isNearer ? trains : occupies, each.second}}));
        CHECK(tasksOfToday().front().id == Value(isNearer ? occupies : trains).toInt());
    }
}

TEST_CASE_FIXTURE(GoalsFixture, "a claimed task pays, fills the chest of the week and goes to the end")
{
    play({"tap btn_task", "until TaskView", "tap btn_title_2", "wait 0.5"});
    const int64_t score = ownPlayer().getTaskScore(), waiting = ownPlayer().geCurTaskCanRewardNum();
    // Without a claimable task the steps below would have nothing to tap, so the test stops here.
    REQUIRE(waiting > 0);
    play({"tap btn_receive", "until RewardView", "key back", "gone RewardView", "wait 1"});
    CHECK(ownPlayer().geCurTaskCanRewardNum() == waiting - 1);
    CHECK(ownPlayer().getTaskScore() > score);
    CHECK(tasksOfToday().back().find()->isReward());
    set(R"({"taskScore": 100})");
    play({"tap score/box", "until CommonGemBoxView"});
    // The box may need several presses before it closes. The bound of 20 ends the loop if it never
    // does.
    for (int taps = 0; taps < 20 && count("CommonGemBoxView") > 0; ++taps)
        play({"key back", "wait 0.5"});
    // The second tap on the same chest has to answer "Claimed" instead of paying again.
    play({"until RewardView", "wait 0.5", "key back", "gone RewardView", "expect mirror", "tap score/box",
          R"(until "Claimed")"});
}

TEST_CASE_FIXTURE(GoalsFixture, "the player is told when a goal is reached")
{
    play({"player new", "until GameWorldController", "gone LoadingView",
          R"(server {"set": {"friends": [1001, 1002]}})", "until TaskCompleteView 5", R"(until "Well Met")"});
}

TEST_CASE_FIXTURE(GoalsFixture, "a refused claim leaves the row as it was")
{
    play({"tap btn_task", "until TaskView", "wait 0.5"});
    const int64_t waiting = ownPlayer().getAchievementCanRewardNum();
    // Only the first claim is refused. The second tap at the end goes through, which also proves
    // that the row has kept its button.
    play({R"(server {"fail": ["ACT_ACHI_TASK_CODE", "fcec0300"]})", "tap btn_receive", "wait 1"});
    CHECK(ownPlayer().getAchievementCanRewardNum() == waiting);
    play({"tap btn_receive", "until RewardView"});
}

TEST_CASE_FIXTURE(GoalsFixture, "a day's task that the stores have no room for asks first")
{
    set(R"({"coin": 99000000, "wood": 99000000})");
    // Cancelling must send nothing, so the count of requests is checked before the second try,
    // which is confirmed.
    play({"tap btn_task", "until TaskView", "wait 0.5", R"(tap "Today")", "wait 0.5", "tap btn_receive",
          "until AlertYesNo", "tap btn_cancel", "wait 1", "expect sent ACT_EVERYDAY_TASK_CODE 0",
          "tap btn_receive", "until AlertYesNo", "tap btn_sure", "until RewardView"});
}

TEST_CASE_FIXTURE(GoalsFixture, "the button of the road walks from award to award, and around")
{
    set(R"({"player_level_award": [2, 4, 5, 6, 7, 8, 10, 11, 12, 13, 14, 15, 16], "levelTask": {}})");
    openTasks(TaskTab::growth);
    play({"wait 1"});
    CHECK(chosenLevel() == "You have reached level 16.");
    // Levels 3 and 9 are the only ones up to 16 missing from the list of taken awards. From 16 the
    // button goes around to 3, then on to 9, then around to 3 again.
    for (const int level : {3, 9, 3}) {
        play({"tap btn_reward", "wait 0.8"});
        CHECK(chosenLevel() == concat("You have reached level ", level, "."));
    }
    // Level 3 is still chosen here, so its award is claimed first and the button leads to 9. After
    // that nothing is left and the button has to be hidden.
    play({"tap layout_lv/btn_claim", "until RewardView", "key back", "gone RewardView", "tap btn_reward",
          "wait 0.8", "tap layout_lv/btn_claim", "until RewardView", "key back", "gone RewardView"});
    CHECK(count("btn_reward") == 0);
}

TEST_CASE_FIXTURE(GoalsFixture,
                  "a pending reset is told first; a new stage is celebrated at the next look, once")
{
    ownPlayer().seasonReset = Value::list({3500, 1800});
    ownPlayer().tip_stage_info.clear();
    openSeason();
    // The reset is reported as seen while no stage has been reported yet. The celebration comes
    // only after the season is left by the back key, and the last wait gives a second one time to
    // show up wrongly.
    play({"until TaskSeasonReset", "wait 0.5", "expect sent ACT_SEASON_RESET_SIGN 1",
          "expect sent ACT_SEASON_STAGE_SIGN 0", "tap layout_item_1/btn_sure", R"(until "1,800")", "wait 1",
          "tap layout_item_2/btn_sure", "gone TaskSeasonReset", "key back", "until TaskSeasonStageView",
          "wait 0.5", "expect sent ACT_SEASON_STAGE_SIGN 1", "gone TaskSeasonStageView 8", "wait 2"});
    CHECK(count("TaskSeasonStageView") == 0);
}

TEST_CASE_FIXTURE(GoalsFixture, "a season that ends before his eyes is told until he has read it")
{
    openSeason();
    // An end time of 1000 lies far in the past, so the season ends while its window is open.
    play({"wait 1", R"(server {"set": {"trophy_num": 3500, "activity_slave.activity_end_time": 1000}})",
          "until TaskSeasonReset 20", "wait 4", "tap layout_item_1/btn_sure", R"(until "1,800")", "wait 1",
          "tap layout_item_2/btn_sure", "gone TaskSeasonReset"});
}

TEST_CASE_FIXTURE(GoalsFixture, "awards of the track are claimed once, and never when the season is over")
{
    openSeason();
    play({"wait 1"});
    const int64_t waiting = ownPlayer().getSeasonCanRewardNum();
    REQUIRE(waiting == 1);
    // The end is set to 0 for one tap, which must be turned down without a request. The real value
    // is kept, because the same award is claimed afterwards.
    const int64_t end = std::exchange(ownPlayer().season_activity_end_time, 0);
    play({"tap 760 480", R"(until "The season is over.")", "expect sent ACT_SEASON_GET_AWARD 0"});
    ownPlayer().season_activity_end_time = end;
    // The second tap on the same spot may only describe the item: the number of requests has to
    // stay at 1.
    play({"wait 5", "tap 760 480", "until RewardView", "key back", "gone RewardView", "wait 0.7",
          "tap 760 480", "until ItemPopupView", "expect sent ACT_SEASON_GET_AWARD 1", "key back",
          "gone ItemPopupView", "expect mirror"});
    CHECK(ownPlayer().getSeasonCanRewardNum() == 0);
}

TEST_CASE_FIXTURE(GoalsFixture, "the season's road is done without a gap, up to where he stands")
{
    set(R"({"trophy_num": 570})"); // four fifths of the way from the fifth tier to the sixth
    openSeason();
    play({"wait 1"});
    // Rows count from 0, so 4 and 5 are the fifth and the sixth tier.
    const Ref<ListView> tiers = NodeRef(findBelow(*runningView(), "scroll_saiJi")).as<ListView>();
    Ui &fifth = tiers->row(4)->data<Ui>(), &sixth = tiers->row(5)->data<Ui>();
    // The point at half the height of a piece of road, `along` being the share of its width. World
    // coordinates make pieces of different rows comparable.
    const auto placeAt = [](const Node& road, float along) {
        return road.toWorld({road.width() * along, road.height() / 2});
    };
    constexpr float unseen = 3; // they overlap a little
    CHECK(placeAt(fifth.child("out_full"), 1).distance(placeAt(sixth.child("in_full"), 0)) < unseen);
    CHECK(placeAt(sixth.child("in_full"), 1).distance(fifth.child("bg_up").toWorld({})) < unseen);
}

TEST_CASE_FIXTURE(GoalsFixture, "a track: the tier of a count, its share of the way, and the numerals")
{
    const SeasonTrack track = playersTrack();
    struct Case {
        int64_t trophies, tier, stage;
        double share;
    };
    // 300 trophies are exactly the start of the fourth tier, so a count on the border belongs to
    // the higher tier with a share of 0. Beyond the last tier the tier stays the last one and the
    // share is 1.
    for (const Case& each : {Case{0, 1, 1, 0}, Case{50, 1, 1, 0.5}, Case{300, 4, 2, 0},
                             Case{3500, 21, 5, 0.2}, Case{99999, std::ssize(track), 7, 1}}) {
        INFO(each.trophies);
        const int64_t tier = tierAt(track, each.trophies);
        CHECK(tier == each.tier);
        CHECK(stageAt(track, each.trophies) == each.stage);
        CHECK(shareToNext(track, tier, each.trophies) == doctest::Approx(each.share));
    }
    // Both ways of writing: the fourth tier has a Roman numeral, the last one plain digits.
    CHECK(numeralOf(track, track[3]) == "Ⅰ");
    CHECK(numeralOf(track, track.back()) == "22");
}
