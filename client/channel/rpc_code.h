#pragma once

#include "base/value.h"
#include "client/channel/codec/command_codes.h"

#include <functional>

/// What the client can ask of the game server: one function for each command.
namespace qv::RpcCode
{

/// Handles the answer of every login command: logged in, account closed, minors' notice, or a toast.
/// `onSuccess` runs after the next scene has been entered.
void onLoginCallback(const Value& answer, std::function<void()> onSuccess = {});

/// The resume notice; the channel applies what the answer carries.
void getUsersInfo(bool withDevice);

} // namespace qv::RpcCode
