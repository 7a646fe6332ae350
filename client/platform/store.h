#pragma once

#include "client/runtime/device/host_bridge.h"
#include "client/runtime/start/start_up.h"

/// What logins and payments share.
namespace qv::JniUtil
{

inline constexpr char networkEntryPoint[] = "appGlobalOnNetworkStateChanged";

inline bool isStoreBuild() { return !CHANNEL_ID().empty(); }

/// A method of the maker's own software, with its arguments for either phone. False when nothing was called,
/// as on a desktop and in a store's build.
bool callMaker(std::string_view method, std::vector<Value> android, const Value& ios,
               HostBridge::OnReply onReply);

/// With one field, where it has it, made fit for an address.
Value withEncoded(Value reply, std::string_view field);

/// What stores are told of the player; there may be none yet.
struct Role {
    std::string uid, name;
    int64_t level = 1;
};
Role currentRole();
inline constexpr char roleServerId[] = "1", roleServerName[] = "Quorvale";

} // namespace qv::JniUtil
