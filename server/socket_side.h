#pragma once

#include "client/channel/codec/socket_message.h"
#include "engine/net/tcp_server.h"

#include <map>
#include <string>

namespace qv::server
{

class Game;

/// The socket channel: authentication, heartbeat, and the pushes that the game has for each login.
class SocketSide
{
public:
    explicit SocketSide(Game& game);

    Result<void> listen(uint16_t port) { return tcp_.listen(port); }
    uint16_t port() const { return tcp_.port(); }
    /// Answers whether there was anything to read or to send.
    bool poll();

    /// These two hit the connections that are open; a new one is served again.
    void closeAll();
    void muteAll(bool mute);
    void setDown(bool down) { tcp_.setDown(down); }

private:
    struct Peer {
        std::string uid, key; // empty until it has authenticated
        bool muted = false;
    };

    void receive(TcpServer::Client client, const SocketMessage& message);
    void authenticate(TcpServer::Client client, const std::string& key, const std::string& uid);
    bool sendPushes(TcpServer::Client client, const Peer& peer);
    void send(TcpServer::Client client, const SocketMessage& message);

    Game& game_;
    TcpServer tcp_;
    std::map<TcpServer::Client, Peer> peers_;
};

} // namespace qv::server
