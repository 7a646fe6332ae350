/*
 * Scores players in timed activities and pays out what they have earned. Tasks are scored from
 * running counts of deeds: begin stores the counts at the start, and scoreOf turns the growth
 * since then into points. keepActivities drives it for one player: it settles activities that are
 * over, begins new ones, renews the half-price soldier and reports claimable stages. settle
 * freezes the score as `final` before stages and ranking prizes are sent, and begin carries that
 * over into `last`, so that a finished run can still be ranked. Residents have no counts; their
 * scores follow from uid and time.
 */
#include "server/events/scores.h"

#include "base/error.h"
#include "base/text.h"
#include "base/time_spans.h"
#include "client/channel/codec/socket_ids.h"
#include "client/rules/building_values.h"
#include "server/battle/cages.h"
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
struct Deed {
    std::string_view actionType, kind;
    bool isOneKind = false; // of those that its `action_factor1` names
};
constexpr Deed deeds[] = {
    {"attack_lord", "fight"},          {"cage", "slave_work"},          {"capture", "occupy"},
    {"collect", "harvest_times"},      {"friend_box", "friend_box"},    {"guild_gift", "guild_gift"},
    {"guild_help", "sociatyhelp"},     {"guild_research", "donate"},    {"open_box", "openbox"},
    {"player_reward", "bounty", true}, {"reinforcements", "reinforce"}, {"shop_buy", "shop_buy", true},
    {"three_stars", "three_stars"},    {"train_soldiers", "trained"},   {"training_hall", "winrand"},
    {"use_item", "hourglass"},         {"construct", "upgrade"},        {"academy", "raise"},
};

/// These two were once read off his record. They count on from there, so that an activity that runs meanwhile
/// keeps his points.
void beginToCount(Player& player)
{
    // Has to run before begin takes its counts. Otherwise the levels he already has would be added
    // after that and pass for points.
    if (player.secret("counts_levels").toBool())
        return;
    pretend(player, "upgrade", {}, buildingLevels(player));
    pretend(player, "raise", {}, sumOfValues(player["soldier_level"]));
    player.setSecret("counts_levels", true);
}

int64_t timesDone(const Player& player, const ActivityCommonTaskRow& task)
{
    // A task whose action_type is not in `deeds` throws here, so a new kind of task needs a row
    // there first.
    const auto* deed = std::ranges::find(deeds, task.action_type, &Deed::actionType);
    ensure(deed != std::end(deeds), concat("no deed counts for ", task.action_type));
    return achieved(player, deed->kind, deed->isOneKind ? task.action_factor1 : "") +
           (task.action_type == "cage" ? halfHoursServed(player) : 0);
}

/// As his barracks have opened them.
std::vector<int64_t> recruitsOf(Player& player)
{
    // Each kind is listed once, in the order in which the barracks yield it; offerSoldier picks by
    // index from this list.
    std::vector<int64_t> kinds;
    for (const Building& barracks : player.buildings("soldier"))
        if (barracks.finishedLevel() > 0)
            for (const int64_t kind :
                 BuildingValues(barracks.row().number, barracks.finishedLevel()).getBuildLockSoldierList())
                if (std::ranges::count(kinds, kind) == 0)
                    kinds.push_back(kind);
    return kinds;
}

/// One kind of soldier costs half until `end`, each time another one; 0 for none.
void offerSoldier(Player& player, int64_t end)
{
    // Holds at most one entry, from the kind of soldier to the end of the offer. An offer that
    // still runs is left alone, even if he could recruit more kinds by now.
    const Value offer = player["activity_special_soldier"];
    if (!offer.empty() && offer.entries()[0].value.toInt() > player.now())
        return;
    Value next = Value::map();
    // The day of the end picks the kind: with four recruits, an end on day 20003 gives index 3,
    // and one on day 20004 gives index 0. Without an end or recruits `next` stays empty, which
    // withdraws the old offer.
    if (const std::vector<int64_t> recruits = recruitsOf(player); end > 0 && !recruits.empty())
        next.set(std::to_string(recruits[static_cast<size_t>(end / day) % recruits.size()]), end);
    if (next != offer)
        player.set("activity_special_soldier", next);
}

