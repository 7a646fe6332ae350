// Battles: the search for an opponent, start, reports and end, and replays.

#include "base/codec.h"
#include "client/channel/codec/command_codes.h"
#include "client/rules/grid.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/rows/item_row.h"
#include "server/battle/cages.h"
#include "server/battle/combats.h"
#include "server/battle/conquest.h"
#include "server/battle/hero_town.h"
#include "server/battle/opponents.h"
#include "server/battle/training.h"
#include "server/goals/deeds.h"
#include "server/people/mailbox.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr size_t longestId = 40;
constexpr size_t largestReplay = 2'000'000; // bytes, as it is sent
constexpr int64_t diamondsForSharing = 10;

void dropBrokenFight(Call& call);

// --- opponents -------------------------------------------------------------------------------------------

/// From the line-up he turns down whom he has, and pays for another. Else he meets whom he has paid for
/// already, as long as he has one.
Value search(Call& call)
{
    Player& me = call.me();
    if (Fight::of(me).fallen.empty())
        dropBrokenFight(call);
    Match match = Match::of(me.secret("paid_match"));
    const bool isFree = !match.uid.empty() && call["isArmy"].toInt() != 1;
    if (!isFree || !(match.isRobot() || isOpenToAttack(call.player(match.uid)))) {
        require(!readyUnits(me).empty(), Refused::noTroops);
        if (!isFree)
            me.pay("coin", ConfigHelp::getCageMatchingSpend(me["trophy_num"]));
        match = findOpponent(call);
    }
    me.setSecret("paid_match", match.kept());

    Value answer = done({{"oppUid", match.uid}, {"mainCityLevel", match.mainLevel}});
    if (match.isRobot())
        answer.set("isRobot", 1);
    if (!match.isRobot() || call["isArmy"].toInt() == 1)
        answer.set("army", armyOf(call, match));
    return answer;
}

/// Whom he has paid for stays his until somebody has fallen in a battle against him.
void endPaidMatch(Player& me, const Fight& fight)
{
    const Match fought = Match::of(fight.stake);
    if (fight.type == TYPE_OCCUPY && fought.report.empty() && me.secret("paid_match")["uid"] == fought.uid)
        me.setSecret("paid_match", {});
}

void tellOfFreeSearch(Player& player)
{
    player.set("free_search", player.secret("paid_match").isNone() ? 0 : 1);
}

Value robotArmy(Call& call)
{
    const Match match = Match::of(call.me().secret("paid_match"));
    require(match.isRobot() && call["uid"].toText() == match.uid);
    return Value::map({{"army", armyOf(call, match)}});
}

Value seekRevenge(Call& call)
{
    const Value report = reportOf(call.me(), "defenseReport", call.text("id", longestId));
    require(report["strike_back"] == 0);
    Player& enemy = call.player(report["uid"].toText());
    require(isOpenToAttack(enemy), Refused::cityIsSafe);
    Match match = matchWith(call, enemy, report["awards"]); // which he took
    match.report = report["id"].toText();
    call.me().setSecret("revenge", match.kept());
    return done({{"oppPlayer", armyOf(call, match)}});
}

// --- the types of battle ---------------------------------------------------------------------------------

Value beginRevolt(Call& call)
{
    require(isEnslaved(call.me()) && call.me()["is_revolt"] == 1);
    return call.me()["owner_id"];
}

Value withUid(const Player& player)
{
    Value profile = profileOf(player);
    profile.set("uid", player.uid());
    return profile;
}

/// He has one try in each servitude.
Value settleRevolt(Call& call, const Fight& fight, const Ending& ending)
{
    Player& me = call.me();
    const bool stillServes = me["owner_id"] == fight.stake;
    if (stillServes && ending.isWon)
        breakFree(call, me, Leaving::revolted);
    else if (stillServes)
        me.set("is_revolt", 0);
    if (ending.isWon) {
        did(me, "fight");
        did(me, "three_stars", ending.stars == 3 ? 1 : 0);
    }
    Value report = Value::map({{"id", fight.id},
                               {"time", call.now()},
                               {"status", TYPE_RESIST},
                               {"result", ending.isWon ? 1 : 0},
                               {"starNum", ending.stars},
                               {"army", writeCounts(fight.army)},
                               {"armyLv", writeCounts(levelsOf(me, fight.army))}});
    Player& owner = call.player(fight.stake.toText());
    fileReport(call, me, "attackReport", withUid(owner), report);
    if (!isResident(owner.uid())) { // nobody reads their reports
        report.set("result", ending.isWon ? 0 : 1);
        fileReport(call, owner, "defenseReport", withUid(me), report);
        raiseSign(call, owner, "report_sign");
    }
    return ending.isWon ? done({{"1", me.uid()}}) : Value::map({{"ret", 0}});
}

Value beginDuel(Call& call)
{
    const Player& me = call.me();
    const Player& other = call.player(call["uid"].toText());
    const bool isFriend = std::ranges::any_of(me["friends"].items(),
                                              [&](const Value& uid) { return uid.toText() == other.uid(); });
    const bool isComrade = me["mySociatyID"].toInt() != 0 && me["mySociatyID"] == other["mySociatyID"];
    require(&other != &me && (isFriend || isComrade));
    return other.uid();
}

