/*
 * Checks that tasks, achievements, levels and season tiers count what they should and pay once.
 * The tests reach a goal either by reporting deeds with does() or by setting the profile, then
 * claim through the commands and compare answer and profile. Time matters in many of them: waiting
 * brings news over the socket, a new day or the end of a season. The last test delivers the awards
 * of the tables themselves.
 */
#include "base/time_spans.h"
#include "client/channel/codec/socket_ids.h"
#include "client/tables/current.h"
#include "client/tables/rows/activity_award_row.h"
#include "client/tables/rows/player_level_row.h"
#include "server/goals/deeds.h"
#include "server/goals/goals.h"
#include "server/goals/season.h"
#include "server/guild/guild.h"
#include "server/guild/resident_guilds.h"
#include "server/people/friends.h"
#include "server/shop/delivery.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;
using namespace qv::RpcCode;

namespace
{

struct GoalsFixture : ServerFixture {
    using ServerFixture::ServerFixture;

    // Reports a deed straight to the player, without a command that would cause it.
    void does(std::string_view kind, int64_t times = 1, std::string_view factor = {})
    {
        with([&](Player& player) { did(player, kind, times, factor); });
    }
    /// The latest news of goals that the socket brings.
    Value news(int kind)
    {
        // Lets a second pass and keeps the last push of this kind, so the result is none when no
        // news came. Kind 0 carries achievements and kind 1 the tasks of the day.
        Value found;
        for (const Outgoing& push : wait(1))
            if (push.id == PushId::tasks && push.data[0].toInt() == kind)
                found = push.data[1];
        return found;
    }
};

} // namespace

TEST_CASE_FIXTURE(GoalsFixture, "a task of the day counts deeds, pays once, and the next day begins anew")
{
    const std::string trains = "13004"; // at this level of the main city
    // A fresh day makes the count below start from zero.
    wait(day);
    ask(ACT_REFRESH_SERVER_TIME);
    CHECK(me("curTask." + trains)[0].toInt() == 0);
    does("trained", 20);
    // The task needs more than 20 deeds, and the 200 that follow complete it.
    CHECK(refusalOf(ACT_EVERYDAY_TASK_CODE, R"({"taskId": 13004})") != "");
    does("trained", 200);
    CHECK(news(1)[1][trains][2].toInt() > 0);

    // The score is noted before the claim, whose answer must be exactly 3 higher. The wood is set
    // to 0 after this, so whatever is there later came from the award.
    const int64_t score = number("taskScore"), wood = number("wood");
    set("wood", 0);
    CHECK(ask(ACT_EVERYDAY_TASK_CODE, R"({"taskId": 13004})")["taskScore"].toInt() == score + 3);
    CHECK(number("wood") > 0);
    CHECK(wood >= 0);
    CHECK(refusalOf(ACT_EVERYDAY_TASK_CODE, R"({"taskId": 13004})") != "");
    // An id that is not among the tasks of the day is refused as well.
    CHECK(refusalOf(ACT_EVERYDAY_TASK_CODE, R"({"taskId": 1})") != "");

    wait(day);
    // The new day clears count, claim and time of completion together.
    CHECK(me("curTask." + trains) == Value::list({0, 0, 0}));
    wait(7 * day);
    // The score outlives a day but is back at 0 after a week.
    CHECK(number("taskScore") == 0);
}

TEST_CASE_FIXTURE(GoalsFixture, "who cannot share a battle can complete all tasks of the day without")
{
    set("secret.store", 9);
    set("secret.day_ends", 0);
    // The day was set to end at 0, so the next second begins a new one and draws the tasks anew.
    wait(1);
    const Value tasks = me("curTask");
    CHECK(!tasks.has("13013"));
    // Does for each task of the day just the deeds that its own row asks for.
    for (const auto& [id, task] : tasks.entries())
        with([&, key = id](Player& player) {
            const TaskRow& row = tableOf<TaskRow>().at(Value(key).toInt());
            // A task of type "all" gets no deed of its own, so it has to complete through the
            // others.
            if (row.actionType != "all")
                did(player, row.actionType, row.actionNum.at(1), row.actionFactor);
        });
    CHECK(ask(ACT_EVERYDAY_TASK_CODE, R"({"taskId": 13014})")["ret"] == 1);
}

