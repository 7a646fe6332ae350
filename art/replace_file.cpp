#include "art/replace_file.h"

#include <fstream>
#include <stdexcept>

namespace qv
{

std::string bytesOfFile(const std::filesystem::path& path)
{
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file)
        return {};
    std::string bytes(static_cast<size_t>(file.tellg()), '\0');
    file.seekg(0).read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    if (!file)
        return {};
    return bytes;
}

void replaceFile(const std::filesystem::path& path, std::string_view bytes)
{
    if (std::filesystem::exists(path) && bytesOfFile(path) == bytes)
        return;
    std::filesystem::create_directories(path.parent_path());
    const std::string aside = path.string() + ".part";
    std::ofstream file(aside, std::ios::binary);
    file << bytes;
    file.close();
    if (!file.good())
        throw std::runtime_error("cannot write " + path.string());
    std::filesystem::rename(aside, path);
}

} // namespace qv
