#pragma once

#include "client/channel/rpc_code.h"

/// Commands that fill the guild's models.
namespace qv::RpcCode
{

/// The own guild, for CountryNewNeedModel.
void onCountryInfoHandle(Reply done);
/// Fetches what a pushed notice says has changed.
void socketReturn(const Value& notice);
/// The own guild, for SociatyModel.
void rpcGetSociatyInfo(Reply done = {});

} // namespace qv::RpcCode
