#pragma once

#include "base/value.h"
#include "client/runtime/events/callback.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace qv::GameEvent
{
/// {isAnswering}: whether the server answers has changed.
inline constexpr std::string_view EVENT_SERVER_ANSWERS = "EVENT_SERVER_ANSWERS";
} // namespace qv::GameEvent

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
/// Fetches something anew that the server keeps beside the player's record, such as the mailbox, puts it into
/// its model and lets the open windows show it. Without the loading overlay.
using Fetch = void (*)(OnEnd);

/// What is done with an answer, in this order.
struct Options {
    /// A result that fails it is dropped without a word. Mostly `succeeded`.
    std::function<bool(const Value& result)> onlyIf;
    /// The command's own work: record, models, rewards, events. It runs also when the screen that asked is
    /// gone, and so it captures no view. Its events are raised when it is over, behind those of the deltas.
    std::function<void(const Value& result)> apply;
    /// For a question about his whole record. An answer that may not know yet what he has done since goes
    /// here in place of `apply`, for what is told only once, and the question is asked again.
    std::function<void(const Value& result)> ifOutdated;
    /// What the command changes that no delta carries, each by the function that fetches it anew. That is
    /// done when the answer is lost, and when a refusal shows that the client knew something wrong.
    std::vector<Fetch> changes;
    /// For whoever asked.
    Reply reply;
    /// Gets a server error code ("fcec0190") in place of the toast. With its owner gone, the toast shows.
    OnError onError;
    /// On every end, last: for buttons that wait and queues that send one at a time.
    OnEnd onEnd;
    /// The loading overlay, until the end of the last request that wants it; false for background reports.
    /// When no answer comes, a player who is logged in is told so, and the dialogs that were open close: what
    /// they offer may be his already. Those in which he types stay.
    bool showLoading = true;
    /// Whether he is told, and the dialogs close; else whoever asked tells him, by `onEnd`. By default like
    /// `showLoading`.
    std::optional<bool> tellsLoss;
    /// A reward display shows the gains: the player record takes them without raising its events.
    bool isAlertPiao = false;
};

/// The road of every request to the game server. Before anybody hears of the answer, the server clock and the
/// player's record are up to date. Nothing is called after the login under which it was sent has ended.
///     Http::post(ACT_BUY_COIN_CODE, data, {.onlyIf = succeeded, .apply = changed, .reply = done});
void post(int action, const Value& data, Options options = {});

} // namespace qv::Http
