#pragma once

#include "client/channel/rpc_code.h"

/// Using what lies in the pack, and buying coins and wood. `done` runs only on success.
namespace qv::RpcCode
{

/// So many coins, or so much wood, for diamonds.
void onRequestBuyCoinHandle(int64_t coin, Reply done);
void onRequestBuyMoodForSoldiersHandle(int64_t wood, Reply done);
/// One of client/rules/bundles.h. Whoever asked shows the gain.
void onRequestBuyMoodOrCoinHandle(std::string_view itemId, Reply done);

/// Opens packs, after a question when the stores cannot hold all; whoever asked shows their `awards`. Or uses
/// one card of experience.
void onRequestPackUseHandle(bool isPack, int64_t itemId, int64_t itemNum, Reply done);
/// On all buildings that it serves.
void onUseHourglass(int64_t itemId, Reply done);

/// The toast for the `max` of an answer, "max_coin" or "max_wood".
void tellStorageFull(std::string_view max);

} // namespace qv::RpcCode
