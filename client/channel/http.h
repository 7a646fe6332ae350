#pragma once

#include "base/value.h"

#include <functional>
#include <string>

namespace qv::Http
{

/// How a request ended.
enum class End {
    Result,       // onResult was called, or would have been
    Refused,      // the server answered an error code, a message or a maintenance notice
    NoConnection, // nothing that could be read arrived within 35 s
    Dropped,      // never sent: this command needs a login. Known before post() returns
};
using OnResult = std::function<void(const Value& result)>;

struct Options {
    /// Gets a server error code ("fcec0190") in place of the toast.
    std::function<void(const std::string& errorCode)> onError;
    /// On every end, last: for buttons that wait and queues that send one at a time.
    std::function<void(End)> onEnd;
    /// The loading overlay; false for background reports.
    bool showLoading = true;
    /// A reward display shows the gains: the player record takes them without raising its events.
    bool isAlertPiao = false;
};

/// The road of every request to the game server. Before `onResult` sees the command's result, the server
/// clock and the player record are up to date. Callbacks run also when the screen that asked is gone, but
/// never after the login under which the command was sent has ended.
void post(int action, const Value& data, OnResult onResult = {}, Options options = {});

} // namespace qv::Http
