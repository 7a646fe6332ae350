#pragma once

#include "client/channel/rpc_code.h"

#include <optional>
#include <string>
#include <vector>

/// The login, the player's record and the settings.
namespace qv::RpcCode
{

/// Handles the answer of every login command: logged in, account closed, minors' notice, or a toast.
/// `onSuccess` runs after the next scene has been entered.
void onLoginCallback(const Value& answer, Callback<> onSuccess = {});

/// The resume notice; the channel applies what the answer carries.
void getUsersInfo(bool withDevice);

/// Brings the player's record up to date. The server defines the types; 2: after an error that shows that
/// it is not.
void onRequestUpdateUserdataHandle(int type, Reply done = {});

/// What is left out stays as it is.
struct Settings {
    std::optional<int> music, sound;       // 0 to 100
    std::optional<std::string> giftPrompt; // a map as JSON
};
void changeSet(const Settings& settings);

/// A report of something that should not happen.
void onSaveErrorCode(const Value& info);

} // namespace qv::RpcCode

namespace qv
{

/// The records of players, as a list. Type 0: the logged-in player, when the city loads.
void RpcCode_getUsersInfo(const std::vector<std::string>& userIds, int type, Http::Options options);

} // namespace qv
