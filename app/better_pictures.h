#pragma once

#include <filesystem>

namespace qv
{

/// A first start opens with drafts while the maker works on. This shows its pictures once it has finished.
class BetterPictures
{
public:
    explicit BetterPictures(const std::filesystem::path& folder);

    /// For each step.
    void poll();

private:
    bool finished() const;

    std::filesystem::path mark_; // the build writes it after the manifest
    bool waiting_;
};

} // namespace qv
