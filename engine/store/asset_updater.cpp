/*
 * Compares the server's manifest with the local one, gathers the listed files in a loading folder
 * and renames that folder into place once all are there. Control runs through HTTP callbacks:
 * start() asks for the manifest, takeManifest() sorts out what is missing, and loadNext() and
 * takeFile() alternate until no request is left. The shared State holds the queue, the failures
 * and the open requests; what has arrived stays in the loading folder, so a later start goes on
 * from there.
 */
#include "engine/store/asset_updater.h"

#include "base/codec.h"
#include "base/log.h"
#include "base/text.h"
#include "base/value.h"
#include "engine/net/http_client.h"
#include "engine/store/files.h"
#include "engine/store/update_manifest.h"
#include "engine/store/version.h"

#include <algorithm>
#include <deque>
#include <map>

namespace qv
{

namespace fs = std::filesystem;
using Kind = UpdateNotice::Kind;

namespace
{

constexpr size_t filesAtOnce = 4;
constexpr double slowestBytesPerSecond = 1'000; // of each: they share a line that the game can be played on

} // namespace

// Callbacks reach this through a weak pointer, so the owner's shared_ptr alone keeps it between
// answers. While an answer is handled, get() holds a second one, and the listener may destroy the
// updater in the middle of a method.
struct AssetUpdater::State : std::enable_shared_from_this<State> {
    std::string manifestName;
    std::string server;
    Files& files;
    HttpClient& http;
    Listener listener;
    bool ended = false; // the owner is gone

    UpdateManifest remote;
    std::string remoteJson;
    std::deque<std::string> missing;
    std::vector<std::string> failed;
    std::map<std::string, uint64_t> requests;

    State(std::string name, std::string address, Files& useFiles, HttpClient& useHttp)
        : manifestName(std::move(name)), server(std::move(address)), files(useFiles), http(useHttp)
    {
    }

    fs::path loading() const { return files.loadingFolder(); }

    void tell(Kind kind, uint64_t done = 0, uint64_t total = 0)
    {
        const Listener current = listener; // it may start() anew, or destroy its updater
        if (!ended)
            current({kind, done, total});
    }

    void get(const std::string& name, const std::string& url, size_t largest,
             std::function<void(const HttpAnswer&)> then)
    {
        // The limit grows with the size: a file of 200,000 bytes gets 35 + 200 = 235 s.
        const double seconds = 35 + static_cast<double>(largest) / slowestBytesPerSecond;
        requests[name] =
            http.send({.url = url, .post = false, .seconds = seconds, .largestBody = largest},
                      [self = weak_from_this(), name, then = std::move(then)](const HttpAnswer& answer) {
                          if (const auto alive = self.lock()) {
                              // Before then(), because loadNext() counts the open requests to find
                              // free places and to see whether this answer was the last.
                              alive->requests.erase(name);
                              then(answer);
                          }
                      });
    }

    void cancelAll()
    {
        for (const auto& [name, request] : requests)
            http.cancel(request);
        requests.clear();
    }

    void takeManifest(const HttpAnswer& answer)
    {
        if (!answer.good())
            return tell(Kind::ManifestDownloadFailed);
        Result<UpdateManifest> read = readUpdateManifest(answer.body);
        if (!read) {
            logInfo("manifest of " + server + ": " + read.error());
            return tell(Kind::ManifestParseFailed);
        }
        remote = std::move(*read);
        // Kept as received, since switchOn() stores this very text as the new local manifest.
        remoteJson = answer.body;
        tell(Kind::ManifestProgress);
        if (ended)
            return;
        // Versions compare number by number, so 1.0.1 is above 1.0.0. A local version that cannot
        // be parsed counts as an empty list, which is below any list with numbers.
        if (*parseVersion(remote.version) <= parseVersion(localVersion()).value_or(std::vector<int>()))
            return tell(Kind::UpToDate);
        findMissing();
        loadNext();
    }

    std::string localVersion() const
    {
        return parseJson(files.read(manifestName).valueOr("")).valueOr({})["version"].toText();
    }

    /// Leaves in the folder only what this manifest lists, and adds what the update in use has already.
    void findMissing()
    {
        std::error_code none;
        // A manifest left here by an earlier try goes in any case; switchOn() writes it anew as
        // the last file. Paths are collected first, so that nothing is removed under the running
        // iterator.
        std::vector<fs::path> useless{loading() / manifestName};
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(loading(), none)) {
            const auto listed = remote.files.find(fs::relative(entry.path(), loading()).generic_string());
            // A folder that is not listed stays, as it may hold listed files. A listed path goes
            // unless the entry there matches its manifest line.
            if (listed == remote.files.end() ? !entry.is_directory(none) : !listed->second.isAt(entry.path()))
                useless.push_back(entry.path());
        }
        for (const fs::path& path : useless)
            fs::remove_all(path, none);

