#pragma once

#include "client/channel/socket_base.h"
#include "client/runtime/events/callback.h"
#include "engine/scene/timer.h"

namespace qv
{

/// A socket client for many small messages: they leave together every 0.2 s, and pushes are raised as
/// EVENT_SOCKET_DATE as they arrive. It has no heartbeat. The game's own channel is Request.
class BatchSocket
{
public:
    /// Connects again 5 s after each failure.
    void connect(const TcpAddress& address);
    /// Runs at every completed connect.
    void setConnect(Callback<> onConnect) { onConnect_ = std::move(onConnect); }
    /// With the next batch.
    void sendData(int id, const Value& data) { cache_.push_back({id, data}); }
    /// At once, if it is connected.
    void send(int id, const Value& data);
    void socketClose();

private:
    bool isConnected() const { return socket_ && socket_->isConnected(); }
    void tick(const TcpAddress& address);

    std::optional<SocketBase> socket_;
    Callback<> onConnect_;
    std::vector<SocketMessage> cache_;
    Timer timer_;
};

} // namespace qv
