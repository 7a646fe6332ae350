#include "client/channel/rpc_guild.h"

namespace qv
{

void RpcCode::onOtherCountryInfoHandle(const Value& sid, Reply done)
{
    Http::post(ACT_OTHER_COUNTRY_INFO_CODE, Value::map({{"sid", sid}}), {.reply = done});
}

} // namespace qv
