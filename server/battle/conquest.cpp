/*
 * Books an attack on a city for both sides. beginOccupation checks the call against the match kept
 * in the attacker's secret and answers that match, which settleOccupation later reads from the
 * fight's stake. An invalid fight only gives back what was spent; otherwise the defender is booked
 * first, then the attacker's loot, shield, slave, trophies and report. For a robot only the change
 * of trophies is worked out, while other cities go through sufferAssault. Reports and unseen
 * attacks are lists in the player's secret, newest first and cut at mostReports.
 */
#include "server/battle/conquest.h"

#include "base/time_spans.h"
#include "client/channel/codec/socket_ids.h"
#include "server/battle/cages.h"
#include "server/battle/opponents.h"
#include "server/goals/deeds.h"
#include "server/goals/season.h"
#include "server/guild/gifts.h"
#include "server/guild/guild_views.h"
#include "server/guild/technology.h"
#include "server/people/mailbox.h"
#include "server/players/make_player.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr int64_t shieldAfterFall = 8 * hour;
// Limits what one conquest takes off the shield, however many came before.
constexpr int64_t mostHoursDeducted = 3;
// Also the limit for unseen attacks.
constexpr size_t mostReports = 20;
/// One in so many survivors stays behind to guard the slave's city.
constexpr int64_t survivorsForGuard = 6;
// A win with 3 stars gives 15 keys. A city that holds gets 2.
constexpr int64_t keysForStar = 5, keysForHolding = 2;
constexpr std::string_view moreExperience = "109", moreLoot = "112"; // technologies of the guild
// The strike_back of a defence report. It turns to avenged when the revenge is settled, won or
// lost.
enum StrikeBack { open = 0, avenged = 1, wasRevenge = -1, wasBeatenOff = -2 };

void countWin(Player& player, const std::string& wins) { player.set(wins, player[wins].toInt() + 1); }

Value honourHeroes(Player& player, const Counts& army, int64_t trophies)
{
    // Each hero is credited with all the trophies, not a share. The answer holds the new totals of
    // the heroes in this army, not what was added.
    Value honoured = Value::map();
    for (const auto& [unit, count] : army) {
        if (!isHero(unit))
            continue;
        const std::vector<std::string> place{"player_slave", "hero_trophy", std::to_string(unit)};
        player.setIn(place, player.at(place).toInt() + trophies);
        honoured.set(place.back(), player.at(place));
    }
    return honoured;
}

/// Each conquest shortens the own shield by more than the one before.
void wearShield(Player& player)
{
    // The first conquest takes one hour, the second two, the third and later ones three, but the
    // shield never ends before now. The count also grows without a shield, and starts anew when
    // the own city falls.
    const int64_t conquests = player["player_slave"]["deduct_num"].toInt() + 1;
    player.setIn({"player_slave", "deduct_num"}, conquests);
    if (const int64_t end = player["protected_time"].toInt(); end > player.now())
        player.set("protected_time",
                   std::max(end - std::min(conquests, mostHoursDeducted) * hour, player.now()));
}

int64_t raisedBy(std::string_view technology, const Player& player, int64_t amount)
{
    // The effect is a fraction: 0.25 turns 10 into 12, as the rest is cut off.
    return static_cast<int64_t>(static_cast<double>(amount) * (1 + technologyEffect(player, technology)));
}

/// Answers the `awards` without the trophies, and the `awardLimit`.
Gain plunder(Player& me, const Value& prize, int stars)
{
    // Must come before the count is read, since it clears the counts of a day that is over.
    keepDay(me);
    const int64_t earlier = me.secret("today")["bonuses"].toInt();
    // Only a prize with a trainingRate uses up one of the day's bonuses.
    const bool hasBonus = earlier < bonusesInADay && prize["trainingRate"].toReal() > 0;
    me.setIn({"secret", "today", "bonuses"}, earlier + hasBonus);
    const int64_t coinAdd = hasBonus ? prize["win_coin_add"].toInt() : 0;
    const int64_t woodAdd = hasBonus ? prize["win_wood_add"].toInt() : 0;

    // The bonus is added after the technology and is not raised by it. At level 10, 3 stars give
    // (2 + 3) * (4 + 10) = 70 experience before the technology.
    Gain gain = me.give({{"coin", raisedBy(moreLoot, me, prize["coin"].toInt()) + coinAdd},
                         {"wood", raisedBy(moreLoot, me, prize["wood"].toInt()) + woodAdd},
                         {"exp", raisedBy(moreExperience, me, (2 + stars) * (4 + me.getLevel()))},
                         {"box_key", keysForStar * stars}});
    // The bonus shown cannot exceed what arrived: with a bonus of 100 and room for 60, both the
    // resource and its _add become 60.
    for (const auto& [resource, bonus] : {std::pair{"coin", coinAdd}, {"wood", woodAdd}}) {
        const int64_t arrived = gain.awards[resource].toInt(); // for the rest there was no room
        gain.awards.set(resource, arrived);
        gain.awards.set(concat(resource, "_add"), std::min(bonus, arrived));
    }
    gain.awards.set("trainingRate", hasBonus ? prize["trainingRate"] : 0);
    gain.awards.set("addition_num", earlier + hasBonus);
    gain.awards.set("max_addition_num", bonusesInADay);
    return gain;
}

