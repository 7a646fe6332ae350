#pragma once

#include "client/channel/codec/socket_message.h"
#include "client/channel/request.h"
#include "client/channel/socket_model.h"
#include "engine/net/tcp_server.h"
#include "tests/channel_fixture.h"

namespace qv
{

/// A logged-in client with its socket open, but not yet accepted. The test speaks for the server.
class SocketFixture : public ChannelFixture
{
public:
    SocketFixture()
    {
        REQUIRE(socket.listen(0).ok());
        socketModel().gameServer = Value::map({{"url", "127.0.0.1"}, {"port", socket.port()}});
        socketModel().createSocket();
        run(0.5);
    }

    /// Both ends go on.
    void run(double seconds)
    {
        constexpr double step = 1.0 / 30;
        for (double left = seconds; left > step / 2; left -= step) {
            while (socket.poll()) {
            }
            wait(step);
        }
    }
    void push(int id, std::string_view json) { socket.send(client, *encodePush({id, *parseJson(json)})); }
    void accept()
    {
        push(PushId::authenticated, "[0]");
        run(0.2);
        takeSent();
    }
    /// What the client has said on the socket since it was last asked.
    std::string takeSent() { return std::exchange(sent_, {}); }
    /// The commands that it has posted since, each of which is answered with nothing.
    std::string takeCommands()
    {
        std::string commands;
        for (deliver(); !waiting.empty(); answer(Value::map({{"result", Value::map()}}))) {
            const CommandRequest command = *decodeRequest(waiting.front().body(), key);
            commands += concat(command.code, command.data);
        }
        return commands;
    }
    /// Writes these events into the log.
    void listen(std::initializer_list<std::string_view> names)
    {
        const auto heard = [this](const Event& event) { log += concat(event.name, event.fields, " "); };
        for (const std::string_view name : names)
            GameEvent::addEventListener(name, withSession(heard));
    }

    TcpServer::Client client = 0; // who spoke last
    TcpServer socket{[this](TcpServer::Client from, const std::string& bytes) {
        client = from;
        const SocketMessage message = *decodeClientMessage(bytes);
        sent_ += concat(message.id, ":", message.data, " ");
    }};

private:
    std::string sent_;
};

} // namespace qv
