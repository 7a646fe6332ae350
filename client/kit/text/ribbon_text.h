#pragma once

#include "base/geometry.h"

namespace qv
{

class Label;

/// Puts a dark ribbon behind the text as it is now, and takes its rim away: so colours of quality can be read
/// on parchment too.
void showOnRibbon(Label& label, Color color);

} // namespace qv