Value profileOf(Call& call, const Match& match)
{
    if (!match.isRobot())
        return server::profileOf(call.player(match.uid));
    // The nation lies in the hundreds and thousands digits of a unit's number: 10203 would give 2.
    // The first entry of slevel is enough, but there must be one.
    const int64_t someSoldier = Value(match.robot["slevel"].entries().at(0).key).toInt();
    const Profile looks{.nation = static_cast<int>(someSoldier / 100 % 100)}; // as whoever sits in a cage
    return Value::map(
        {{"level", match.robot["level"]}, {"nation_id", looks.nation}, {"portrait", portraitOf(looks)}});
}

/// Whose term is over can be taken again, though his earnings still lie there.
bool worksFor(const Player& owner, const std::string& uid)
{
    // cageOf prefers a working cage, so is_award tells here whether any term is still running.
    const std::optional<size_t> cage = cageOf(owner, uid);
    return cage && cagesOf(owner)[*cage]["is_award"].toInt() == 0;
}

bool takeSlave(Call& call, const Match& match, const Ending& ending)
{
    Player& me = call.me();
    // Refused when the winner is a slave himself or has no empty cage, when the loser works for
    // him already, or when a real player serves anybody. The win itself still counts.
    if (!canTakeSlave(me) || worksFor(me, match.uid) ||
        (!match.isRobot() && isEnslaved(call.player(match.uid))))
        return false;
    // Of 20 survivors of a kind 3 stay, of 5 none. Never more than the stock holds, because
    // enslave pays the guards from it.
    Counts garrison;
    for (const auto& [unit, count] : ending.survivors)
        if (!isHero(unit))
            garrison[unit] = std::min(count / survivorsForGuard, me.count(unit));
    // One star makes a term of 2 hours, three stars one of 4.
    enslave(call, me, {match.uid, profileOf(call, match), call.now(), ending.stars + 1}, garrison);
    did(me, "occupy");
    return true;
}

// isWon is meant from the side of whoever gets the report, while army and levels are the
// attacker's in both reports.
Value reportOfBattle(const Player& attacker, const Assault& assault, bool isWon, const Value& awards)
{
    return Value::map({{"id", assault.id},
                       {"time", assault.time},
                       {"status", TYPE_OCCUPY},
                       {"result", isWon ? 1 : 0},
                       {"starNum", assault.stars},
                       {"awards", awards},
                       {"army", writeCounts(assault.army)},
                       {"armyLv", writeCounts(levelsOf(attacker, assault.army))}});
}

/// Nobody loses more than a tenth of his stores. Answers what was taken.
Value loseLoot(Player& city, const Value& prize)
{
    // A prize of 500 takes 300 from a stock of 3000. The attacker's loot does not depend on this,
    // as plunder goes by the prize.
    Value taken = Value::map();
    for (const char* resource : {"coin", "wood"}) {
        taken.set(resource, std::min(prize[resource].toInt(), city.count(resource) / 10));
        city.pay(resource, taken[resource].toInt());
    }
    return taken;
}

void noteUnseenAttack(Call& call, Player& city, const Player& attacker, Value attack)
{
    attack.set("player", Value::map({{"portrait_", attacker["portrait"]},
                                     {"level", attacker["level"]},
                                     {"name", attacker["name"]},
                                     {"sociaty_name", guildSign(call, attacker)["sName"]}}));
    Value::Items unseen = city.secret("unseen_attacks").items();
    // The newest goes to the front, so that the cut below drops the oldest.
    unseen.insert(unseen.begin(), attack);
    unseen.resize(std::min(unseen.size(), mostReports));
    city.setSecret("unseen_attacks", Value::list(unseen));
    // The push carries no details. They wait in the list for takeUnseenAttacks.
    call.push(city, PushId::attacked, Value::map());
}

