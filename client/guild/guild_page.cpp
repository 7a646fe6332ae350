#include "client/guild/guild_page.h"

#include "client/runtime/events/game_event.h"

namespace qv
{

void onGuildChange(const Callback<>& changed)
{
    using namespace GameEvent;
    for (const std::string_view change :
         {COUNTRY_NEW_CHANGE_COUNTRY_INFO, COUNTRY_NEW_APPLY_ACCEPT_OR_REFUSE, EVENT_COUNTRY_SOCKET_REFRESH,
          COUNTRY_NEW_SET_POSITION_REFRESH_VIEW})
        addEventListener(change, changed);
}

} // namespace qv
