#pragma once

#include "base/result.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace qv
{

/// Exchanges messages (see frames.h) with clients that stay connected, on the loopback address, for the
/// stand-in game server. It works only inside poll().
class TcpServer
{
public:
    /// By number; none is given twice.
    using Client = uint64_t;
    using Handler = std::function<void(Client, std::string message)>;

    explicit TcpServer(Handler handler);
    ~TcpServer();

    /// 0 takes any free port.
    Result<void> listen(uint16_t port);
    uint16_t port() const;
    /// Handles what has arrived, answers whether there was anything.
    bool poll();
    /// Does nothing for a client that has left.
    void send(Client client, std::string_view message);
    /// What was sent still arrives.
    void close(Client client);
    bool isConnected(Client client) const;
    /// Refuses new connections and cuts the open ones, until it is switched back.
    void setDown(bool down);

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace qv
