/*
 * Keeps both sides of a servitude: the row in the owner's cage list, and owner_id, my_slave and
 * their companions on the slave. enslave fills both sides, endWork and breakFree close both, and
 * endDueTerms lets each player end his own copy by the clock. A cage goes from empty to working,
 * then to waiting earnings or, after a release or less than an hour, straight back to empty. The
 * last part keeps the daily limits and the hourly box keys, whose counts lie in the player's
 * secret.
 */
#include "server/battle/cages.h"

#include "base/time_spans.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/rows/main_build_level_limit_row.h"
#include "client/tables/rows/slave_yield_row.h"
#include "server/goals/deeds.h"
#include "server/players/make_player.h"
#include "server/players/residents.h"

#include <algorithm>
#include <cmath>

namespace qv::server
{

namespace
{

constexpr int64_t halfHour = 1800;

void setCage(Player& owner, size_t cage, Value slot)
{
    // The whole list is copied, changed in one row and stored again. The other rows keep their
    // places, on which the cage numbers of the callers rely.
    Value::Items cages = cagesOf(owner).items();
    cages.at(cage) = std::move(slot);
    owner.setIn({"player_slave", "slave"}, Value::list(cages));
}

// A cage whose earnings wait still has its uid, so the uid alone does not tell that somebody works
// there.
bool isWorking(const Value& slot) { return slot.has("uid") && slot["is_award"].toInt() == 0; }

void setOwner(Player& city, const Player* owner, Value servitude)
{
    // A free player is his own owner, which is what isEnslaved compares. A null owner therefore
    // means freedom.
    city.set("owner_id", owner ? owner->uid() : city.uid());
    city.set("owner_name", owner ? (*owner)["name"] : "");
    city.set("my_slave", std::move(servitude));
    city.set("is_revolt", owner ? 1 : 0);
    // Cleared at capture and at release alike, so that askHelpWithServitude works once again in
    // the next servitude.
    city.set("is_sociaty_help", 0);
}

/// Each hour of a term brings more than the one before.
Value earningsOf(int64_t hours, int64_t ownerLevel)
{
    // The small addition keeps a product that falls just short of a whole number, such as
    // 59.9999999, from losing one when it is floored.
    const auto whole = [](double amount) { return static_cast<int64_t>(std::floor(amount + 1e-6)); };
    int64_t exp = 0, keys = 0;
    // A term of 3 hours adds up the rows numbered up to 3. Each row is floored before it is added,
    // so flooring the total instead could give more.
    for (const SlaveYieldRow& row : tableOf<SlaveYieldRow>())
        if (row.number <= hours) {
            exp += whole(static_cast<double>(ownerLevel) * 60 * row.exp);
            keys += whole(60 * row.keys);
        }
    return Value::map({{"exp", exp}, {"box_key", keys}});
}

int64_t secondsServed(const Value& slot, int64_t now)
{
    // Help counts as time served: of a term of 7200 seconds, with 1800 gone and 600 of help, 4800
    // are left and 2400 are served.
    return slot["end_time"].toInt() - slot["begin_time"].toInt() - secondsToServe(slot, now);
}

void closeCage(Player& owner, size_t cage, Leaving why)
{
    Value slot = cagesOf(owner)[cage];
    // The row is the only record of the guards, so they go home before it is emptied or
    // overwritten, whatever the reason for leaving.
    for (const auto& [unit, count] : unitsIn(slot["owner_army"]))
        owner.give(unit, count);
    const bool isDone = why == Leaving::served || why == Leaving::hurried;
    // A served or hurried term counts in full, whatever the clock says. The other reasons count
    // only the time served until now.
    const int64_t seconds =
        isDone ? slot["end_time"].toInt() - slot["begin_time"].toInt() : secondsServed(slot, owner.now());
    const int64_t hours = seconds / hour;
    // The deed counts half hours but the earnings whole hours: 9000 seconds are 5 for the deed and
    // 2 hours of earnings.
    did(owner, "slave_work", seconds / halfHour);
    if (why == Leaving::released)
        return emptyCage(owner, cage);
    // Under an hour there is nothing to collect, so the cage is free at once and slaveState tells
    // the outcome: 1 for a ransom, 2 for the rest.
    if (hours == 0) {
        owner.set("slaveState", Value::map({{slot["uid"].toText(), why == Leaving::ransomed ? 1 : 2}}));
        return emptyCage(owner, cage);
    }
    // From here on isWorking is false, so guild help and due terms pass this cage by. The uid
    // stays until emptyCage.
    slot.set("is_award", 1);
    slot.set("optType", why);
    slot.set("owner_army", Value::list());
    slot.set("awards", earningsOf(hours, owner.getLevel()));
    setCage(owner, cage, slot);
}

} // namespace

Value profileOf(const Player& player)
{
    return Value::map({{"name", player["name"]},
                       {"portrait", player["portrait"]},
                       {"level", player["level"]},
                       {"nation_id", player["nation_id"]},
                       {"sid", player["mySociatyID"]}});
}

bool isEnslaved(const Player& player) { return player["owner_id"].toText() != player.uid(); }

/// Whose earnings still lie in one cage may work in another, which counts.
std::optional<size_t> cageOf(const Player& owner, const std::string& slave)
{
    // A working cage is answered at once, otherwise the first match. canTakeSlave and enslave use
    // the same search to find a cage where nobody sits.
    std::optional<size_t> found;
    for (size_t cage = 0; cage < cagesOf(owner).size(); ++cage)
        if (const Value& slot = cagesOf(owner)[cage]; slot["uid"].toText() == slave) {
            if (isWorking(slot))
                return cage;
            found = found.value_or(cage);
        }
    return found;
}

Value cityOfRobot(const Player& owner, const std::string& slave)
{
    const std::optional<size_t> cage = cageOf(owner, slave);
    if (!cage || slave.empty())
        return {};
    const Value& kept = cagesOf(owner)[*cage]["player"];
    // The cage keeps the player's level, not that of his main building, so the table translates
    // the one into the other.
    const Profile looks{.nation = static_cast<int>(kept["nation_id"].toInt()),
                        .mainLevel = tableOf<MainBuildLevelLimitRow>().at(kept["level"].toInt()).level_limit};
    // A passing player, of whom only the record is answered. The portrait and level from the cage
    // replace those that makePlayer set, so that city and cage agree.
    Player city(makePlayer(slave, looks, owner.now()), owner.now());
    city.set("portrait", kept["portrait"]);
    city.set("level", kept["level"]);
    setOwner(city, &owner, Value::map());
    return city.record();
}

bool canTakeSlave(const Player& owner) { return !isEnslaved(owner) && cageOf(owner, "").has_value(); }

void enslave(Call& call, Player& owner, const Captive& captive, const Counts& garrison)
{
    Value guards = Value::list();
    for (const auto& [unit, count] : garrison) {
        // The stock pays for the guards here, and the row lists them one by one: 3 of a unit
        // become three entries, which closeCage counts together again.
        owner.pay(unit, count);
        for (int64_t i = 0; i < count; ++i)
            guards.push(unit);
    }
    // Both sides start with the same term, but each has its own assist_time afterwards:
    // shortenServitude changes the slave's, shortenWork the owner's.
    const Value servitude = Value::map({{"begin_time", captive.since},
                                        {"end_time", captive.since + captive.hours * hour},
                                        {"assist_time", 0}});
    // Throws when no cage is empty, so canTakeSlave has to be asked first, as takeSlave and
    // captureNow do.
    const size_t cage = cageOf(owner, "").value();
    Value slot = servitude;
    slot.set("uid", captive.uid);
    slot.set("player", captive.profile);
    // Counted from 1, unlike the cage numbers in this code.
    slot.set("cage_id", cage + 1);
    // The owner's level at capture. The earnings go by his level at the end of the term instead.
    slot.set("level", owner.getLevel());
    slot.set("is_award", 0);
    slot.set("is_help", 0);
    slot.set("owner_army", guards);
    setCage(owner, cage, slot);
    // Without a record of the slave, the servitude exists in the cage alone.
    if (!call.lookAt(captive.uid).isNone())
        setOwner(call.player(captive.uid), &owner, servitude);
}

void endWork(Call& call, Player& owner, size_t cage, Leaving why)
{
    // Read before closeCage, which may empty the row.
    const std::string uid = cagesOf(owner)[cage]["uid"].toText();
    closeCage(owner, cage, why);
    // He may have gone free by his own clock and serve somebody else by now, so he is freed only
    // while he still names this owner.
    if (!call.lookAt(uid).isNone() && call.player(uid)["owner_id"].toText() == owner.uid())
        setOwner(call.player(uid), nullptr, Value::map());
}

void breakFree(Call& call, Player& slave, Leaving how)
{
    if (const std::string uid = slave["owner_id"].toText(); !call.lookAt(uid).isNone()) {
        Player& owner = call.player(uid);
        // Earnings that already wait in the cage stay as they are. The slave goes free in either
        // case.
        if (const auto cage = cageOf(owner, slave.uid()); cage && isWorking(cagesOf(owner)[*cage]))
            closeCage(owner, *cage, how);
    }
    setOwner(slave, nullptr, Value::map());
}

void emptyCage(Player& owner, size_t cage) { setCage(owner, cage, Value::map()); }

void askHelpWithServitude(Player& slave)
{
    require(isEnslaved(slave) && slave["is_sociaty_help"].toInt() == 0);
    slave.set("is_sociaty_help", 1);
}

std::string askHelpWithSlaves(Player& owner)
{
    // A copy to compare with: if all the rows were marked already, the list stays the same and the
    // request is refused. It is also refused when nobody has work left.
    const Value before = cagesOf(owner);
    std::string longest;
    int64_t seconds = 0;
    for (size_t cage = 0; cage < before.size(); ++cage) {
        Value slot = before[cage];
        if (!slot.has("uid"))
            continue;
        // On a tie the first cage wins, and a slave with no time left is not chosen.
        if (const int64_t left = secondsToServe(slot, owner.now()); isWorking(slot) && left > seconds) {
            longest = slot["uid"].toText();
            seconds = left;
        }
        slot.set("is_help", 1);
        setCage(owner, cage, slot);
    }
    require(cagesOf(owner) != before && !longest.empty());
    return longest;
}

void shortenServitude(Player& slave, int64_t seconds)
{
    // Only assist_time grows. end_time stays, since the length of the term decides the earnings.
    const std::vector<std::string> place{"my_slave", "assist_time"};
    slave.setIn(place, slave.at(place).toInt() + seconds);
}

void shortenWork(Player& owner, int64_t seconds)
{
    // Only cages marked by askHelpWithSlaves gain, so a slave taken after the request gets nothing
    // from it.
    for (size_t cage = 0; cage < cagesOf(owner).size(); ++cage)
        if (Value slot = cagesOf(owner)[cage]; isWorking(slot) && slot["is_help"].toInt() == 1) {
            slot.set("assist_time", slot["assist_time"].toInt() + seconds);
            setCage(owner, cage, slot);
        }
}

void captureNow(Call& call, int64_t hours)
{
    Player& me = call.me();
    require(canTakeSlave(me));
    // Spreads the choice: cage 0 takes resident 3, cage 2 takes resident 17.
    Player& city = call.player(residentIds().at(cageOf(me, "").value() * 7 + 3));
    Counts garrison = readCounts(me["soldiers"]);
    // A tenth of each kind, rounded down: 19 soldiers leave 1 behind, 9 leave none.
    for (auto& [unit, count] : garrison)
        count /= 10;
    enslave(call, me, {city.uid(), profileOf(city), call.now(), hours}, garrison);
}

int64_t secondsToServe(const Value& servitude, int64_t now)
{
    // Help beyond the end of the term is lost, as the rest never falls below 0.
    return std::max<int64_t>(servitude["end_time"].toInt() - servitude["assist_time"].toInt() - now, 0);
}

int64_t halfHoursServed(const Player& owner)
{
    int64_t sum = 0;
    // Each cage is rounded down by itself: two slaves with 45 minutes each make 2 half hours, not
    // 3.
    for (const Value& slot : cagesOf(owner).items())
        sum += isWorking(slot) ? secondsServed(slot, owner.now()) / halfHour : 0;
    return sum;
}

// Each side goes by its own copy of the term, so that catching up never needs another player.
bool endDueTerms(Call&, Player& player)
{
    // A free player's my_slave has no end_time, so he is passed over.
    if (player["my_slave"].has("end_time") && secondsToServe(player["my_slave"], player.now()) == 0)
        setOwner(player, nullptr, Value::map());
    for (size_t cage = 0; cage < cagesOf(player).size(); ++cage)
        if (const Value& slot = cagesOf(player)[cage];
            isWorking(slot) && secondsToServe(slot, player.now()) == 0)
            closeCage(player, cage, Leaving::served);
    return std::ranges::any_of(cagesOf(player).items(), isWorking);
}

void keepDay(Player& player)
{
    // The two limits are set on every call, since trophies change during the day. The rest waits
    // for the reset time.
    const auto set = [&player](const char* field, Value value) {
        player.setIn({"player_slave", field}, std::move(value));
    };
    set("slave_exp_max", ConfigHelp::getSlaveExpMaxConfig(player["trophy_num"]));
    set("slave_key_max", ConfigHelp::getSlaveKeyMaxConfig(player["trophy_num"]));
    // The next reset falls on a whole multiple of a day: two and a half days give the end of the
    // third.
    if (player["player_slave"]["award_reset_time"].toInt() > player.now())
        return;
    set("award_reset_time", (player.now() / day + 1) * day);
    set("award_exp_num", 0);
    set("award_key_num", 0);
    set("alert_setting", Value::map({{"today_alert", 0}}));
    // Holds the bonuses counted by plunder and the keys counted below, so both call keepDay before
    // they read it.
    player.setSecret("today", Value::map());
}

Value grantHourlyKeys(Player& player)
{
    using ConfigHelp::getSystemConfig;
    const int64_t limit = getSystemConfig("box_key_daily_battle_max").toInt();
    const int64_t each = getSystemConfig("BOX_KEY_HOURLY_RECOVERY_NUM").toInt();
    const int64_t period = getSystemConfig("BOX_KEY_RECOVERY_CD").toInt();
    keepDay(player);
    int64_t today = player.secret("today")["keys"].toInt();
    // The first call gives no keys and only starts the clock, one period from now.
    int64_t next =
        player.secret("next_keys").isNone() ? player.now() + period : player.secret("next_keys").toInt();
    if (next <= player.now()) {
        // With a period of 100 seconds and a grant due 250 seconds ago, 250 / 100 + 1 makes 3
        // grants, and the next comes in 50 seconds.
        const int64_t grants = (player.now() - next) / period + 1;
        // Grants cut off by the day's limit are not owed later, because the clock moves on by all
        // of them.
        const int64_t keys = std::min(grants * each, limit - today);
        player.give("box_key", keys);
        today += keys;
        next += grants * period;
    }
    player.setIn({"secret", "today", "keys"}, today);
    player.setSecret("next_keys", next);
    // box_key_daily_max carries the keys counted today, and box_key_time is 0 once the limit is
    // reached.
    return Value::map({{"box_key", player["box_key"]},
                       {"box_key_daily_max", today},
                       {"box_key_daily_limit", limit},
                       {"box_key_hourly_num", each},
                       {"box_key_time", today < limit ? next : 0}});
}

} // namespace qv::server