/// Once a day.
void sendRelief(Call& call, Player& city)
{
    // Counted from the last relief, not from midnight.
    if (call.now() - city.secret("relief").toInt() < day)
        return;
    city.setSecret("relief", call.now());
    // Grows with the main building: level 10 brings 1500 coins and 2500 wood.
    const int64_t level = city.getMainCityBuildLevel();
    sendMail(call, city, "relief", {{"coin", 150 * level}, {"wood", 250 * level}});
}

int64_t assaultCity(Call& call, const Match& match, Assault assault, const Ending& ending)
{
    // A robot has no city to book, so its change is worked out with the same halving as in
    // sufferAssault: a prize of 25 gives -12.
    if (match.isRobot())
        return ending.isWon ? -match.prize["trophyNum"].toInt() / 2
                            : match.prize["loseTrophyNum"].toInt() / 2;
    Player& city = call.player(match.uid);
    // The fallen are those in the defence army who are not among the defenders left. This must be
    // known before sufferAssault books them.
    assault.fallenDefenders = without(unitsIn(city["defence_army"]), ending.defenders);
    return sufferAssault(call, city, call.me(), assault);
}

} // namespace

Value beginOccupation(Call& call)
{
    Player& me = call.me();
    const bool isRevenge = !call["report_id"].toText().empty();
    // A copy, which can still be answered after the revenge is cleared below.
    const Value kept = me.secret(isRevenge ? "revenge" : "paid_match");
    const Match match = Match::of(kept);
    // The call only names the match. What is at stake comes from the secret, and a different uid
    // or report is refused.
    require(!match.uid.empty() && call["uid"].toText() == match.uid &&
            call["report_id"].toText() == match.report);
    // A real city may have become closed to attacks since the match was kept.
    require(match.isRobot() || isOpenToAttack(call.player(match.uid)), Refused::cityIsSafe);
    if (isRevenge) // his report offers it again until somebody has fallen
        me.setSecret("revenge", {});
    return kept;
}

Value settleOccupation(Call& call, const Fight& fight, const Ending& ending)
{
    Player& me = call.me();
    const Match match = Match::of(fight.stake);
    // Nothing else is booked: no trophies, no report, and the defender is not touched.
    if (ending.isInvalid) {
        fight.giveBack(me);
        return done({{"awards", Value::map()}});
    }
    // The fallen defenders stay empty here, and assaultCity fills them in on its own copy. A match
    // that came from a report makes this a revenge.
    const Assault assault{fight.id, call.now(),  ending.stars,         fight.army,
                          {},       match.prize, !match.report.empty()};
    // Comes before the attacker's gains, so the defender's report shows him as he was before the
    // loot.
    Value answer = done({{"def_trophy_num", assaultCity(call, match, assault, ending)}});

    Gain gain;
    if (ending.isWon) {
        countWin(me, "win_attack_num");
        gain = plunder(me, match.prize, ending.stars);
        wearShield(me);
        did(me, "fight");
        did(me, "three_stars", ending.stars == 3 ? 1 : 0);
        answer.set("hero_trophy", honourHeroes(me, fight.army, match.prize["trophyNum"].toInt()));
        if (takeSlave(call, match, ending))
            answer.set("1", me.uid());
        answer.set("releaseSlave", 1); // heroes never stay in a garrison
        // Sent after each win, whether or not a slave was taken.
        answer.set("slaveInfo", cagesOf(me));
    }
    const int64_t trophies =
        ending.isWon ? match.prize["trophyNum"].toInt() : -match.prize["loseTrophyNum"].toInt();
    // After a defeat the gain is still empty, so trophy is the only award. It shows what
    // changeTrophies answers, while countTrophies gets the full stake.
    gain.awards.set("trophy", changeTrophies(me, trophies));
    countTrophies(call, me, trophies);
    answer.set("sociaty_gift_trophy_num", me["sociaty_gift_trophy_num"]);
    answer.set("awards", gain.awards);
    answer.set("awardLimit", gain.awardLimit);
    answer.set("trophy_num", me["trophy_num"]);

    Value other = profileOf(call, match);
    other.set("uid", match.uid);
    // Filed after the trophies have changed, because fileReport notes the current count as
    // cur_trophy.
    fileReport(call, me, "attackReport", other, reportOfBattle(me, assault, ending.isWon, gain.awards));
    // The report belongs to the attack that is avenged here. An ordinary attack names none, and
    // nothing is changed.
    amendReport(me, "defenseReport", match.report, {"strike_back", avenged});
    return answer;
}

