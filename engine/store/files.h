#pragma once

#include "base/result.h"

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// Where things lie on this machine.
struct FileRoots {
    std::filesystem::path data;     // shipped tables, texts, layouts
    std::filesystem::path pictures; // made pictures and sounds, with their manifest
    std::filesystem::path home;     // the application's writable folder
};

/// Every name that code or tables use for a file leads through here:
///   "layout/quorvale/..." to the layouts, "quorvale_sd/..." to made pictures and sounds,
///   "configs/..." to tables, "texts/..." to texts, "res/..." to the rest of the data.
/// Endings do not matter.
/// A file of the newest hot update wins over a shipped one. A name cannot leave its root.
class Files
{
public:
    explicit Files(FileRoots roots);

    /// Nothing when there is no such file.
    std::optional<std::filesystem::path> find(std::string_view name) const;
    Result<std::string> read(std::string_view name) const;
    /// Names of the files directly below a folder ("texts/en"), without endings, sorted.
    std::vector<std::string> list(std::string_view folder) const;

    const FileRoots& roots() const { return roots_; }
    /// Looks again for the folder of the newest hot update.
    void refresh();
    /// Its folder; empty when the installation is newer.
    const std::filesystem::path& updateInUse() const { return update_; }
    /// From now on what was shipped counts. What is whole of the update need not be loaded again.
    void dropUpdate();
    /// Where hot updates lie: one folder for each, named by its version, that holds files by their names.
    std::filesystem::path updatesFolder() const { return roots_.home / "updates"; }
    /// Beside them, one that is not complete.
    std::filesystem::path loadingFolder() const { return updatesFolder() / "loading"; }

    /// In the writable folder; whole or not at all, also when the process is killed.
    Result<void> write(std::string_view name, std::string_view bytes) const;
    Result<std::string> readHome(std::string_view name) const;
    bool existsInHome(std::string_view name) const;
    void removeFromHome(std::string_view name) const;

private:
    /// Folders in which a file of this name may lie, the first wins; with the name inside them.
    struct Place {
        std::filesystem::path folder;
        std::string name;
    };
    std::vector<Place> places(std::string_view name) const;

    FileRoots roots_;
    std::filesystem::path update_; // empty: none
};

Files& theFiles();

Result<std::string> readFile(const std::filesystem::path& file);
/// Makes the folder when it is missing. The file is whole or not there, also when the process is killed.
Result<void> writeFile(const std::filesystem::path& file, std::string_view bytes);

} // namespace qv
