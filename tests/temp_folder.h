/*
 * Makes a uniquely named folder among the system's temporary files and deletes it, contents
 * included, on destruction.
 */
#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

namespace qv
{

/// A fresh folder for one test; gone when the test ends.
class TempFolder
{
public:
    TempFolder()
    {
        std::string name = (std::filesystem::temp_directory_path() / "quorvale-test-XXXXXX").string();
        // Replaces the X's in place, so the string must be writable.
        path_ = mkdtemp(name.data());
    }
    ~TempFolder()
    {
        // Takes a failed removal's error, which would otherwise be thrown from the destructor.
        std::error_code none;
        std::filesystem::remove_all(path_, none);
    }
    // A copy's end would delete the folder still in use by the other.
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;

    const std::filesystem::path& path() const { return path_; }
    std::filesystem::path operator/(std::string_view name) const { return path_ / name; }

private:
    std::filesystem::path path_;
};

} // namespace qv
