#pragma once

// The modes beside the city. Their models are filled by their own commands alone, so there is nothing to
// start.

#include "client/modes/models/hero_town_model.h"
#include "client/modes/models/reward_offer_model.h"
#include "client/rules/map_id.h"

namespace qv
{

// --- not open yet: each says so in a toast
void openHeroTown();
void openRewardOffer(const MapId& altar);

} // namespace qv
