// Features whose rules the stand-in does not have yet. There is nothing in them, so whatever acts on
// something in them is refused. A feature that is built takes its commands out of here.

#include "client/channel/codec/command_codes.h"
#include "server/call.h"

namespace qv::server
{

namespace
{

using namespace RpcCode;

Value nothing(Call&) { return Value::map(); }

Value noSuchThing(Call&) { refuse(Refused::outOfDate); }

} // namespace

void addUnbuilt(Handlers& handlers)
{
    for (const int asks : {ACT_GET_ACTIVITY_LIST, ACT_GET_ACTIVITY_RANKING, ACT_GET_FESTIVAL_GET_DATA_CODE})
        handlers.commands.emplace(asks, nothing);
    for (const int acts :
         {ACT_GET_ACTIVITY_FIRST_CLICK_TO_GET, ACT_GET_ACTIVITY_STAGE_AWARDS, ACT_GET_ACTIVITY_SHOP_BUY})
        handlers.commands.emplace(acts, noSuchThing);
}

} // namespace qv::server
