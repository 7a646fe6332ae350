// What owners do with their slaves, slaves with their freedom, and both with the keys.

#include "client/channel/codec/command_codes.h"
#include "client/tables/config_items.h"
#include "client/tables/current.h"
#include "client/tables/diamond_prices.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/soldier_row.h"
#include "server/battle/cages.h"
#include "server/battle/conquest.h"
#include "server/city/chests.h"
#include "server/goals/deeds.h"
#include "server/shop/delivery.h"

#include <algorithm>

namespace qv::server
{

namespace
{

// Bounds the count a request may name, and so the number of draws and gifts one call of
// openChests() makes.
constexpr int64_t mostChestsAtOnce = 10;

// Finds the cage by the slave's uid and accepts it only while is_award is 0, that is, while the
// work still goes on. Finished work has is_award 1 and belongs to collect(). The test of `cage`
// comes first, since an empty optional must not be dereferenced.
size_t cageOfWorker(Call& call)
{
    const std::optional<size_t> cage = cageOf(call.me(), call["uid"].toText());
    require(cage && cagesOf(call.me())[*cage]["is_award"] == 0);
    return *cage;
}

Value checkCages(Call& call) { return cagesOf(call.me()); }

/// The guide shows it for nothing, once.
Value hurry(Call& call)
{
    Player& me = call.me();
    const size_t cage = cageOfWorker(call);
    // The mark is set at the first free finish. A second request with isGuide 1 is refused and
    // does not turn into a paid one.
    if (call["isGuide"].toInt() == 1) {
        require(!me.secret("guided_finish").toBool());
        me.setSecret("guided_finish", true);
    } else {
        // The price follows from the seconds still to serve, so it must be worked out before
        // endWork() ends the term.
        const int64_t seconds = secondsToServe(cagesOf(me)[cage], call.now());
        me.pay("credits", getDiamondsByNeedTime(static_cast<double>(seconds), "slave"));
    }
    endWork(call, me, cage, Leaving::hurried);
    return done({{"slaveInfo", cagesOf(me)}, {"soldiers", me["soldiers"]}});
}

Value release(Call& call)
{
    Player& me = call.me();
    endWork(call, me, cageOfWorker(call), Leaving::released);
    return done({{"slave_info", cagesOf(me)}, {"soldiers", me["soldiers"]}});
}

/// What lies beyond the day's limits is lost.
Value collect(Call& call)
{
    Player& me = call.me();
    // The client counts cages from 1: cage_id 1 is index 0, and the highest valid id is the number
    // of cages.
    const auto cage = static_cast<size_t>(call.number("cage_id", 1, std::ssize(cagesOf(me))) - 1);
    // A copy on purpose: emptyCage() clears the cage, and the loop below still reads the awards
    // from here.
    const Value slot = cagesOf(me)[cage];
    require(slot["is_award"] == 1);
    // Comes before the loop, which reads and raises the day's totals.
    keepDay(me);
    emptyCage(me, cage);

    Value awards = Value::map(), limits = Value::map();
    // The thing is named one way in the stores and another in the record: box_key is counted in
    // award_key_num and limited by slave_key_max.
    for (const auto& [thing, word] : {std::pair{"exp", "exp"}, {"box_key", "key"}}) {
        const std::vector<std::string> today{"player_slave", concat("award_", word, "_num")};
        const int64_t room =
            me["player_slave"][concat("slave_", word, "_max")].toInt() - me.at(today).toInt();
        // With a limit of 100, 80 had today and 50 earned, the room is 20, so 20 are given and the
        // limit is marked. A room below 0 gives nothing. `earned` must not be negative, as clamp
        // needs its bounds in order.
        const int64_t earned = slot["awards"][thing].toInt(), given = std::clamp<int64_t>(room, 0, earned);
        me.setIn(today, me.at(today).toInt() + given);
        awards.set(thing, me.give(thing, given).awards[thing].toInt());
        if (given < earned)
            limits.set(thing, 1);
    }
    Value answer = done({{"data", me["player_slave"]}, {"awards", awards}, {"awardLimit", limits}});
    // `awards` has an entry for both things even when it is 0, so equal sizes mean that both ran
    // into their limits. One alone raises no alert.
    if (limits.size() == awards.size() && me["player_slave"]["alert_setting"]["today_alert"] != 1)
        answer.set("limit_alert", 1);
    return answer;
}

Value silenceLimitAlert(Call& call)
{
    keepDay(call.me());
    // 1 silences the alert in collect(), 0 brings it back.
    call.me().setIn({"player_slave", "alert_setting", "today_alert"}, call.number("today_alert", 0, 1));
    return done({{"alert_setting", call.me()["player_slave"]["alert_setting"]}});
}

Value payRansom(Call& call)
{
    // These two cases are told as numbers in `ret` and not as refusals.
    constexpr int notEnslaved = 2, tooPoor = 3;
    Player& me = call.me();
    if (!isEnslaved(me))
        return Value::map({{"ret", notEnslaved}});
    const int64_t seconds = secondsToServe(me["my_slave"], call.now());
    const int64_t price = getDiamondsByNeedTime(static_cast<double>(seconds), "ransom");
    // Compared before paying, so that a short purse leads to tooPoor. Having exactly the price is
    // enough.
    if (price > me.count("credits"))
        return Value::map({{"ret", tooPoor}});
    me.pay("credits", price);
    breakFree(call, me, Leaving::ransomed);
    return done({{"my_slave", me["my_slave"]}});
}

Value getKeys(Call& call) { return Value::map({{"slave_box", grantHourlyKeys(call.me())}}); }

/// What any chest holds, and emblems of one of his soldiers: more with each band of trophies.
Awards chestContent(Call& call)
{
    Player& me = call.me();
    Awards content = awardsIn(findings(me, call.random().whole(0, 999)));
    std::vector<int64_t> emblems;
    for (const auto& [soldier, level] : me["soldier_level"].entries())
        if (const SoldierRow* row = tableOf<SoldierRow>().find(soldier); row && row->item != 0)
            emblems.push_back(row->item);
    // pick() needs something to choose from, hence the test. At stage level 3 the count is 6, 7 or
    // 8.
    if (!emblems.empty())
        content.push_back({call.random().pick(emblems), 2 * me.getStageLevel() + call.random().whole(0, 2)});
    return content;
}

Value openChests(Call& call)
{
    Player& me = call.me();
    const int64_t count = call.number("count", 1, mostChestsAtOnce);
    // Keys for all the chests are taken at once, before the first is drawn.
    me.pay("box_key", count * ConfigHelp::getItemConfigNeedKeyNum(BoxOfSlavesId));
    Value answer = done();
    for (int64_t i = 0; i < count; ++i)
        tellChest(answer, BoxOfSlavesId, me.give(chestContent(call), Source::bought));
    // Told once with the whole count, not once for each chest.
    did(me, "openbox", count, std::to_string(BoxOfSlavesId));
    return answer;
}

Value unseenAttacks(Call& call) { return Value::map({{"reports", takeUnseenAttacks(call.me())}}); }

} // namespace

void addSlaves(Handlers& handlers)
{
    handlers.work.push_back(endDueTerms);
    handlers.commands.insert({
        {ACT_SLAVE_CHECK_CODE, checkCages},
        {ACT_SLAVE_SPEED_FINISH_CODE, hurry},
        {ACT_SLAVE_RELEASE_CODE, release},
        {ACT_SLAVE_GETREWARD_CODE, collect},
        {ACT_SET_SLAVE_GETREWARD_ALERT_CODE, silenceLimitAlert},
        {ACT_SLAVE_RANSOM_CODE, payRansom},
        {ACT_GET_SLAVE_BOX_CODE, getKeys},
        {ACT_OPEN_SLAVE_BOX_CODE, openChests},
        {ACT_ATTACKER_DATE_CODE, unseenAttacks},
    });
}

} // namespace qv::server
