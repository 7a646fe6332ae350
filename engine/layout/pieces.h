#pragma once

#include "base/geometry.h"
#include "base/result.h"
#include "base/value.h"

#include <map>
#include <string>

namespace qv
{

/// The descriptions in layout files. Each is read once, until all are forgotten.
class LayoutFiles
{
public:
    /// As it is written there.
    Result<Value> written(const std::string& file);
    /// With its pieces.
    Result<Value> complete(const std::string& file);
    void forget() { *this = {}; }

private:
    std::map<std::string, Value> written_, complete_;
};

LayoutFiles& theLayoutFiles();

/// A description in which every `use` of a piece is replaced by the piece, with its changes laid over it.
Result<Value> withPieces(const Value& written);

/// The description for a screen of this size: what "narrow" or "wide" says is laid over it.
Result<Value> forScreen(const Value& complete, Size screen);

} // namespace qv
