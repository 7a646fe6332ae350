/*
 * Derives a guild's prices and limits from table data, and checks picture names by building each
 * valid one and comparing, so that exactly the names that emblem and shield produce are accepted.
 */
#include "client/rules/guild.h"

#include "base/text.h"
#include "client/rules/technology.h"
#include "client/tables/rows/build_row.h"

namespace qv
{

namespace
{

bool isOneOf(std::string_view name, int count, std::string (*nameOf)(int))
{
    // Numbers stop before the count: country_head14 passes, country_head15 does not.
    for (int number = 0; number < count; ++number)
        if (name == nameOf(number))
            return true;
    return false;
}

} // namespace

int64_t guildHallPrice(const BuildRow& hall) { return hall.growth.upgradePrice.at(1); }

int64_t mostGuildMembers(int64_t level)
{
    constexpr int64_t atFirst = 50;
    // A level of 0 or below never reaches the technology lookup.
    return atFirst + (level > 0 ? static_cast<int64_t>(technologyEffectAt(moreMembersTechnology, level)) : 0);
}

std::string GuildFlag::emblem(int number) { return concat("country_head", number); }
std::string GuildFlag::shield(int number) { return concat("head_bg", number); }
bool GuildFlag::isEmblem(std::string_view name) { return isOneOf(name, emblems, emblem); }
bool GuildFlag::isShield(std::string_view name) { return isOneOf(name, shields, shield); }

} // namespace qv
