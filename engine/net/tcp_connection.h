#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace qv
{

struct TcpAddress {
    std::string host;
    uint16_t port = 0;
    bool encrypted = false; // the server must then prove that it is the host
    bool ipv6 = false;      // else IPv4
};

/// One connection to a server, from its making to its end. It never waits, and does nothing by itself: its
/// owner polls it, counts the time that it may take, and makes a new one when it wants to connect again.
class TcpConnection
{
public:
    enum class State { Connecting, Open, Closed };

    explicit TcpConnection(const TcpAddress& address);
    ~TcpConnection();

    /// Lets it go on. Closed: there was no connection, or it ended; what came before may still be received.
    State poll();
    /// In one piece when the network takes it, else the rest goes out in poll(). Only while it is open.
    void send(std::string_view bytes);
    /// What has arrived since the last call.
    std::string receive();

private:
    struct Transfer;
    std::unique_ptr<Transfer> transfer_;
};

} // namespace qv
