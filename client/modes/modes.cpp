#include "client/modes/modes.h"

#include "client/runtime/navigation/not_open_yet.h"

namespace qv
{

void openPlayHub(PlayTab) { notOpenYet(); }
void openHeroTown() { notOpenYet(); }
void openRewardOffer(const MapId&) { notOpenYet(); }
void offerRansom() { notOpenYet(); }
void offerSlaveRelease(std::string_view) { notOpenYet(); }

} // namespace qv
