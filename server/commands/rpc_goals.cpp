// What waits for those who reach goals: tasks, achievements, levels, and the tracks of a season.

#include "client/channel/codec/command_codes.h"
#include "client/tables/current.h"
#include "client/tables/rows/player_level_row.h"
#include "server/goals/deeds.h"
#include "server/goals/goals.h"
#include "server/goals/season.h"
#include "server/shop/delivery.h"

namespace qv::server
{

namespace
{

// A task is kept as a list whose second number tells whether it is claimed and whose third tells
// since when it is complete. Setting the second to 1 makes a repeated claim fail the check. The
// score is read after the delivery, which can raise it.
Value claimTask(Call& call)
{
    Player& me = call.me();
    // The id passes through a number, so the key is in plain digits however the client has written
    // it.
    const std::string id = std::to_string(call["taskId"].toInt());
    const Value task = me["curTask"][id];
    require(task[1].toInt() == 0 && task[2].toInt() > 0); // complete since then
    me.setIn({"curTask", id}, Value::list({task[0], 1, task[2]}));
    Value answer = deliver(call, awardsOf(tableOf<TaskRow>().at(Value(id).toInt())));
    answer.set("taskScore", me["taskScore"]);
    return answer;
}

// An achievement is kept as phase, count and state, and the awards are those of the phase it
// stands at.
Value claimAchievement(Call& call)
{
    Player& me = call.me();
    const int64_t classify = call["classifyId"].toInt();
    const std::string id = std::to_string(classify);
    const auto phases = phasesOf(me, classify);
    // An unknown classifyId has no phases and is refused here, before a level is looked up among
    // them.
    require(!phases.empty() && me["achievement"][id][2].toInt() == complete);
    Value answer =
        deliver(call, awardsOf(*atLevel(phases, me["achievement"][id][0].toInt())), Source::promised);
    // Has to follow the lookup of the awards, since it moves the entry on. With phases at 2, 5 and
    // 10 friends and a count of 6, [1, 6, 1] becomes [2, 6, 1], which can be claimed at once, and
    // then [3, 6, 0], which cannot.
    endPhase(me, classify);
    // The claim is a deed of its own.
    did(me, "achievement");
    answer.set("achievementItem", me["achievement"][id]);
    return answer;
}

Value tellGoals(Call& call)
{
    return Value::map({{"curTask", call.me()["curTask"]}, {"achievement", call.me()["achievement"]}});
}

Value claimLevel(Call& call)
{
    Player& me = call.me();
    // A level that the player has not reached is out of range and refused.
    const int64_t level = call.number("level", 1, me.getLevel());
    Value taken = me["player_level_award"];
    const Awards& awards = tableOf<PlayerLevelRow>().at(level).awardItem;
    // Refuses levels without an award and those already in the list. A player of level 12 with [2]
    // can claim 12 once, which leaves [2, 12].
    require(!awards.empty() && std::ranges::count(taken.items(), Value(level)) == 0);
    taken.push(level);
    me.set("player_level_award", taken);
    Value answer = deliver(call, awards);
    answer.set("player_level_award", taken);
    answer.erase("ret"); // the list tells it
    return answer;
}

// A goal is a pair of count and state. Claiming keeps the count and moves only the state on, so
// [10, 1] becomes [10, 2] and fails the check the next time.
Value claimGoalOfLevel(Call& call)
{
    Player& me = call.me();
    const int64_t level = call.number("level", 1, me.getLevel());
    const std::string id = std::to_string(level);
    const Value goal = me["levelTask"][id];
    require(goal[1].toInt() == complete);
    me.setIn({"levelTask", id}, Value::list({goal[0], claimed}));
    Value answer = deliver(call, tableOf<PlayerLevelRow>().at(level).awards);
    answer.set("levelTask", me["levelTask"][id]);
    answer.erase("ret"); // likewise
    return answer;
}

// --- the season ------------------------------------------------------------------------------------------

/// What his stores cannot hold stays on the track.
Value deliverWhole(Call& call, const Award& award)
{
    // Only coin and wood are measured against the room left. An award that does not fit is refused
    // whole instead of being cut down.
    if (award.thing == "coin" || award.thing == "wood")
        require(call.me().roomFor(award.thing.textView()) >= award.count, Refused::storeFull);
    return deliver(call, {award});
}

Value claimTier(Call& call)
{
    Player& me = call.me();
    const SeasonAwardRow* row = tableOf<SeasonAwardRow>().find(call["id"].toInt());
    // The row is null for an unknown id, so it is tested first. Rows of type 1 cannot be claimed
    // here, however many trophies there are.
    require(row && row->type != 1 && row->trophy_min <= me["trophy_num"].toInt());
    // The marks are kept under the row's key, and a mark that exists means that the tier has paid.
    require(!me["activity_slave"]["activity_awards"].has(row->key));
    me.setIn({"activity_slave", "activity_awards", row->key}, 1);
    Value answer = deliverWhole(call, awardOf(*row));
    answer.set("activity_awards", me["activity_slave"]["activity_awards"]);
    return answer;
}

// Works like claimTier(), but trophies, awards and marks are kept for each hero apart, so one row
// can pay once for each hero that it lists.
Value claimHeroTier(Call& call)
{
    Player& me = call.me();
    const SeasonAwardHeroRow* row = tableOf<SeasonAwardHeroRow>().find(call["id"].toInt());
    const std::string hero = std::to_string(call["hid"].toInt());
    require(row && row->trophy_min <= me["player_slave"]["hero_trophy"][hero].toInt());
    const auto awards = row->awards.find(hero);
    // A row need not have awards for this hero. The list must not be empty either, because its
    // front is delivered below.
    require(awards != row->awards.end() && !awards->second.empty());
    // The same path serves the check and the mark, so the two cannot drift apart.
    const std::vector<std::string> taken{"activity_slave", "hero_activity_awards", hero, row->key};
    require(me.at(taken).isNone());
    me.setIn(taken, 1);
    Value answer = deliverWhole(call, awards->second.front());
    answer.set("hero_activity_awards", me["activity_slave"]["hero_activity_awards"]);
    return answer;
}

// Keeps the stages at a place as a list without duplicates, in the order of their arrival. A place
// that holds no list yet starts with an empty one.
void addStage(Player& player, const std::vector<std::string>& place, const Value& stage)
{
    Value seen = player.at(place).isList() ? player.at(place) : Value::list();
    // Called for its check alone, as the result is not used. The upper bound is the stage of the
    // table's last row, which relies on the rows being in rising order of stages.
    numberIn(stage, 1, std::prev(tableOf<SeasonAwardRow>().end())->stage_index);
    if (std::ranges::count(seen.items(), stage) == 0)
        seen.push(stage);
    player.setIn(place, seen);
}

// Both parts of the report are optional, and either may come without the other.
Value noteStages(Call& call)
{
    if (const Value& stage = call["stageId"]; !stage.isNone())
        addStage(call.me(), {"activity_slave", "tip_stage_info"}, stage);
    // Heroes without an entry among the trophies are passed over, not refused, so the rest of the
    // report still counts.
    for (const auto& [hero, stage] : call["heroStage"].entries())
        if (call.me()["player_slave"]["hero_trophy"].has(hero))
            addStage(call.me(), {"activity_slave", "tip_hero_stage_info", hero}, stage);
    return done();
}

// Empties the note of the season's end, which holds the trophies before and after, such as [3500,
// 1800].
Value noteReset(Call& call)
{
    call.me().setIn({"activity_slave", "activity_over"}, Value::list());
    return done();
}

} // namespace

void addGoals(Handlers& handlers)
{
    handlers.commands.insert({
        {ACT_EVERYDAY_TASK_CODE, claimTask},
        {ACT_ACHI_TASK_CODE, claimAchievement},
        {ACT_PLAYER_TASK_CODE, tellGoals},
        {ACT_REWARD_PLAYER_LEVEL_AWARD, claimLevel},
        {ACT_REWARD_LEVEL_TASK_AWARD, claimGoalOfLevel},
        {ACT_SEASON_GET_AWARD, claimTier},
        {ACT_HERO_SEASON_GET_AWARD, claimHeroTier},
        {ACT_SEASON_STAGE_SIGN, noteStages},
        {ACT_SEASON_RESET_SIGN, noteReset},
    });
    // These three answer no command: they join the lists of catch-ups, periods and things done
    // afterwards.
    handlers.catchUps.push_back(keepSeason);
    handlers.periods.push_back(keepPeriods);
    handlers.afterwards.push_back(countGoals);
}

} // namespace qv::server
