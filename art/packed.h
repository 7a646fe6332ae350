#pragma once

#include <string>
#include <string_view>

namespace qv
{

/// zlib's form. `effort` from 1 to 9.
std::string packed(std::string_view bytes, int effort);
/// Nothing when that are not `size` packed bytes.
std::string unpacked(std::string_view bytes, size_t size);

} // namespace qv
