#pragma once

#include <set>
#include <string>
#include <string_view>

namespace qv
{

/// Notes the files that its thread reads or looks for while it lives: for tests of what must not wait for the
/// disk.
class DiskWatch
{
public:
    DiskWatch();
    DiskWatch(const DiskWatch&) = delete;
    ~DiskWatch();

    const std::set<std::string>& files() const { return files_; }
    /// For whoever goes to the disk.
    static void note(std::string_view file);

private:
    DiskWatch* outer_;
    std::set<std::string> files_;
};

} // namespace qv
