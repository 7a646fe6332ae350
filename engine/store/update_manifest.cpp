/*
 * Reads the manifest of an update, checks it against limits, and compares the files on disk with
 * it. At a start, dropDamagedUpdate() reads the installed manifest and gives up the whole update
 * at the first file that does not fit. Between starts, noteUnreadable() removes a single damaged
 * file, so that the next such check can find it. Both go through readUpdateManifest(), so an
 * installed manifest has to meet the same limits as a new one.
 */
#include "engine/store/update_manifest.h"

#include "base/codec.h"
#include "base/log.h"
#include "base/text.h"
#include "base/value.h"
#include "engine/net/http_client.h"
#include "engine/store/files.h"
#include "engine/store/version.h"

#include <algorithm>

namespace qv
{

namespace fs = std::filesystem;

namespace
{

constexpr const char* manifestName = "res/project.manifest";
constexpr int64_t largestFile = 64 * 1024 * 1024;
constexpr int64_t largestUpdate = 1024 * 1024 * 1024;

/// Tables, texts, layouts, pictures and sounds.
bool isDataName(const std::string& name)
{
    // The manifest itself lies in "res/", so no manifest can list one.
    constexpr std::string_view folders[] = {"configs/", "texts/", "layout/", "quorvale_sd/"};
    // writeFile() has a file under that ending until it is whole.
    return isSafeRelativePath(name) && !name.ends_with(".part") &&
           std::any_of(std::begin(folders), std::end(folders),
                       [&](std::string_view folder) { return name.starts_with(folder); });
}

bool hasSize(const fs::path& file, int64_t size)
{
    std::error_code error;
    const uintmax_t found = fs::file_size(file, error);
    return !error && found == static_cast<uintmax_t>(size);
}

/// Of the update in use.
Result<UpdateManifest> readInstalled(const Files& files)
{
    const fs::path file = files.updateInUse() / manifestName;
    std::error_code error;
    // Asked before reading, so that a huge file is not loaded. If there is none, file_size() gives
    // the largest number and sets the error.
    if (fs::file_size(file, error) > largestManifest || error)
        return fail("no manifest");
    Result<UpdateManifest> manifest = readUpdateManifest(readFile(file).valueOr(""));
    // The folder of an update bears its version as its name.
    if (manifest && manifest->version != files.updateInUse().filename())
        return fail("the manifest of another version");
    return manifest;
}

/// Empty when all is there. What an update has in common with the installation lies only there.
std::string findDamage(const Files& files)
{
    const Result<UpdateManifest> manifest = readInstalled(files);
    if (!manifest)
        return manifest.error();
    for (const auto& [name, listed] : manifest->files) {
        const std::optional<fs::path> file = files.find(name);
        // Everything outside "quorvale_sd/", and the .json files in it, is read and hashed. A .png
        // in there has only its size compared.
        const bool isData = !name.starts_with("quorvale_sd/") || name.ends_with(".json");
        if (!file || !(isData ? listed.isAt(*file) : hasSize(*file, listed.size)))
            return name;
    }
    return {};
}

} // namespace

bool isTrustedAddress(const std::string& url)
{
    const std::optional<WebAddress> address = readWebAddress(url);
    return address && (address->encrypted || address->loopback);
}

bool UpdateManifest::File::matches(std::string_view bytes) const
{
    // The digests are compared as text, so the manifest must write its letters in the same case as
    // sha256Hex().
    return bytes.size() == static_cast<size_t>(size) && sha256Hex(bytes) == sha256;
}

bool UpdateManifest::File::isAt(const fs::path& file) const
{
    // The size is asked first, as it costs no reading.
    return hasSize(file, size) && matches(readFile(file).valueOr(""));
}

Result<UpdateManifest> readUpdateManifest(const std::string& json)
{
    const Result<Value> read = parseJson(json);
    if (!read)
        return read.failure();
    UpdateManifest manifest{(*read)["version"].toText(), (*read)["url"].toText(), {}};
    if (!parseVersion(manifest.version))
        return fail("no version");
    if (!isTrustedAddress(manifest.url))
        return fail("files would come over " + manifest.url);
    // With the slash, the name of a file can be appended as it is.
    if (!manifest.url.ends_with('/'))
        manifest.url += '/';
    if (!(*read)["files"].isMap())
        return fail("no list of files");
    int64_t total = 0;
    for (const auto& [name, file] : (*read)["files"].entries()) {
        const UpdateManifest::File listed{file["size"].toInt(), file["sha256"].toText()};
        // Checked before the size is added: with 0 to 64 MB for each file, it would take 2^37 of
        // them to overflow the total.
        if (!isDataName(name) || listed.size < 0 || listed.size > largestFile || listed.sha256.size() != 64)
            return fail("not acceptable: " + name);
        manifest.files.emplace(name, listed);
        total += listed.size;
    }
    if (total > largestUpdate)
        return fail(concat("an update of ", total, " bytes"));
    return manifest;
}

void dropDamagedUpdate(Files& files)
{
    if (files.updateInUse().empty())
        return;
    if (const std::string damage = findDamage(files); !damage.empty()) {
        logInfo(concat("update ", files.updateInUse().filename().string(), " is damaged: ", damage));
        files.dropUpdate();
    }
}

void noteUnreadable(const Files& files, const fs::path& file)
{
    if (files.updateInUse().empty())
        return;
    // A file from outside the update gets a name that the manifest does not list, and so is left
    // alone.
    const std::string name = file.lexically_relative(files.updateInUse()).generic_string();
    const Result<UpdateManifest> manifest = readInstalled(files);
    // A file that still has the right hash stays, since the reason it could not be read lies
    // elsewhere.
    if (!manifest || !manifest->files.contains(name) || manifest->files.at(name).isAt(file))
        return;
    std::error_code none;
    fs::remove(file, none); // that it is missing shows at the next start
}

} // namespace qv
