#include "client/social/profile/player_info.h"

#include "client/player/record/reading.h"

namespace qv
{

namespace
{

std::optional<PlayerInfo::Guild> readGuild(const Value& guild)
{
    if (checkint(guild["sid"]) <= 0)
        return {};
    return PlayerInfo::Guild{.id = checkint(guild["sid"]),
                             .job = checkint(guild["job"]),
                             .name = record::readText(guild["sName"]),
                             .emblem = guild["sFlag"].toText(),
                             .shield = guild["sFlag1"].toText()};
}

std::vector<PlayerInfo::Hero> readHeroes(const Value& answer)
{
    std::map<int64_t, int64_t> trophies = record::readCounts(answer["hero_trophy"]);
    std::vector<PlayerInfo::Hero> heroes;
    for (const Value::Entry& entry : record::entriesOf(answer["heroes"]))
        if (const int64_t id = checkint(entry.value["hid"]); id > 0)
            heroes.push_back({id, std::max<int64_t>(checkint(entry.value["level"]), 1), trophies[id]});
    return heroes;
}

} // namespace

PlayerInfo PlayerInfo::of(const Value& answer)
{
    PlayerInfo info{.uid = record::readText(answer["uid"]),
                    .name = record::readText(answer["name"]),
                    .portrait = record::readName(answer["portrait"]),
                    .signature = record::readText(answer["signature"]),
                    .renames = checkint(answer["name_change_num"]),
                    .level = checkint(answer["level"]),
                    .exp = checkint(answer["exp"]),
                    .trophies = checkint(answer["trophy_num"]),
                    .nation = static_cast<int>(checkint(answer["nation_id"])),
                    .trainingStars = checkint(answer["training"]),
                    .attacksWon = checkint(answer["win_attack_num"]),
                    .defencesWon = checkint(answer["win_defense_num"]),
                    .mostTrophies = checkint(answer["max_trophy_num"]),
                    .guild = readGuild(answer["mySociaty"]),
                    .heroes = readHeroes(answer),
                    .defence = answer["defence_army"],
                    .defenceBuildings = answer["defence_building"]};
    for (const auto& [id, level] : record::readCounts(answer["soldierInfo"]))
        info.soldiers.push_back({id, std::max<int64_t>(level, 1)});
    return info;
}

} // namespace qv
