#pragma once

#include "client/channel/rpc_code.h"

/// The festival. Each raises ACTIVITY_FESTIVAL_SING when its models have changed.
namespace qv::RpcCode
{

/// Brings them up to date.
void onFestivalGetDataHandle(Reply done);
/// For `changes`.
void renewFestival(OnEnd onEnd);
/// Claims what a day of signing in or of recharging brings, and shows it.
void onFestivalDayHandle(int64_t group, const Value& step);
/// Spins the turntable. `done` gets the prize by its position, as {"0": {"3": [item, count]}}, and shows it
/// when the pointer has come there. With its owner gone, the prize is shown at once.
void onFestivalTurnTableHandle(int64_t group, const Value& row, Reply done, OnEnd onEnd);
/// [item, count] as an answer whose `awards` can be shown.
Value festivalPrize(const Value& award);

} // namespace qv::RpcCode
