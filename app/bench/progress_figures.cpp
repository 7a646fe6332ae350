// How long a player takes who pays nothing, by the rules of the stand-in server and of battles. He builds,
// trains soldiers and fights in the training hall; he has no heroes, raises no soldier and attacks nobody.

#include "app/bench/battle_rules_figures.h"
#include "app/bench/figures.h"
#include "base/error.h"
#include "base/text.h"
#include "base/time_spans.h"
#include "client/battle/rules/battle.h"
#include "client/battle/rules/sample_armies.h"
#include "client/channel/codec/command_codes.h"
#include "client/rules/building_values.h"
#include "client/rules/ground.h"
#include "client/rules/prices.h"
#include "client/tables/current.h"
#include "client/tables/rows/army_row.h"
#include "client/tables/rows/build_row.h"
#include "client/tables/rows/train_row.h"
#include "server/battle/troops.h"
#include "server/call.h"
#include "server/city/layouts.h"
#include "server/game.h"
#include "server/players/make_player.h"

#include <cstdio>

namespace qv
{

namespace
{

using namespace server;

// Hours count from the start of a simulated day. They must ascend, with gaps longer than a visit,
// since progressDays() waits for the difference between them.
constexpr int visitHours[] = {8, 12, 17, 22};
constexpr int visitMinutes = 10, battlesInAVisit = 4;
constexpr int64_t stagesBackAfterDefeat = 3, recruitsInAnOrder = 2;
constexpr int64_t lastStage = 99;
constexpr int daysOfDeadEnd = 7, mostDays = 730; // on which he did not get on; in all

// A command ready to be sent to the server, with what decides its turn. Nobody checks here whether
// he can afford it: the server refuses what he cannot have, and the next wish is tried.
struct Wish {
    int command = 0;
    Value data;
    int rank = 0; // the lowest first, and of those the quickest
    int64_t seconds = 0;
};

int rankOf(const BuildRow& row)
{
    return row.buildtype == "city" ? 0 : row.buildtype == "storage" || row.buildtype == "collect" ? 1 : 2;
}

Ground groundOf(Player& me)
{
    Ground ground(clearedPlots(me));
    // Buildings without a tile in the layout take up no ground.
    for (const Building& building : me.buildings())
        if (const Value& tile = me[layoutField(me)][building.id().text()]; !tile.isNone())
            ground.put(building.id().text(),
                       {static_cast<int>(tile[0].toInt()), static_cast<int>(tile[1].toInt()),
                        building.row().numTileX, building.row().numTileY});
    return ground;
}

// The level of the main city limits all other buildings, but not itself. Whatever has no price for
// an upgrade, or is being worked on, is left out.
void wishUpgrades(Player& me, std::vector<Wish>& wishes)
{
    const int main = static_cast<int>(me.getMainCityBuildLevel());
    for (const Building& building : me.buildings())
        if (building.row().growth.upgradePrice.levels() > 0 && !building.isWorkedOn() &&
            (building.is("city") || building.level() < building.row().highestLevel(main)))
            wishes.push_back({ACT_BUILD_UPGRADE_CODE, Value::map({{"bid", building.id().text()}}),
                              rankOf(building.row()), upgradeOf(building.row(), building.level()).seconds});
}

/// Or land, where there is no place for them.
void wishBuildings(Player& me, std::vector<Wish>& wishes)
{
    const Ground ground = groundOf(me);
    const std::vector<Building> owned = me.buildings();
    bool needsLand = false;
    for (const BuildRow& row : tableOf<BuildRow>()) {
        // Compares addresses: a building counts as one of this kind if its row is the very same
        // object in the table.
        const int64_t has = std::ranges::count(owned, &row, [](const Building& one) { return &one.row(); });
        if (row.cd != 1 || row.buildtype == "dec" || row.faction != me.faction() ||
            has >= row.highestCount(static_cast<int>(me.getMainCityBuildLevel())))
            continue;
        // The search is given the middle of the ground as its start, and the size of the building
        // in tiles.
        const auto place =
            ground.getCanBuildingTile({Ground::side / 2, Ground::side / 2, row.numTileX, row.numTileY});
        // A single kind without a place is enough to ask for land; kinds that do fit are still
        // wished for.
        needsLand |= !place;
        if (!place)
            continue;
        const Value item = Value::map({{"id", row.number}, {"tileX", place->x}, {"tileY", place->y}});
        // The seconds stay 0, so a new building comes before upgrades and land of the same rank.
        wishes.push_back({ACT_SAVEMAP_CODE, Value::map({{"buildItems", Value::list({item})}}), rankOf(row)});
    }
    for (int plot = 1; needsLand && plot <= plotCount; ++plot)
        if (checkLandCanExpand(plot, clearedPlots(me)))
            wishes.push_back(
                {ACT_EXPAND_NOW_CODE, Value::map({{"landId", plot}}), 1, expansionOf(plot)->seconds});
}

/// The soldiers that his best barracks has opened, the newest first.
std::vector<int64_t> recruitsOf(const Building& barracks)
{
    auto kinds = BuildingValues(barracks.row().number, barracks.finishedLevel()).getBuildLockSoldierList();
    return {kinds.rbegin(), kinds.rend()};
}

// Turns each count of ready units into that many fighters and lets them line up. The seed is the
// server's time, so the same troops at the same moment fight the same battle.
battle::BattleStart attackOn(int64_t stage, const Player& me)
{
    std::vector<battle::Fighter> fighters;
    for (const auto& [unit, count] : readyUnits(me))
        fighters.insert(fighters.begin(), static_cast<size_t>(count),
                        {static_cast<int>(unit), static_cast<int>(levelOf(me, unit))});
    const ArmyRow& defenders = tableOf<ArmyRow>().at(tableOf<TrainRow>().at(stage).armyId);
    return {.attacker = {.formation = battle::lineUp(fighters)},
            .defender = armyOf(defenders),
            .kind = TYPE_TRAIN,
            .seed = static_cast<uint64_t>(me.now()),
            .defences = defencesOf(defenders)};
}

// Keeps the units in the order of their cells but drops the cell numbers: units 201 in cell 2 and
// 203 in cell 5 become the list 201, 203.
Value cellsOf(const std::map<int, int>& units)
{
    Value cells = Value::list();
    for (const auto& [cell, unit] : units)
        cells.push(unit);
    return cells;
}

/// Collects, keeps his workers and barracks busy, and fights a few stages.
class Ruler
{
public:
    // The player has to be in the game before he can log in, and the login gives the key that
    // ask() sends with every command.
    Ruler()
    {
        const Profile profile = sampleProfile("new", "human").value();
        game_.run("", [&](Call& call) { call.addPlayer(makePlayer(uid_, profile, call.now())); });
        key_ = game_.logIn(uid_);
    }

