#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// The log of the process, on standard error. An error in it fails the test or play script that caused it.
/// Never give it a password, key or token (see channel/secrets.h).
void logInfo(std::string_view text);
void logError(std::string_view text);

/// Errors logged since the last call, oldest first.
std::vector<std::string> takeLoggedErrors();

/// false keeps information lines off standard error; errors always show.
void setLogVerbose(bool verbose);

} // namespace qv
