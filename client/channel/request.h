#pragma once

#include "base/value.h"
#include "client/channel/codec/socket_ids.h"
#include "client/runtime/events/callback.h"

#include <cstdint>
#include <string>

/// The persistent channel. It keeps itself alive with a heartbeat, connects again for as long as it takes,
/// and hands on one push in each 0.1 s as EVENT_SOCKET_DATE {modId, data}. SocketModel opens it and listens.
namespace qv::Request
{

/// `onConnect` runs at every completed connect. Does nothing while the channel is open.
void socketConnect(const std::string& host, uint16_t port, Callback<> onConnect);
/// Queues a message; one leaves in each 0.2 s. Before the authentication all others are dropped.
///     Request::socketSend(SocketSend::worldChat, text);
void socketSend(int id, const Value& data);

/// Whether the server has accepted this login. It stays so while the channel connects again.
bool isAuthenticated();
void setAuthenticated();
bool getIsConnected();

/// Hands on all pushes that wait. An answer begins with that: they are older than it, and would undo it
/// later.
void handOnWaiting();

/// Connects anew at once: the device's network has changed.
void swichNetWork();
/// Nothing is sent or handed on any more.
void socketClose();
/// Closes the channel, ends the login (AUTH_KEY) and raises GAME_QV_ACCONT_RELOGIN.
void closeRequestAndHeart();

} // namespace qv::Request
