#pragma once

#include "client/channel/rpc_code.h"

namespace qv::GameEvent
{
inline constexpr std::string_view EVENT_FREE_SEARCH_CHANGE = "EVENT_FREE_SEARCH_CHANGE";
} // namespace qv::GameEvent

/// Finding an opponent, and telling the server how a battle goes. What is sent and what comes back stands in
/// server/battle/README.md.
namespace qv::RpcCode
{

// --- opponents

/// In coins, for a search with or without `isArmy`. 0 while the record offers whom he has paid for already.
int64_t searchPrice(bool isArmy = false);
/// From the record of the player, and its changes.
void takeFreeSearch(const Value& record);
/// What keeps a battle from beginning now, as he is told it: a server that does not answer, or has not heard
/// how the last one ended. Empty: nothing.
std::string whyNoBattle();
/// Finds whom he has paid for already, or sells him an opponent. `isArmy`: always sells another one, and the
/// answer also holds a robot's army. A refusal is shown.
void onRequestSearchSlaveHandle(Reply found, bool isArmy = false, OnEnd onEnd = {});
/// Searches, and opens the attack on whom it finds. `onFail` runs whenever no battle comes of it.
void onFightOccupyHandle(Callback<> onFound = {}, Callback<> onFail = {});
/// Opens the attack on the first of a list of players' records.
void goToFight(const Value& records, bool isRevenge = false, const std::string& reportId = {});
void onRequestRevengeBatleHandle(const std::string& reportId);
/// The answer's `army` is that of the robot.
void onRequestTrainingMathineDateHandle(const std::string& uid, Reply done, OnEnd onEnd = {});
/// The player has left the opponent without a battle.
void onOccupyPushService();

// --- a battle

/// `started` gets the battle's id, a text; in the arena at once. `refused` takes the place of the toast.
void startBattleHandle(const Value& report, Reply started, OnError refused, OnEnd onEnd = {});
/// `armyLoss`: counts by unit, since the last report.
void onBattleingRpcHandle(const Value& armyLoss, const std::string& battleId, OnEnd onEnd);
/// Told until the server has heard it, or refuses it for good. The record has taken the verdict when `judged`
/// gets it; after a restart he is only shown it, with the battle that `about` names.
void endBattleHandle(const Value& report, const Value& about, Reply judged, OnError refused, int battleType,
                     OnEnd onEnd = {});

// --- replays

/// JSON, deflated, in Base64, form encoded: as it goes up.
std::string encodeReplay(const Value& replay);
/// From plain Base64, as it comes down. It is another player's data: its size is limited.
Result<Value> decodeReplay(std::string_view battleRecord);
void saveReplayBattleData(const std::string& battleId, const std::string& oppUid,
                          const std::string& battleRecord, Reply done = {});
/// Of a battle whose end the server has answered only after a restart. `replay` lacks that answer yet.
void saveLateReplay(Value replay, const Value& answer);
/// `done` gets the text for decodeReplay(). Asks nothing without an id.
void getReplayBattleData(const std::string& battleId, Reply done);

// --- activities

/// `done` gets the answer's `army`.
void getActiveBattleData(const std::string& activityType, int64_t tid, Reply done);
void getTimeLimitedCombat(Reply done);
void getTimeLimitedCombatInfo(const std::string& activityType, Reply done);

// --- what the player has shared

void onResultShareSuccess();

} // namespace qv::RpcCode