    void wait(int64_t seconds) { clock_.advance(static_cast<double>(seconds)); }

    /// Answers whether he got on: he began some work, or won a battle.
    bool visit()
    {
        bool began = false;
        // Tries again each minute, since short work may end during the visit and free a worker.
        // The waits add up to the ten minutes that progressDays() reckons with.
        for (int minute = 0; minute < visitMinutes; ++minute, wait(60))
            while (hasIdleWorker() && beginSomething())
                began = true;
        collect();
        // Stops at the first defeat, or when the server does not let a battle start.
        for (int battle = 0; battle < battlesInAVisit && fight(); ++battle)
            began = true;
        // Soldiers ordered here do not count as getting on, so a player who merely recruits still
        // runs into the dead end.
        recruit();
        return began;
    }

    int64_t stage() const { return stage_; }
    int64_t mainLevel()
    {
        int64_t level = 0;
        look([&](Player& me) { level = me.getMainCityBuildLevel(); });
        return level;
    }

private:
    // Reads the player's record directly, without a command; results leave through what the
    // function captures.
    void look(const std::function<void(Player&)>& at)
    {
        game_.run(uid_, [&](Call& call) { at(call.me()); });
    }
    Value ask(int command, const Value& data)
    {
        return game_.carryOut({.uid = uid_, .authKey = key_, .code = command, .data = data}).result;
    }
    // A refusal is an ordinary answer here: callers use it to learn that something cannot be had
    // now.
    bool send(int command, const Value& data) { return !ask(command, data).has("errorCode"); }
    /// Answers whether he won. He goes on after a victory without heavy losses, else back.
    bool fight()
    {
        std::optional<battle::BattleStart> start;
        // Taken once, so that the army reported to the server is the one that fights below.
        look([&](Player& me) { start = attackOn(stage_, me); });
        std::map<int, int> army;
        for (const auto& [cell, fighter] : start->attacker.formation)
            army[cell] = fighter.id;
        const Value id = ask(RpcCode::ACT_START,
                             Value::map({{"status", TYPE_TRAIN}, {"uid", stage_}, {"army", cellsOf(army)}}));
        // Without an id there is no battle, and the stage stays as it is.
        if (!id.isText())
            return false;
        std::optional<battle::Outcome> outcome;
        look([&](Player&) {
            battle::Battle battle(*start);
            outcome = playOut(battle);
        });
        send(RpcCode::ACT_END, Value::map({{"battleId", id},
                                           {"result", outcome->fightResult},
                                           {"battleTime", outcome->battleTime},
                                           {"attarmy", cellsOf(outcome->attacker.survivors)}}));
        // Easy means that at least three quarters survive: of 20 units 15 are enough (60 >= 60),
        // 14 are not (56 < 60).
        const bool wasEasy =
            outcome->fightResult && 4 * outcome->attacker.survivors.size() >= 3 * army.size();
        // One stage on after an easy victory, one back after a costly one, three back after a
        // defeat, but never below the first: a defeat at stage 2 leads to 1, not -1.
        stage_ = std::clamp<int64_t>(stage_ + (wasEasy                ? 1
                                               : outcome->fightResult ? -1
                                                                      : -stagesBackAfterDefeat),
                                     1, lastStage);
        return outcome->fightResult;
    }
    /// A mix of all kinds, for as long as wood and population last. The wounded are healed first.
    void recruit()
    {
        std::vector<std::pair<std::string, std::vector<int64_t>>> barracks;
        Value wounded;
        look([&](Player& me) {
            wounded = me["medical_building_action"]["soldier"];
            // Only barracks that stand finished and have nothing in their queue get an order.
            for (const Building& one : me.buildings("soldier"))
                if (one.finishedLevel() > 0 && me["soldiers_product"][one.id().text()]["queue"].empty())
                    barracks.emplace_back(one.id().text(), recruitsOf(one));
        });
        if (!wounded.empty())
            send(CURE_SOLDIER_BTN_COOE, Value::map({{"soldierList", wounded}}));
        for (const auto& [id, kinds] : barracks) {
            Value queue = Value::list();
            // Each try sends the whole queue again with one more entry, until the server refuses.
            // With three kinds, the entries go newest, second, oldest, newest and so on, two
            // soldiers each. There must be at least one kind, as their number is the divisor.
            do
                queue.push(Value::list({kinds[queue.size() % kinds.size()], recruitsInAnOrder}));
            while (send(ACT_CREATE_SOLDIER_CODE, Value::map({{"bid", id}, {"soldierList", queue}})));
        }
    }
    bool hasIdleWorker()
    {
        bool isIdle = false;
        look([&](Player& me) {
            // The worker line has an entry for each busy worker.
            isIdle = std::ssize(me["worker_line"].items()) < me["worker_line_num"].toInt();
        });
        return isIdle;
    }
    void collect()
    {
        std::map<std::string, std::string> sources; // one tap serves all of a kind
        look([&](Player& me) {
            for (const Building& building : me.buildings("collect"))
                sources[building.row().job] = building.id().text();
        });
        for (const auto& [resource, id] : sources)
            send(ACT_DELIVERY_NEW_CODE, Value::map({{"bid", id}}));
    }
    // Begins at most one piece of work. The wishes are gathered anew each time, since the last one
    // changed workers, ground and stores.
    bool beginSomething()
    {
        collect();
        std::vector<Wish> wishes;
        look([&](Player& me) {
            wishUpgrades(me, wishes);
            wishBuildings(me, wishes);
        });
        std::ranges::stable_sort(wishes, {},
                                 [](const Wish& wish) { return std::pair(wish.rank, wish.seconds); });
        // Stops at the first wish that the server accepts, so a lesser one goes ahead when those
        // before it are refused.
        return std::ranges::any_of(wishes,
                                   [this](const Wish& wish) { return send(wish.command, wish.data); });
    }

