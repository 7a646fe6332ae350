// Activities: what is on, how the player does in it, and what his points bring.

#include "client/channel/codec/command_codes.h"
#include "server/events/activity_shop.h"
#include "server/events/scores.h"
#include "server/people/friends.h"
#include "server/shop/delivery.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr size_t mostRanked = 50;

Value tasksOf(const Activity& activity)
{
    Value subjects = Value::map();
    for (const Activity::Task& task : activity.tasks) {
        const std::string subject = std::to_string(task.subject);
        // The first task of a subject finds no list and begins one; later tasks add to it. Two
        // tasks of subject 3 thus share the entry "3", and the enlarged list is put back after
        // each of them.
        Value list = subjects[subject]["task_list"];
        if (!list.isMap())
            list = Value::map();
        // A bonus of 2 becomes `add_score2`, and no bonus becomes an empty text, so the field is
        // there in both cases.
        const std::string bonus = task.bonus == 0 ? "" : concat("add_score", task.bonus);
        list.set(task.row->key, Value::map({{"add_score", bonus}}));
        subjects.set(subject, Value::map({{"task_list", list}}));
    }
    return subjects;
}

/// From the best.
Value::Items ranking(Call& call, const Activity& activity)
{
    std::vector<Score> scores = scoresIn(call, call.me(), activity);
    // The smaller number is taken because `resize` would also lengthen: 120 scores are cut to 50,
    // while 7 stay 7 and are not filled up with empty ones.
    scores.resize(std::min(scores.size(), mostRanked));
    Value::Items rows;
    for (const Score& score : scores) {
        rows.push_back(playerRow(call, score.uid));
        rows.back().set("score", score.points);
    }
    return rows;
}

Value standingIn(const Player& me, const Activity& activity)
{
    // For an activity he has not opened yet this reads as 0 and an empty list, so the client gets
    // the same shape either way.
    const Value& own = me.secret("activities")[activity.key];
    return Value::map({{"is_init", own["is_init"].toInt()},
                       {"score", scoreOf(me, activity)},
                       {"stage_award", Value::list(own["stage_award"].items())}});
}

Value listActivities(Call& call)
{
    const Player& me = call.me();
    // Picks the tables of stages and prizes, so two players can see different numbers for the same
    // activity. `claimStage` goes by the level at the time of the claim.
    const int64_t mainCity = me.getMainCityBuildLevel();
    Value list = Value::map(), own = Value::map(), best = Value::map();
    for (const Activity& activity : activitiesAt(call.now())) {
        list.set(activity.key, Value::map({{"id", activity.id},
                                           {"detail_id", activity.detail->number},
                                           {"start_time", activity.start},
                                           {"end_time", activity.end},
                                           {"stage_award_id", activity.stages(mainCity).number},
                                           {"ranking_id", activity.prizes(mainCity).number},
                                           {"activity_model", tasksOf(activity)}}));
        own.set(activity.key, standingIn(me, activity));
        // An activity in which nobody is ranked has no entry in `top1`.
        if (const Value::Items rows = ranking(call, activity); !rows.empty())
            best.set(activity.key, rows.front());
    }
    list.set("activity_shop", activityShop(me));
    return Value::map({{"activity", list}, {"player", own}, {"top1", best}});
}

/// One that is on, and that his city is large enough for.
Activity activityIn(Call& call)
{
    // Opening, claiming and ranking all pass through here, so they share the same refusals once an
    // activity is over or while the city is too small.
    const std::optional<Activity> found = activityAt(call.now(), call.text("activity_type", 40));
    require(found.has_value(), Refused::outOfDate);
    require(call.me().getMainCityBuildLevel() >= found->cityLevel, Refused::levelTooLow);
    return *found;
}

Value openFirst(Call& call)
{
    Player& me = call.me();
    const Activity activity = activityIn(call);
    // `is_init` is what makes the vouchers a single gift: a second click is refused here, and the
    // mark is set before they are given.
    require(me.secret("activities")[activity.key]["is_init"].toInt() == 0, Refused::outOfDate);
    me.setIn({"secret", "activities", activity.key, "is_init"}, 1);
    me.give("voucher_num", activity.vouchers);
    // The shop's part of the answer names the vouchers of this gift, not the sum he now holds.
    return done({{activity.key, standingIn(me, activity)},
                 {"activity_shop", Value::map({{"voucher_num", activity.vouchers}})}});
}

Value claimStage(Call& call)
{
    Player& me = call.me();
    const Activity activity = activityIn(call);
    const auto& stages = activity.stages(me.getMainCityBuildLevel()).stageConfig;
    // With 5 stages the index runs from 1 to 5; stages are keyed by their number as text, so 3 is
    // looked up as "3".
    const int64_t wanted = call.number("index", 1, std::ssize(stages));
    const ActivityCommonStageAwardsRow::Stage& stage = stages.at(std::to_string(wanted));
    // Points are compared and not spent, and no earlier stage has to be claimed first. With enough
    // points he may take the stages in any order.
    require(scoreOf(me, activity) >= stage.stage_score);
    // Built anew from the items so that it is a list even before the first claim, when nothing is
    // stored to push to.
    Value claimed = Value::list(me.secret("activities")[activity.key]["stage_award"].items());
    require(std::ranges::count(claimed.items(), Value(wanted)) == 0, Refused::outOfDate);
    claimed.push(wanted);
    me.setIn({"secret", "activities", activity.key, "stage_award"}, claimed);
    // Each claim takes one off the sign, which stops at 0 if it was there already.
    me.setIn({"new_sign", "activity_common"},
             std::max<int64_t>(me["new_sign"]["activity_common"].toInt() - 1, 0));
    return deliver(call, stage.stage_awards);
}

Value rankPlayers(Call& call)
{
    Value rows = Value::map();
    // Places are keys from "1" on in the order of the ranking, so players with equal scores still
    // get different places.
    int64_t place = 0;
    for (const Value& row : ranking(call, activityIn(call)))
        rows.set(std::to_string(++place), row);
    return rows;
}

} // namespace

void addActivities(Handlers& handlers)
{
    handlers.catchUps.push_back(keepActivityShop);
    handlers.periods.push_back(keepActivities);
    handlers.commands.insert({
        {RpcCode::ACT_GET_ACTIVITY_LIST, listActivities},
        {RpcCode::ACT_GET_ACTIVITY_FIRST_CLICK_TO_GET, openFirst},
        {RpcCode::ACT_GET_ACTIVITY_STAGE_AWARDS, claimStage},
        {RpcCode::ACT_GET_ACTIVITY_RANKING, rankPlayers},
        {RpcCode::ACT_GET_ACTIVITY_SHOP_BUY, buyForVouchers},
    });
}

} // namespace qv::server
