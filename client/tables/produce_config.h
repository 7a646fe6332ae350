#pragma once

#include "base/places.h"
#include "base/value.h"

#include <string>
#include <string_view>

namespace qv
{

/// For developers: writes a table as the file `prefix` + `name` + ".json", with a line for each row, as those
/// in data/tables are written. False when that fails.
bool produceConfig(std::string_view name, const Value& table, std::string_view prefix = {},
                   const std::string& folder = dataFolder() + "/tables");

} // namespace qv
