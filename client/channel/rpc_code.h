#pragma once

#include "base/value.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/http.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

/// What the client can ask of the game server: one function for each command.
namespace qv::RpcCode
{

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

} // namespace qv::RpcCode

namespace qv
{

/// The records of players, as a list. Type 0: the logged-in player, when the city loads.
void RpcCode_getUsersInfo(const std::vector<std::string>& userIds, int type, Http::OnResult onResult,
                          Http::Options options = {});

} // namespace qv
