#include "client/rules/guild.h"

#include "base/text.h"
#include "client/tables/rows/build_row.h"

namespace qv
{

namespace
{

bool isOneOf(std::string_view name, int count, std::string (*nameOf)(int))
{
    for (int number = 0; number < count; ++number)
        if (name == nameOf(number))
            return true;
    return false;
}

} // namespace

int64_t guildHallPrice(const BuildRow& hall) { return hall.growth.upgradePrice.at(1); }

std::string GuildFlag::emblem(int number) { return concat("country_head", number); }
std::string GuildFlag::shield(int number) { return concat("head_bg", number); }
bool GuildFlag::isEmblem(std::string_view name) { return isOneOf(name, emblems, emblem); }
bool GuildFlag::isShield(std::string_view name) { return isOneOf(name, shields, shield); }

} // namespace qv
