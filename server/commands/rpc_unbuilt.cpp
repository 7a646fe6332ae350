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

} // namespace

void addUnbuilt(Handlers& handlers) { handlers.commands.emplace(ACT_GET_FESTIVAL_GET_DATA_CODE, nothing); }

} // namespace qv::server
