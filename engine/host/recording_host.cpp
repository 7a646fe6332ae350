#include "engine/host/recording_host.h"

#include "base/error.h"
#include "base/log.h"
#include "base/text.h"
#include "engine/engine.h"
#include "engine/guard.h"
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

Result<void> RecordingHost::call(std::string_view method, std::vector<Value> arguments,
                                 std::function<void(const Value&)> reply, std::string_view target)
{
    calls.push_back({std::string(target), std::string(method), std::move(arguments), reply});
    if (failing.contains(method))
        return fail(concat("the phone has no ", method));
    if (const auto answer = replies.find(method); reply && answer != replies.end())
        said_.push_back([reply, value = answer->second] { reply(value); });
    return {};
}

void RecordingHost::say(std::string_view entryPoint, Value value)
{
    const auto function = entryPoints.find(entryPoint);
    ensure(function != entryPoints.end(), concat("the client has no ", entryPoint));
    said_.push_back([call = function->second, value = std::move(value)] { call(value); });
}

void RecordingHost::poll()
{
    for (const auto& say : std::exchange(said_, {}))
        guard("host application", say);
}

} // namespace qv
