/*
 * Turns answers of the server into rankings of players and guilds, and ranks friends on the
 * client. The two rankings of the server share one template, which numbers the rows in the order
 * they come and takes a reader for each kind of row. Friends are filtered, sorted and numbered
 * here, since their rows come without places.
 */
#include "client/social/rankings/ranking.h"

#include "client/player/record/reading.h"

#include <algorithm>

namespace qv
{

namespace
{

RankedPlayer readPlayer(const Value& row) { return {PlayerLine::of(row), checkint(row["myIndex"])}; }

RankedGuild readGuild(const Value& row)
{
    return {.id = checkint(row["sid"]),
            .name = record::readText(row["sName"]),
            .emblem = row["sFlag"].toText(),
            .shield = row["sFlag1"].toText(),
            .members = checkint(row["memberNum"]),
            .mostMembers = checkint(row["maxMemberNum"]),
            .trophies = checkint(row["trophyNum"]),
            .rank = checkint(row["myIndex"])};
}

template <class Entry>
Ranking<Entry> readRanking(const Value& answer, Entry (*readEntry)(const Value&))
{
    Ranking<Entry> ranking;
    for (const Value::Entry& row : record::entriesOf(answer["ranking"])) {
        ranking.entries.push_back(readEntry(row.value));
        // The place follows from the position, the first row getting 1, so the `myIndex` just read
        // is overwritten; in the own entry below it stays.
        ranking.entries.back().rank = std::ssize(ranking.entries);
    }
    // With an empty list the own entry is left out too.
    if (!answer["myInfo"].empty() && !ranking.entries.empty())
        ranking.own = readEntry(answer["myInfo"]);
    return ranking;
}

} // namespace

Ranking<RankedPlayer> readPlayerRanking(const Value& answer) { return readRanking(answer, readPlayer); }

Ranking<RankedGuild> readGuildRanking(const Value& answer) { return readRanking(answer, readGuild); }

Ranking<RankedPlayer> rankFriends(const Value& rows, int64_t hero, const std::string& ownUid)
{
    Ranking<RankedPlayer> ranking;
    for (const Value::Entry& row : record::entriesOf(rows)) {
        const std::string key = concat(hero);
        // Having the key counts, not its value: a friend with 0 trophies for the hero stays in the
        // list.
        if (hero != 0 && !row.value["hero_trophy"].has(key))
            continue;
        ranking.entries.push_back(readPlayer(row.value));
        if (hero != 0)
            ranking.entries.back().player.trophies = checkint(row.value["hero_trophy"][key]);
    }
    // Most trophies first; among equals the higher uid, compared as a number, goes first.
    std::ranges::sort(ranking.entries, std::greater(), [](const RankedPlayer& one) {
        return std::pair(one.player.trophies, Value(one.player.uid).toInt());
    });
    Rank rank = 0;
    for (RankedPlayer& entry : ranking.entries) {
        entry.rank = ++rank;
        if (entry.player.uid == ownUid)
            ranking.own = entry;
    }
    return ranking;
}

} // namespace qv
