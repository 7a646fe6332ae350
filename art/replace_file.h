#pragma once

#include <filesystem>
#include <string_view>

namespace qv
{

/// Whoever reads the file meanwhile gets the old one or the new one, whole. Makes its folder.
void replaceFile(const std::filesystem::path& path, std::string_view bytes);

} // namespace qv
