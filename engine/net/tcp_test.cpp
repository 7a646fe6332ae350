/*
 * Tests the framing by itself, then TcpConnection against TcpServer over a real loopback socket.
 * Line holds both ends on one thread, so neither moves unless its poll() is called, and the
 * helpers poll them in turn. Its loops have no time limit: they end when the state or the number
 * of messages does.
 */
#include "engine/net/frames.h"
#include "engine/net/tcp_connection.h"
#include "engine/net/tcp_server.h"

#include <doctest/doctest.h>
#include <vector>

using namespace qv;

namespace
{

using State = TcpConnection::State;

/// A server that answers "echo X" to X, hangs up at "bye", and one client, on one thread.
struct Line {
    std::vector<std::string> received;
    TcpServer server{[this](TcpServer::Client client, std::string message) {
        received.push_back(message);
        server.send(client, "echo " + message);
        if (message == "bye")
            server.close(client);
    }};
    std::unique_ptr<TcpConnection> client;
    FrameReader reader;

    Line() { REQUIRE(server.listen(0).ok()); }

    State connect(TcpAddress address)
    {
        client = std::make_unique<TcpConnection>(address);
        // The server must be polled in here too, because nothing else runs it while the client
        // connects.
        while (client->poll() == State::Connecting)
            server.poll();
        return client->poll();
    }
    State connect() { return connect({.host = "127.0.0.1", .port = server.port()}); }

    /// What the client gets until it has that many messages or is cut off.
    std::vector<std::string> take(size_t count)
    {
        std::vector<std::string> messages;
        for (bool open = true; open && messages.size() < count;) {
            server.poll();
            open = client->poll() != State::Closed;
            // Fetched even when poll() has just answered Closed, since the last messages may have
            // come together with the end.
            reader.add(client->receive());
            for (auto next = reader.next(); next.ok() && *next; next = reader.next())
                messages.push_back(**next);
        }
        return messages;
    }
};

} // namespace

TEST_CASE("messages are put together, however the stream was cut")
{
    // Four bytes of length go before each message, so the stream has 4 + 7 + 70,004 + 7 = 70,022
    // bytes. Pieces of 3 split a length, and pieces of 65,536 split the long message.
    const std::string stream = frame("") + frame("one") + frame(std::string(70'000, 'x')) + frame("two");
    // The size is given because the text begins with zero bytes, where a plain literal would end.
    CHECK(frame("one") == std::string("\0\0\0\3one", 7));
    for (const size_t piece : {size_t(1), size_t(3), size_t(4), size_t(65'536), stream.size()}) {
        CAPTURE(piece);
        FrameReader reader;
        std::vector<size_t> sizes;
        for (size_t i = 0; i < stream.size(); i += piece) {
            reader.add(std::string_view(stream).substr(i, piece));
            for (auto next = reader.next(); *next; next = reader.next())
                sizes.push_back((**next).size());
        }
        CHECK(sizes == std::vector<size_t>{0, 3, 70'000, 3});
    }

    FrameReader reader;
    // Read as a length, these four bytes would be 4,294,967,295. The reader refuses that, but
    // still gives out the good message before it.
    reader.add(frame("good") + "\xFF\xFF\xFF\xFF");
    CHECK(**reader.next() == "good");
    CHECK_FALSE(reader.next().ok());
}

TEST_CASE("client and server exchange messages and notice when the other one leaves")
{
    Line line;
    REQUIRE(line.connect() == State::Open);
    const std::string large(500'000, 'x');
    // 500,009 bytes in one call: far more than a chunk of 16 KiB, so both ends have to put the
    // large message together from many reads.
    line.client->send(frame("a") + frame(large));
    CHECK(line.take(2) == std::vector<std::string>{"echo a", "echo " + large});

    // Both frames can reach the server in one read. The handler closes the client at "bye", so
    // "too late" is dropped before it gets there.
    line.client->send(frame("bye") + frame("too late"));
    // Asks for more than will come, so that take() runs until the server hangs up.
    CHECK(line.take(9) == std::vector<std::string>{"echo bye"}); // said before it hung up
    CHECK(line.received.back() == "bye");
    line.client->send(frame("lost"));
    // Clients are numbered from 1 in the order they are accepted, so the connections below are 2
    // and 3.
    CHECK_FALSE(line.server.isConnected(1));

    REQUIRE(line.connect() == State::Open);
    line.client->send("\xFF\xFF\xFF\xFF no message");
    CHECK(line.take(1).empty());

    REQUIRE(line.connect() == State::Open);
    line.client->send(frame("a"));
    // The client can be Open before the server has accepted it; the echo proves that the server
    // knows it.
    line.take(1);
    CHECK(line.server.isConnected(3));
    line.client.reset();
    line.server.poll();
    CHECK_FALSE(line.server.isConnected(3));
}

TEST_CASE("a connection that cannot be made is closed")
{
    Line line;
    const uint16_t port = line.server.port();
    const TcpAddress cases[] = {
        {.host = "127.0.0.1", .port = 1},
        {.host = "127.0.0.1", .port = 0},
        {.host = "", .port = port},
        {.host = "127.0.0.1/x", .port = port},
        {.host = "::1", .port = port, .ipv6 = true},            // the server has only IPv4
        {.host = "127.0.0.1", .port = port, .encrypted = true}, // it cannot prove who it is
    };
    for (const TcpAddress& address : cases) {
        CAPTURE(address.host);
        CHECK(line.connect(address) == State::Closed);
    }
    CHECK(line.received.empty());

    REQUIRE(line.connect() == State::Open);
    line.client->send(frame("a"));
    // Waits for the echo, as setDown() can cut just the connections that the server has already
    // accepted.
    line.take(1);
    line.server.setDown(true);
    CHECK(line.take(1).empty());
}
