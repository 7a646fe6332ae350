#pragma once

#include "base/result.h"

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
        ManifestProgress,
        ManifestDownloadFailed,
        ManifestParseFailed, // also: not acceptable (address, paths)
        Progress,            // `done` of `total` bytes
        FilesFailed,         // some files did not arrive whole; retry() asks for them again
        UpToDate,
        Finished, // all files checked and switched on at once
    };
    Kind kind;
    uint64_t done = 0;
    uint64_t total = 0;
};

/// Brings data and assets (never code) to the version that the server's manifest lists. The files in use stay
/// whole until every new one has arrived and its size and hash are right; then all change at once.
class AssetUpdater
{
public:
    using Listener = std::function<void(const UpdateNotice&)>;

    /// `manifestName`: "res/project.manifest".
    AssetUpdater(std::string manifestName, Files& files, HttpClient& http);
    ~AssetUpdater();

    /// False when neither an updated nor a shipped manifest can be read.
    bool hasLocalManifest() const;
    std::string localVersion() const;
    /// Empty until the server's manifest has arrived.
    std::string remoteVersion() const;

    void start(Listener listener);
    void retry();

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace qv
