#include "server/events/scores.h"

#include "client/channel/codec/socket_ids.h"
#include "server/goals/deeds.h"
#include "server/people/mailbox.h"
#include "server/players/residents.h"

namespace qv::server
{

namespace
{

int64_t sumOfValues(const Value& byId)
{
    int64_t sum = 0;
    for (const Value::Entry& entry : byId.entries())
        sum += entry.value.toInt();
    return sum;
}

int64_t buildingLevels(const Player& player)
{
    int64_t sum = 0;
    for (const auto& [id, row] : player["buildings"].entries())
        sum += finishedLevel(row, player.now());
    return sum;
}

/// By the `action_type` of a task, what goals call it.
constexpr std::pair<std::string_view, std::string_view> deeds[] = {
    {"attack_lord", "fight"},      {"capture", "occupy"},          {"collect", "harvest_times"},
    {"guild_help", "sociatyhelp"}, {"guild_research", "donate"},   {"open_box", "openbox"},
    {"player_reward", "bounty"},   {"three_stars", "three_stars"}, {"train_soldiers", "trained"},
    {"training_hall", "winrand"},  {"use_item", "hourglass"},
};

int64_t timesDone(const Player& player, const ActivityCommonTaskRow& task)
{
    if (task.action_type == "construct")
        return buildingLevels(player);
    if (task.action_type == "academy")
        return sumOfValues(player["soldier_level"]);
    const auto* deed =
        std::ranges::find(deeds, task.action_type, &std::pair<std::string_view, std::string_view>::first);
    return deed == std::end(deeds) ? 0 : achieved(player, deed->second);
}

void begin(Player& player, const Activity& activity)
{
    Value before = Value::map();
    for (const Activity::Task& task : activity.tasks)
        before.set(task.row->key, timesDone(player, *task.row));
    player.setIn({"secret", "activities", activity.key},
                 Value::map({{"start", activity.start}, {"before", before}}));
}

/// Residents collect at their own pace, up to a little more than what the last stage needs.
int64_t residentScore(const std::string& uid, const Activity& activity, int64_t time)
{
    const int64_t last = activity.stages(1).stageConfig.rbegin()->second.stage_score;
    const int64_t pace = (Value(uid).toInt() * 7919 + activity.start / 3600) % 110;
    return last * pace / 100 * (std::min(time, activity.end) - activity.start) /
           (activity.end - activity.start);
}

/// What his place has brought, when it is over.
void sendPrize(Call& call, Player& player, const Activity& activity)
{
    const std::vector<Score> scores = scoresIn(call, activity);
    const auto mine = std::ranges::find(scores, player.uid(), &Score::uid);
    const int64_t place = mine - scores.begin() + 1;
    if (mine == scores.end())
        return;
    for (const auto& [tier, prize] : activity.prizes(player.getMainCityBuildLevel()).rankingConfig) {
        const bool isIn = prize.ranking_type == 1 ? place == prize.ranking
                                                  : place * 100 <= prize.ranking * std::ssize(scores);
        if (isIn)
            return sendMail(call, player, "prize", prize.awards);
    }
}

} // namespace

std::vector<Score> scoresIn(Call& call, const Activity& activity)
{
    std::vector<Score> scores;
    for (const std::string& uid : call.everybody()) {
        const int64_t points = isResident(uid) ? residentScore(uid, activity, call.now())
                                               : scoreOf(Player(call.lookAt(uid), call.now()), activity);
        if (points > 0 && points >= activity.row->ranking_open)
            scores.push_back({points, uid});
    }
    std::ranges::stable_sort(scores, std::greater(), &Score::points);
    return scores;
}

int64_t scoreOf(const Player& player, const Activity& activity)
{
    const Value& own = player.secret("activities")[activity.key];
    if (own["start"] != activity.start)
        return 0;
    int64_t score = own["head_start"].toInt();
    for (const Activity::Task& task : activity.tasks) {
        const int64_t times = timesDone(player, *task.row) - own["before"][task.row->key].toInt();
        score += std::max<int64_t>(times, 0) / task.row->action_num * task.points();
    }
    return score;
}

int64_t claimableIn(const Player& player, const Activity& activity)
{
    const int64_t score = scoreOf(player, activity);
    int64_t reached = 0;
    for (const auto& [number, stage] : activity.stages(player.getMainCityBuildLevel()).stageConfig)
        reached += stage.stage_score <= score;
    return reached - std::ssize(player.secret("activities")[activity.key]["stage_award"].items());
}

void keepActivities(Call& call, Player& player)
{
    if (isResident(player.uid()))
        return; // they collect at a pace of their own
    int64_t claimable = 0;
    Value keys = Value::list();
    for (const Activity& activity : activitiesAt(call.now())) {
        if (const Value known = player.secret("activities")[activity.key]["start"]; known != activity.start) {
            if (const auto last = activityAt(known.toInt(), activity.key); last && !known.isNone())
                sendPrize(call, player, *last);
            begin(player, activity);
        }
        if (const int64_t here = claimableIn(player, activity);
            here > 0 && player.getMainCityBuildLevel() >= activity.cityLevel) {
            claimable += here;
            keys.push(activity.key);
        }
    }
    const int64_t told = player["new_sign"]["activity_common"].toInt();
    if (claimable == told)
        return;
    player.setIn({"new_sign", "activity_common"}, claimable);
    if (claimable > told)
        call.push(player, PushId::newSigns,
                  Value::map({{"activity_common", claimable}, {"activity_type", keys}}));
}

void joinActivities(Player& player)
{
    player.give("voucher_num", 1'500);
    for (const Activity& activity : activitiesAt(player.now())) {
        begin(player, activity);
        const auto& stages = activity.stages(player.getMainCityBuildLevel()).stageConfig;
        const std::vector<std::string> own = {"secret", "activities", activity.key};
        const auto set = [&](const char* field, Value value) {
            player.setIn({own[0], own[1], own[2], field}, std::move(value));
        };
        set("is_init", 1);
        set("head_start", (stages.at("2").stage_score + stages.at("3").stage_score) / 2);
        set("stage_award", Value::list({1}));
    }
}

} // namespace qv::server
