/*
 * Runs a festival with two ladders of gifts, one climbed by days signed in, one by days with a
 * recharge, and a turntable. His state is one secret value stamped with the festival's start:
 * doneBy reads it, note adds to it, and a state with another stamp counts as blank. Claims and
 * spins check it, note the step or position and hand out the goods, while festivalFor turns it
 * into states and config rows. Once the stamp no longer fits, keepFestival passes on unclaimed
 * ladder gifts and clears it.
 */
#include "server/events/festival.h"

#include "base/time_spans.h"
#include "client/rules/festival_time.h"
#include "server/draw_by_weight.h"
#include "server/people/mailbox.h"
#include "server/shop/delivery.h"

#include <algorithm>
#include <span>

namespace qv::server
{

namespace
{

struct Gift {
    int64_t item;
    int64_t count;
    int weight = 0; // on the turntable
};
/// For each day of signing in, and each of recharging.
constexpr Gift signInGifts[] = {{50004, 2}, {50106, 5},  {58000, 10}, {56201, 5},
                                {59236, 1}, {58012, 25}, {58011, 20}};
constexpr Gift rechargeGifts[] = {{50004, 5}, {58000, 25}, {59237, 1}, {50106, 30}, {58013, 20}, {51306, 1}};
/// Around the turntable.
constexpr Gift prizes[] = {{50004, 3, 25},  {58013, 10, 5}, {50106, 10, 25}, {59239, 1, 15},
                           {58000, 15, 20}, {51306, 1, 1},  {56201, 5, 25},  {58011, 15, 4}};
// Indexed by the prizes won so far: the first spin is free, the eighth costs 320. It needs an
// entry for each of `prizes`, as a spin checks only against their number.
constexpr int64_t spinCosts[] = {0, 30, 60, 100, 150, 200, 260, 320}; // diamonds
constexpr const char* turntableKey = "401";

// Gift n - 1 belongs to step n, and step n is reached when the list that `days` names has n
// entries.
struct Group {
    int number;
    std::span<const Gift> gifts;
    const char* days; // which count
};
constexpr Group groups[] = {{2, signInGifts, "signed"}, {3, rechargeGifts, "paid"}};
constexpr int turntableGroup = 4;

std::string keyOf(const Group& group, size_t step) { return concat(group.number, "0", step); }

bool isOn(int64_t time) { return festivalAround(time).contains(time); }

// Answers a copy, so changes reach the player only through setSecret.
Value doneBy(const Player& player)
{
    const int64_t start = festivalAround(player.now()).start;
    const Value& kept = player.secret("festival");
    return kept["start"] == start ? kept : Value::map({{"start", start}});
}

bool holds(const Value& list, const Value& what) { return std::ranges::count(list.items(), what) > 0; }

/// Adds it to a list of what he has done, unless it is there.
void note(Player& player, const char* list, const Value& what)
{
    Value own = doneBy(player), noted = Value::list(own[list].items());
    if (!isOn(player.now()) || holds(noted, what))
        return;
    noted.push(what);
    own.set(list, noted);
    player.setSecret("festival", own);
}

Value progress(size_t count, const Value& reached, const Value& taken)
{
    return Value::map({{"activity_num", count}, {"activity_time", reached}, {"activity_award", taken}});
}

Value priced(const Gift& gift) { return Value::list({gift.item, gift.count}); }

// Nine signed days still give only seven steps; with "201" and "203" taken, five gifts are left.
// The turntable has no part in this, as its prizes are given with the spin.
Awards leftOfFestival(const Value& own)
{
    Awards left;
    for (const Group& group : groups)
        for (size_t step = 1; step <= std::min(group.gifts.size(), own[group.days].size()); ++step)
            if (!holds(own["taken"], keyOf(group, step)))
                left.push_back({group.gifts[step - 1].item, group.gifts[step - 1].count});
    return left;
}

} // namespace

void keepFestival(Call& call, Player& player)
{
    const Value kept = player.secret("festival");
    // This has to run before note does in a new festival: note would write a fresh state over the
    // old one, and the gifts unclaimed there would be lost.
    if (kept.empty() || (isOn(player.now()) && kept["start"] == festivalAround(player.now()).start))
        return;
    sendUnclaimed(call, player, "unclaimed_festival", leftOfFestival(kept));
    player.setSecret("festival", {});
}

// All times of one day divide to the same number, so note drops a second sign-in.
void noteFestivalDay(Player& player) { note(player, "signed", player.now() / day); }
void noteFestivalRecharge(Player& player, int64_t bought)
{
    // A payment noted late counts for the day of the purchase if that lies in this festival,
    // otherwise for today. Either way note drops it when no festival is on now.
    const bool isOfThis = festivalAround(player.now()).contains(bought);
    note(player, "paid", (isOfThis ? bought : player.now()) / day);
}

Value festivalFor(const Player& player)
{
    if (!isOn(player.now()))
        return {};
    const int64_t end = festivalAround(player.now()).end;
    const Value own = doneBy(player);
    Value states = Value::map(), rows = Value::map();
    for (const Group& group : groups) {
        Value reached = Value::list(), taken = Value::list();
        for (size_t step = 1; step <= group.gifts.size(); ++step) {
            const std::string key = keyOf(group, step);
            rows.set(key, Value::map({{"activity", group.number},
                                      {"login_num", step},
                                      {"end_time", end},
                                      {"awards", Value::list({priced(group.gifts[step - 1])})}}));
            if (step <= own[group.days].size())
                reached.push(Value::map({{key, 1}}));
            if (holds(own["taken"], key))
                taken.push(Value::map({{key, 1}}));
        }
        states.set(std::to_string(group.number), progress(own[group.days].size(), reached, taken));
    }

    Value awards = Value::list(), costs = Value::list(), won = Value::list();
    // Numbered from 1 in the order of `prizes`, the same positions that a spin notes. Reordering
    // the array during a festival would change which prizes count as won.
    for (const Gift& prize : prizes)
        awards.push(Value::list({awards.size() + 1, priced(prize)}));
    for (const int64_t cost : spinCosts)
        costs.push(cost);
    for (const Value& position : own["won"].items())
        won.push(Value::map({{position.toText(), 1}}));
    rows.set(turntableKey, Value::map({{"activity", turntableGroup},
                                       {"login_num", 1},
                                       {"end_time", end},
                                       {"awards", awards},
                                       {"expend", costs}}));
    states.set(std::to_string(turntableGroup), progress(won.size(), won, won));
    return Value::list({Value::map({{"data", states}}), Value::map({{"config", rows}})});
}

Value claimFestivalStep(Call& call)
{
    Player& me = call.me();
    require(isOn(call.now()));
    const auto* group = std::ranges::find(groups, call.number("activity_type", 2, 3), &Group::number);
    const std::string key = call.text("activity_id", 4);
    const Value own = doneBy(me);
    for (size_t step = 1; step <= group->gifts.size(); ++step)
        if (key == keyOf(*group, step)) {
            require(step <= own[group->days].size(), Refused::notReached);
            require(!holds(own["taken"], key), Refused::tooMany);
            // Should the delivery refuse, Game::attempt skips its commit, so this note is not
            // saved either.
            note(me, "taken", key);
            return deliver(call, {{group->gifts[step - 1].item, group->gifts[step - 1].count}});
        }
    refuse(Refused::outOfDate);
}

Value spinFestivalTurntable(Call& call)
{
    Player& me = call.me();
    require(isOn(call.now()) && call.text("activity_id", 4) == turntableKey);
    call.number("activity_type", turntableGroup, turntableGroup);
    const Value won = doneBy(me)["won"];
    require(won.size() < std::size(prizes), Refused::tooMany);
    me.pay("credits", spinCosts[won.size()]);

    // Works only on elements of `prizes` itself, so the draw has to hand on references into the
    // array, not copies.
    const auto positionOf = [](const Gift& prize) { return &prize - prizes + 1; };
    // What he has won weighs 0 and cannot come again. The weights add up to 120 at first; with
    // position 1 gone, 95 remain.
    const Gift& prize = drawByWeight(prizes, call.random(), [&](const Gift& each) {
        return holds(won, positionOf(each)) ? 0 : each.weight;
    });
    note(me, "won", positionOf(prize));
    me.give({{prize.item, prize.count}}, Source::bought);
    return done({{"0", Value::map({{std::to_string(positionOf(prize)), priced(prize)}})}});
}

} // namespace qv::server
