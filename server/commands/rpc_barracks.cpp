// Training and dismissing soldiers, and reviving heroes.
#include "client/channel/codec/command_codes.h"
#include "client/channel/codec/socket_ids.h"
#include "client/rules/building_values.h"
#include "client/rules/half_price.h"
#include "client/rules/soldier_model.h"
#include "client/rules/training.h"
#include "client/tables/diamond_prices.h"
#include "server/battle/troops.h"
#include "server/call.h"
#include "server/city/production.h"
#include "server/goals/deeds.h"
#include "server/guild/technology.h"
#include "server/handlers.h"
#include "server/hero_state.h"
#include "server/players/tutorial.h"
#include "server/refusal.h"

#include <algorithm>
#include <cmath>

namespace qv::server
{
namespace
{

constexpr int64_t mostSoldiers = 10'000; // in one entry of a command
constexpr int64_t reviveHourglass = 50003;

SoldierModel soldierOf(const Player& player, int64_t id)
{
    return SoldierModel(id, 0, player["soldier_level"][std::to_string(id)].toInt());
}

// The function keeps a reference to the player, so it must not outlive him; here it is made anew
// for each use.
UnitTime unitTimeOf(const Player& player)
{
    return [&player](int64_t id) { return soldierOf(player, id).getBuildTime(); };
}

int64_t woodOf(const Player& player, int64_t id)
{
    // The entry holds the time until which the offer runs; at that very second the full price is
    // back.
    const bool isHalf = player["activity_special_soldier"][std::to_string(id)].toInt() > player.now();
    return trainingWood(soldierOf(player, id).getProductionWood(), isHalf);
}

/// A queue as it stands now, and who has left it since it was stored.
struct Progress {
    Training training;
    Batches finished;
    int64_t storedAt = 0;
};

// Reads the stored queue and trains it up to now, without writing anything; who wants to keep the
// result has to call store, and enlist for those who finished. With 40 seconds left at 1000 and 30
// seconds of training since, 10 are left.
Progress progressIn(const Building& barracks)
{
    const Player& owner = barracks.owner();
    const Value& entry = owner["soldiers_product"][barracks.id().text()];
    const Value& exact = owner.secret("training")[barracks.id().text()];
    Progress progress{.storedAt = entry["startTime"].toInt()};
    progress.training = Training::of(entry, progress.storedAt, unitTimeOf(owner));
    // The exact pair replaces the rounded time of the entry, and its own timestamp has to go with
    // it, or the seconds between would count wrongly.
    if (!exact.isNone()) {
        progress.training.headLeft = static_cast<double>(exact["left"].toInt());
        progress.storedAt = exact["at"].toInt();
    }
    const double seconds = trainingBetween(progress.storedAt, owner.now(), speedUpOf(barracks),
                                           technologyEffect(owner, trainingTechnology));
    progress.finished = progress.training.train(seconds, unitTimeOf(owner));
    return progress;
}

/// The entry that clients read rounds the first soldier's time, so the exact one is kept beside it.
void store(const Building& barracks, const Training& training)
{
    // Both entries are stamped with the present time, so the training must already be brought up
    // to now; time not yet trained would be lost.
    Player& owner = barracks.owner();
    owner.setIn({"soldiers_product", barracks.id().text()},
                training.entry(owner.now(), speedUpOf(barracks), unitTimeOf(owner)));
    // Rounded up to whole seconds, 12.2 to 13, so that storing often never makes a soldier early.
    const auto left = static_cast<int64_t>(std::ceil(training.headLeft));
    owner.setIn({"secret", "training", barracks.id().text()},
                training.queue.empty() ? Value() : Value::map({{"left", left}, {"at", owner.now()}}));
}

// Puts trained soldiers into the army and counts them as deeds. The tutorial keeps a tally of its
// own by kind, which is what its clients are told.
void enlist(Player& player, const Batches& trained)
{
    for (const auto& [id, count] : trained) {
        player.give(id, count);
        did(player, "trained", count);
        const std::vector<std::string> tally{"guide_info", trainedInTutorial, std::to_string(id)};
        if (isInTutorial(player))
            player.setIn(tally, player.at(tally).toInt() + count);
    }
}

/// A queue is stored anew when somebody is finished, and when its speed has changed.
bool finishTraining(Call& call, Player& player)
{
    bool runs = false;
    // The loop goes over a Value of its own, since store writes to soldiers_product meanwhile.
    const Value queues = player["soldiers_product"];
    for (const auto& [id, entry] : queues.entries()) {
        if (entry["queue"].empty() || !player["buildings"].has(id))
            continue;
        const Building barracks = player.building(MapId(id));
        const Progress progress = progressIn(barracks);
        // Noted before the queue may be skipped, so that one with nothing new to store still
        // counts as running.
        runs |= !progress.training.queue.empty();
        const int64_t fastUntil = speedUpOf(barracks).end();
        // The speed-up ended between the last storing and now: stored at 100, fast until 200, now
        // 250. Storing moves the stamp to 250, so this holds only once.
        const bool hasSlowed = progress.storedAt < fastUntil && fastUntil <= player.now();
        if (progress.finished.empty() && !hasSlowed && entry["speed_time"].toInt() == fastUntil)
            continue;
        // Finished soldiers leave the stored queue in the same step that enlists them; without
        // this they would be trained again from the old entry next time.
        store(barracks, progress.training);
        enlist(player, progress.finished);
        if (isInTutorial(player) && !progress.finished.empty())
            call.push(player, PushId::tutorialSoldiers, player["guide_info"][trainedInTutorial]);
    }
    return runs;
}

Building barracksOf(Call& call)
{
    const Building barracks = call.me().building(call.mapId("bid"));
    require(barracks.is("soldier"));
    return barracks;
}

/// What it costs when `added` soldiers join the `waiting` ones of their kind. Who leaves is worth what was
/// paid for him: an offer of half the price may have begun or ended since.
int64_t woodForChange(const Building& barracks, int64_t soldier, size_t waiting, int64_t added)
{
    Player& owner = barracks.owner();
    // One list for each kind in each barracks, as soldiers of a kind may have been paid for at
    // different prices.
    const std::vector<std::string> place{"secret", "paid", barracks.id().text(), std::to_string(soldier)};
    const int64_t price = woodOf(owner, soldier);
    Value::Items paid = owner.at(place).items(); // for each who waits, the newest last
    // The oldest prices go first, because those soldiers were trained first: three prices with two
    // still waiting lose the front one.
    if (paid.size() > waiting)                   // the others are trained
        paid.erase(paid.begin(), paid.end() - static_cast<std::ptrdiff_t>(waiting));
    // Soldiers without a noted price count at today's. After the cut above the list is no longer
    // than waiting, so the unsigned difference cannot wrap.
    paid.insert(paid.begin(), waiting - paid.size(), price);

    int64_t wood = 0;
    for (; added > 0; --added) {
        paid.emplace_back(price);
        wood += price;
    }
    // The newest leave first and take their own price along. The caller never takes away more than
    // are waiting, so the list cannot run empty here.
    for (; added < 0; ++added) {
        wood -= paid.back().toInt();
        paid.pop_back();
    }
    owner.setIn(place, paid.empty() ? Value() : Value::list(std::move(paid)));
    return wood;
}

/// The whole queue is sent. He pays for those who are new in it, and gets the wood of the others back.
Value setQueue(Call& call)
{
    Player& me = call.me();
    const Building barracks = barracksOf(call);
    const Training before = progressIn(barracks).training;
    Training wanted;
    // The change of each kind: 5 wanted where 3 wait gives 2, and 1 wanted gives -2. A kind left
    // out of the command goes down by all who wait.
    std::map<int64_t, int64_t> added, waiting;
    for (const Value& pair : call["soldierList"].items()) {
        const Batch batch{pair[0].toInt(), numberIn(pair[1], 1, mostSoldiers)};
        wanted.add(batch, unitTimeOf(me));
        added[batch.soldierId] += batch.count;
    }
    for (const Batch& batch : before.queue) {
        added[batch.soldierId] -= batch.count;
        waiting[batch.soldierId] += batch.count;
    }
    // If the same kind stays in front, its first soldier keeps the time already trained; otherwise
    // each change of the queue would start him over.
    if (!wanted.queue.empty() && !before.queue.empty() &&
        wanted.queue[0].soldierId == before.queue[0].soldierId)
        wanted.headLeft = before.headLeft;

    const auto unlocked =
        BuildingValues(barracks.row().number, barracks.finishedLevel()).getBuildLockSoldierList();
    int64_t population = 0;
    for (const auto& [id, count] : added) {
        // These limits only hold for kinds that grow, so a queue can be shortened even while the
        // building is being worked on.
        require(count <= 0 || !barracks.isWorkedOn(), Refused::busy);
        require(count <= 0 || std::ranges::count(unlocked, id) > 0, Refused::levelTooLow);
        population += count * SoldierModel(id).getTile();
    }
    // Only the net change counts: those who leave make room for those who join, and a smaller
    // queue passes even if the city is over its limit.
    require(population <= 0 || troopsOf(me) + population <= me.sumOf(&BuildRow::Growth::person),
            Refused::tooMany);
    int64_t wood = 0;
    for (const auto& [id, count] : added)
        wood += woodForChange(barracks, id, static_cast<size_t>(waiting[id]), count);
    store(barracks, wanted);
    // The kinds are settled together, so wood from one pays for another and only the difference
    // moves.
    if (wood < 0)
        me.give({{"wood", -wood}}, Source::bought);
    else
        me.pay("wood", wood);
    return done();
}

Value tellQueues(Call& call) { return done({{"soldiers_product", call.me()["soldiers_product"]}}); }

Value finishQueue(Call& call)
{
    Player& me = call.me();
    const Building barracks = barracksOf(call);
    const Training training = progressIn(barracks).training;
    if (!training.queue.empty() && !tutorPaysFor(barracks)) { // else the last one was faster than the command
        // Paid for all who are left in the queue and not just the first one.
        const int64_t price =
            getDiamondsByNeedTime(std::ceil(training.secondsLeftOfAll(unitTimeOf(me))), "trainSoldier");
        require(price != notForSale);
        me.pay("credits", price);
    }
    // The prices noted for these soldiers stay behind; woodForChange drops them when their kind is
    // next changed, as nobody is waiting then.
    store(barracks, {});
    enlist(me, training.queue);
    return done({{"soldiers", me["soldiers"]}, {"guide_soldiers", me["guide_info"][trainedInTutorial]}});
}

Value dismiss(Call& call)
{
    Player& me = call.me();
    for (const auto& [id, count] : call["soldier"].entries()) {
        require(me["soldiers"].has(id));
        me.pay(Value(id).toInt(), numberIn(count, 1, mostSoldiers));
    }
    Value::Items stock = me["sociaty_soldier"].items(); // [soldier, count, level]
    for (const Value& going : call["disbandSoldier"].items()) {
        // A group is one kind at one level, so both must match. Of 10 held, sending away 4 leaves
        // 6; more than 10 is refused, and a group that reaches 0 is removed.
        const auto group = std::ranges::find_if(
            stock, [&](const Value& held) { return held[0] == going[0] && held[2] == going[2]; });
        require(group != stock.end());
        const int64_t held = (*group)[1].toInt(), kept = held - numberIn(going[1], 1, held);
        *group = Value::list({going[0], kept, going[2]});
        if (kept == 0)
            stock.erase(group);
    }
    me.set("sociaty_soldier", Value::list(stock));
    return done();
}

Value tellThefts(Call& call) { return done({{"data", call.me().secret("thefts")}}); }

Value reviveHero(Call& call)
{
    Player& me = call.me();
    Value::Items heroes = me["heroes"].items();
    const auto hero = std::ranges::find_if(
        heroes, [&](const Value& row) { return row["bid"].toText() == call.mapId("bid").text(); });
    require(hero != heroes.end() && (*hero)["state"] != onBounty); // he is away, not dead
    const int64_t seconds = (*hero)["end_time"].toInt() - call.now();
    // He is alive already, so nothing is paid.
    if (seconds <= 0)
        return Value::map({{"ret", 0}});
    if (call["isSandglass"].toInt() == 1) {
        // One hourglass is enough whatever time is left, while the price in diamonds goes by the
        // seconds.
        me.pay(reviveHourglass, 1);
        did(me, "hourglass");
    } else {
        me.pay("credits", getDiamondsByNeedTime(static_cast<double>(seconds), "resurrection"));
    }
    hero->set("end_time", 0);
    me.set("heroes", Value::list(heroes));
    return done();
}

} // namespace

void addBarracks(Handlers& handlers)
{
    handlers.commands.insert({
        {ACT_CREATE_SOLDIER_CODE, setQueue},
        {ACT_CREATEING_SOLDIER_CODE, tellQueues},
        {RpcCode::ACT_DELETE_SOLIDER_CODE, dismiss},
        {ACT_STEAL_SOLDIER_JOURNAL_CODE, tellThefts},
        {ACT_REBORN_HERO_CODE, reviveHero},
    });
    // Workshops are finished by the same command, and are entered first.
    auto& finish = handlers.commands[ACT_ITEM_MAKE_COMPLETION_CODE];
    // The capture takes the earlier handler before the assignment replaces it, so the new one does
    // not call itself. Without an earlier one a workshop goes to finishQueue too, where barracksOf
    // refuses it.
    finish = [ofWorkshop = finish](Call& call) {
        const bool isWorkshop = call.me().building(call.mapId("bid")).is("make");
        return isWorkshop && ofWorkshop ? ofWorkshop(call) : finishQueue(call);
    };
    handlers.work.push_back(finishTraining);
}

} // namespace qv::server
