#pragma once

#include "base/value.h"
#include "client/runtime/events/callback.h"

#include <functional>
#include <string>

namespace qv::Http
{

/// How a request ended.
enum class End {
    Result,       // `reply` was called, or would have been
    Refused,      // an error code, a message, a maintenance notice, or a result that fails `onlyIf`
    NoConnection, // nothing that could be read arrived within 35 s
    Dropped,      // never sent: this command needs a login. Known before post() returns
};
using Reply = Callback<const Value& /*result*/>;
using OnError = Callback<const std::string& /*errorCode*/>;
using OnEnd = Callback<End>;

/// What is done with an answer, in this order.
struct Options {
    /// A result that fails it is dropped without a word. Mostly `succeeded`.
    std::function<bool(const Value& result)> onlyIf;
    /// The command's own work: record, models, rewards, events. It runs also when the screen that asked is
    /// gone, and so it captures no view. Its events are raised when it is over, behind those of the deltas.
    std::function<void(const Value& result)> apply;
    /// For whoever asked.
    Reply reply;
    /// Gets a server error code ("fcec0190") in place of the toast. With its owner gone, the toast shows.
    OnError onError;
    /// On every end, last: for buttons that wait and queues that send one at a time.
    OnEnd onEnd;
    /// The loading overlay; false for background reports.
    bool showLoading = true;
    /// A reward display shows the gains: the player record takes them without raising its events.
    bool isAlertPiao = false;
};

/// The road of every request to the game server. Before anybody hears of the answer, the server clock and the
/// player's record are up to date. Nothing is called after the login under which it was sent has ended.
///     Http::post(ACT_BUY_COIN_CODE, data, {.onlyIf = succeeded, .apply = changed, .reply = done});
void post(int action, const Value& data, Options options = {});

} // namespace qv::Http
