#pragma once

#include <string>
#include <string_view>

namespace qv
{

/// Slow to compute, so that a stolen file of them is slow to guess. Each has a salt of its own.
std::string hashPassword(std::string_view password);
bool matchesHash(std::string_view password, std::string_view hash);

/// For login keys: 32 hexadecimal digits that nobody can guess.
std::string randomKey();

} // namespace qv