int64_t sufferAssault(Call& call, Player& city, const Player& attacker, const Assault& assault)
{
    // A single star is enough for the city to fall.
    const bool hasFallen = assault.stars > 0;
    if (hasFallen) {
        city.set("protected_time", assault.time + shieldAfterFall);
        // The next conquest by this player costs his new shield one hour again.
        city.setIn({"player_slave", "deduct_num"}, 0);
    } else {
        countWin(city, "win_defense_num");
    }
    // The city wins or loses half of the attacker's stake, rounded down: 25 makes 12.
    const int64_t stake = assault.prize[hasFallen ? "trophyNum" : "loseTrophyNum"].toInt() / 2;
    const int64_t trophies = changeTrophies(city, hasFallen ? -stake : stake);
    if (isResident(city.uid())) // nobody rebuilds their armies, or reads their reports
        return trophies;

    bookFallenDefenders(city, assault.fallenDefenders);
    if (!hasFallen) {
        did(city, "defend");
        // Counts any cage with a uid, also one where only earnings wait.
        if (std::ranges::any_of(cagesOf(city).items(), [](const Value& cage) { return cage.has("uid"); }))
            did(city, "cage", 1, "defend");
    }
    const int64_t keys = hasFallen ? 0 : keysForHolding;
    city.give("def_box_key", keys);
    // The loot stands here as positive amounts although it was lost. The trophies carry a sign.
    Value awards = hasFallen ? loseLoot(city, assault.prize) : Value::map();
    awards.set("trophy", trophies);
    Value report = reportOfBattle(attacker, assault, !hasFallen, awards);
    // A fall to a revenge is not open for another one, so the two sides do not go on in turns.
    report.set("strike_back", assault.isRevenge ? wasRevenge : hasFallen ? open : wasBeatenOff);
    Value other = profileOf(attacker);
    other.set("uid", attacker.uid());
    fileReport(call, city, "defenseReport", other, report);
    raiseSign(call, city, "report_sign");
    if (hasFallen)
        sendRelief(call, city);
    noteUnseenAttack(call, city, attacker,
                     Value::map({{"time", assault.time},
                                 {"result", hasFallen ? 0 : 1},
                                 {"trophy", trophies},
                                 {"awards", awards},
                                 {"def_box_key", keys}}));
    return trophies;
}

Value takeUnseenAttacks(Player& city)
{
    constexpr int64_t longestLoss = 300;
    Value::Items attacks = city.secret("unseen_attacks").items();
    // An attack told at second 1000 is handed out again until 1300 and dropped from 1301 on.
    std::erase_if(attacks, [&](const Value& attack) {
        return attack.has("told") && attack["told"].toInt() + longestLoss < city.now();
    });
    // Taken before the marks are set, so an attack handed out for the first time has no told in
    // the answer.
    const Value unseen = Value::list(attacks);
    // Only the first telling is marked. Asking again does not prolong the time.
    for (Value& attack : attacks)
        if (!attack.has("told"))
            attack.set("told", city.now());
    if (city.secret("unseen_attacks").size() > 0)
        city.setSecret("unseen_attacks", Value::list(attacks));
    return unseen;
}

Value reportOf(const Player& player, const std::string& list, const std::string& id)
{
    for (const Value& report : player.secret(list).items())
        if (report["id"] == id)
            return report;
    return {};
}

void fileReport(Call& call, Player& player, const std::string& list, const Value& other, Value report)
{
    report.set("uid", other["uid"]);
    report.set("player", other);
    report.set("cur_trophy", player["trophy_num"]);
    Value::Items reports = player.secret(list).items();
    reports.insert(reports.begin(), report);
    // Each call adds one report, so removing one keeps the limit.
    if (reports.size() > mostReports) {
        // Only the attacker's list clears the replay. When a defence report drops out, the
        // attacker's report of the same battle may still need it.
        if (list == "attackReport")
            call.shared(replayKey(reports.back()["id"].toText())) = Value::map();
        reports.pop_back();
    }
    player.setSecret(list, Value::list(reports));
}

void amendReport(Player& player, const std::string& list, const std::string& id, const Value::Entry& field)
{
    Value::Items reports = player.secret(list).items();
    const auto report = std::ranges::find_if(reports, [&](const Value& one) { return one["id"] == id; });
    if (report == reports.end())
        return;
    report->set(field.key, field.value);
    player.setSecret(list, Value::list(reports));
}

} // namespace qv::server
