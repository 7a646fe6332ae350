#pragma once

// The modes beside the city. Their models are filled by their own commands alone, so there is nothing to
// start.

#include "client/modes/models/hero_town_model.h"
#include "client/modes/models/reward_offer_model.h"
#include "client/rules/map_id.h"
#include "client/runtime/events/callback.h"

namespace qv
{

/// The board of bounties; `altar`, if any, is the building whose menu led there.
void openRewardOffer(const MapId& altar);
void openHeroTown();
/// The relics of this season's climb, above whatever is shown.
void openRelics(Callback<> onClosed = {});

} // namespace qv
