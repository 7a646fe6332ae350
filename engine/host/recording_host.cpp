/*
 * Records each call and lets prepared or later answers arrive through poll(). call(), answer() and
 * say() only queue functions in said_, so a reply does not come inside the call that asked for it.
 * isAnswered keeps answer() from serving the same call twice.
 */
#include "engine/host/recording_host.h"

#include "base/error.h"
#include "base/log.h"
#include "base/text.h"
#include "engine/engine.h"
#include "engine/guard.h"
#include "engine/net/http_client.h"

#include <algorithm>
#include <utility>

namespace qv
{

void RecordingHost::openAddress(std::string_view url)
{
    if (readWebAddress(std::string(url)))
        openedAddresses.emplace_back(url);
    else
        logError("only http and https addresses are opened in the browser");
}

void RecordingHost::endApplication() { theEngine().end(); }

Result<void> RecordingHost::call(std::string_view method, std::vector<Value> arguments,
                                 std::function<void(const Value&)> reply, std::string_view target)
{
    calls.push_back({std::string(target), std::string(method), std::move(arguments), reply});
    if (failing.contains(method)) {
        // Marked as answered so that waiting() and answer() pass over it: a failed call gets no
        // reply.
        calls.back().isAnswered = true;
        return fail(concat("the phone has no ", method));
    }
    if (const auto known = replies.find(method); reply && known != replies.end())
        answer(calls.back(), known->second);
    return {};
}

void RecordingHost::answer(Call& call, const Value& value)
{
    call.isAnswered = true;
    // Copies the reply, since calls may grow and move its elements before poll() runs.
    said_.push_back([reply = call.reply, value] { reply(value); });
}

bool RecordingHost::answer(std::string_view method, const Value& reply)
{
    const auto call = std::ranges::find_if(
        calls, [method](const Call& call) { return call.method == method && waits(call); });
    if (call == calls.end())
        return false;
    answer(*call, reply);
    return true;
}

std::vector<std::string> RecordingHost::waiting() const
{
    std::vector<std::string> methods;
    for (const Call& call : calls)
        if (waits(call))
            methods.push_back(call.method);
    return methods;
}

void RecordingHost::say(std::string_view entryPoint, Value value)
{
    const auto function = entryPoints.find(entryPoint);
    ensure(function != entryPoints.end(), concat("the client has no ", entryPoint));
    said_.push_back([call = function->second, value = std::move(value)] { call(value); });
}

void RecordingHost::poll()
{
    // Takes the queue out first: what these functions queue in turn waits for the next poll(), and
    // the vector under the loop stays unchanged. The guard lets the rest run after one fails.
    for (const auto& say : std::exchange(said_, {}))
        guard("host application", say);
}

} // namespace qv
