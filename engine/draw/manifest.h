#pragma once

#include "base/value.h"
#include "engine/draw/pictures.h"

#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// One sheet as the manifest describes it. Its pictures have no texture yet.
struct SheetDescription {
    struct Entry {
        std::string name;
        Picture picture;
        size_t file; // which of them
    };
    std::vector<std::string> files; // beside the manifest
    std::vector<Entry> pictures;
    bool coarse = false; // see Texture::Kind
};

/// `sheet`: one entry of "sheets" in the manifest of the made pictures (see the README).
Result<SheetDescription> readSheet(const Value& sheet);

} // namespace qv
