#include "client/modes/modes.h"

#include "client/modes/bounties/reward_offer.h"
#include "client/modes/rpc_modes.h"
#include "client/runtime/navigation/not_open_yet.h"
#include "client/runtime/screen/scene_base.h"

namespace qv
{

void openHeroTown() { notOpenYet(); }

void openRewardOffer(const MapId& altar)
{
    RpcCode::onEnterRewardOffer({runningView(), [altar] { showWindow<RewardOffer>(altar); }});
}

} // namespace qv
