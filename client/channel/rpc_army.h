#pragma once

#include "client/channel/rpc_code.h"
#include "client/rules/map_id.h"
#include "client/rules/training.h"

/// Soldiers, heroes and their formations. `done` runs only on success.
namespace qv::RpcCode
{

/// `entry`: the `id` of an attack formation, and those of its fields that shall change. The record posts it.
/// `failed` runs on every end after which the server may lack them.
void onSaveAtkArmy(const Value& entry, Reply done, Callback<> failed = {});

// --- the barracks ----------------------------------------------------------------------------------------
/// The whole queue of a barracks, in the background.
void onRequestCreateSolderHandle(const MapId& barracks, const Batches& soldierList, OnEnd onEnd);
/// The queues of all barracks, in the background. The model has them when `done` runs.
void onRequestCreateingSolderHandle(Reply done, OnEnd onEnd = {});
/// Finishes a whole queue for diamonds.
void onRequestCompletionSoldiersHandle(const MapId& barracks, Reply done, OnEnd onEnd = {});
/// `soldier`: counts by id. `disbandSoldier`: of the guild's soldiers, a list of [id, count, level].
void deleteSolider(const Value& soldier, const Value& disbandSoldier, OnEnd onEnd);
/// The answer's `data` lists the thefts of soldiers.
void onStealSoldierJournalCode(Reply done);

// --- heroes ----------------------------------------------------------------------------------------------
/// For an hourglass where he has one, else for diamonds. `answered` hears of a failure too.
void onRequestHeroResurrectionHandle(const MapId& altar, Reply answered);

} // namespace qv::RpcCode
