#include "art/replace_file.h"

#include <fstream>
#include <stdexcept>

namespace qv
{

void replaceFile(const std::filesystem::path& path, std::string_view bytes)
{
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
