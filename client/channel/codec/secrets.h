#pragma once

#include "base/value.h"

namespace qv
{

/// For everything that goes into a log, a trace or an error report: the same value with "***" in place of
/// each password, key and token, at any depth, also in JSON that is held as text and in free text
/// ("password=...", "auth_key: ...").
Value maskSecrets(const Value& value);

/// The data of a command. What a store answers about its player and what proves a real name are masked whole.
Value maskCommand(int code, const Value& data);

} // namespace qv
