/*
 * Drives one socket from a timer: a tick polls it, then reconnects, reports a new connection or
 * sends the cached messages, and last raises the pushes that came in.
 */
#include "client/channel/batch_socket.h"

#include "client/channel/codec/socket_ids.h"
#include "client/runtime/events/game_event.h"

namespace qv
{

void BatchSocket::connect(const TcpAddress& address)
{
    socket_.emplace(address);
    timer_ = every(0.2, [this, address] { tick(address); });
}

void BatchSocket::send(int id, const Value& data)
{
    if (isConnected())
        socket_->send({id, data});
}

void BatchSocket::socketClose()
{
    timer_.stop();
    socket_.reset();
}

void BatchSocket::tick(const TcpAddress& address)
{
    // Taken before poll(), which may complete the connect; afterwards the change could not be
    // seen.
    const bool wasConnected = isConnected();
    socket_->poll();
    const std::vector<SocketMessage> pushes = socket_->receive();
    if (socket_->isOver()) {
        socket_.reset();
        // Takes the place of the repeating timer, so no tick meets the empty socket_ during the 5
        // s.
        timer_ = after(5, [this, address] { connect(address); });
    } else if (isConnected() && !wasConnected) {
        // The cache waits for the next tick, behind whatever onConnect_ sends.
        onConnect_();
    } else if (isConnected() && !cache_.empty()) {
        send(SocketSend::batch, packBatch(std::exchange(cache_, {})));
    }
    for (const SocketMessage& push : pushes)
        GameEvent::dispatchEvent(GameEvent::EVENT_SOCKET_DATE,
                                 Value::map({{"modId", push.id}, {"data", push.data}}));
}

} // namespace qv