TEST_CASE_FIXTURE(GoalsFixture, "a day asks for bounties and donations only when there are some")
{
    // Ends the day, lets the next one draw its tasks and tells whether the given one is among
    // them.
    const auto asksFor = [this](const char* task) {
        set("secret.day_ends", 0);
        wait(1);
        return me("curTask").has(task);
    };
    const char *donation = "13009", *bounty = "13012";
    set("mySociatyID", 0);
    set("training.stage_info", Value::map());
    // The player is in no guild and has no stages yet: the donation is asked for all the same, the
    // bounty is not.
    CHECK(asksFor(donation));
    CHECK_FALSE(asksFor(bounty));
    Value stages = Value::map(), technologies = Value::map();
    // Thirty stages with a 3 each are enough for the bounty to be asked for.
    for (int stage = 1; stage <= 30; ++stage)
        stages.set(std::to_string(stage), 3);
    for (int technology = 101; technology <= 112; ++technology)
        technologies.set(std::to_string(technology), Value::map({{"level", 6}, {"exp", 1'000'000'000}}));
    set("training.stage_info", stages);
    CHECK(asksFor(bounty));
    game.run(uid, [](Call& call) { settleInGuild(call, call.me()); });
    // Overwrites the technologies of the guild just joined, after which the day no longer asks for
    // a donation.
    game.run(uid, [&](Call& call) { Guild(call).set("technology", technologies); });
    CHECK_FALSE(asksFor(donation));
}

TEST_CASE_FIXTURE(GoalsFixture, "an achievement leads from phase to phase, and the last one ends it")
{
    set("achievement.79", Value()); // joining a guild, in one phase
    CHECK(refusalOf(ACT_ACHI_TASK_CODE, R"({"classifyId": 79})") != "");
    set("mySociatyID", 5);
    // The one phase is also the last, so the entry stays at phase 1 with state 2 and does not move
    // on.
    CHECK(ask(ACT_ACHI_TASK_CODE, R"({"classifyId": 79})")["achievementItem"] == Value::list({1, 1, 2}));
    CHECK(refusalOf(ACT_ACHI_TASK_CODE, R"({"classifyId": 79})") != "");

    set("achievement.70", Value::list({1, 0, 0})); // friends: 2, 5, 10 ...
    set("friends", Value::list({1001, 1002, 1003, 1004, 1005, 1006}));
    // Six friends pass the first goal of 2, so the state turns to 1 while the phase waits to be
    // claimed.
    CHECK(news(0)["70"] == Value::list({1, 6, 1}));
    set("friends", Value::list({1001, 1002, 1003, 1004, 1005, 1006, 1007}));
    // A seventh friend changes nothing about a phase that is already complete, so no news goes
    // out.
    CHECK(news(0)["70"].isNone()); // clients would tell of it again
    set("friends", Value::list({1001, 1002, 1003, 1004, 1005, 1006}));
    // Six friends are enough for the second goal of 5 too, so the next phase is complete at once.
    CHECK(ask(ACT_ACHI_TASK_CODE, R"({"classifyId": 70})")["achievementItem"] == Value::list({2, 6, 1}));
    // The third goal asks for 10, so the state falls back to 0.
    CHECK(ask(ACT_ACHI_TASK_CODE, R"({"classifyId": 70})")["achievementItem"] == Value::list({3, 6, 0}));
}

TEST_CASE_FIXTURE(GoalsFixture, "a level brings its award and its goal, each once")
{
    set("level", 12);
    set("player_level_award", Value::list({2}));
    set("levelTask", Value::map());
    // Level 2 is in the list already, and 13 in the next line is above the player's own level.
    CHECK(refusalOf(ACT_REWARD_PLAYER_LEVEL_AWARD, R"({"level": 2})") != "");
    CHECK(refusalOf(ACT_REWARD_PLAYER_LEVEL_AWARD, R"({"level": 13})") != "");
    CHECK(ask(ACT_REWARD_PLAYER_LEVEL_AWARD, R"({"level": 12})")["player_level_award"] ==
          Value::list({2, 12}));

    CHECK(refusalOf(ACT_REWARD_LEVEL_TASK_AWARD, R"({"level": 12})") != "");
    does("harvest_times", 9, "wood");
    does("harvest_times", 9, "gold");
    // The nine harvests of gold leave the count at 9, because this goal counts wood only.
    CHECK(me("levelTask.12") == Value::list({9, 0}));
    does("harvest_times", 1, "wood");
    CHECK(ask(ACT_REWARD_LEVEL_TASK_AWARD, R"({"level": 12})")["levelTask"] == Value::list({10, 2}));
    CHECK(refusalOf(ACT_REWARD_LEVEL_TASK_AWARD, R"({"level": 12})") != "");
}

TEST_CASE_FIXTURE(GoalsFixture, "trophies open tiers, which pay once; a season's end takes a stage of them")
{
    // Passes the difference, so the player ends at 3500 whatever the profile began with.
    with([](Player& player) { changeTrophies(player, 3500 - player["trophy_num"].toInt()); });
    set("activity_slave.activity_awards", Value::map());
    set("credits", 0);
    CHECK(ask(ACT_SEASON_GET_AWARD, R"({"id": 2})")["activity_awards"] == Value::map({{"2", 1}}));
    CHECK(number("credits") == 10);
    // The first of these has just been paid.
    for (const char* refused : {R"({"id": 2})", R"({"id": 1})", R"({"id": 40})", R"({"id": 400})"})
        CHECK(refusalOf(ACT_SEASON_GET_AWARD, refused) != "");

    set("player_slave.hero_trophy", Value::map({{"40001", 20}}));
    set("activity_slave.hero_activity_awards", Value::map());
    set("coin", 0);
    ask(ACT_HERO_SEASON_GET_AWARD, R"({"hid": 40001, "id": 2})");
    CHECK(number("coin") == 2000);
    // Again the first has been paid already, and hero 7 has no trophies at all.
    for (const char* refused :
         {R"({"hid": 40001, "id": 2})", R"({"hid": 40001, "id": 3})", R"({"hid": 7, "id": 2})"})
        CHECK(refusalOf(ACT_HERO_SEASON_GET_AWARD, refused) != "");

    const int64_t end = number("activity_slave.activity_end_time");
    // Waits exactly until the season's end as the profile tells it.
    wait(static_cast<double>(end - clock.deviceTime()));
    CHECK(number("trophy_num") == 1800);
    // The note keeps the trophies before and after, for the client to show until it reports the
    // reset below.
    CHECK(me("activity_slave.activity_over") == Value::list({3500, 1800}));
    // The highest number of all time survives the season, while that of the season starts again
    // from 1800.
    CHECK(number("max_trophy_num") >= 3500);
    CHECK(number("activity_slave.activity_max_trophy_num") == 1800);
    CHECK(me("activity_slave.activity_awards").empty());
    ask(ACT_SEASON_RESET_SIGN);
    CHECK(me("activity_slave.activity_over").empty());
}

TEST_CASE_FIXTURE(GoalsFixture, "every hourglass counts, and every chest")
{
    // Gives the player a friend whose chest can be opened in one of the cases below.
    game.run(uid, [](Call& call) { befriend(call, call.me(), "1020"); });
    set("items.50003", 2);
    set("items.50004", 1);
    set("buildings.10030_0",
        Value::map({{"cid", 10030}, {"level", 1}, {"action", Value::map({{"locked", 1}})}}));
    // The building has level 1 but is locked, and so does not count as built.
    with([](Player& player) { CHECK(achieved(player, "buildup", "10030") == 0); }); // a ruin
    const std::string altar = me("heroes")[0]["bid"].toText(), hero = me("heroes")[0]["hid"].toText();
    const std::string chest = me("map_box.box_list").entries().at(0).key;
    // Makes the first hero fallen both among the heroes and in the hero town, since the cases
    // revive him in either place. It is called before each case because an earlier one may have
    // brought him back.
    const auto fallUntil = [&](int64_t time) {
        Value::Items heroes = me("heroes").items();
        heroes.at(0).set("end_time", time);
        set("heroes", Value::list(heroes));
        set("secret.heroTown.trial_heroes_die." + hero, time);
        set("secret.heroTown.trial_heroes_reborn." + hero, 1);
    };
    // Each case names a deed, the command that should cause it and by how much its count must
    // grow. The 0 cases are the same revivals asked for without an hourglass, which must not count
    // as one.
    const struct {
        const char* deed;
        int command;
        std::string data;
        int counts = 1;
    } cases[] = {
        {"hourglass", ACT_WORKER_LINE_SPEED, "{}"},
        {"hourglass", ACT_REBORN_HERO_CODE, concat(R"({"isSandglass": 1, "bid": ")", altar, "\"}")},
        {"hourglass", ACT_REBORN_HERO_CODE, concat(R"({"isSandglass": 0, "bid": ")", altar, "\"}"), 0},
        {"hourglass", ACT_HERO_TOWN_REBORN_CODE, concat(R"({"rtype": 2, "hid": )", hero, "}")},
        {"hourglass", ACT_HERO_TOWN_REBORN_CODE, concat(R"({"rtype": 1, "hid": )", hero, "}"), 0},
        {"openbox", ACT_FRIEND_BOX_CODE, "{}"},
        {"openbox", ACT_REAL_OPEN_MAP_BOX_CODE, concat(R"({"map_id": )", chest, "}")},
    };
    for (const auto& each : cases) {
        CAPTURE(each.data);
        fallUntil(game.world().time() + 60);
        const std::string deed = concat("secret.deeds.", each.deed);
        // Only the growth is compared, so the cases do not depend on how many deeds came before
        // them.
        const int64_t before = number(deed);
        CHECK(refusalOf(each.command, each.data) == "");
        wait(300); // the chest on the map takes a while
        CHECK(number(deed) == before + each.counts);
    }
}

// Runs through the tables and delivers each award to one player within a single run, so one that
// cannot be delivered shows here and not with a player who claims it.
TEST_CASE_FIXTURE(GoalsFixture, "whatever the tables promise can be kept")
{
    const auto deliverAll = [](Call& call) {
        const auto give = [&](const Awards& awards) { deliver(call, awards); };
        for (const AchievementRow& row : tableOf<AchievementRow>())
            give(row.awardItem);
        for (const TaskRow& row : tableOf<TaskRow>())
            give(row.awardItem);
        for (const PlayerLevelRow& row : tableOf<PlayerLevelRow>()) {
            give(row.awardItem);
            give(row.awards);
        }
        // These awards lie one level deeper, in the stages of each row.
        for (const ActivityCommonStageAwardsRow& row : tableOf<ActivityCommonStageAwardsRow>())
            for (const auto& [number, stage] : row.stageConfig)
                give(stage.stage_awards);
        for (const SeasonAwardRow& row : tableOf<SeasonAwardRow>())
            give({awardOf(row)});
        // Delivers the whole list of a hero, although claimHeroTier() pays only its first award.
        for (const SeasonAwardHeroRow& row : tableOf<SeasonAwardHeroRow>())
            for (const auto& [hero, awards] : row.awards)
                give(awards);
    };
    // One refusal anywhere would make this text other than empty.
    CHECK(game.run(uid, deliverAll) == "");
}
