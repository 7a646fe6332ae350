#pragma once

#include "client/tables/award.h"
#include "engine/scene/node.h"

namespace qv
{

/// Puts awards into the middle of `place`, in one row or two, smaller when they need it. A tap tells what one
/// is.
void showAwardRow(Node& place, const Awards& awards);

} // namespace qv
