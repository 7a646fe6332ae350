#pragma once

#include "client/channel/codec/socket_message.h"
#include "engine/net/frames.h"
#include "engine/net/tcp_connection.h"

#include <optional>
#include <utility>

namespace qv
{

/// One attempt at a connection to the game server's socket, up to its end: messages out, pushes in. It does
/// nothing by itself; its owner polls it and makes the next one.
class SocketBase
{
public:
    explicit SocketBase(const TcpAddress& address);

    void poll();
    /// From a completed connect until its end is seen.
    bool isConnected() const { return state_ == TcpConnection::State::Open; }
    /// It has ended, and all that came before the end was taken; or its 3 s for connecting are over.
    bool isOver() const;

    /// A message that is too long for a frame is left out.
    void send(const SocketMessage& message);
    /// The pushes that have arrived whole, a few at a time. One that cannot be read is skipped; a frame that
    /// cannot be one ends the connection.
    std::vector<SocketMessage> receive();
    /// Since the last call.
    bool takeSignOfLife() { return std::exchange(heardBytes_, false); }

private:
    std::optional<std::string> nextFrame();

    TcpConnection tcp_;
    TcpConnection::State state_ = TcpConnection::State::Connecting;
    double giveUpAt_;
    FrameReader frames_;
    bool wasOpen_ = false;
    bool isBroken_ = false;
    bool isDrained_ = true;
    bool heardBytes_ = false;
};

} // namespace qv