void begin(Player& player, const Activity& activity)
{
    Value before = Value::map();
    for (const Activity::Task& task : activity.tasks)
        before.set(task.row->key, timesDone(player, *task.row));
    const Value last = player.secret("activities")[activity.key];
    // Replaces the whole entry, so claimed stages, head start and `final` of the earlier run are
    // gone afterwards. Only its start and final score live on in `last`, and so that run has to be
    // settled first.
    player.setIn({"secret", "activities", activity.key},
                 Value::map({{"start", activity.start},
                             {"before", before},
                             {"last", Value::map({{"start", last["start"]}, {"final", last["final"]}})}}));
}

/// Residents collect at their own pace, up to a little more than what the last stage needs.
int64_t residentScore(const std::string& uid, const Activity& activity, int64_t time)
{
    const int64_t last = activity.stages(1).stageConfig.rbegin()->second.stage_score;
    // A fixed percentage from 0 to 109 for each resident and run, so the score needs no storage.
    // With a last stage of 1000 points and a pace of 63, he has 315 at half time and 630 at the
    // end.
    const int64_t pace = (Value(uid).toInt() * 7919 + activity.start / 3600) % 110;
    return last * pace / 100 * (std::min(time, activity.end) - activity.start) /
           (activity.end - activity.start);
}

/// What his place has brought, when it is over. The best percent begin behind the three medals.
void sendPrize(Call& call, Player& player, const Activity& activity)
{
    constexpr int64_t medals = 3;
    const std::vector<Score> scores = scoresIn(call, player, activity);
    const auto mine = std::ranges::find(scores, player.uid(), &Score::uid);
    const int64_t place = mine - scores.begin() + 1;
    if (mine == scores.end())
        return;
    // The first tier that fits wins. For a tier of 10 percent among 40 scores, (place - 3) * 100
    // <= 400 holds up to place 7. It also holds for places 1 to 3, so the tiers for exact places
    // have to come earlier.
    for (const auto& [tier, prize] : activity.prizes(player.getMainCityBuildLevel()).rankingConfig) {
        const bool isIn = prize.ranking_type == 1
                              ? place == prize.ranking
                              : (place - medals) * 100 <= prize.ranking * std::ssize(scores);
        if (isIn)
            return sendMail(call, player, "prize", prize.awards);
    }
}

/// The stages that he has reached and not claimed, when it is over.
void sendStages(Call& call, Player& player, const Activity& activity)
{
    const int64_t mainCity = player.getMainCityBuildLevel(), score = scoreOf(player, activity);
    const Value& claimed = player.secret("activities")[activity.key]["stage_award"];
    Awards left;
    // Stage numbers are text as keys here but numbers in `stage_award`, hence the conversion
    // before they are compared.
    for (const auto& [number, stage] : activity.stages(mainCity).stageConfig)
        if (stage.stage_score <= score && std::ranges::count(claimed.items(), Value(checkint(number))) == 0)
            left.insert(left.end(), stage.stage_awards.begin(), stage.stage_awards.end());
    if (mainCity >= activity.cityLevel)
        sendUnclaimed(call, player, "unclaimed", left);
}

/// One that is over, although it may be long until it begins anew: his score stands still, and he gets what
/// it has brought.
void settle(Call& call, Player& player, const std::string& key)
{
    const int64_t start = player.secret("activities")[key]["start"].toInt();
    const std::optional<Activity> last = activityAt(start, key);
    // scoreOf still counts live while this value is worked out; from then on it answers `final`.
    // If the activity is not found, 0 is stored all the same, which keeps keepActivities from
    // settling it again at each call.
    player.setIn({"secret", "activities", key, "final"}, last ? scoreOf(player, *last) : 0);
    if (!last)
        return;
    sendStages(call, player, *last);
    sendPrize(call, player, *last);
}

} // namespace

