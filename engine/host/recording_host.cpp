#include "engine/host/recording_host.h"

#include "base/log.h"
#include "engine/engine.h"
#include "engine/net/http_client.h"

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

bool RecordingHost::call(std::string_view method, std::vector<Value> arguments,
                         std::function<void(const Value&)> reply)
{
    calls.push_back({std::string(method), std::move(arguments), reply});
    if (failing.contains(method))
        return false;
    const auto answer = replies.find(method);
    if (reply && answer != replies.end()) {
        std::erase_if(pendingReplies_, [](const Timer& timer) { return !timer.running(); });
        pendingReplies_.push_back(after(0, [reply, value = answer->second] { reply(value); }));
    }
    return true;
}

} // namespace qv
