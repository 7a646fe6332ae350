#pragma once

#include "client/city/models/build_store_model.h"
#include "client/kit/ui.h"

/// One card of the store.
namespace qv
{

struct StoreCardLook {
    bool isAside = false; // grey, although it could be built
    bool isPointedAt = false;
};
void fillStoreCard(Ui& card, const BuildStoreItemModel& offer, StoreCardLook look);

/// The level of the main city that it, or one more of it, waits for; 0 when that is not what is missing.
int64_t awaitedCityLevel(const BuildStoreItemModel& offer);
/// The player has all that he may ever have.
bool isBuiltOut(const BuildStoreItemModel& offer);

} // namespace qv
