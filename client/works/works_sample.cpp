/*
 * Lists samples that open the store on a given tab, or the upgrade or info page of the player's
 * first building of a type. A second name in an entry, such as "new" or "full", goes with samples
 * that need another state of the game.
 */
#include "app/samples/sample.h"
#include "client/kit/ways/city_ways.h"
#include "client/player/game_user.h"
#include "client/works/works.h"

namespace qv
{

namespace
{

// Needs at least one building of the type. The callers use it inside their closures, so it runs
// when a sample opens.
MapId firstOf(std::string_view type) { return ownPlayer().getBuildByType(type).at(0)->mapId(); }

std::function<void()> upgradeOf(const char* type)
{
    return [type] { showUpgradePage(firstOf(type)); };
}

std::function<void()> infoOf(const char* type)
{
    return [type] { openBuildInfo(firstOf(type)); };
}

const Sample samples[] = {
    {"store_army", [] { openBuildStore("army"); }},
    {"store_resources", [] { openBuildStore("build", 10017); }},
    {"store_decorations", [] { openBuildStore("dec"); }},
    {"upgrade_main_city", upgradeOf("city")},
    {"upgrade_mine", upgradeOf("collect")},
    {"upgrade_barracks", upgradeOf("soldier")},
    {"upgrade_workshop", upgradeOf("make")},
    {"upgrade_tower", upgradeOf("troops")},
    {"info_main_city", infoOf("city")},
    {"info_tower", infoOf("troops")},
    {"info_guild_hall", infoOf("sociaty")},
    {"info_cage", infoOf("occuWorld")},
    {"store_defence_locked", "new", [] { openBuildStore("mt"); }},
    {"store_first", "new", [] { openBuildStore("build"); }},
    {"upgrade_first", "new", upgradeOf("city")},
    {"upgrade_at_limit", "full", upgradeOf("storage")},
};

} // namespace

} // namespace qv
