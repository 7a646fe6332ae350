#pragma once

#include "client/kit/ui.h"

namespace qv
{

/// Lets the boxes for coins, wood, diamonds and vouchers in the frame of a window show what the player has:
/// they count to each new amount, and their icons jump when a reward lands. `window` owns `frame`.
void keepPursesTrue(Node& window, Ui& frame);

} // namespace qv
