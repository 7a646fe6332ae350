#pragma once

#include "base/value.h"

#include <string_view>

namespace qv::server
{

/// What is told to a client, without the fields that only this server has: README.md lists them. Every client
/// must do without.
Value withoutOwnFields(const Value& told, std::string_view place = {});

} // namespace qv::server
