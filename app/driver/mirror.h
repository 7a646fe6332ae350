#pragma once

#include "base/result.h"
#include "base/value.h"

#include <string_view>

namespace qv
{

class GameRun;

/// Somebody is logged in, and the client has his record.
bool hasOwnRecord();
/// What he owns, by the server's field names: "coin", "buildings.10009_0.level". What he has none of is 0.
Value ownedAt(std::string_view path);
/// Fails, and says where, unless all that he owns equals a record freshly loaded from the server. Pushes that
/// are on their way get a few seconds.
Result<void> checkMirror(GameRun& run);

} // namespace qv
