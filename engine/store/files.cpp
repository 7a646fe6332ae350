/*
 * Leads the names that code and tables use to files on disk, and reads and writes whole files. A
 * lookup takes its candidate folders from places(), the update's first, and lets
 * findWithAnyEnding() settle the ending in each; what is found goes to readFile(). Writes take a
 * checked name below the home folder and end in writeFile(). Which update counts is chosen by
 * refresh() and given up by dropUpdate(), and lookups rest on that one choice.
 */
#include "engine/store/files.h"

#include "base/text.h"
#include "base/value.h"
#include "engine/store/disk_watch.h"
#include "engine/store/version.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <fstream>
#include <set>
#include <unistd.h>
#include <utility>

namespace qv
{

namespace fs = std::filesystem;

namespace
{

// The innermost watch of this thread; outer_ leads on to those around it. Other threads have their
// own.
thread_local DiskWatch* diskWatch = nullptr;

/// The name as given, or with ".json"; else the first file that differs only in its ending.
std::optional<fs::path> findWithAnyEnding(const fs::path& file)
{
    DiskWatch::note(file.native());
    std::error_code none;
    if (fs::is_regular_file(file, none))
        return file;
    // Layouts are asked for by the dozen, and to list their folder each time would take longer than to read
    // them.
    if (fs::path json = file; fs::is_regular_file(json += ".json", none))
        return json;
    // A folder is listed in no fixed order, so the smallest path wins and the answer stays the
    // same.
    std::optional<fs::path> first;
    for (const fs::directory_entry& entry : fs::directory_iterator(file.parent_path(), none)) {
        const fs::path stem = entry.path().stem();
        // The full name is compared too, for a dot that starts no ending: "bg.2" has the stem
        // "bg", yet has to find "bg.2.png".
        if ((stem == file.filename() || stem == file.stem()) && entry.is_regular_file(none) &&
            (!first || entry.path() < *first))
            first = entry.path();
    }
    return first;
}

Failure systemFailure(const fs::path& file) { return fail(file.string() + ": " + std::strerror(errno)); }

} // namespace

DiskWatch::DiskWatch() : outer_(std::exchange(diskWatch, this)) {}

// Watches of a thread must end in the reverse order of their start, or this puts back one that is
// gone.
DiskWatch::~DiskWatch() { diskWatch = outer_; }

void DiskWatch::note(std::string_view file)
{
    for (DiskWatch* watch = diskWatch; watch; watch = watch->outer_)
        watch->files_.emplace(file);
}

Result<std::string> readFile(const fs::path& file)
{
    DiskWatch::note(file.native());
    std::error_code error;
    const uintmax_t size = fs::file_size(file, error);
    std::string bytes(error ? 0 : size, '\0');
    std::ifstream in(file, std::ios::binary);
    if (error || !in.read(bytes.data(), static_cast<std::streamsize>(bytes.size())))
        return fail("cannot read " + file.string());
    return bytes;
}

Result<void> writeFile(const fs::path& file, std::string_view bytes)
{
    std::error_code error;
    if (file.has_parent_path())
        fs::create_directories(file.parent_path(), error);
    if (error)
        return fail(file.parent_path().string() + ": " + error.message());

    // Beside the target, so that the rename stays within one file system and swaps old for new in
    // one step.
    const std::string part = file.string() + ".part";
    const int descriptor = open(part.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (descriptor < 0)
        return systemFailure(part);
    bool written = true;
    while (written && !bytes.empty()) {
        // One call may take only part: of 10 bytes with 4 taken, the next gets the other 6.
        const ssize_t count = ::write(descriptor, bytes.data(), bytes.size());
        if (count > 0)
            bytes.remove_prefix(static_cast<size_t>(count));
        else
            written = errno == EINTR;
    }
    // The bytes must reach the disk before the name does, or a power cut leaves an empty file.
    written = written && fsync(descriptor) == 0;
    // close() stands first, so that the descriptor is given back after a failed write too.
    written = close(descriptor) == 0 && written;
    if (!written || std::rename(part.c_str(), file.c_str()) != 0) {
        // Made before unlink(), which may change errno.
        const Failure failure = systemFailure(file);
        unlink(part.c_str());
        return failure;
    }
    return {};
}

Files::Files(FileRoots roots) : roots_(std::move(roots)) { refresh(); }

void Files::refresh()
{
    update_.clear();
    if (roots_.home.empty())
        return;
    // A new installation may ship newer data than the last hot update brought.
    const Value shipped = parseJson(readFile(roots_.data / "project.manifest").valueOr("")).valueOr(Value());
    // Versions compare number by number, so 1.0.10 is above 1.0.9. Without a readable manifest the
    // list is empty, which is below any version that has numbers.
    std::vector<int> newest = parseVersion(shipped["version"].textView()).value_or(std::vector<int>());
    std::error_code none;
    for (const fs::directory_entry& entry : fs::directory_iterator(updatesFolder(), none)) {
        const std::optional<std::vector<int>> version = parseVersion(entry.path().filename().string());
        if (version && *version > newest) {
            newest = *version;
            update_ = entry.path();
        }
    }
}

void Files::dropUpdate()
{
    // Given up first, so that lookups turn to the shipped files even when the folder cannot be
    // moved.
    const fs::path dropped = std::exchange(update_, {});
    std::error_code error;
    fs::rename(dropped, loadingFolder(), error);
    if (error) // a newer one is being loaded already
        fs::remove_all(dropped, error);
}

std::vector<Files::Place> Files::places(std::string_view name) const
{
    const std::pair<std::string_view, fs::path> shipped[] = {
        {"layout/quorvale/", roots_.data / "layouts"},
        {"configs/", roots_.data / "tables"},
        {"texts/", roots_.data / "texts"},
        {"res/", roots_.data},
        {"quorvale_sd/", roots_.pictures},
    };
    std::vector<Place> found;
    if (!isSafeRelativePath(name))
        return found;
    // An update keeps files under their full names: "configs/system" is looked for as such in the
    // update, then as "system" in the tables.
    if (!update_.empty())
        found.push_back({update_, std::string(name)});
    // The slash lets a root's bare name match, as list("configs") needs. Such a name is one
    // shorter than its start, and substr() would throw for it.
    const std::string folder = std::string(name) + "/";
    for (const auto& [start, root] : shipped) {
        if (folder.starts_with(start))
            found.push_back({root, folder == start ? "" : std::string(name.substr(start.size()))});
    }
    return found;
}

std::optional<fs::path> Files::find(std::string_view name) const
{
    // The folder decides before the ending: a file of the update with another ending beats a
    // shipped one that matches exactly.
    for (const Place& place : places(name)) {
        if (std::optional<fs::path> file = findWithAnyEnding(place.folder / place.name))
            return file;
    }
    return {};
}

Result<std::string> Files::read(std::string_view name) const
{
    const std::optional<fs::path> file = find(name);
    return file ? readFile(*file) : fail("no file " + std::string(name));
}

std::vector<std::string> Files::list(std::string_view folder) const
{
    std::set<std::string> names;
    std::error_code none;
    for (const Place& place : places(folder)) {
        for (const fs::directory_entry& entry : fs::directory_iterator(place.folder / place.name, none)) {
            if (entry.is_regular_file(none))
                names.insert(entry.path().stem().string());
        }
    }
    return {names.begin(), names.end()};
}

Result<void> Files::write(std::string_view name, std::string_view bytes) const
{
    if (roots_.home.empty() || !isSafeRelativePath(name))
        return fail("no place to write " + std::string(name));
    return writeFile(roots_.home / name, bytes);
}

Result<std::string> Files::readHome(std::string_view name) const
{
    if (!existsInHome(name))
        return fail("no file " + std::string(name));
    return readFile(roots_.home / name);
}

bool Files::existsInHome(std::string_view name) const
{
    std::error_code none;
    // An empty home would make the name relative to the working folder.
    return !roots_.home.empty() && isSafeRelativePath(name) && fs::is_regular_file(roots_.home / name, none);
}

void Files::removeFromHome(std::string_view name) const
{
    std::error_code none;
    if (existsInHome(name))
        fs::remove(roots_.home / name, none);
}

} // namespace qv