    // Must stay above game_, which is constructed with it: members are initialised in the order of
    // their declaration.
    Clock clock_{1'700'000'000};
    Game game_{clock_, ""};
    std::string uid_ = "100001", key_;
    // The one he attacks next, not the highest he has won.
    int64_t stage_ = 1;
};

} // namespace

// Plays day after day until the main city has its highest level, and returns the number of that
// day. A dead end fails the measurement instead of giving a figure.
double progressDays()
{
    Ruler ruler;
    int64_t reached = 1;
    for (int today = 1, lastBusy = 1;; ++today) {
        int64_t second = 0;
        for (const int visitHour : visitHours) {
            // The visit itself takes ten minutes of the clock: after the one at 8:00 he waits 3 h
            // 50 min until 12:00.
            ruler.wait(visitHour * hour - second);
            second = visitHour * hour + visitMinutes * 60;
            if (ruler.visit())
                lastBusy = today;
            // Prints a line for each level, even if one visit brings several.
            for (; reached < ruler.mainLevel(); ++reached)
                std::fputs(
                    concat("main city ", reached + 1, " on day ", today, ", at stage ", ruler.stage(), "\n")
                        .c_str(),
                    stderr);
        }
        if (reached == BuildRow::highestMain)
            return today;
        // If he last got on on day 10, this fails at the end of day 17.
        ensure(today - lastBusy < daysOfDeadEnd && today < mostDays,
               concat("a dead end at main city ", reached, " since day ", lastBusy));
        // The rest of the day, 1 h 50 min after the last visit, so that the next one starts at
        // zero again.
        ruler.wait(day - second);
    }
}

} // namespace qv
