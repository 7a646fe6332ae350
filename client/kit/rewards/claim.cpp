/*
 * Decides whether a claim runs at once or first needs a yes from the player, by setting the awards
 * against the room left for coins and wood. Both entry points read the stores afresh and pass
 * their verdict to askIf. That either opens a confirmation holding the claim or calls the claim
 * directly.
 */
#include "client/kit/rewards/claim.h"

#include "client/kit/alert_yes_no.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/tables/config_help.h"
#include "client/tables/item_ids.h"

#include <algorithm>

namespace qv
{

namespace
{

struct Store {
    std::string_view resource;
    int64_t room;
};

std::array<Store, 2> stores()
{
    // A stock above its limit leaves 0 room, not less: limit 1000 with 1200 coins gives 0.
    // claimUnseen relies on this, as it tests for exactly 0.
    const GameUser& me = ownPlayer();
    return {{{"coin", std::max<int64_t>(me.getGoldLimit() - me.getCoin(), 0)},
             {"wood", std::max<int64_t>(me.getWoodLimit() - me.getWood(), 0)}}};
}

int64_t itemOf(const Value& thing)
{
    // Awards may be named by word or by number; both become a number here, so that they can be
    // compared.
    const int64_t item = SPECIAL_MATCHING(thing.toText());
    return item > 0 ? item : thing.toInt();
}

/// The tutorial has the word while it lasts.
void askIf(bool isAtRisk, std::string_view question, const Callback<>& claim)
{
    using ConfigHelp::getTipStr;
    if (isAtRisk && !tutorial().isInGuide())
        AlertYesNo::confirm({.msg = getTipStr(question), .ttf_title = getTipStr(1217)}, claim);
    else
        claim();
}

} // namespace

void claimWithRoom(const Awards& gifts, const Callback<>& claim)
{
    const auto isTooMuch = [&gifts](const Store& store) {
        int64_t sum = 0;
        for (const auto& [thing, count] : gifts)
            if (itemOf(thing) == SPECIAL_MATCHING(store.resource))
                sum += count;
        // An exact fit raises no question: with room for 100, 60 + 40 passes and 60 + 41 does not.
        return sum > store.room;
    };
    askIf(std::ranges::any_of(stores(), isTooMuch), "claim_no_room", claim);
}

void claimUnseen(const Callback<>& claim)
{
    const auto isFull = [](const Store& store) { return store.room == 0; };
    askIf(std::ranges::any_of(stores(), isFull), "claim_store_full", claim);
}

} // namespace qv
