/*
 * Sends method calls to a class of the application around the client and brings its answers into
 * one form. Both call() and callAndStand() go through send(), which picks the class, logs a
 * failure and tells whether the call went out. Answers pass through decoded() and replyOf() before
 * the caller's function sees them. callAndStand() also stops the engine, and has to start it again
 * on both ways out: reply and failed call.
 */
#include "client/runtime/device/host_bridge.h"

#include "base/log.h"
#include "base/text.h"
#include "client/runtime/start/start_up.h"
#include "engine/engine.h"
#include "engine/host/host.h"

#include <map>

namespace qv::HostBridge
{

namespace
{

/// Empty for a store that is not known.
std::string_view targetClass()
{
    static const std::map<std::string_view, std::string_view> ofStores{
        {"MI", "com/qv7/quorvale/mi/MainActivity"},
        {"YYB", "com/yyb/qv7/quorvale/MainActivity"},
        {"OPPO", "com/qv7/quorvale/nearme/gamecenter/MainActivity"},
        {"VIVO", "com/qv7/quorvale/vivo/MainActivity"},
        {"HUAWEI", "com/qv7/quorvale/huawei/MainActivity"},
        {"UC", "com/qv7/quorvale/aligames/MainActivity"},
        {"GUOPAN", "com/qv7/quorvale/guopan/MainActivity"},
        {"LENOVO", "com/qv7/quorvale/lenovo/MainActivity"},
        {"360", "com/qv7/quorvale/qihoo/MainActivity"},
        {"PELLWICK", "com/qvg/quorvale_new/MainActivity"}};
    // Asked first, so on iOS the store's name plays no part.
    if (isIos())
        return "GameManager";
    if (CHANNEL_ID().empty())
        return startUp().IS_BELMORA ? "com/qv7/quorvale/MainActivity" : "com/qvg/quorvale_new/MainActivity";
    const auto store = ofStores.find(CHANNEL_ID());
    return store == ofStores.end() ? "" : store->second;
}

Value replyOf(const Value& said)
{
    Value reply = decoded(said);
    Value result = reply["result"];
    // The number may come as text: "1" becomes 1, while a word that is no JSON ends as an empty
    // value.
    if (result.isText())
        result = parseJson(result.textView()).valueOr({});
    reply.set("result", result.isNumber() ? Value(checkint(result)) : Value());
    return reply;
}

bool send(std::string_view method, std::vector<Value> arguments, std::function<void(const Value&)> reply)
{
    const std::string_view target = targetClass();
    // An unknown store becomes a failed result without reaching the host, and so shares the
    // logging and the false below.
    const Result<void> sent = target.empty()
                                  ? Result<void>(fail(concat("no store is called ", CHANNEL_ID())))
                                  : theHost().call(method, std::move(arguments), std::move(reply), target);
    if (!sent) // without the arguments: they may be a name, or a signature
        logError(concat(isIos() ? "share err " : "ERROR: sdk share error ", sent.error()));
    return sent.ok();
}

} // namespace

bool isAndroid() { return theHost().platform() == "android"; }

bool isIos() { return theHost().platform() == "ios"; }

Value decoded(const Value& said)
{
    const Value value = said.isText() ? parseJson(said.textView()).valueOr({}) : said;
    // A list or a bare number becomes an empty map, so that callers can look up keys in whatever
    // was said.
    return value.isMap() ? value : Value::map();
}

bool call(std::string_view method, std::vector<Value> arguments, OnReply onReply)
{
    if (!onReply) // the method's signature has no place for one then
        return send(method, std::move(arguments), {});
    return send(method, std::move(arguments), [onReply](const Value& said) { onReply(replyOf(said)); });
}

bool callAndStand(std::string_view method, std::vector<Value> arguments, OnReply onReply)
{
    // Comes before send(): if the reply arrived during the call, stopping afterwards would leave
    // the game standing for good.
    theEngine().setStopped(true);
    const bool sent = send(method, std::move(arguments), [onReply](const Value& said) {
        theEngine().setStopped(false); // also when nobody waits any more
        onReply(replyOf(said));
    });
    // No reply follows a failed call, so the engine has to be started here.
    if (!sent)
        theEngine().setStopped(false);
    return sent;
}

} // namespace qv::HostBridge
