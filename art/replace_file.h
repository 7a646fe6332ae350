#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace qv
{

/// Empty when there is none.
std::string bytesOfFile(const std::filesystem::path& path);

/// A file that has these bytes already keeps its date.
/// Whoever reads the file meanwhile gets the old one or the new one, whole. Makes its folder.
void replaceFile(const std::filesystem::path& path, std::string_view bytes);

} // namespace qv
