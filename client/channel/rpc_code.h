#pragma once

#include "base/value.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/http.h"
#include "client/runtime/navigation/map_id.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

/// What the client can ask of the game server: one function for each command.
namespace qv::RpcCode
{

/// Most commands tell by `ret` whether the server did what was asked.
inline bool succeeded(const Value& answer) { return checkint(answer["ret"]) == 1; }

/// Handles the answer of every login command: logged in, account closed, minors' notice, or a toast.
/// `onSuccess` runs after the next scene has been entered.
void onLoginCallback(const Value& answer, std::function<void()> onSuccess = {});

/// The resume notice; the channel applies what the answer carries.
void getUsersInfo(bool withDevice);

/// Brings the player's record up to date. The server defines the types; 2: after an error that shows that
/// it is not.
void onRequestUpdateUserdataHandle(int type, Http::OnResult callback = {});

/// What is left out stays as it is.
struct Settings {
    std::optional<int> music, sound;       // 0 to 100
    std::optional<std::string> giftPrompt; // a map as JSON
};
void changeSet(const Settings& settings);

/// A report of something that should not happen.
void onSaveErrorCode(const Value& info);

/// The question about the slaves' rewards is not asked again today.
void onRequestsetSlaveGetRewardAlertHandle();

// --- the city; `onDone` runs only on success ------------------------------------------------------------
/// So many coins, or so much wood, for diamonds.
void onRequestBuyCoinHandle(int64_t coin, std::function<void()> onDone);
void onRequestBuyMoodForSoldiersHandle(int64_t wood, std::function<void()> onDone);
/// Finishes the work on a building for diamonds; without one the work that ends first.
void cleanOneWorkLine(const MapId& building, Http::OnResult onDone);

// --- guilds ---------------------------------------------------------------------------------------------
void onOtherCountryInfoHandle(const Value& sid, Http::OnResult onResult);

// --- friends --------------------------------------------------------------------------------------------
/// The answer's `state` is 0 when the other player has asked first.
void onSocialApplyFriendCode(const Value& uid, Http::OnResult onDone);
void onSocialAgreeCode(const Value& uid);
void onSocialRefuseCode(const Value::Items& uids);

} // namespace qv::RpcCode

namespace qv
{

/// The records of players, as a list. Type 0: the logged-in player, when the city loads.
void RpcCode_getUsersInfo(const std::vector<std::string>& userIds, int type, Http::OnResult onResult,
                          Http::Options options = {});

} // namespace qv
