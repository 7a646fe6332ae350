#include "client/modes/modes.h"

#include "client/runtime/navigation/not_open_yet.h"

namespace qv
{

void openHeroTown() { notOpenYet(); }
void openRewardOffer(const MapId&) { notOpenYet(); }

} // namespace qv
