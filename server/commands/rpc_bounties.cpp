// The board of bounties: what is posted, who is sent, and what it pays. It belongs to `secret` of the record:
//     tasks {id: task}, next (the last id), resetTime, dailyTaskNum, dailyHeros, heroTaskNum, soldierTaskNum

#include "base/time_spans.h"
#include "client/channel/codec/command_codes.h"
#include "client/rules/bounties.h"
#include "client/rules/row_or_blank.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/reward_task_row.h"
#include "server/call.h"
#include "server/draw_by_weight.h"
#include "server/goals/deeds.h"
#include "server/hero_state.h"

#include <algorithm>

namespace qv::server
{

namespace
{

// A task goes through these in order and is removed when its pay is collected.
enum State { open = 0, running = 1, finished = 2 };

constexpr int tasksOnBoard = 6, mostInADay = 12, stories = 6;
constexpr int64_t herosFragment = 58000;

// By quality, the best first.
constexpr int64_t unitsToSend[] = {3, 3, 2, 2, 1, 1};
// Quality 1 is the best and 6 the lowest, and these tables are read at quality - 1.
constexpr int64_t soldiersOfKind[] = {40, 32, 24, 18, 12, 8};
constexpr int64_t shareOfHisLevel[] = {90, 80, 70, 60, 45, 30}; // percent of his best that is asked for
constexpr int64_t fragments[] = {12, 7, 4, 2, 0, 0}, diamonds[] = {30, 10, 0, 0, 0, 0};

const Value& boardOf(const Player& player) { return player.secret("bounties"); }

void set(Player& player, const std::string& field, Value value)
{
    player.setIn({"secret", "bounties", field}, std::move(value));
}

void setTask(Player& player, const std::string& id, Value task)
{
    player.setIn({"secret", "bounties", "tasks", id}, std::move(task));
}

void setTask(Player& player, const std::string& id, const std::string& field, Value value)
{
    player.setIn({"secret", "bounties", "tasks", id, field}, std::move(value));
}

// Worked out from the two counters each time and stored nowhere, so it rises as soon as
// finishTasks counts a task.
int64_t levelOf(const Player& player)
{
    return bountyLevelOf(boardOf(player)["heroTaskNum"].toInt(), boardOf(player)["soldierTaskNum"].toInt());
}

// --- what is posted --------------------------------------------------------------------------------------

/// His heroes' levels by faction, the best first; under -1 all of them.
std::map<int, std::vector<int64_t>> heroLevels(const Player& player)
{
    std::map<int, std::vector<int64_t>> levels;
    // Each hero is entered twice, under -1 and under his faction; one without a row in the table
    // is left out.
    for (const Value& hero : player["heroes"].items())
        if (const HeroRow* row = tableOf<HeroRow>().find(hero["hid"].toInt()))
            for (const int faction : {-1, row->faction})
                levels[faction].push_back(hero["level"].toInt());
    for (auto& [faction, some] : levels)
        std::ranges::sort(some, std::greater());
    return levels;
}

/// For so many that he has and could raise to it. Nothing for who has no hero.
bool askForHeroes(Call& call, Random& random, int quality, Value& task)
{
    // Read at faction + 1, so -1 gives "all" and 0 gives "human". The order must follow the
    // numbers of the factions.
    constexpr std::string_view words[] = {"all", "human", "elf", "orc", "neutrality"};
    const auto levels = heroLevels(call.me());
    if (levels.empty())
        return false;
    // -1 is the smallest key, so the first entry of the map is the one with all heroes. The second
    // draw goes over all entries and may land on it again.
    auto chosen = levels.begin(); // any hero will do
    if (random.whole(0, 1) == 1)
        std::advance(chosen, random.whole(0, std::ssize(levels) - 1));
    const auto& [faction, some] = *chosen;
    // A faction is only in the map if he has a hero of it, so the count is at least 1.
    const int64_t count = std::min<int64_t>(unitsToSend[quality - 1], std::ssize(some));
    // Taken from the weakest of those he would have to send. At quality 1 with levels 50, 40 and
    // 30 the third counts: 30 * 90 / 100 = 27, which all three reach.
    const int64_t level = std::max<int64_t>(some[count - 1] * shareOfHisLevel[quality - 1] / 100, 1);
    task.set("need", Value::list({std::string(words[faction + 1]), level}));
    task.set("need_num", count);
    return true;
}

void askForSoldiers(Call& call, int quality, Value& task)
{
    int64_t best = 1, kinds = 0;
    for (const auto& [id, level] : call.me()["soldier_level"].entries()) {
        best = std::max(best, level.toInt());
        ++kinds;
    }
    // Dividing by 200 asks for half the share that heroes need: a best level of 20 at quality 3
    // gives 20 * 70 / 200 = 7.
    task.set("need", std::max<int64_t>(best * shareOfHisLevel[quality - 1] / 200, 1));
    // No more kinds than he has levels for, but at least one, so that someone who never raised a
    // soldier still gets a task.
    task.set("need_num", std::clamp<int64_t>(unitsToSend[quality - 1], 1, std::max<int64_t>(kinds, 1)));
    task.set("soldier_num", soldiersOfKind[quality - 1]);
}

Value payOf(Call& call, Random& random, int quality, int64_t hours)
{
    Player& me = call.me();
    const int64_t level = me.getMainCityBuildLevel();
    const int64_t stored = me.buildings("city").at(0).row().growth.goldLimit.at(level);
    // At level 10 the first term is 3500; a city that stores 1,000,000 gets 10,000 from the
    // second, and the larger one counts.
    const int64_t perHour = std::max(350 * level, stored / 100); // large cities count in millions
    // Quality 1 pays 3.5 times the hourly sum and quality 6 pays it once. Dividing last keeps the
    // halves: 4 hours at 10,000 and quality 2 make 4 * 10,000 * 6 / 2 = 120,000.
    const int64_t resource = hours * perHour * (8 - quality) / 2;
    Value awards = Value::map({{random.whole(0, 1) == 1 ? "coin" : "wood", resource}});
    if (const int64_t count = fragments[quality - 1])
        awards.set(std::to_string(herosFragment), count);
    if (const int64_t count = diamonds[quality - 1])
        awards.set("credits", count);
    return awards;
}

/// Answers its id.
std::string post(Call& call)
{
    Player& me = call.me();
    // The last id is kept on the board and only goes up, so the id of a removed task is not used
    // again.
    const int64_t id = boardOf(me)["next"].toInt() + 1;
    // Its own: the board is filled when the city asks for it, and what he does next shall not depend on that.
    Random random(static_cast<uint64_t>(call.now() * stories + id));
    const auto& row = rowOrBlank<RewardTaskLevelRow>(levelOf(me));
    const std::vector<int> qualities = bountyQualitiesAt(row.number);
    const int quality = drawByWeight(qualities, random, [&](int one) { return row.weight(one); });
    const int64_t hours = rowOrBlank<RewardTaskQualityRow>(quality).hour_num;

    Value task = Value::map({{"quality", quality}, {"cd_time", hours * hour}, {"task_state", open}});
    // askForHeroes leaves the task untouched when it answers false, so soldiers can be asked for
    // instead.
    const bool isForHeroes = random.whole(0, 1) == 1 && askForHeroes(call, random, quality, task);
    if (!isForHeroes)
        askForSoldiers(call, quality, task);
    // Runs from 1 to 6, so six tasks posted in a row have six different stories.
    const std::string story = concat(isForHeroes ? "bounty_hero_" : "bounty_soldier_", id % stories + 1);
    task.set("task_type", isForHeroes ? 1 : 2);
    task.set("name", story);
    task.set("desc", story + "_info");
    task.set("awards", payOf(call, random, quality, hours));

    set(me, "next", id);
    setTask(me, std::to_string(id), task);
    return std::to_string(id);
}

/// In place of those that nobody has taken on.
void postAnew(Call& call)
{
    const Value tasks = boardOf(call.me())["tasks"];
    int taken = 0;
    for (const auto& [id, task] : tasks.entries()) {
        // Running tasks and finished ones that wait for collection both keep their place: with two
        // running and one finished, three new ones are posted.
        if (task["task_state"] == open)
            setTask(call.me(), id, Value());
        else
            ++taken;
    }
    for (; taken < tasksOnBoard; ++taken)
        post(call);
}

// --- who is away -----------------------------------------------------------------------------------------

void moveHeroes(Player& player, const Value& sent, HeroState state, int64_t until)
{
    Value::Items heroes = player["heroes"].items();
    for (Value& hero : heroes)
        if (sent.has(hero["hid"].toText())) {
            hero.set("state", state);
            hero.set("end_time", until);
        }
    player.set("heroes", Value::list(heroes));
}

// Closes tasks whose time is up. Heroes return to the altar and are noted as used, which keeps
// them from another bounty until beginDay empties the list.
void finishTasks(Call&, Player& player)
{
    const Value board = boardOf(player);
    for (const auto& [id, task] : board["tasks"].entries()) {
        if (task["task_state"] != running ||
            task["start_time"].toInt() + task["cd_time"].toInt() > player.now())
            continue;
        setTask(player, id, "task_state", finished);
        // The counter is read from the record and not from the copy above, as several tasks may
        // end in the same pass and each has to count.
        const char* counter = task["task_type"] == 1 ? "heroTaskNum" : "soldierTaskNum";
        set(player, counter, boardOf(player)[counter].toInt() + 1);
        if (task["task_type"] != 1)
            continue;
        moveHeroes(player, task["player_provide"], onAltar, 0);
        Value used = boardOf(player)["dailyHeros"];
        for (const auto& [hero, count] : task["player_provide"].entries())
            used.push(Value(hero).toInt());
        set(player, "dailyHeros", used);
    }
}

// --- commands --------------------------------------------------------------------------------------------

void beginDay(Call& call)
{
    Player& me = call.me();
    if (boardOf(me)["resetTime"].toInt() > call.now())
        return;
    set(me, "resetTime", (call.now() / day + 1) * day);
    set(me, "dailyTaskNum", 0);
    set(me, "dailyHeros", Value::list());
    // Comes after the counters are reset, and running tasks stay on the board across the change of
    // day.
    postAnew(call);
}

Value enter(Call& call)
{
    const int64_t stages = std::ssize(call.me()["training"]["stage_info"].entries());
    require(stages >= ConfigHelp::getSystemConfig("reward_task_open_config").toInt());
    beginDay(call);
    // Taken after beginDay, so the client sees the tasks of the new day.
    const Value& board = boardOf(call.me());
    return done({{"taskInfo", board["tasks"]},
                 {"dailyHeros", board["dailyHeros"]},
                 {"dailyTaskNum", board["dailyTaskNum"]},
                 {"maxDailyTaskNum", mostInADay},
                 {"resetTime", board["resetTime"]},
                 {"heroTaskNum", board["heroTaskNum"].toInt()},
                 {"soldierTaskNum", board["soldierTaskNum"].toInt()},
                 {"refreshCredits", ConfigHelp::getSystemConfig("REWARD_TASK_REFRESH_CREDITS").toInt()}});
}

// Lets a task through in just one state: a second accept finds it running, and a second collect
// finds it gone, so neither can happen twice.
Value taskInState(Call& call, State state)
{
    const Value task = boardOf(call.me())["tasks"][call["taskId"].toText()];
    require(!task.isNone() && task["task_state"] == state);
    return task;
}

void requireHero(Player& me, int64_t id, const BountyNeed& need)
{
    const Value::Items heroes = me["heroes"].items();
    const auto hero = std::ranges::find_if(heroes, [id](const Value& one) { return one["hid"] == id; });
    // Being on the altar is not enough, for an end_time still ahead means that he is not back to
    // life yet.
    require(hero != heroes.end() && (*hero)["state"] == onAltar && (*hero)["end_time"].toInt() <= me.now());
    require((*hero)["level"].toInt() >= need.lowestLevel, Refused::levelTooLow);
    require(!need.faction || tableOf<HeroRow>().find(id)->faction == *need.faction);
    for (const Value& used : boardOf(me)["dailyHeros"].items())
        require(used != id);
}

void requireSoldiers(Player& me, int64_t id, int64_t count, const BountyNeed& need)
{
    // An empty list of kinds means that any soldier will do. He only has to own enough of them;
    // none are taken away.
    require(need.kinds.empty() || std::ranges::find(need.kinds, id) != need.kinds.end());
    require(me.count(id) >= count, Refused::noTroops);
    // A kind without an entry was never raised and counts as level 1.
    require(std::max<int64_t>(me["soldier_level"][std::to_string(id)].toInt(), 1) >= need.lowestLevel,
            Refused::levelTooLow);
}

/// Heroes are away for as long as it takes; soldiers go in their free hours and stay in their army.
Value accept(Call& call)
{
    Player& me = call.me();
    Value task = taskInState(call, open);
    const bool isForHeroes = task["task_type"] == 1;
    const BountyNeed need = BountyNeed::of(task["need"], isForHeroes);
    const Value sent = call["need"];
    require(boardOf(me)["dailyTaskNum"].toInt() < mostInADay, Refused::enoughForToday);
    // The units are keys of a map, so none can be sent twice to fill the number.
    require(std::ssize(sent.entries()) == task["need_num"].toInt());
    for (const auto& [unit, count] : sent.entries()) {
        if (isForHeroes)
            requireHero(me, Value(unit).toInt(), need);
        else
            requireSoldiers(me, Value(unit).toInt(), task["soldier_num"].toInt(), need);
    }

    // All checks are done by now. The task is changed as a local value and written back whole, and
    // the same value goes into the reply.
    task.set("task_state", running);
    task.set("start_time", call.now());
    task.set("player_provide", sent);
    setTask(me, call["taskId"].toText(), task);
    // Heroes get the same end as the task. finishTasks is what brings them back, and they are not
    // free before it has run.
    if (isForHeroes)
        moveHeroes(me, sent, onBounty, call.now() + task["cd_time"].toInt());
    set(me, "dailyTaskNum", boardOf(me)["dailyTaskNum"].toInt() + 1);
    return done({{"dailyTaskNum", boardOf(me)["dailyTaskNum"]},
                 {"taskInfo", Value::map({{call["taskId"].toText(), task}})}});
}

Value collect(Call& call)
{
    Player& me = call.me();
    const Value task = taskInState(call, finished);
    Awards awards;
    for (const auto& [thing, count] : task["awards"].entries())
        awards.push_back({Value(thing), count.toInt()});
    const Gain gain = me.give(awards);
    // The old task is removed before the next is posted, so the board stays at its number. The new
    // one already profits from the level that the finished task may have raised.
    setTask(me, call["taskId"].toText(), Value());
    did(me, "bounty", 1, task["task_type"] == 1 ? "hero" : "soldier");
    const std::string next = post(call);
    return done({{"awards", gain.awards},
                 {"awardLimit", gain.awardLimit},
                 {"newTask", Value::map({{next, boardOf(me)["tasks"][next]}})}});
}

bool isOpen(const Value::Entry& task) { return task.value["task_state"] == open; }

/// Only open tasks make way for others.
Value refresh(Call& call)
{
    // With no open task there is nothing to exchange, so this is refused before he pays.
    require(std::ranges::any_of(boardOf(call.me())["tasks"].entries(), isOpen));
    require(boardOf(call.me())["dailyTaskNum"].toInt() < mostInADay, Refused::enoughForToday);
    call.me().pay("credits", ConfigHelp::getSystemConfig("REWARD_TASK_REFRESH_CREDITS").toInt());
    postAnew(call);
    return done({{"taskInfo", boardOf(call.me())["tasks"]}});
}

} // namespace

void addBounties(Handlers& handlers)
{
    using namespace RpcCode;
    handlers.commands.insert({
        {ACT_ENTER_REWARD_OFFER_CODE, enter},
        {ACT_ACCEPT_REWARD_TASK_CODE, accept},
        {ACT_GET_REWARD_TASK_AWARDS_CODE, collect},
        {ACT_REWARD_TASK_REFRESH_CODE, refresh},
    });
    // Finished by the passing of time and not by a command, so collect only has to look at the
    // state.
    handlers.catchUps.push_back(finishTasks);
}

} // namespace qv::server
