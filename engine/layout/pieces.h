#pragma once

#include "base/geometry.h"
#include "base/result.h"
#include "base/value.h"

#include <string>

namespace qv
{

/// The description in a layout file, as it is written there.
Result<Value> readLayout(const std::string& file);

/// A description in which every `use` of a piece is replaced by the piece, with its changes laid over it.
Result<Value> withPieces(const Value& written);

/// The description for a screen of this size: what "narrow" or "wide" says is laid over it.
Result<Value> forScreen(const Value& complete, Size screen);

} // namespace qv
