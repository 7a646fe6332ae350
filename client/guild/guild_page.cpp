/*
 * Ties one callback to a group of events, so that views need not know which events mean a change,
 * joining or leaving. The callback is registered once for each event in the group, so it must bear
 * being called repeatedly.
 */
#include "client/guild/guild_page.h"

#include "client/runtime/events/game_event.h"

namespace qv
{

using namespace GameEvent;

void onGuildChange(const Callback<>& changed)
{
    for (const std::string_view change :
         {COUNTRY_NEW_CHANGE_COUNTRY_INFO, COUNTRY_NEW_APPLY_ACCEPT_OR_REFUSE, EVENT_COUNTRY_SOCKET_REFRESH,
          COUNTRY_NEW_SET_POSITION_REFRESH_VIEW})
        addEventListener(change, changed);
}

void onGuildJoined(const Callback<>& joined)
{
    for (const std::string_view way :
         {COUNTRY_NEW_CREATE_COUNTRY, COUNTRY_NEW_APPLY_TO_COUNTRY, EVENT_COUNTRY_SOCKET_AGREE_JOIN_COUNTRY})
        addEventListener(way, joined);
}

void onGuildLeft(const Callback<>& left)
{
    for (const std::string_view way : {COUNTRY_NEW_EXIT_COUNTRY, EVENT_COUNTRY_SOCKET_CLOSE_COUNTRY_LAYER})
        addEventListener(way, left);
}

} // namespace qv
