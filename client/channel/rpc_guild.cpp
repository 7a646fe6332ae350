#include "client/channel/rpc_code.h"

namespace qv
{

void RpcCode::onOtherCountryInfoHandle(const Value& sid, Http::OnResult onResult)
{
    Http::post(ACT_OTHER_COUNTRY_INFO_CODE, Value::map({{"sid", sid}}), std::move(onResult));
}

} // namespace qv
