#pragma once

#include "base/result.h"

#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>

namespace qv
{

class Files;

/// What a hot update consists of.
struct UpdateManifest {
    struct File {
        int64_t size;
        std::string sha256;

        bool matches(std::string_view bytes) const;
        bool isAt(const std::filesystem::path& file) const;
    };

    std::string version;
    std::string url; // ends in "/"
    std::map<std::string, File> files;
};

inline constexpr size_t largestManifest = 2 * 1024 * 1024;

/// Encrypted, or of this machine.
bool isTrustedAddress(const std::string& url);
/// Fails for what no update may bring: code, too much, or anything from an address that is not safe.
Result<UpdateManifest> readUpdateManifest(const std::string& json);

/// For each start. Of a damaged update nothing is used any more, and the updater fetches what it lacks.
/// Pictures and sounds are many, so only their sizes are compared.
void dropDamagedUpdate(Files& files);
/// For a picture or sound that cannot be read. If it is damaged, the next start drops its update.
void noteUnreadable(const Files& files, const std::filesystem::path& file);

} // namespace qv