Value settleForNothing(Call&, const Fight&, const Ending&) { return done(); }

constexpr FightRules allRules[] = {
    {TYPE_OCCUPY, beginOccupation, settleOccupation},
    {TYPE_TRAIN, beginTraining, settleTraining},
    {TYPE_RESIST, beginRevolt, settleRevolt},
    {TYPE_PK, beginDuel, settleForNothing, false},
    {TYPE_ACTIVE_1, beginCombatStage, settleCombatStage, true, readyUnits, false},
    {TYPE_ACTIVE_2, beginCombatStage, settleCombatStage},
    {TYPE_HERO_TOWER, beginFloor, settleFloor, false, climbersOf},
};

const FightRules& rulesOf(int64_t type)
{
    const auto rules = std::ranges::find(allRules, type, &FightRules::type);
    require(rules != std::end(allRules));
    return *rules;
}

// --- a battle --------------------------------------------------------------------------------------------

Fight runningFight(Call& call, std::string_view idField)
{
    Fight fight = Fight::of(call.me());
    require(!fight.id.empty() && call[idField].toText() == fight.id);
    return fight;
}

void addFallen(Call& call, Fight& fight, const Counts& fallen)
{
    for (const auto& [unit, count] : fallen)
        fight.fallen[unit] += count;
    if (rulesOf(fight.type).isDeadly)
        fight.dead += bookFallen(call.me(), fallen);
}

/// He may not have heard the answer, and ask again.
Value settle(Call& call, const Fight& fight, const Ending& ending)
{
    call.me().setSecret("fight", {});
    Value answer = rulesOf(fight.type).settle(call, fight, ending);
    if (!answer.has("starNum"))
        answer.set("starNum", ending.stars);
    answer.set("no_bed_num", fight.dead);
    call.me().setSecret("verdict", Value::map({{"battle", fight.id}, {"answer", answer}}));
    return answer;
}

/// A battle whose end never came is lost; it was called off when nothing is known to have happened in it.
void dropBrokenFight(Call& call)
{
    const Fight fight = Fight::of(call.me());
    if (fight.id.empty())
        return;
    if (fight.fallen.empty()) {
        call.me().setSecret("fight", {});
        fight.giveBack(call.me());
        return;
    }
    const std::string defender = Match::of(fight.stake).uid;
    settle(call, fight, {.defenders = unitsIn(call.lookAt(defender)["defence_army"])});
}

Value start(Call& call)
{
    Player& me = call.me();
    const FightRules& rules = rulesOf(call.number("status", TYPE_TRAIN, TYPE_GUIDE_BATTLE_RESIST));
    const Counts army = unitsIn(call["army"]);
    require(call["army"].size() <= gridNW * gridNH);
    require(!army.empty() || !rules.needsTroops, Refused::noTroops);
    require(without(army, rules.troops(me)).empty());
    const Value stake = rules.begin(call);
    dropBrokenFight(call); // afterwards: what it costs him must not bar the battle that he was offered

    const int64_t number = me.secret("fights").toInt() + 1;
    me.setSecret("fights", number);
    const Fight fight{.id = concat(me.uid(), "_", number),
                      .type = rules.type,
                      .stake = stake,
                      .army = army,
                      .guildArmy = call["atkHelpArmy"]};
    fight.keepFor(me);
    return fight.id;
}

Value takeLosses(Call& call)
{
    Fight fight = runningFight(call, "battle_id");
    for (const auto& [unit, count] : call["army_loss"].entries())
        numberIn(count, 1, gridNW * gridNH);
    // Who has stepped into the cell of a fallen one may be reported too; he was never in the stock.
    const Counts reported = readCounts(call["army_loss"]);
    addFallen(call, fight, without(reported, without(reported, without(fight.army, fight.fallen))));
    if (!fight.fallen.empty())
        endPaidMatch(call.me(), fight);
    fight.keepFor(call.me());
    return done();
}

Value end(Call& call)
{
    if (const Value& last = call.me().secret("verdict"); last.isMap() && last["battle"] == call["battleId"])
        return last["answer"];
    Fight fight = runningFight(call, "battleId");
    const Counts standing = unitsIn(call["attarmy"]);
    require(without(standing, fight.army).empty());
    addFallen(call, fight, without(without(fight.army, standing), fight.fallen));

    Ending ending{.isWon = call["result"] == true && call["isBooster"].toInt() == 0,
                  .survivors = without(fight.army, fight.fallen),
                  .defenders = unitsIn(call["defarmy"])};
    ending.isInvalid = !ending.isWon && call["invalid"].toInt() == 1 && fight.fallen.empty();
    ending.stars = ending.isWon ? starsFor(fight.army, ending.survivors) : 0;
    if (!ending.isInvalid)
        endPaidMatch(call.me(), fight);
    return settle(call, fight, ending);
}