        missing.clear();
        failed.clear();
        for (const auto& [name, listed] : remote.files) {
            // What survived the sweep above has been checked, so being there is enough.
            if (!fs::is_regular_file(loading() / name, none) && !takeFromHere(name, listed))
                missing.push_back(name);
        }
    }

    bool takeFromHere(const std::string& name, const UpdateManifest::File& listed) const
    {
        const std::optional<fs::path> file = files.find(name);
        if (!file)
            return false;
        if (!listed.isAt(*file))
            return false;
        // A shipped file is found without a copy, even after the update. One from an earlier
        // update must be copied, because switchOn() deletes that folder. If the copy fails, the
        // file is loaded from the server instead.
        const bool shipped = !file->string().starts_with(files.updatesFolder().string());
        return shipped || writeFile(loading() / name, readFile(*file).valueOr("")).ok();
    }

    void loadNext()
    {
        while (!missing.empty() && requests.size() < filesAtOnce) {
            const std::string name = missing.front();
            missing.pop_front();
            const auto size = static_cast<size_t>(remote.files.at(name).size);
            get(name, remote.url + name, size,
                [this, name](const HttpAnswer& answer) { takeFile(name, answer); });
        }
        // Only the last answer gets past this line. When nothing was missing at all, the first
        // call goes straight on to switchOn().
        if (!requests.empty())
            return;
        tell(failed.empty() ? switchOn() : Kind::FilesFailed);
    }

    void takeFile(const std::string& name, const HttpAnswer& answer)
    {
        // A wrong file does not stop the others: it is noted, and FilesFailed comes after the last
        // answer. A failed write does stop them, since the next would likely meet the same full
        // device.
        if (!answer.good() || !remote.files.at(name).matches(answer.body)) {
            failed.push_back(name);
        } else if (const Result<void> written = writeFile(loading() / name, answer.body); !written) {
            logInfo("update: " + written.error());
            cancelAll();
            missing.clear();
            return tell(Kind::NoRoom);
        }
        if (!answer.connected()) { // else the player waits as long again for each of the others
            failed.insert(failed.end(), missing.begin(), missing.end());
            missing.clear();
        }
        const size_t total = remote.files.size();
        // Files that were here already count as done. With 4 listed, 1 of them here and 3
        // requested, the first good answer gives 4 - 0 - 2 - 0 = 2.
        tell(Kind::Progress, total - missing.size() - requests.size() - failed.size(), total);
        if (!ended)
            loadNext();
    }

    /// The new files come into force with one renaming of their folder.
    Kind switchOn()
    {
        const fs::path folder = files.updatesFolder() / remote.version;
        std::error_code error;
        // Before the renaming, so that the folder never comes into force without its manifest.
        if (const Result<void> written = writeFile(loading() / manifestName, remoteJson); !written) {
            logInfo("update: " + written.error());
            return Kind::NoRoom;
        }
        fs::rename(loading(), folder, error);
        if (error) {
            logInfo("update: " + error.message());
            return Kind::FilesFailed;
        }
        // The new folder is looked up before the older ones are deleted. An older one that cannot
        // be deleted does not change the result.
        files.refresh();
        std::vector<fs::path> older;
        for (const fs::directory_entry& entry : fs::directory_iterator(files.updatesFolder(), error)) {
            if (entry.path() != folder)
                older.push_back(entry.path());
        }
        for (const fs::path& path : older)
            fs::remove_all(path, error);
        return Kind::Finished;
    }
};

AssetUpdater::AssetUpdater(std::string manifestName, std::string server, Files& files, HttpClient& http)
    : state_(std::make_shared<State>(std::move(manifestName), std::move(server), files, http))
{
}

AssetUpdater::~AssetUpdater()
{
    // Set first: the state may outlive this call when the listener is what destroys the updater,
    // and tell() must then stay silent.
    state_->ended = true;
    state_->cancelAll();
}

bool AssetUpdater::hasLocalManifest() const { return !localVersion().empty(); }

std::string AssetUpdater::localVersion() const { return state_->localVersion(); }

std::string AssetUpdater::remoteVersion() const { return state_->remote.version; }

void AssetUpdater::start(Listener listener)
{
    // A second start drops the first one's requests and queue, but not the files that it has
    // loaded.
    state_->cancelAll();
    state_->missing.clear();
    state_->failed.clear();
    state_->listener = std::move(listener);
    if (!hasLocalManifest())
        return state_->tell(Kind::NoLocalManifest);
    const std::string url = state_->server + fs::path(state_->manifestName).filename().string();
    if (!isTrustedAddress(url))
        return state_->tell(Kind::ManifestParseFailed);
    state_->get(state_->manifestName, url, largestManifest,
                [state = state_.get()](const HttpAnswer& answer) { state->takeManifest(answer); });
}

void AssetUpdater::retry()
{
    // Uses the manifest of the last start without asking for it again, and loads only what failed;
    // the good files are still in the loading folder.
    state_->missing.insert(state_->missing.end(), state_->failed.begin(), state_->failed.end());
    state_->failed.clear();
    state_->loadNext();
}

} // namespace qv
