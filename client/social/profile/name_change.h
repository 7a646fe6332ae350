#pragma once

#include "client/channel/rpc_code.h"

#include <functional>
#include <string>

namespace qv
{

/// A new name for the player, or for his guild.
struct NameChange {
    std::string current;
    int64_t price = 0; // in diamonds
    Value prompt;      // the text that asks for it
    std::function<void(const std::string& name, RpcCode::Reply)> send;
    Callback<const Value&> onChanged; // gets the answer
};

} // namespace qv