/// One use of each, as often as a battle allows and the hero town's relics add. What they add is free.
Value useItems(Call& call)
{
    Player& me = call.me();
    Fight fight = runningFight(call, "battleId");
    const bool isClimb = fight.type == TYPE_HERO_TOWER;
    const auto use = [&](const Value& uses, Counts& used, const std::function<void(int64_t, int64_t)>& pay) {
        for (const auto& [id, count] : uses.entries()) {
            const ItemRow* item = tableOf<ItemRow>().find(id);
            require(item && item->itemType == "batuse" && count == 1);
            const int64_t paid = ++used[item->number] - (isClimb ? usesFromRelics(me, item->number) : 0);
            require(paid <= item->time);
            if (paid > 0)
                pay(item->number, paid);
        }
    };
    require(!call["items"].empty() || !call["trial_battle_items"].empty());
    use(call["items"], fight.itemsUsed, [&](int64_t item, int64_t) {
        me.pay(item, 1);
        ++fight.itemsPaid[item];
    });
    use(call["trial_battle_items"], fight.loansUsed,
        [&](int64_t item, int64_t paid) { require(isClimb && lentItems(me)[item] >= paid); });
    fight.keepFor(me);
    return done();
}

/// The guild's soldiers fight once.
Value callGuildArmy(Call& call)
{
    Fight fight = runningFight(call, "battle_id");
    Value::Items called = fight.guildArmy.items();
    for (const auto& [cell, soldier] : fight.guildArmy.entries())
        called.push_back(soldier);
    std::erase_if(called, [](const Value& soldier) { return !soldier.isList(); });
    require(!called.empty());
    fight.guildCalled = Value::list(called);

    Value left = Value::list(); // of [soldier, count, level]
    for (const Value& group : call.me()["sociaty_soldier"].items()) {
        const auto taken = static_cast<int64_t>(std::erase(called, Value::list({group[0], group[2]})));
        require(taken <= group[1].toInt());
        if (taken < group[1].toInt())
            left.push(Value::list({group[0], group[1].toInt() - taken, group[2]}));
    }
    require(called.empty());
    call.me().set("sociaty_soldier", left);
    fight.guildArmy = {};
    fight.keepFor(call.me());
    return done();
}

// --- replays ---------------------------------------------------------------------------------------------

Value saveReplay(Call& call)
{
    Player& me = call.me();
    const std::string id = call.text("battleId", longestId);
    const Value report = reportOf(me, "attackReport", id);
    require(report.isMap() && !report.has("is_record") && call["battleRecord"].size() <= largestReplay);
    const std::string record = urlDecode(call["battleRecord"].textView());
    require(!record.empty() && base64Decode(record).ok());

    const std::string defender = report["uid"].toText();
    call.shared(replayKey(id)) =
        Value::map({{"attacker", me.uid()}, {"defender", defender}, {"record", record}});
    amendReport(me, "attackReport", id, {"is_record", true});
    if (!call.lookAt(defender).isNone())
        amendReport(call.player(defender), "defenseReport", id, {"is_record", true});
    return done();
}

Value getReplay(Call& call)
{
    const Value& replay = call.shared(replayKey(call.text("battleId", longestId)));
    if (replay["attacker"] != call.me().uid() && replay["defender"] != call.me().uid())
        return Value::map({{"ret", 0}});
    return done({{"battleRecord", replay["record"]}});
}

// --- notices ---------------------------------------------------------------------------------------------

/// Once for each hero.
Value rewardSharedHero(Call& call)
{
    Player& me = call.me();
    const int64_t hero = call.number("hid", 1, 99'999);
    require(me.hero(hero).has_value());
    Value shared = me["hero_share"];
    if (std::ranges::count(shared.items(), Value(hero)) > 0)
        return done({{"hero_share", shared}});
    shared.push(hero);
    me.set("hero_share", shared);
    return done({{"hero_share", shared}, {"awards", me.give("credits", diamondsForSharing).awards}});
}

Value takeNote(Call&) { return done(); }

Value noteShare(Call& call)
{
    did(call.me(), "battle_share");
    return done();
}

} // namespace

void addFight(Handlers& handlers)
{
    handlers.afterwards.push_back(tellOfFreeSearch);
    handlers.commands.insert({
        {ACT_SEARCH_SLAVE_CODE, search},
        {ACT_TRAINING_MATHINE_DATE_CODE, robotArmy},
        {ACT_REVENGE_BATTLE, seekRevenge},
        {RpcCode::ACT_OCCUPY_PUSH_SERVICE, takeNote},
        {RpcCode::ACT_START, start},
        {ACT_BATTLEING_CODE, takeLosses},
        {RpcCode::ACT_END, end},
        {ACT_ITEM_USE, useItems},
        {RpcCode::ACT_USE_COUNTRY_HELP_ARMY, callGuildArmy},
        {RpcCode::ACT_SAVE_REPLAY_BATTLE_DATA, saveReplay},
        {RpcCode::ACT_GET_REPLAY_BATTLE_DATA, getReplay},
        {RpcCode::ACT_HERO_SHARE_SUCCESS_CODE, rewardSharedHero},
        {RpcCode::ACT_RESULT_SHARE_SUCCESS_CODE, noteShare},
        {RpcCode::ACT_EMBATTLE_STATUS_CODE, takeNote},
    });
}

} // namespace qv::server
