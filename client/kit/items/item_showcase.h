#pragma once

#include "client/kit/ui.h"

namespace qv
{

/// Fills the piece `item_showcase` of a layout: the item, large, before turning rays and above its quality.
void fillShowcase(Ui& ui, const Value& item);

} // namespace qv
