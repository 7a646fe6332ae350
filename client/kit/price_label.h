#pragma once

#include "base/value.h"

namespace qv
{

class Label;

/// "1,500"; what is no whole number stays as it is.
std::string priceText(const Value& price);
/// White, or red for what the player cannot pay. Red gets a light outline: with the dark one of a blue or
/// green button it can hardly be read.
void showAffordable(Label& price, bool isEnough);

} // namespace qv
