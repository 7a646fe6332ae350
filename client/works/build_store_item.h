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

/// Why the player cannot pick it; empty when he can. A price that he cannot pay is no reason yet.
std::string refusalOf(const BuildStoreItemModel& offer);

} // namespace qv
