#pragma once

#include "base/value.h"

#include <string>
#include <string_view>

/// For developers' tools. Table files are written by produceConfig of client/tables.
namespace qv
{

/// With a backslash before each quote, double or single.
std::string charEscape(std::string_view text);
/// A value spelled out, an entry in each line, `depth` tabs in. Lists count their entries from 1.
std::string dumpToStr(const Value& value, int depth = 0);
/// Where the table "a.b.c" would lie in the writable folder: ".../a/b/c.json".
std::string absolutePath(std::string_view modulePath);
/// "1010" for 'A'; empty for anything but '0' to '9' and 'A' to 'F'.
std::string hex2bin(char digit);

} // namespace qv
