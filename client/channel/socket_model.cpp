/*
 * Leads each push from the socket to the handlers registered for its id. Pushes arrive as
 * EVENT_SOCKET_DATE; dataDispatch() checks the login and unpacks batches, and callHandlers()
 * changes the record before it calls the data handler and then the view handler. createSocket()
 * opens the connection and sends the credentials, whose answer comes back as a push and opens the
 * way for the others.
 */
#include "client/channel/socket_model.h"

#include "base/text.h"
#include "client/channel/codec/socket_message.h"
#include "client/channel/pushes.h"
#include "client/channel/question.h"
#include "client/channel/request.h"
#include "client/channel/rpc_account.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "engine/guard.h"

#include <utility>

namespace qv
{

namespace
{

/// The fields of his record; nothing for a push that tells of something else.
Value changedBy(int64_t id, const Value& data)
{
    switch (id) {
    case PushId::soldiers:
        return Value::map({{"soldiers", data}});
    case PushId::deltas:
        return data;
    case PushId::baseValues:
        return data["baseData"];
    case PushId::buildings:
    case PushId::tasks:
        // An empty map still counts as a change and reaches recordPushed(), unlike the empty value
        // of the default case.
        return Value::map(); // which no delta has
    default:
        return {};
    }
}

} // namespace

SocketModel& socketModel() { return session().get<SocketModel>(); }

SocketModel::SocketModel()
{
    const auto heard = [this](const Event& event) { dataDispatch(checkint(event["modId"]), event["data"]); };
    GameEvent::addCustomEventListener(GameEvent::EVENT_SOCKET_DATE, {this, heard});
    registerDataCallback(PushId::authenticated, {this, &SocketModel::authenticationAnswered});
    registerCommonPushes(*this);
    registerRecordPushes(*this);
}

void SocketModel::createSocket()
{
    const std::string host(gameServer["url"].textView());
    const int64_t port = checkint(gameServer["port"]);
    // A port such as 70000 does not fit into 16 bits. This return comes before socketClose(), so a
    // connection that is already open stays.
    if (host.empty() || port == 0 || !std::in_range<uint16_t>(port))
        return;
    // Key and uid are read when this runs, not when the connection is asked for.
    const auto authenticate = [] {
        Request::socketSend(SocketSend::authenticate, Value::list({AUTH_KEY(), UID()}));
    };
    Request::socketClose();
    Request::socketConnect(host, static_cast<uint16_t>(port), {this, authenticate});
}

void SocketModel::registerDataCallback(int id, Handler handler)
{
    // An empty handler is ignored, so a registered one can be replaced but not removed this way.
    if (handler)
        handlers_[id].data = std::move(handler);
}

void SocketModel::registerViewCallback(int id, Handler handler)
{
    if (handler)
        handlers_[id].view = std::move(handler);
}

void SocketModel::dataDispatch(int64_t id, const Value& data)
{
    // Until the login is accepted only its own answer passes. Other pushes are dropped, not kept
    // for later.
    if (!Request::isAuthenticated() && id != PushId::authenticated)
        return;
    if (id != PushId::batch && id != PushId::together) {
        callHandlers(id, data);
        return;
    }
    for (const SocketMessage& push : unpackBatch(data))
        callHandlers(push.id, push.data);
}

void SocketModel::callHandlers(int64_t id, const Value& data)
{
    const auto found = handlers_.find(id);
    // This return comes before recordPushed(), so a push whose id has no entry in the table does
    // not change the record either.
    if (found == handlers_.end() || AUTH_KEY().empty()) // a batch may end the login half way
        return;
    const Handlers& handlers = found->second;
    if (const Value changed = changedBy(id, data); !changed.isNone())
        Http::recordPushed(changed);
    guard(concat("push ", id), [&] {
        GameEvent::raiseAfter([&] { handlers.data(data); });
        handlers.view(data);
    });
}

void SocketModel::authenticationAnswered(const Value& data)
{
    // The first acceptance needs no catching up. A later one does, as does one that follows a
    // refusal. Of several refusals in a row only the first asks, which keeps a refused login from
    // asking at every reconnect.
    const bool isAccepted = data[0] == Value(0);
    // Pushes were missed while the connection was down. And of a login that has ended meanwhile only the
    // answer to a command tells.
    if (isAccepted ? Request::isAuthenticated() || wasRefused_ : !wasRefused_)
        RpcCode::catchUpUserdata();
    wasRefused_ = !isAccepted;
    if (isAccepted) {
        // Comes after the check above, which needs the old state, and before the event, so that
        // its listeners find the channel authenticated.
        Request::setAuthenticated();
        GameEvent::dispatchEvent(SOCKET_ID_1);
    }
}

} // namespace qv
