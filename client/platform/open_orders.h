#pragma once

#include "base/value.h"

/// The orders that the player may have paid for and that were not delivered yet. The device remembers them,
/// also when the game ends in the store's own screen. A store that keeps such a list itself needs none here.
namespace qv::OpenOrders
{

void remember(const Value& orderId);
void forget(const Value& orderId);
/// The server has just said that it is not paid: after a week, nobody will confirm it any more.
void forgetIfOld(const Value& orderId);
bool has(const Value& orderId);
Value::Items all();

} // namespace qv::OpenOrders
