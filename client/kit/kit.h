#pragma once

namespace qv
{

/// Hands the kit's icons and questions down to `Screens`.
void startKit();

} // namespace qv
