// The training hall: stages, prizes, sweeps, and the three chests.

#include "server/battle/training.h"

#include "base/time_spans.h"
#include "client/channel/codec/command_codes.h"
#include "client/rules/training_boxes.h"
#include "client/tables/config_help.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/diamond_prices.h"
#include "client/tables/rows/army_row.h"
#include "client/tables/rows/player_level_row.h"
#include "client/tables/rows/train_row.h"
#include "server/city/chests.h"
#include "server/draw_by_weight.h"
#include "server/goals/deeds.h"
#include "server/handlers.h"
#include "server/refusal.h"
#include "server/shop/delivery.h"

#include <algorithm>

namespace qv::server
{

namespace
{

using State = TrainingBoxes::State;

// Each run of a sweep costs one of this item. How many are left is copied to mop_up_ticket for the
// client.
constexpr int64_t sweepTicket = 50106;
// Bounds both the runs in one request and their sum over the day.
constexpr int64_t sweepsInADay = 35;
// The price of a single piece: a bundle of 5 costs 15 diamonds.
constexpr int64_t diamondsForEachPrize = 3;
constexpr int paidPrizes = 3;
constexpr int64_t shareOfLoser = 10; // he gets one part in so many
// Waiting times by chest, in seconds. The list also decides what counts as a chest in buyPrizes()
// and how much one holds in openBoxes().
constexpr std::pair<int64_t, int64_t> unlockSeconds[] = {{59949, hour}, {59950, 3 * hour}};

void set(Player& player, const std::string& field, Value value)
{
    player.setIn({"training", field}, std::move(value));
}

/// Those of his first day open while he still looks on, so that he learns what they hold.
void tellUnlockTimes(Player& player)
{
    // The secret is missing until claimBox() hands out his first chest. Until then the times are a
    // twelfth: 300 seconds instead of an hour, 900 instead of three. They are written only at the
    // turn of the day, so the short ones last until the next.
    const int64_t part = player.secret("training_chest").isNone() ? 12 : 1;
    for (const auto& [box, seconds] : unlockSeconds)
        player.setIn({"training", "box_config", std::to_string(box)}, seconds / part);
}

/// What follows from the clock and from the rest of his record.
void keepTraining(Call&, Player& player)
{
    // The stored time is the next midnight in whole days since the epoch: at day 20.5 it becomes
    // day 21. Reaching it exactly already counts. Somebody away for a week is reset once, straight
    // to the midnight ahead of him.
    if (player["training"]["trainingResetTime"].toInt() <= player.now()) {
        set(player, "trainingResetTime", (player.now() / day + 1) * day);
        set(player, "today_battle_num", 0);
        set(player, "mop_up_num", 0);
        set(player, "mop_up_num_max", sweepsInADay);
        tellUnlockTimes(player);
    }
    // Counted afresh from the best result of each stage and not added up, so winning a stage again
    // cannot count its stars twice.
    int64_t stars = 0;
    for (const auto& [stage, won] : player["training"]["stage_info"].entries())
        stars += won.toInt();
    set(player, "sum_star", stars);
    set(player, "mop_up_ticket", player.count(sweepTicket));
}

Value recordOf(Call& call)
{
    // Refreshes the sums first, so that an answer built after a payment or a victory shows the new
    // tickets and stars.
    keepTraining(call, call.me());
    return call.me()["training"];
}

Value showHall(Call& call)
{
    return Value::map({{"training", recordOf(call)}, {"slave_box", call.me()["slave_box"]}});
}

// --- chests ----------------------------------------------------------------------------------------------

TrainingBoxes boxesOf(const Player& player) { return TrainingBoxes(player["training"]["box_data"]); }

// boxesOf() hands out a copy, so whatever a caller changes in it is lost unless it comes through
// here. The answer it returns is the usual one for the chest commands.
Value keep(Player& player, const TrainingBoxes& boxes)
{
    set(player, "box_data", boxes.data());
    return done({{"box_data", boxes.data()}});
}

bool addBox(Player& player, int64_t boxId)
{
    TrainingBoxes boxes = boxesOf(player);
    // False when no slot is free. The callers then offer the chest for diamonds.
    const bool hasRoom = boxes.add(boxId);
    keep(player, boxes);
    return hasRoom;
}

int64_t secondsOf(const Player& player, int64_t boxId)
{
    // The time for this player, which may be the shortened one; usualSecondsOf() gives the full
    // time.
    return player["training"]["box_config"][std::to_string(boxId)].toInt();
}

/// The same for everybody; 0 for what is no chest.
int64_t usualSecondsOf(int64_t boxId)
{
    const auto* const found =
        std::ranges::find(unlockSeconds, boxId, [](const auto& one) { return one.first; });
    return found == std::end(unlockSeconds) ? 0 : found->second;
}

int64_t priceOfBox(int64_t boxId)
{
    // The config is a list of pairs, chest id and price in diamonds. A chest without a pair is
    // refused as a fault of the server and never given away for nothing.
    for (const Value& pair : ConfigHelp::getSystemConfig("train_box_credits_config").items())
        if (pair[0].toInt() == boxId)
            return pair[1].toInt();
    refuse(Refused::serverFault);
}

/// Gives what so many hold, and tells it in `answer`. One that takes longer holds more.
void openBoxes(Call& call, int64_t boxId, int64_t count, Source source, Value& answer)
{
    Player& me = call.me();
    for (int64_t opened = 0; opened < count; ++opened) {
        Awards content = awardsIn(findings(me, call.random().whole(0, 999)));
        // The factor is 1 plus the full hours: 2 for 59949, 4 for 59950, and 1 for a chest that is
        // not in the list. It uses the usual time, so the short waits of the first day do not make
        // the contents smaller.
        for (Award& part : content)
            part.count *= 1 + usualSecondsOf(boxId) / hour;
        tellChest(answer, boxId, me.give(content, source));
    }
    did(me, "openbox", count, std::to_string(boxId));
}

// The client counts slots from 1, the code from 0.
int slotOf(Call& call) { return static_cast<int>(call.number("index", 1, TrainingBoxes::slotCount)) - 1; }

Value unlockBox(Call& call)
{
    TrainingBoxes boxes = boxesOf(call.me());
    const int slot = slotOf(call);
    require(boxes.stateOf(slot, call.now()) == State::waiting);
    // Only one chest opens at a time: while any has seconds left, the others must wait.
    require(boxes.secondsLeft(call.now()) == 0, Refused::busy);
    // What is stored is the moment at which it will be ready, not the length of the wait.
    boxes.unlock(slot, call.now() + secondsOf(call.me(), boxes.slots[slot].boxId));
    return keep(call.me(), boxes);
}

/// One that got ready while he was asked costs nothing.
Value finishBox(Call& call)
{
    TrainingBoxes boxes = boxesOf(call.me());
    const int slot = slotOf(call);
    const State state = boxes.stateOf(slot, call.now());
    require(state != State::empty);
    // A chest whose unlocking has not begun costs its whole time, one that is opening only the
    // rest. The slot keeps the chest afterwards, and claimBox() hands out its contents.
    const int64_t seconds = state == State::waiting ? secondsOf(call.me(), boxes.slots[slot].boxId)
                                                    : boxes.secondsLeft(call.now());
    if (state != State::ready)
        call.me().pay("credits", getDiamondsByNeedTime(static_cast<double>(seconds), "trainBox"));
    boxes.finish(slot);
    return keep(call.me(), boxes);
}

Value claimBox(Call& call)
{
    TrainingBoxes boxes = boxesOf(call.me());
    const int slot = slotOf(call);
    require(boxes.stateOf(slot, call.now()) == State::ready);
    boxes.finish(slot);
    // Takes the id and empties the slot in one step, before anything is given, so a second claim
    // finds no chest.
    const int64_t boxId = std::exchange(boxes.slots[slot], {}).boxId;
    // Ends the short waits of the beginner from the next turn of the day on.
    call.me().setSecret("training_chest", 1);
    // The record is stored first, because openBoxes() adds the contents to the answer that keep()
    // returns.
    Value answer = keep(call.me(), boxes);
    openBoxes(call, boxId, 1, Source::earned, answer);
    return answer;
}

// --- stages ----------------------------------------------------------------------------------------------

int64_t clearedStages(const Player& player) { return std::ssize(player["training"]["stage_info"].entries()); }

/// One that he has cleared, or the next; and he has a battle left today.
const TrainRow& stageToFight(Call& call, std::string_view field)
{
    const Player& me = call.me();
    const TrainRow* stage = tableOf<TrainRow>().find(call[field].toInt());
    // Stages are numbered from 1 without gaps: with 4 cleared, 1 to 5 may be fought.
    require(stage && stage->id <= clearedStages(me) + 1);
    // The number of battles a day grows out of the table of player levels. The comparison is
    // strict, since the battle asked for is not counted yet.
    require(me["training"]["today_battle_num"].toInt() <
                tableOf<PlayerLevelRow>().at(me.getLevel()).train_max_num,
            Refused::enoughForToday);
    return *stage;
}

Value showDefenders(Call& call)
{
    // Looking at the defenders has the same conditions as fighting but uses up no battle.
    const TrainRow& stage = stageToFight(call, "cid");
    return Value::map({{"army", tables().requireConfig(ArmyRow::table)[std::to_string(stage.armyId)]}});
}

/// `condition`: an entry of a stage's `rule_ttf`.
bool isMet(std::string_view condition, const Fight& fight, const Ending& ending, int64_t seconds)
{
    // Compared in whole numbers: of 100 soldiers, 80 left meet target_10002 and 79 do not. The
    // bounds of 120 and 60 seconds are still within the time.
    const int64_t before = populationOf(fight.army), after = populationOf(ending.survivors);
    const std::pair<std::string_view, bool> conditions[] = {
        {"target_10001", 2 * after >= before},
        {"target_10002", 10 * after >= 8 * before},
        {"target_10003", seconds <= 120},
        {"target_10004", seconds <= 60},
        {"target_10005",
         std::ranges::none_of(fight.fallen, [](const auto& lost) { return isHero(lost.first); })},
        {"target_10006", fight.itemsUsed.empty()}};
    // Looks for the condition paired with false. One that is not in the list is therefore counted
    // as met.
    return std::ranges::count(conditions, std::pair(condition, false)) == 0;
}

/// Single ones are free, and bundles are for sale.
const TrainRow::Drop& drawPrize(const TrainRow& stage, bool isBundle, Random& luck)
{
    // Drops of the wrong kind get weight 0, so they cannot be drawn while the table stays whole.
    return drawByWeight(stage.awardItems, luck, [isBundle](const TrainRow::Drop& drop) {
        return (drop.count > 1) == isBundle ? drop.weight : 0;
    });
}

Awards payOf(const TrainRow& stage, int64_t victories, Random& luck)
{
    // One roll covers all victories together: base 200, 3 victories and a roll of 90 give 540. The
    // division comes last so that little is lost by rounding.
    const auto about = [&](int64_t base) { return base * victories * luck.whole(80, 120) / 100; };
    Counts prizes;
    // One prize fewer than award_num for each victory: with 4 and 3 victories there are 9. Equal
    // items are added up in `prizes`.
    for (int64_t prize = 0; prize < victories * (stage.award_num - 1); ++prize)
        ++prizes[drawPrize(stage, false, luck).id];
    Awards pay{{"coin", about(stage.mu_base_coin)},
               {"wood", about(stage.mu_base_wood)},
               {"exp", about(stage.mu_base_exp)}};
    for (const auto& [item, count] : prizes)
        pay.push_back({item, count});
    return pay;
}

// Has the shape of every offer: id, count, price of the whole. buyPrizes() reads these three
// places by number.
Value rowOfBox(const TrainRow& stage) { return Value::list({stage.boxId, 1, priceOfBox(stage.boxId)}); }

Value rewardVictory(Call& call, const TrainRow& stage)
{
    Player& me = call.me();
    Gain gain = me.give(payOf(stage, 1, call.random()));
    Value offers = Value::list();
    // With a free slot the chest is his and is told among the awards. Without one it becomes the
    // first of the offers.
    if (addBox(me, stage.boxId))
        gain.awards.set(std::to_string(stage.boxId), 1);
    else
        offers.push(rowOfBox(stage));
    const auto isOffered = [&offers](const TrainRow::Drop& bundle) {
        return std::ranges::any_of(offers.items(), [&](const Value& row) { return row[0] == bundle.id; });
    };
    for (int offer = 0; offer < paidPrizes; ++offer) {
        const TrainRow::Drop* bundle = &drawPrize(stage, true, call.random());
        // A bundle already offered is drawn again at most 5 times. The bound ends the loop for a
        // stage with few bundles, so the same one can still appear twice.
        for (int again = 0; again < 5 && isOffered(*bundle); ++again)
            bundle = &drawPrize(stage, true, call.random());
        offers.push(Value::list({bundle->id, bundle->count, bundle->count * diamondsForEachPrize}));
    }
    // buyPrizes() takes its prices from this copy and not from the request. What was left of an
    // earlier victory is overwritten.
    me.setSecret("prizes", offers);
    return done({{"awards", gain.awards},
                 {"awardLimit", gain.awardLimit},
                 {"payAwards", offers},
                 {"boxId", stage.boxId}});
}

/// `items`: places in the `payAwards` of his last victory, from 1. He chooses once.
Value buyPrizes(Call& call)
{
    Player& me = call.me();
    const Value offers = me.secret("prizes");
    // Emptied as soon as it is read, so the next call finds no offers. With an empty list the
    // range for a place is 1 to 0, which refuses any number.
    me.setSecret("prizes", {});
    std::set<int64_t> places;
    for (const Value& place : call["items"].items())
        require(places.insert(numberIn(place, 1, std::ssize(offers.items()))).second);
    require(!places.empty());

    Value answer = done();
    Awards bought;
    for (const int64_t place : places) {
        const Value& offer = offers[static_cast<size_t>(place - 1)];
        me.pay("credits", offer[2].toInt());
        // A usual time above 0 marks a chest. It is opened on the spot and needs no slot; bundles
        // are gathered and given together at the end.
        if (usualSecondsOf(offer[0].toInt()) > 0)
            openBoxes(call, offer[0].toInt(), 1, Source::bought, answer);
        else
            bought.push_back({offer[0], offer[1].toInt()});
    }
    answer.set("awards", me.give(bought, Source::bought).awards);
    return answer;
}

// --- sweeps ----------------------------------------------------------------------------------------------

/// One chest goes into a free slot; one more for each run is for sale.
Value sweep(Call& call)
{
    Player& me = call.me();
    // Only stages already cleared can be swept, not the next one.
    const TrainRow& stage = tableOf<TrainRow>().at(call.number("id", 1, clearedStages(me)));
    require(clearedStages(me) >= ConfigHelp::getSystemConfig("TRAIN_SAODANG_OPEN_CONFIG").toInt(),
            Refused::levelTooLow);
    const int64_t runs = call.number("num", 1, sweepsInADay),
                  today = me["training"]["mop_up_num"].toInt() + runs;
    // The whole request must fit: after 30 runs today, 5 more pass and 6 are refused.
    require(today <= sweepsInADay, Refused::enoughForToday);
    me.pay(sweepTicket, runs);
    set(me, "mop_up_num", today);
    did(me, "winrand", runs);

    Gain gain = me.give(payOf(stage, runs, call.random()));
    // The awards name a chest for each run, but only one can go into a slot below.
    gain.awards.set(std::to_string(stage.boxId), runs);
    // Remembers how many may be bought and replaces what an earlier sweep left over.
    me.setSecret("sweptBoxes", Value::map({{std::to_string(stage.boxId), runs}}));
    const bool gotBox = addBox(me, stage.boxId);
    return done({{"awards", gain.awards},
                 {"awardLimit", gain.awardLimit},
                 {"payAwards", Value::list({rowOfBox(stage)})},
                 {"boxId", stage.boxId},
                 {"box_buy_num", gotBox ? 0 : 1},
                 {"training", Value::map({{"training", recordOf(call)}})}});
}

Value buySweptBoxes(Call& call)
{
    Player& me = call.me();
    // A chest that was not in the last sweep has 0 on offer, and then no count is accepted.
    const int64_t boxId = call["boxId"].toInt(),
                  offered = me.secret("sweptBoxes")[std::to_string(boxId)].toInt();
    const int64_t count = call.number("num", 1, offered);
    me.pay("credits", count * priceOfBox(boxId));
    // What remains can be bought later: of 10 offered, 4 bought leave 6.
    me.setIn({"secret", "sweptBoxes", std::to_string(boxId)}, offered - count);
    Value answer = done();
    openBoxes(call, boxId, count, Source::bought, answer);
    return answer;
}

} // namespace

Value beginTraining(Call& call)
{
    const TrainRow& stage = stageToFight(call, "uid");
    set(call.me(), "today_battle_num", call.me()["training"]["today_battle_num"].toInt() + 1);
    // settleTraining() finds this number again in the stake of the fight.
    return Value::map({{"stage", stage.id}});
}

Value settleTraining(Call& call, const Fight& fight, const Ending& ending)
{
    Player& me = call.me();
    const TrainRow& stage = tableOf<TrainRow>().at(fight.stake["stage"].toInt());
    Value answer = done();
    if (ending.isWon) {
        // One star for each condition met: two out of three give 2.
        const int64_t stars = std::ranges::count_if(stage.rule_ttf, [&](const std::string& condition) {
            return isMet(condition, fight, ending, call["battleTime"].toInt());
        });
        const std::vector<std::string> best{"training", "stage_info", stage.key};
        // A worse result does not lower the best one. Even 0 stars make an entry, and
        // clearedStages() counts entries, so any victory opens the next stage.
        me.setIn(best, std::max(me.at(best).toInt(), stars));
        // Replaces the answer as a whole, which is why starNum is set only afterwards.
        answer = rewardVictory(call, stage);
        did(me, "winrand");
        answer.set("starNum", stars);
    } else if (!fight.fallen.empty()) { // leaving at once earns nothing
        // The loser gets a tenth of the base without the random part, rounded down: 205 becomes
        // 20.
        answer.set("awards", me.give({{"coin", stage.mu_base_coin / shareOfLoser},
                                      {"wood", stage.mu_base_wood / shareOfLoser},
                                      {"exp", stage.mu_base_exp / shareOfLoser}})
                                 .awards);
    }
    if (const int64_t bonus = me.experienceBonus(); bonus > 0)
        answer.set("exp_add_rate", bonus);
    // Comes last, so that the record in the answer already has the new stars.
    answer.set("training", recordOf(call));
    return answer;
}

void addTraining(Handlers& handlers)
{
    // stageToFight() and sweep() read the day's counts without refreshing them, so they depend on
    // this catch-up for the turn of the day.
    handlers.catchUps.push_back(keepTraining);
    handlers.commands.insert({
        {ACT_TRAINING_HALL_CODE, showHall},
        {ACT_TRAINING_DATE_CODE, showDefenders},
        {ACT_TRAIN_BUY_ITEMS, buyPrizes},
        {ACT_TRAIN_BOX_UNLOCL, unlockBox},
        {ACT_TRAIN_BOX_COMPLETE, finishBox},
        {ACT_TRAIN_BOX_REWARD, claimBox},
        {RpcCode::ACT_START_SAODANG_CODE, sweep},
        {RpcCode::ACT_SAODANG_BUY_BOXES, buySweptBoxes},
    });
}

} // namespace qv::server
