#include "client/channel/rpc_slaves.h"

#include "client/player/game_user.h"

namespace qv
{

void RpcCode::onRequestsetSlaveGetRewardAlertHandle()
{
    Http::post(ACT_SET_SLAVE_GETREWARD_ALERT_CODE, Value::map({{"today_alert", 1}}));
}

void RpcCode::slaveGuideSign(int64_t sign, int64_t value)
{
    ownPlayer().setGuideSign(sign, value);
    Http::post(ACT_SLAVE_GUIDE_SIGN, Value::map({{"step", sign}, {"info", value}}), {.showLoading = false});
}

} // namespace qv
