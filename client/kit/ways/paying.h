#pragma once

#include "client/rules/map_id.h"
#include "client/runtime/events/callback.h"
#include "engine/scene/ref.h"

#include <string>
#include <string_view>

/// Spending diamonds, and the way to more of them. The client only quotes a price: the server charges it.
/// What it refuses calls nobody back.
namespace qv
{

class AlertYesNo;

/// Of the offer for missing coins or wood, on the running scene.
inline constexpr int shortfallOfferTag = 17441;

struct ShopWay {
    std::string kind;  // what is lacking: "coin", "wood" or, by any other word, diamonds
    std::string page;  // without a kind: "gems", "vip", "recharge", "gift", "boxes"
    int64_t need = 0;  // how much the player must have in all
    Callback<> onDone; // he has bought what was missing
    /// When given, storages that are too small for `need` lead to gotoCapacityExpansion with this.
    Callback<> onStorageFull;
};
/// Offers what is missing for diamonds, or opens the shop. The dialogs that would cover it close, also the
/// one that asks, except those that must be answered.
///     goShopBuy({.page = "vip"});
///     goShopBuy({.kind = "wood", .need = price, .onDone = {this, &UpgradeView::upgrade}});
void goShopBuy(const ShopWay& way);

/// Tells that the storages for "coin" or "wood" are too small, and offers to build one more or to upgrade the
/// smallest. `onConfirm`: the player is on his way. Empty when neither is possible: he must spend some first.
Ref<AlertYesNo> gotoCapacityExpansion(std::string_view kind, Callback<> onConfirm = {});

/// Tells that the player has too few diamonds, and leads to the shop.
void GlobalAlertGold();
/// Whether he has so many. If not, he is told.
///     if (hasDiamonds(price))
///         RpcCode::buy(...);
bool hasDiamonds(int64_t price);

/// Offers to finish the work on a building at once; without one the work that ends first, to free its worker.
/// The price falls as time passes.
void constructionBeforeCompletion(const MapId& building = {}, Callback<> onDone = {});

} // namespace qv
