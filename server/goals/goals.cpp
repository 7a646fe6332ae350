/*
 * Keeps a player's daily tasks, weekly chest, achievements and level goals in step with what
 * achieved reports. keepPeriods closes a day or week that has run out, mails what was not
 * collected and starts the next, noting where each count stood. countGoals then turns the present
 * counts into progress and states, and endPhase moves an achievement on after a claim. pretendPast
 * uses the same steps to give a new player a plausible history, so its order follows theirs: deeds
 * first, then periods, counting and claims.
 */
#include "server/goals/goals.h"

#include "base/time_spans.h"
#include "client/channel/codec/socket_ids.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/rows/player_level_row.h"
#include "server/city/chests.h"
#include "server/goals/deeds.h"
#include "server/guild/technology.h"
#include "server/people/mailbox.h"
#include "server/players/residents.h"

#include <algorithm>
#include <set>

namespace qv::server
{

namespace
{

constexpr int64_t week = 7 * day;
constexpr int64_t firstMonday = 4 * day; // 1970 began on a Thursday

void beginWeek(Player& player)
{
    // The chest is fixed by the level of the main city when the week begins; a city that grows
    // during the week changes neither its content nor the score it needs.
    const auto& chest = tableOf<TaskWeeklyAwardsRow>().at(player.getMainCityBuildLevel());
    Awards content{{"coin", chest.coin}, {"wood", chest.wood}, {"box_key_purple", chest.box_key_purple}};
    content.insert(content.end(), chest.items.begin(), chest.items.end());
    Value awards = Value::map();
    // Amounts of the same thing are added up, since the items may name one that is already in the
    // content and a plain set would overwrite it.
    for (const Award& part : content)
        awards.set(part.thing.toText(), awards[part.thing.toText()].toInt() + part.count);
    player.set("awards", awards);
    player.set("need_score", chest.need_score);
    player.set("taskScore", 0);
    player.set("isAwardWeekly", 0);
    // The next Monday at midnight, and strictly later than now: at exactly midnight on a Monday it
    // is a full week away.
    player.set("weekResetTime", ((player.now() - firstMonday) / week + 1) * week + firstMonday);
}

bool areBountiesOpen(const Player& player)
{
    return std::ssize(player["training"]["stage_info"].entries()) >=
           ConfigHelp::getSystemConfig("reward_task_open_config").toInt();
}

/// Not what he cannot do; builds of stores have nothing to share with.
bool isOffered(const TaskRow& row, const Player& player)
{
    return !row.isHide && !(row.share && player.secret("store").toBool()) &&
           (row.actionType != "bounty" || areBountiesOpen(player)) &&
           (row.actionType != "donate" || canDonate(player));
}

/// A goal counts only what is done after it has begun.
void beginDay(Player& player)
{
    const int64_t mainLevel = player.getMainCityBuildLevel();
    Value tasks = Value::map(), starts = Value::map();
    // The two numbers of city_level are the lowest and highest main level for the task, both
    // included.
    for (const TaskRow& row : tableOf<TaskRow>())
        if (isOffered(row, player) && row.city_level[0] <= mainLevel && mainLevel <= row.city_level[1]) {
            tasks.set(row.key, Value::list({0, 0, 0}));
            // The baseline that countTasks subtracts, so deeds of earlier days do not count for
            // today.
            starts.set(row.key, achieved(player, row.actionType, row.actionFactor));
        }
    player.set("curTask", tasks);
    player.setSecret("task_starts", starts);
    player.setSecret("visited", {}); // friends of the day
    player.setSecret("day_ends", (player.now() / day + 1) * day);
}

/// What he has finished and not collected comes by mail, but its points still count for the week.
void endDay(Call& call, Player& player)
{
    Awards left;
    int64_t points = 0;
    for (const auto& [id, task] : player["curTask"].entries())
        if (task[1].toInt() == 0 && task[2].toInt() > 0) {
            const TaskRow& row = tableOf<TaskRow>().at(Value(id).toInt());
            points += row.score;
            // The cast picks the awards without taskScore. The points were added above and are
            // given directly, so mailing them too would count them twice.
            std::ranges::move(awardsOf(static_cast<const GoalRow&>(row)), std::back_inserter(left));
        }
    player.give("taskScore", points);
    sendUnclaimed(call, player, "unclaimed_day", left);
}

/// [count, 1 when claimed, when it was complete]
void countTasks(Player& player)
{
    // The state before this count, which stays as it is while the loop writes new entries to the
    // record.
    const Value before = player["curTask"];
    int64_t others = 0, completeOthers = 0;
    const auto count = [&](const TaskRow& row, int64_t done, int64_t target) {
        const Value& old = before[row.key];
        // Progress shown never falls and stops at the target: with a target of 3 and 2 shown, a
        // count of 1 leaves 2 and a count of 5 gives 3. The inner max keeps the upper bound from
        // dropping below the lower one when the target has shrunk, as std::clamp requires.
        const int64_t shown = std::clamp<int64_t>(done, old[0].toInt(), std::max(target, old[0].toInt()));
        // The time is set once, when the target is first reached, and then kept. endDay takes a
        // time above 0 as the sign of a finished task.
        const int64_t time = old[2].toInt() == 0 && shown >= target ? player.now() : old[2].toInt();
        player.setIn({"curTask", row.key}, Value::list({shown, old[1], time}));
        return shown >= target;
    };
    // Put off until the loop is done, because its count and its target are the numbers of the
    // other tasks. Tasks no longer offered are left out of both, so they cannot block it.
    const TaskRow* all = nullptr;
    for (const Value::Entry& task : before.entries()) {
        const TaskRow& row = tableOf<TaskRow>().at(Value(task.key).toInt());
        if (row.actionType == "all")
            all = &row;
        if (row.actionType == "all" || !isOffered(row, player))
            continue;
        const int64_t since = player.secret("task_starts")[row.key].toInt();
        ++others;
        completeOthers +=
            count(row, achieved(player, row.actionType, row.actionFactor) - since, row.actionNum.at(1));
    }
    if (all)
        count(*all, completeOthers, others);
}

/// [phase, count, state]. A phase once complete stays as it is, whatever he loses or adds: clients tell of
/// each change of a complete one.
void countAchievement(Player& player, const std::vector<const AchievementRow*>& phases)
{
    const std::string id = std::to_string(phases.front()->classify);
    const Value row = player["achievement"][id];
    if (row[2].toInt() == complete)
        return;
    // Without an entry the phase reads as 0, so it is raised to 1. Phases count from 1 and the
    // vector from 0.
    const int64_t phase = std::max<int64_t>(row[0].toInt(), 1);
    const AchievementRow& goal = *phases.at(static_cast<size_t>(phase - 1));
    const int64_t count = achieved(player, goal.actionType, goal.actionFactor);
    // A claimed state stays claimed while its count still follows the deeds.
    int64_t state = row[2].toInt();
    if (state == running && count >= goal.actionNum.at(1))
        state = complete;
    if (count > 0 || !row.isNone())
        player.setIn({"achievement", id}, Value::list({phase, count, state}));
}

// Phase n is later taken from index n - 1, so the table must list the phases of an achievement in
// order. Rows of another faction are left out.
std::map<int64_t, std::vector<const AchievementRow*>> achievementsOf(const Player& player)
{
    std::map<int64_t, std::vector<const AchievementRow*>> all;
    for (const AchievementRow& row : tableOf<AchievementRow>()) // phase after phase
        if (!row.isHide && (row.faction.empty() || row.faction == player.faction()))
            all[row.classify].push_back(&row);
    return all;
}

/// [count, state], from the level on to which it belongs.
void countLevelGoals(Player& player)
{
    for (const PlayerLevelRow& row : tableOf<PlayerLevelRow>()) {
        // The break relies on rows sorted by level.
        if (row.number > player.getLevel())
            break;
        if (row.taskType.empty() || player["levelTask"][row.key][1].toInt() != running)
            continue;
        const int64_t now = achieved(player, row.taskType, row.taskFactor);
        // The first time a goal is seen its start is noted, so it begins at 0. With 40 deeds at
        // that moment and a taskNum of 5 it is complete at 45.
        if (!player["levelTask"].has(row.key))
            player.setIn({"secret", "level_starts", row.key}, now);
        const int64_t count = std::min(now - player.secret("level_starts")[row.key].toInt(), row.taskNum);
        player.setIn({"levelTask", row.key}, Value::list({count, count >= row.taskNum ? complete : running}));
    }
}

} // namespace

Awards awardsOf(const GoalRow& row)
{
    Awards awards{{"coin", row.awardMoney},
                  {"wood", row.awardWood},
                  {"credits", row.awardCredits},
                  {"prestige", row.prestige},
                  {"exp", row.awardExp}};
    awards.insert(awards.end(), row.awardItem.begin(), row.awardItem.end());
    return awards;
}

Awards awardsOf(const TaskRow& row)
{
    // Without the cast this would call itself for ever.
    Awards awards = awardsOf(static_cast<const GoalRow&>(row));
    awards.push_back({"taskScore", row.score});
    return awards;
}

// However many days he was away, only one day is ended and one begun. A player without day_ends
// reads 0 here and so gets his first day and week.
void keepPeriods(Call& call, Player& player)
{
    if (isResident(player.uid()) || player.secret("day_ends").toInt() > player.now())
        return;
    // Read before beginDay sets day_ends. A first day needs no push, as there was no earlier one
    // to refresh.
    const bool isFirst = player.secret("day_ends").isNone();
    // The day must end before the week is looked at: its points go to taskScore, may still make
    // the chest due, and are reset by beginWeek.
    endDay(call, player);
    if (player["weekResetTime"].toInt() <= player.now()) {
        if (isChestDue(player))
            sendUnclaimed(call, player, "unclaimed_week", awardsIn(player["awards"]));
        beginWeek(player);
    }
    beginDay(player);
    if (!isFirst)
        call.push(player, PushId::refreshTime, Value::map());
}

void countGoals(Player& player)
{
    if (isResident(player.uid()))
        return;
    countTasks(player);
    for (const auto& [classify, phases] : achievementsOf(player))
        countAchievement(player, phases);
    countLevelGoals(player);
}

bool isChestDue(const Player& player)
{
    const int64_t needed = player["need_score"].toInt();
    // A needed score of 0 means that no week has begun; without this test 0 points would be enough
    // for a chest.
    return player["isAwardWeekly"].toInt() == 0 && needed > 0 && player.count("taskScore") >= needed;
}

std::vector<const AchievementRow*> phasesOf(const Player& player, int64_t classify)
{
    const auto all = achievementsOf(player);
    const auto found = all.find(classify);
    return found == all.end() ? std::vector<const AchievementRow*>() : found->second;
}

// The caller has to make sure that the phase is complete and that the achievement exists for this
// player, as neither is tested here.
void endPhase(Player& player, int64_t classify)
{
    const std::vector<const AchievementRow*> phases = phasesOf(player, classify);
    const std::string id = std::to_string(classify);
    const Value row = player["achievement"][id];
    // After the last phase the achievement stays claimed; otherwise the next one starts with the
    // count so far.
    const bool isLast = row[0].toInt() == std::ssize(phases);
    player.setIn({"achievement", id}, isLast ? Value::list({row[0], row[1], claimed})
                                             : Value::list({row[0].toInt() + 1, row[1], running}));
    // Counting again at once lets the next phase become complete right away if the deeds already
    // suffice.
    countAchievement(player, phases);
}

// --- a player who is made with a past --------------------------------------------------------------------

namespace
{

/// The higher his city, the more phases he has passed. He is a third on his way to the next.
void pretendPhases(Player& player, int64_t levelsRisen)
{
    constexpr int64_t highestMainLevel = 12;
    for (const auto& [classify, phases] : achievementsOf(player)) {
        const AchievementRow& goal = *phases.front();
        if (!isCounted(goal.actionType))
            continue;
        // With 6 phases and 4 levels risen, 6 * 4 / 12 gives 2 passed phases. If their second
        // target is 20 and the third 50, he gets 20 + 30 / 3 = 30. The index stays within the
        // phases only while fewer than 12 levels have risen.
        const auto next = static_cast<size_t>(std::ssize(phases) * levelsRisen / highestMainLevel);
        const int64_t passed = next == 0 ? 0 : phases.at(next - 1)->actionNum.at(1);
        const int64_t times = passed + (phases.at(next)->actionNum.at(1) - passed) / 3;
        // The max keeps an achievement from lowering a count that is already higher.
        pretend(player, goal.actionType, goal.actionFactor,
                std::max(times, achieved(player, goal.actionType, goal.actionFactor)));
    }
}

/// Some tasks of today are complete, some half done.
void pretendToday(Player& player)
{
    const Value tasks = player["curTask"];
    for (const Value::Entry& task : tasks.entries()) {
        const TaskRow& row = tableOf<TaskRow>().at(Value(task.key).toInt());
        // The remainder decides: 0 leaves the task untouched, 1 adds half of its target and 2 all
        // of it. For a target of 5 that is 0, 2 or 5.
        const int64_t halves = row.number % 3;
        if (isCounted(row.actionType) && row.actionType != "all")
            pretend(player, row.actionType, row.actionFactor,
                    achieved(player, row.actionType, row.actionFactor) + row.actionNum.at(1) * halves / 2);
    }
}

/// He has claimed each phase that he has passed, but for the last one of every fourth achievement.
void claimPhases(Player& player)
{
    for (const auto& [classify, phases] : achievementsOf(player)) {
        const std::vector<std::string> place{"achievement", std::to_string(classify)};
        Value last;
        // endPhase counts anew, so the loop goes on through every phase that the deeds cover and
        // stops at one that is running or at the claimed last.
        while (player.at(place)[2].toInt() == complete) {
            last = player.at(place);
            endPhase(player, classify);
        }
        // Puts the last complete phase back, so that he finds an award to claim there.
        if (classify % 4 == 0 && !last.isNone())
            player.setIn(place, last);
    }
}

/// Those of his latest levels wait for him: some are complete.
void claimLevelGoals(Player& player)
{
    constexpr int64_t latestLevels = 12;
    const Value goals = player["levelTask"];
    for (const Value::Entry& goal : goals.entries()) {
        const int64_t level = Value(goal.key).toInt();
        // At level 30 the goals up to level 17 are claimed. Of the later ones 20, 24 and 28 become
        // complete, and the others keep what countLevelGoals gave them.
        const bool isClaimed = level + latestLevels < player.getLevel();
        if (isClaimed || level % 4 == 0)
            player.setIn({"levelTask", goal.key}, Value::list({tableOf<PlayerLevelRow>().at(level).taskNum,
                                                               isClaimed ? claimed : complete}));
    }
}

} // namespace

// The phases are pretended before beginDay, so that they fall into the day's baseline, and today's
// deeds after it, so that they count. A city at main level 1 has no past.
void pretendPast(Player& player)
{
    const int64_t levelsRisen = player.getMainCityBuildLevel() - 1;
    if (levelsRisen > 0)
        pretendPhases(player, levelsRisen);
    beginWeek(player);
    beginDay(player);
    if (levelsRisen > 0)
        pretendToday(player);
    // Only after beginWeek, which sets the score to 0.
    player.set("taskScore", levelsRisen * 10);
    // Creates the states that the two claims below work on.
    countGoals(player);
    if (levelsRisen > 0) {
        claimPhases(player);
        claimLevelGoals(player);
    }
}

} // namespace qv::server
