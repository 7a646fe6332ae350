#include "client/channel/rpc_slaves.h"

namespace qv
{

void RpcCode::onRequestsetSlaveGetRewardAlertHandle()
{
    Http::post(ACT_SET_SLAVE_GETREWARD_ALERT_CODE, Value::map({{"today_alert", 1}}));
}

} // namespace qv
