#pragma once

#include "server/call.h"

/// The shop for vouchers. An issue lasts some weeks, and stays open a little longer beside the next one.
namespace qv::server
{

/// When an issue ends, what is left of its vouchers stays with it: `secret.last_issue` {issue, vouchers}.
void keepActivityShop(Call& call, Player& player);
/// Both issues as the client's list has them.
Value activityShop(const Player& player);
Value buyForVouchers(Call& call);

} // namespace qv::server
