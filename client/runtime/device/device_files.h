#pragma once

#include "base/value.h"

#include <filesystem>
#include <string_view>

/// Files that the game has put on the device, such as heads and screenshots, and the lists of them.
namespace qv
{

/// Whether it can be read. A path that is not whole starts in the writable folder.
bool file_exists(const std::filesystem::path& path);
/// Whether it holds a picture.
bool image_file_ok(const std::filesystem::path& path);

/// The JSON list under a key of the device's storage; anything else counts as an empty one.
Value storedList(std::string_view key);
/// Unless it is there: 12 and "12" are the same.
void addToStoredList(std::string_view key, const Value& entry);

/// This player's head has been downloaded.
inline void recordCachePlayerHead(const Value& playerId) { addToStoredList("cache_file", playerId); }

} // namespace qv
