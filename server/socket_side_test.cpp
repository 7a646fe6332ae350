/*
 * Tests the socket side over real local connections, with client and server in one thread. Nothing
 * moves unless the test polls, so Wire drives the server while it connects and listens, and heard
 * turns all that has arrived into one line of text to compare.
 */
#include "server/socket_side.h"

#include "client/channel/codec/socket_ids.h"
#include "engine/net/frames.h"
#include "engine/net/tcp_connection.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;

namespace
{

/// One connection, which reads as a client does.
struct Wire {
    explicit Wire(SocketSide& serving) : side(serving), tcp({"127.0.0.1", serving.port()})
    {
        // The server has to be polled too, as no other thread would accept the connection.
        while (tcp.poll() == TcpConnection::State::Connecting)
            side.poll();
    }

    void say(int id, const Value& data) { tcp.send(frame(*encodeClientMessage({id, data}))); }
    /// "1:[0] 100:{}"
    std::string heard()
    {
        // Stops only after three idle polls in a row, since bytes on their way may not be there at
        // the first.
        for (int quiet = 0; quiet < 3; ++quiet)
            while (side.poll())
                quiet = 0;
        tcp.poll();
        reader.add(tcp.receive());
        std::string all;
        while (const std::optional<std::string> bytes = *reader.next()) {
            const SocketMessage push = *decodePush(*bytes);
            all += concat(all.empty() ? "" : " ", push.id, ":", writeJson(push.data));
        }
        return all;
    }
    bool isClosed()
    {
        // Lets the server handle what was sent and close; without this the state could still be
        // the old one.
        heard();
        return tcp.poll() == TcpConnection::State::Closed;
    }

    SocketSide& side;
    TcpConnection tcp;
    FrameReader reader;
};

struct Served : ServerFixture {
    // Port 0 lets the system choose a free one, which Wire then asks for.
    Served() : ServerFixture("new") { REQUIRE(side.listen(0).ok()); }

    std::string authenticate(Wire& wire)
    {
        wire.say(SocketSend::authenticate, Value::list({key, uid}));
        return wire.heard();
    }
    void push(int id)
    {
        game.run(uid, [&](Call& call) { call.push(call.me(), id, 7); });
    }

    SocketSide side{game};
};

} // namespace

TEST_CASE_FIXTURE(Served, "the socket serves only the login that is in force")
{
    Wire wire(side);
    // Pushed before anyone has authenticated: it must wait, and arrives as 14:7 after the right
    // key.
    push(14);
    wire.say(SocketSend::heartbeat, Value::map());
    CHECK(wire.heard() == "");
    wire.say(SocketSend::authenticate, Value::list({"guessed", uid}));
    CHECK(wire.heard() == "1:[1] 4:{}");
    CHECK(authenticate(wire) == "1:[0] 14:7");

    wire.say(PushId::batch, packBatch({{SocketSend::heartbeat, Value::map()}}));
    CHECK(wire.heard() == "100:{}");
    push(14);
    push(10);
    CHECK(wire.heard() == "55:[[14,7],[10,7]]");

    // A new login puts the old key out of force, so the old connection hears of its end and not of
    // the push.
    game.logIn(uid);
    push(14); // for the other device
    CHECK(wire.heard() == "4:{}");
    CHECK(wire.isClosed());
}

TEST_CASE_FIXTURE(Served, "pushes wait for the next connection while one is silent or cut")
{
    Wire silent(side);
    authenticate(silent);
    side.muteAll(true);
    push(14);
    silent.say(SocketSend::heartbeat, Value::map());
    CHECK(silent.heard() == "");

    Wire next(side);
    // The same key on a second connection closes the muted one and brings the push that it never
    // took.
    CHECK(authenticate(next) == "1:[0] 14:7");
    CHECK(silent.isClosed());
    side.closeAll();
    push(10);
    CHECK(next.isClosed());

    // Every broken input gets a connection of its own, because each must lead to a close. The
    // explicit length keeps the zero bytes in the string.
    for (const std::string& broken :
         {frame("x"), frame(std::string("\0\0\0\x64\0\1{", 7)), std::string(8, '\xff')}) {
        Wire wire(side);
        wire.tcp.send(broken);
        CHECK(wire.isClosed());
    }
    // The push made after closeAll has waited through the broken connections.
    Wire last(side);
    CHECK(authenticate(last) == "1:[0] 10:7");
}
