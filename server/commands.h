#pragma once

#include "client/channel/codec/envelope.h"
#include "server/world.h"

#include <map>
#include <string_view>

namespace qv
{

/// Carries one command out and answers its result. The login is already checked, except for commands up
/// to 15.
using CommandHandler = Value (*)(World& world, const CommandRequest& request);
using CommandHandlers = std::map<int, CommandHandler>;

/// A result that refuses the command with an error code of the language tables.
inline Value refuse(std::string_view errorCode) { return Value::map({{"errorCode", errorCode}}); }

/// By family; each has a file that is called like the client's.
CommandHandlers accountCommands();

} // namespace qv
