/*
 * Binds push ids to handlers on a SocketModel. A handler raises an event that carries the push's
 * data, asks the server for the changed part of the record through RpcCode, or ends the login.
 * Handlers go into two tables, one for data and one for views; for the same push the data
 * callbacks run first, so a view that hears of it finds the data stored.
 */
#include "client/channel/pushes.h"

#include "client/channel/question.h"
#include "client/channel/rpc_account.h"
#include "client/channel/socket_model.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"

#include <utility>

namespace qv
{

using GameEvent::dispatchEvent;

namespace
{

/// A handler that only raises an event, with the push's data as its field.
SocketModel::Handler raises(std::string_view event, const char* field)
{
    return withSession([=](const Value& data) { dispatchEvent(event, Value::map({{field, data}})); });
}

void refreshUserdata(const Value& type)
{
    // A type that does not fit into an int is dropped here; the cast alone would turn it into some
    // other type and ask for that.
    if (std::in_range<int>(checkint(type)))
        RpcCode::onRequestUpdateUserdataHandle(static_cast<int>(checkint(type)));
}

void resync(const Value& data)
{
    // The type may come bare or as the first entry of a list: 3 and [3] both ask for type 3, while
    // 0 and [0] ask for nothing.
    if (const Value& type = data.isList() ? data[0] : data; checkint(type) > 0)
        refreshUserdata(type);
}

void refresh(const Value& type)
{
    constexpr int friends = 4;
    // Type 4 does both: it raises the friends event at once and then asks for the refresh like any
    // other type.
    if (checkint(type) == friends)
        dispatchEvent(GameEvent::EVENT_CHANGE_FRIEND, Value::map({{"data_", friends}}));
    refreshUserdata(type);
}

void refreshTimeReached()
{
    constexpr int newDay = 8;
    const auto refreshed = [] {
        dispatchEvent(GameEvent::EVENT_TO_REFRESH_TIME, Value::map({{"isToTime", true}}));
    };
    // The event is the reply to the request, so listeners are told after the server has answered
    // and not when the push comes.
    RpcCode::onRequestUpdateUserdataHandle(newDay, withSession(refreshed));
}

void kickedOut(const Value& data)
{
    dispatchEvent(GameEvent::EVENT_KICKED_OUT_OF_THE_COUNTRY);
    dispatchEvent(GameEvent::EVENT_COUNTRY_SOCKET_CLOSE_COUNTRY_LAYER, Value::map({{"data_", data}}));
}

} // namespace

void registerCommonPushes(SocketModel& model)
{
    const std::pair<int, SocketModel::Handler> forData[] = {
        {PushId::resync, withSession(resync)},
        {PushId::attacked, withSession([] { globals().IS_BEATTACKED = true; })},
    };
    // The order within the table does not matter, as each entry has its own id.
    const std::pair<int, SocketModel::Handler> forViews[] = {
        {PushId::loginEnded, withSession([] { RpcCode::loginEnded(Http::loginHasEnded); })},
        {PushId::loggedOut, withSession([] { RpcCode::loginEnded("fcec0228"); })},
        {PushId::refresh, withSession(refresh)},
        {PushId::refreshTime, withSession(refreshTimeReached)},
        {PushId::kickedOut, withSession(kickedOut)},
        {PushId::tasks, raises(GameEvent::EVENT_TASK_CHANGE, "data_")},
        {PushId::newSigns, raises(GameEvent::EVENT_UPDATE_NEW_SIGN, "data_")},
        {PushId::landBox, raises(GameEvent::GAME_QV_CREATE_LAND_BOX, "data")},
        {5, raises(SocketModel::SOCKET_ID_5, "data")},
        {6, raises(SocketModel::SOCKET_ID_6, "data")},
        {PushId::worldChat, raises(SocketModel::SOCKET_ID_18, "data")},
        {PushId::guildRequestTime, raises(SocketModel::SOCKET_ID_19, "data")},
        {PushId::guildChat, raises(SocketModel::SOCKET_ID_20, "data")},
        {PushId::guildDonation, raises(SocketModel::SOCKET_ID_22, "data")},
        {PushId::buildings, raises(SocketModel::SOCKET_ID_24, "data")},
    };
    for (const auto& [id, handler] : forData)
        model.registerDataCallback(id, handler);
    for (const auto& [id, handler] : forViews)
        model.registerViewCallback(id, handler);
}

} // namespace qv
