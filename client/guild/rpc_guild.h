#pragma once

#include "client/channel/rpc_code.h"

/// The commands of a guild.
namespace qv::RpcCode
{

/// The own guild, for CountryNewNeedModel.
void onCountryInfoHandle(Reply done);
/// Fetches what a pushed notice says has changed.
void socketReturn(const Value& notice);
/// The own guild, for SociatyModel.
void rpcGetSociatyInfo(Reply done = {});

/// Settle the application of a player. `done`: it is open no longer.
void onCountryAcceptHandle(int64_t uid, Reply done);
void onRefuseJoinCountryHandle(int64_t uid, Reply done);

} // namespace qv::RpcCode