std::vector<Score> scoresIn(Call& call, const Player& player, const Activity& activity)
{
    // For an activity that is over, residents and other players are taken as of its end, not of
    // now.
    const int64_t time = std::min(call.now(), activity.end);
    std::vector<Score> scores;
    for (const std::string& uid : call.everybody()) {
        const int64_t points = isResident(uid)       ? residentScore(uid, activity, time)
                               : uid == player.uid() ? scoreOf(player, activity)
                                                     : scoreOf(Player(call.lookAt(uid), time), activity);
        if (points > 0 && points >= activity.row->ranking_open)
            scores.push_back({points, uid});
    }
    // Stable, so that players with equal points keep the order of everybody().
    std::ranges::stable_sort(scores, std::greater(), &Score::points);
    return scores;
}

int64_t scoreOf(const Player& player, const Activity& activity)
{
    const Value& own = player.secret("activities")[activity.key];
    // Asked first, because a player who has already begun the next run holds the score of this one
    // only in `last`.
    if (own["last"]["start"] == activity.start)
        return own["last"]["final"].toInt(); // others look at it when they are back
    if (own["start"] != activity.start)
        return 0;
    if (own.has("final"))
        return own["final"].toInt();
    int64_t score = own["head_start"].toInt();
    for (const Activity::Task& task : activity.tasks) {
        const int64_t times = timesDone(player, *task.row) - own["before"][task.row->key].toInt();
        // Only full rounds score: with 12 done before, 24 now and an action_num of 5, the 12 new
        // ones make 2 rounds. A count below the stored one gives 0 instead of taking points away.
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
    // Relies on `stage_award` naming each claimed stage once.
    return reached - std::ssize(player.secret("activities")[activity.key]["stage_award"].items());
}

void keepActivities(Call& call, Player& player)
{
    if (isResident(player.uid()))
        return; // they collect at a pace of their own
    const std::vector<Activity> running = activitiesAt(player.now());
    // A copy, as settle and begin change these entries while the loops below still read them.
    // Settling leaves `start` as it was, so the comparison for new runs holds.
    const Value known = player.secret("activities");
    beginToCount(player);
    for (const auto& [key, own] : known.entries()) {
        const auto isThis = [&](const Activity& one) { return one.key == key && own["start"] == one.start; };
        if (!own.has("final") && std::ranges::none_of(running, isThis))
            settle(call, player, key);
    }
    int64_t claimable = 0, halfPriceEnd = 0;
    Value keys = Value::list();
    for (const Activity& activity : running) {
        // Comes before the check of the city level, so what he does while his main city is still
        // too small counts once it has grown.
        if (known[activity.key]["start"] != activity.start)
            begin(player, activity);
        if (player.getMainCityBuildLevel() < activity.cityLevel)
            continue;
        if (activity.hasHalfPrice())
            halfPriceEnd = std::max(halfPriceEnd, activity.end);
        if (const int64_t here = claimableIn(player, activity); here > 0) {
            claimable += here;
            keys.push(activity.key);
        }
    }
    offerSoldier(player, halfPriceEnd);
    const int64_t told = player["new_sign"]["activity_common"].toInt();
    if (claimable == told)
        return;
    // The number is also stored when it falls, as after a claim, but only a rise is pushed to him.
    player.setIn({"new_sign", "activity_common"}, claimable);
    if (claimable > told)
        call.push(player, PushId::newSigns,
                  Value::map({{"activity_common", claimable}, {"activity_type", keys}}));
}

void joinActivities(Player& player)
{
    player.give("voucher_num", 1'500);
    beginToCount(player);
    for (const Activity& activity : activitiesAt(player.now())) {
        // The fields below have to follow this, as it writes the entry anew.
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
