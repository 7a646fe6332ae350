#pragma once

namespace qv
{

/// Sound, battle display, language and the account's buttons.
void openSettings();

} // namespace qv
