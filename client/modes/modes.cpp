/*
 * Opens the windows of these modes: the hero town and the bounties appear only in the callback of
 * their server request, while the relics open at once.
 */
#include "client/modes/modes.h"

#include "client/modes/bounties/reward_offer.h"
#include "client/modes/hero_town/hero_town_pack.h"
#include "client/modes/hero_town/hero_town_view.h"
#include "client/modes/rpc_modes.h"
#include "client/runtime/screen/scene_base.h"

namespace qv
{

void openHeroTown()
{
    RpcCode::enterHeroTownView({runningView(), [] { showWindow<HeroTownView>(); }});
}

void openRelics(Callback<> onClosed) { showDialog<HeroTownFightPack>(std::move(onClosed)); }

void openRewardOffer(const MapId& altar)
{
    // The altar is copied into the callback, which may run after the caller's reference has ended.
    RpcCode::onEnterRewardOffer({runningView(), [altar] { showWindow<RewardOffer>(altar); }});
}

} // namespace qv
