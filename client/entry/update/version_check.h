#pragma once

#include <cstdint>
#include <string>

namespace qv
{

struct HttpAnswer;
class TableStore;

/// What the state server says about this client.
struct VersionAnswer {
    enum class Kind {
        NoConnection, // also for an answer that makes no sense
        Start,
        NewPackage,  // this version is too old: `url` leads to the new one
        Maintenance, // for `left` more seconds
        OtherServer, // start, and talk to `url` from now on
        HotUpdate,
    };
    Kind kind = Kind::NoConnection;
    std::string url;
    int64_t left = 0;
};

/// Where to ask, with what the server wants to know about this client.
std::string versionCheckAddress(const std::string& resourceVersion);
/// `secure`: the game server is reached over https, and no answer may change that.
VersionAnswer readVersionAnswer(const HttpAnswer& answer, bool secure);

/// "The server opens again in 1h20m." or, at 0, that it should be open.
std::string maintenanceMessage(int64_t secondsLeft, TableStore& texts);

} // namespace qv
