/*
 * Helpers for talking to the phone: callMaker() picks the arguments by platform and sends nothing
 * in a store build, withEncoded() prepares one field of a reply for a URL, and currentRole() falls
 * back to a default Role without a player.
 */
#include "client/platform/store.h"

#include "base/codec.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"

namespace qv::JniUtil
{

bool callMaker(std::string_view method, std::vector<Value> android, const Value& ios,
               HostBridge::OnReply onReply)
{
    if (isStoreBuild())
        return false;
    if (HostBridge::isIos())
        return HostBridge::call(method, {ios}, std::move(onReply));
    return HostBridge::isAndroid() && HostBridge::call(method, std::move(android), std::move(onReply));
}

Value withEncoded(Value reply, std::string_view field)
{
    // A reply without the field comes back unchanged; with it, "+/=" becomes "%2B%2F%3D".
    if (reply.has(field))
        reply.set(field, urlEncode(reply[field].toText()));
    return reply;
}

Role currentRole()
{
    const auto player = playerOf(UID());
    return player ? Role{player->getUid(), player->getName(), player->getLevel()} : Role{};
}

} // namespace qv::JniUtil
