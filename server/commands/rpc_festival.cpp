// The festival: what a player has earned in it, and what he takes.

#include "client/channel/codec/command_codes.h"
#include "server/events/festival.h"

namespace qv::server
{

namespace
{

using namespace RpcCode;

Value tellFestival(Call& call)
{
    Value activity = Value::map();
    activity.set("holiday_activity", festivalFor(call.me()));
    return Value::map({{"activity", activity}});
}

} // namespace

void addFestival(Handlers& handlers)
{
    handlers.commands.insert({
        {ACT_GET_FESTIVAL_GET_DATA_CODE, tellFestival},
        {ACT_GET_FESTIVAL_DAY_CODE, claimFestivalStep},
        {ACT_GET_FESTIVAL_TURNTABLE_CODE, spinFestivalTurntable},
    });
    handlers.catchUps.push_back(keepFestival);
}

} // namespace qv::server
