/*
 * Keeps a copy of the guild's technology levels in each player's secret record, so that effects
 * can be read from a Player alone, without a Call or the guild. keepTechnology refreshes that copy
 * and lets donations grow back; technologyEffect and canDonate only read it, and so know what the
 * last refresh saw. residentTechnology makes the starting state for guilds of residents.
 */
#include "server/guild/technology.h"

#include "client/rules/guild_technology.h"
#include "client/rules/technology.h"
#include "client/tables/current.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

const std::string levelsKept = "technology"; // a secret: the levels of his guild's, by id

// A donate_time of 0 means that nothing is growing, as when the donations are full.
void regrowDonations(Player& player)
{
    if (player["donate_num"].isNone()) {
        player.set("donate_num", mostDonations);
        player.set("donate_time", 0);
    }
    const int64_t left = player["donate_num"].toInt(), since = player["donate_time"].toInt();
    const int64_t grown = since > 0 ? (player.now() - since) / donationRefill : 0;
    if (grown <= 0)
        return;
    const int64_t now = std::min(left + grown, mostDonations);
    player.set("donate_num", now);
    // Moves the start by whole refills only, so that a begun one is not lost: after two and a half
    // refills two are added and the half still counts.
    player.set("donate_time", now == mostDonations ? 0 : since + grown * donationRefill);
}

} // namespace

double technologyEffect(const Player& player, std::string_view id)
{
    // Must come first: the kept levels are not cleared when a player is in no guild.
    if (player["mySociatyID"].toInt() == 0)
        return 0;
    const int64_t level = player.secret(levelsKept)[id].toInt();
    return level > 0 ? technologyEffectAt(id, level) : 0;
}

bool canDonate(const Player& player)
{
    // A technology is open while its level is below the number of its thresholds; at that number
    // it is complete.
    const auto isOpen = [&reached = player.secret(levelsKept)](const SociatyTechnologyRow& row) {
        return !row.useless && reached[row.key].toInt() < std::ssize(row.growth.exp);
    };
    return player["mySociatyID"].toInt() == 0 || std::ranges::any_of(tableOf<SociatyTechnologyRow>(), isOpen);
}

Value residentTechnology(bool isStrong)
{
    using Levels = std::vector<std::pair<int, int64_t>>;
    const Levels levels = isStrong ? Levels{{101, 3}, {102, 3}, {103, 1}, {105, 3}, {106, 0}, {109, 2}}
                                   : Levels{{101, 1}, {102, 0}, {105, 0}};
    Value technologies = Value::map();
    for (const auto& [id, level] : levels) {
        // Thresholds count from the very beginning: the entry at index `level` ends the current
        // level, the one before it began it. So a level in the list above must be below the number
        // of thresholds.
        const std::vector<int64_t>& thresholds = tableOf<SociatyTechnologyRow>().at(id).growth.exp;
        const auto next = static_cast<size_t>(level);
        const int64_t from = level > 0 ? thresholds[next - 1] : 0;
        // Part of the way to the next level, less than 80 percent, rounded down to hundreds. For
        // id 101 it is 3737 % 80 = 57 percent: a span of 20000 gives 114 * 100 = 11400.
        const int64_t done = (thresholds[next] - from) * (id * 37 % 80) / 10000 * 100;
        technologies.set(std::to_string(id), Value::map({{"level", level}, {"exp", from + done}}));
    }
    // The id chosen here must be in the list for that strength.
    Value recommended = technologies[isStrong ? "109" : "102"];
    recommended.set("tj", 1);
    technologies.set(isStrong ? "109" : "102", recommended);
    return technologies;
}

void keepTechnology(Call& call, Player& player)
{
    if (isResident(player.uid()))
        return;
    // Before the check for a guild, so that donations grow back for those in none as well.
    regrowDonations(player);
    if (!hasGuild(call, player))
        return;
    Value levels;
    for (const auto& [id, technology] : Guild(call, player["mySociatyID"].toInt())["technology"].entries())
        levels.set(id, technology["level"].toInt());
    // Writes only when a level has changed, so that the record is left alone otherwise.
    if (player.secret(levelsKept) != levels)
        player.setSecret(levelsKept, levels);
}

} // namespace qv::server
