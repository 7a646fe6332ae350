#include "client/kit/rewards/claim.h"

#include "client/kit/alert_yes_no.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/tables/config_help.h"

#include <algorithm>

namespace qv
{

void claimWithRoom(const Awards& gifts, const Callback<>& claim)
{
    int64_t coins = 0, wood = 0;
    for (const auto& [thing, count] : gifts)
        if (thing == "wood")
            wood += count;
        else if (thing == "coin" || thing == "money")
            coins += count;
    const auto fits = [](int64_t count, int64_t room) { return count <= std::max<int64_t>(room, 0); };
    const GameUser& me = ownPlayer();
    if ((fits(coins, me.getGoldLimit() - me.getCoin()) && fits(wood, me.getWoodLimit() - me.getWood())) ||
        tutorial().isInGuide()) // which has the word
        claim();
    else
        AlertYesNo::confirm(
            {.msg = ConfigHelp::getTipStr("claim_no_room"), .ttf_title = ConfigHelp::getTipStr(1217)}, claim);
}

} // namespace qv
