#pragma once

#include "base/value.h"
#include "engine/draw/pictures.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace qv
{

/// One sheet as the manifest describes it. Its pictures have no texture yet.
struct SheetDescription {
    std::string file; // beside the manifest
    std::vector<std::pair<std::string, Picture>> pictures;
    bool coarse = false; // see Texture::Kind
};

/// `sheet`: one entry of "sheets" in the manifest of the made pictures (see the README).
Result<SheetDescription> readSheet(const Value& sheet);

} // namespace qv
