/*
 * Turns the server's list of battles and treatments into Reports. readReports() passes each entry
 * to readReport(), which leaves the army and the other side to helpers of their own and settles
 * what the window would otherwise have to work out: whether a replay is left and whether an attack
 * can be answered. The age of a replay is judged at the moment of reading.
 */
#include "client/social/mail/report.h"

#include "client/battle/rules/battle_type.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/robot_names.h"

#include <algorithm>

namespace qv
{

namespace
{

constexpr int64_t replayKept = 7 * 24 * 3600;

// Keeps a missing number apart from 0, since the window hides the one and shows the other.
std::optional<int64_t> givenNumber(const Value& number)
{
    return number.isNone() ? std::nullopt : std::optional(number.toInt());
}

std::vector<Report::Unit> readUnits(const Value& report)
{
    std::vector<Report::Unit> units;
    // Without armyLv the units take the levels that the player's own soldiers have now.
    const Value& levels = report["armyLv"];
    for (const auto& [id, count] :
         record::readCounts(report.has("army") ? report["army"] : report["soldier"]))
        units.push_back(
            {id, count, levels.isNone() ? ownPlayer().getSoldierLevel(id) : checkint(levels[concat(id)])});
    return units;
}

PlayerLine readPlayer(const Value& report)
{
    const Value &player = report["player"], &guild = player["sociatyInfo"];
    PlayerLine line = PlayerLine::of(player);
    line.uid = record::readText(report["uid"]);
    // A nameless player is named by his uid, so this must follow the line that sets it.
    if (line.name.empty())
        line.name = ConfigHelp::getNPCName(line.uid);
    if (guild.has("sid"))
        line.guildId = checkint(guild["sid"]);
    line.guildName = record::readText(guild["sName"]);
    return line;
}

Report readReport(const Value& report)
{
    const Value &awards = report["awards"], &guild = report["player"]["sociatyInfo"];
    const int64_t time = checkint(report["time"]);
    const bool isRevolt = checkint(report["status"]) == TYPE_RESIST;
    // A missing state is kept apart from 0, which means possible. Only -2 to 1 are known, so 7
    // gives none, and a revolt gives none whatever the state.
    const auto revenge = [&] {
        const int64_t state = report["strike_back"].toInt();
        const bool isKnown = !report["strike_back"].isNone() && state >= Report::beatenOff && state <= 1;
        return isKnown && !isRevolt ? static_cast<Report::Revenge>(state) : Report::none;
    };
    return {.id = record::readText(report["id"]),
            .time = time,
            .army = readUnits(report),
            .player = readPlayer(report),
            .emblem = guild["sFlag"].toText(),
            .shield = guild["sFlag1"].toText(),
            .isWon = checkint(report["result"]) == 1,
            .isRevolt = isRevolt,
            .hasReplay = record::readFlag(report["is_record"]) && SERVERTIME() - replayKept <= time,
            .stars = checkint(report["starNum"]),
            .revenge = revenge(),
            .coin = givenNumber(awards["coin"]),
            .wood = givenNumber(awards["wood"]),
            .trophyChange = givenNumber(awards["trophy"]),
            .trophies = givenNumber(report["cur_trophy"]),
            .woodSpent = checkint(report["cost"]["wood"])};
}

} // namespace

std::vector<Report> readReports(const Value& list)
{
    std::vector<Report> reports;
    for (const Value::Entry& entry : record::entriesOf(list))
        reports.push_back(readReport(entry.value));
    // Stable, so reports of the same second keep the server's order.
    std::ranges::stable_sort(reports, std::greater(), &Report::time);
    return reports;
}

} // namespace qv
