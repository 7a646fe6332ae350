#pragma once

#include "art/solid/render.h"

#include <filesystem>
#include <optional>
#include <string>

namespace qv
{

/// Pictures and sounds that were made before, in files named for what they are and for their maker.
/// Clones may share one folder.
class Cache
{
public:
    /// An empty name keeps nothing.
    explicit Cache(std::filesystem::path folder);

    std::optional<Rendering> find(const std::string& key) const;
    void keep(const std::string& key, const Rendering& rendering) const;
    /// Empty: there is none.
    std::string findFile(const std::string& key) const;
    void keepFile(const std::string& key, const std::string& bytes) const;
    /// Forgets what nobody asked for in the last weeks.
    void tidy() const;

private:
    std::filesystem::path fileOf(const std::string& key) const;
    std::filesystem::path folder_;
};

} // namespace qv
