#pragma once

#include "client/channel/rpc_code.h"

#include <functional>
#include <string>

namespace qv
{

/// A new name for the player, or for his guild.
struct NameChange {
    std::string current;
    /// In diamonds, as of now: another leader may rename the guild while this one thinks.
    std::function<int64_t()> price = [] { return 0; };
    Value prompt; // the text that asks for it
    std::function<void(const std::string& name, RpcCode::Reply)> send;
    Callback<const Value&> onChanged; // gets the answer
};

} // namespace qv
