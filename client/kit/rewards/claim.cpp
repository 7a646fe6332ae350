#include "client/kit/rewards/claim.h"

#include "client/kit/alert_yes_no.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/tables/config_help.h"

namespace qv
{

void claimWithRoom(const Awards& gifts, const Callback<>& claim)
{
    const GameUser& me = ownPlayer();
    int64_t roomForCoins = me.getGoldLimit() - me.getCoin(), roomForWood = me.getWoodLimit() - me.getWood();
    bool fits = true;
    for (const auto& [thing, count] : gifts)
        if (int64_t* room = thing == "coin" || thing == "money" ? &roomForCoins
                            : thing == "wood"                   ? &roomForWood
                                                                : nullptr)
            fits = (*room -= count) >= 0 && fits;
    if (fits || tutorial().isInGuide()) // which has the word
        claim();
    else
        AlertYesNo::confirm(
            {.msg = ConfigHelp::getTipStr("claim_no_room"), .ttf_title = ConfigHelp::getTipStr(1217)}, claim);
}

} // namespace qv
