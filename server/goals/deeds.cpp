/*
 * Answers how far a player is in a kind of goal, from one of two sources. Kinds listed in
 * standings are computed from his record at the moment of asking; all others are counters under
 * the secret "deeds", which did raises and pretend sets outright. The callers of achieved need not
 * know which source applies, while isCounted tells them when a counter can be pretended.
 */
#include "server/goals/deeds.h"

#include "base/text.h"
#include "client/rules/building_values.h"

#include <algorithm>
#include <set>

namespace qv::server
{

namespace
{

// For example "openbox 59951" with a factor and plain "openbox" without.
std::string keyOf(std::string_view kind, std::string_view factor)
{
    return factor.empty() ? std::string(kind) : concat(kind, " ", factor);
}

/// `factor`: the building as the humans have it.
struct Buildings {
    int64_t count = 0, highest = 0;
};
// A building matches by the human id or by that id plus 100 for each step of nation(): for nation
// 2, factor 10004 finds 10004 and 10204. One that has no finished level yet counts for neither
// number.
Buildings buildingsOf(const Player& player, std::string_view factor)
{
    const int64_t asHuman = Value(factor).toInt();
    Buildings found;
    for (const auto& [id, row] : player["buildings"].entries())
        if (const int64_t cid = row["cid"].toInt(); cid == asHuman || cid == asHuman + 100 * player.nation())
            if (const int64_t level = finishedLevel(row, player.now());
                level > 0 && row["action"]["locked"] != 1) { // a ruin is none yet
                ++found.count;
                found.highest = std::max(found.highest, level);
            }
    return found;
}

// Gives 0 when there are no entries.
int64_t highestIn(const Value& byId)
{
    int64_t highest = 0;
    for (const Value::Entry& entry : byId.entries())
        highest = std::max(highest, entry.value.toInt());
    return highest;
}

int64_t kindsOfSoldiers(const Player& player)
{
    // A set, because two barracks may unlock the same soldier, who must count once.
    std::set<int64_t> kinds;
    for (const auto& [id, row] : player["buildings"].entries())
        if (const BuildingValues barracks(row["cid"].toInt(), finishedLevel(row, player.now()));
            barracks.isBuildType("soldier") && barracks.getRealLevel() > 0)
            for (const int64_t soldier : barracks.getBuildLockSoldierList())
                kinds.insert(soldier);
    return std::ssize(kinds);
}

int64_t highestHero(const Player& player)
{
    int64_t highest = 0;
    for (const Value& hero : player["heroes"].items())
        highest = std::max(highest, hero["level"].toInt());
    return highest;
}

int64_t highestSkill(const Player& player)
{
    int64_t highest = 0;
    for (const Value& hero : player["heroes"].items())
        highest = std::max(highest, highestIn(hero["skill"]));
    return highest;
}

/// What is no deed, but stands in the record.
struct Standing {
    std::string_view kind;
    // A plain function pointer, so the lambdas in the table cannot capture anything.
    int64_t (*of)(const Player&, std::string_view factor);
};
// A kind named here is read from the record and its counter is never looked at. Adding a kind
// therefore also turns isCounted false for it. Only build and buildup use the factor.
constexpr Standing standings[] = {
    {"build", [](const Player& p, std::string_view factor) { return buildingsOf(p, factor).count; }},
    {"buildup", [](const Player& p, std::string_view factor) { return buildingsOf(p, factor).highest; }},
    {"city", [](const Player& p, std::string_view) { return p.getMainCityBuildLevel(); }},
    {"exland", [](const Player& p, std::string_view) { return int64_t(p["land_list"].size()); }},
    {"friends", [](const Player& p, std::string_view) { return int64_t(p["friends"].size()); }},
    {"hero", [](const Player& p, std::string_view) { return int64_t(p["heroes"].size()); }},
    {"heroup", [](const Player& p, std::string_view) { return highestHero(p); }},
    {"join_sociaty",
     [](const Player& p, std::string_view) { return int64_t(p["mySociatyID"].toInt() != 0); }},
    {"level", [](const Player& p, std::string_view) { return p.getLevel(); }},
    {"skillup", [](const Player& p, std::string_view) { return highestSkill(p); }},
    {"soldieropen", [](const Player& p, std::string_view) { return kindsOfSoldiers(p); }},
    {"soldierup", [](const Player& p, std::string_view) { return highestIn(p["soldier_level"]); }},
    {"trainstage",
     [](const Player& p, std::string_view) { return int64_t(p["training"]["stage_info"].size()); }},
    {"trainstar", [](const Player& p, std::string_view) { return p["training"]["sum_star"].toInt(); }},
    {"trophy", [](const Player& p, std::string_view) { return p["max_trophy_num"].toInt(); }},
};

// Null means that the kind is a counted deed.
const Standing* standingOf(std::string_view kind)
{
    const auto* found = std::ranges::find(standings, kind, &Standing::kind);
    return found == std::end(standings) ? nullptr : found;
}

} // namespace

void did(Player& player, std::string_view kind, int64_t times, std::string_view factor)
{
    if (times <= 0)
        return;
    // Three boxes of "59951" add 3 to "openbox" and 3 to "openbox 59951", so goals with and
    // without a factor both advance. Without a factor the two keys would be the same, so the
    // second step is left out to avoid counting twice.
    pretend(player, kind, {}, achieved(player, kind) + times);
    if (!factor.empty())
        pretend(player, kind, factor, achieved(player, kind, factor) + times);
}

int64_t achieved(const Player& player, std::string_view kind, std::string_view factor)
{
    if (const Standing* standing = standingOf(kind))
        return standing->of(player, factor);
    // A deed never done has no entry and reads as 0.
    return player.secret("deeds")[keyOf(kind, factor)].toInt();
}

// Replaces the count instead of adding to it, and touches only the one key: a factor given here
// does not raise the total of its kind.
void pretend(Player& player, std::string_view kind, std::string_view factor, int64_t times)
{
    player.setIn({"secret", "deeds", keyOf(kind, factor)}, times);
}

bool isCounted(std::string_view kind) { return !standingOf(kind); }

} // namespace qv::server
