#pragma once

namespace qv
{

/// What a feature's front header does in place of a window that is not built yet: it says so in a toast.
void notOpenYet();

} // namespace qv
