/*
 * Packs a command for the city screen into the fields of one event, so that the sender needs to
 * know only the event.
 */
#include "client/runtime/navigation/city_commands.h"

#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"

namespace qv
{

void dispatchFEA(CityCommand etype, const MapId& bid, const std::vector<int>& list)
{
    Value fields = Value::map({{"etype", etype}});
    fields.set("bid", bid.value());
    // Without buttons the field is absent, not an empty list.
    if (!list.empty())
        fields.set("list", Value::list(Value::Items(list.begin(), list.end())));
    GameEvent::dispatchEvent(GameEvent::GAME_QV_FUNC_EVENT_ADAPTER, fields);
}

bool isInVisitCity() { return !VISIT_UID().empty(); }

} // namespace qv
