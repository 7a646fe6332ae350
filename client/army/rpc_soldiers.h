#pragma once

#include "client/channel/rpc_code.h"
#include "client/rules/map_id.h"

/// Raising, healing and exchanging soldiers. `done` runs only on success, when the record has the change.
namespace qv::RpcCode
{

void levelUpSolider(int64_t soldierId, const MapId& academy, Reply done);
/// A defence building sends out its other kind from now on.
void onChangeSoldiersHandle(const MapId& building, Reply done);

// --- the infirmary; the `data` of each answer is {auto, soldier: counts by id} ---------------------------
void onRequestCureSolderHandle(const MapId& infirmary, Reply done);
/// `soldierList`: counts by id; an empty map heals all.
void onRequestBeginCureSolderHandle(const Value& soldierList, Reply done);
void onRequestDeleteCureSolderHandle(const Value& soldierList, Reply done);
void onRequestCureSolderSelfHandle(bool isAuto, Reply done);

} // namespace qv::RpcCode
