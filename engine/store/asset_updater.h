#pragma once

#include "base/result.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace qv
{

class Files;
class HttpClient;

/// What the updater tells its owner, in the order in which it can happen.
struct UpdateNotice {
    enum class Kind {
        NoLocalManifest,
        ManifestDownloadFailed,
        ManifestParseFailed, // also: not acceptable (address, paths)
        ManifestProgress,    // the server's manifest is here
        Progress,            // `done` of `total` files
        FilesFailed,         // some files did not arrive whole; retry() asks for them again
        NoRoom,              // the device does not take what has arrived
        UpToDate,
        Finished, // all files checked and switched on at once
    };
    Kind kind;
    uint64_t done = 0;
    uint64_t total = 0;
};

/// Brings data and assets (never code) to the version that the server's manifest lists, when it is newer. The
/// files in use stay whole until every new one has arrived and its size and hash are right; then all change
/// at once. Files that are already here are not loaded again.
class AssetUpdater
{
public:
    using Listener = std::function<void(const UpdateNotice&)>;

    /// `manifestName`: "res/project.manifest". `server`: address of the folder that holds the server's
    /// manifest; https, or this machine.
    AssetUpdater(std::string manifestName, std::string server, Files& files, HttpClient& http);
    ~AssetUpdater();

    /// False when neither an updated nor a shipped manifest can be read.
    bool hasLocalManifest() const;
    std::string localVersion() const;
    /// Empty until the server's manifest has arrived.
    std::string remoteVersion() const;

    /// The listener may destroy the updater. It hears at once, before this returns, when there is no local
    /// manifest or the server's address is not acceptable.
    void start(Listener listener);
    void retry();

private:
    struct State;
    std::shared_ptr<State> state_;
};

} // namespace qv
