#pragma once

#include "client/shop/models/offer.h"
#include "engine/scene/node.h"

namespace qv
{

/// An offer as the tables of this build describe it, for a place that does not ask the server. Its days begin
/// at noon.
ShopOffer readTableOffer(int64_t id, int64_t mainCity);

/// Its card; a tap leads to the pack. No screen has a place for one at present.
class ShopItemHomeView : public Node
{
public:
    explicit ShopItemHomeView(int64_t id);
    std::string_view className() const override { return "ShopItemHomeView"; }
};

} // namespace qv
