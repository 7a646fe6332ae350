#pragma once

#include "client/kit/ui.h"

namespace qv
{

/// Shows the flag of a guild on a piece "guild_flag". Names that it does not know become the first.
void showGuildFlag(Ui& ui, std::string_view flag, std::string_view emblem, std::string_view shield);

} // namespace qv
