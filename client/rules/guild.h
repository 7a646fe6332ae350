#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace qv
{

struct BuildRow;

/// In coins, to found a guild, and to repair the hall of that kind.
inline constexpr int64_t guildPrice = 50'000;
int64_t guildHallPrice(const BuildRow& hall);
/// With that technology at a level.
inline constexpr std::string_view moreMembersTechnology = "101";
int64_t mostGuildMembers(int64_t level);
/// In characters; the name of a guild is as long as a player's.
inline constexpr size_t longestGuildNotice = 50;
/// That it may ask of those who join.
inline constexpr int64_t mostGuildTrophies = 100'000;

/// The pictures that a guild's flag is made of. Names from outside go through these.
namespace GuildFlag
{
inline constexpr int emblems = 15, shields = 10;

/// By number, from 0.
std::string emblem(int number);
std::string shield(int number);
bool isEmblem(std::string_view name);
bool isShield(std::string_view name);
} // namespace GuildFlag

/// What the leaders of a guild decide.
struct GuildSettings {
    std::string emblem = GuildFlag::emblem(0), shield = GuildFlag::shield(0);
    int applyType = 2; // 1 takes anybody, 2 whom its officers accept, 3 nobody
    int64_t minTrophies = 0;
    std::string notice;
};

} // namespace qv
