#pragma once

#include "base/value.h"

#include <string>
#include <vector>

/// The players who live in the world from the start: five of each level of the main city, from the ids 1001
/// up. Nobody can log in as one of them.
namespace qv::server
{

std::vector<std::string> residentIds();
bool isResident(const std::string& uid);
/// Of his main city, without making him.
int mainLevelOfResident(const std::string& uid);
/// When he was last in the game: they come and go by the hour. `now` while he is there.
int64_t residentLastSeen(const std::string& uid, int64_t now);
/// Both are nothing for any other id. A glimpse has only the fields by which others know him.
Value makeResidentGlimpse(const std::string& uid);
Value makeResident(const std::string& uid, int64_t now);

} // namespace qv::server
