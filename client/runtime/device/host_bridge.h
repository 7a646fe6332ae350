#pragma once

#include "base/value.h"
#include "client/runtime/events/callback.h"

#include <vector>

/// The one road to the application around the client on a phone.
namespace qv::HostBridge
{

bool isAndroid();
bool isIos();

/// Gets a map whose `result` is a number: 1 is success. It has none when what was said cannot be read.
using OnReply = Callback<const Value&>;
inline bool succeeded(const Value& reply) { return reply["result"] == 1; }
/// Clearly; another number may mean anything.
inline bool failed(const Value& reply) { return reply["result"] == 0; }

/// Calls a method of this build's class there: on Android with a list of arguments, on iOS with one map.
/// False, with a line in the log, when the call fails: then no reply comes.
bool call(std::string_view method, std::vector<Value> arguments, OnReply onReply = {});
/// The same for a method that covers the game with a screen of its own: the game stands still until the
/// reply, or until it is in the foreground again.
bool callAndStand(std::string_view method, std::vector<Value> arguments, OnReply onReply);

/// The application may say everything as JSON text too.
Value decoded(const Value& said);

} // namespace qv::HostBridge
