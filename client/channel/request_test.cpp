/*
 * Drives the channel against a test server and checks what each side gets to see. The tests cover
 * the wait for the authentication, the rhythm of sending and handing on, reconnecting with the
 * queues intact, unreadable pushes, heartbeats, and the end of a login. Sent messages are compared
 * as text, and the log collects the chat rows that reached a listener. Most tests begin with
 * accept(), since the channel holds nearly everything back before it.
 */
#include "client/channel/codec/command_codes.h"
#include "client/channel/request.h"

#include "base/codec.h"
#include "client/channel/batch_socket.h"
#include "client/channel/codec/byte_buffer.h"
#include "client/runtime/screen/scene_base.h"
#include "tests/socket_fixture.h"

using namespace qv;

namespace
{

// Sent messages read as id, colon, data and a space, in the order in which they left.
const std::string authentication = R"(1:["first login","7"] )";
const std::string catchUp = concat(ACT_REQUEST_UPDATE_USERDATA_CODE, R"({"type":2})");

/// Its log is the chat's rows that were handed on.
class RequestFixture : public SocketFixture
{
public:
    RequestFixture()
    {
        GameEvent::addEventListener(SocketModel::SOCKET_ID_18, withSession([this](const Event& event) {
                                        log += event["data"].toText();
                                    }));
    }
    // Sends one push per character: "12345" makes five pushes with the data 1 to 5.
    void chat(std::string_view rows)
    {
        for (const char row : rows)
            push(PushId::worldChat, std::string(1, row));
    }
};

} // namespace

TEST_CASE_FIXTURE(RequestFixture, "nothing but the authentication moves until the server accepts it")
{
    CHECK(takeSent() == authentication);
    // None of these three answers counts as an acceptance.
    for (const char* refusal : {"[1]", "0", "[]"})
        push(PushId::authenticated, refusal);
    chat("1");
    run(0.5);
    // Dropped, not queued: it does not turn up after the login is accepted either.
    Request::socketSend(SocketSend::worldChat, "early");
    run(0.5);
    CHECK(takeSent() == "");
    CHECK(takeCommands() == catchUp); // whose answer would tell of an ended login

    accept();
    chat("2");
    // This text is too long to be sent. It is lost alone, and the "hello" behind it still leaves.
    Request::socketSend(SocketSend::worldChat, std::string(70'000, 'x'));
    Request::socketSend(SocketSend::worldChat, "hello");
    run(0.6);
    CHECK(takeSent() == "17:hello ");
    CHECK(log == "2");
}

TEST_CASE_FIXTURE(RequestFixture, "messages leave every 0.2 s, pushes are handed on every 0.1 s")
{
    accept();
    for (int row = 1; row <= 5; ++row)
        Request::socketSend(SocketSend::worldChat, row);
    chat("12");
    // The batch holds another batch with rows 5 and 6, which must keep their place between 4 and
    // 7.
    push(PushId::batch, "[[18,3],[18,4],[200,[[18,5],[18,6]]],[18,7],[18,8],[18,9]]");
    run(0.6);
    // Nine rows have arrived by now; 8 and 9 are still waiting for their turn.
    CHECK(log == "1234567");
    while (socket.poll()) {
    }
    // Three of the five messages, one for each 0.2 s.
    CHECK(takeSent() == "17:1 17:2 17:3 ");
}

TEST_CASE_FIXTURE(RequestFixture, "pushes that wait are not applied over a newer answer")
{
    accept();
    Http::post(100, {}, {.reply = withSession([this] { log += " answer"; })});
    chat("12345");
    // Too short for five pushes at one in 0.1 s: the answer has all of them handed on before its
    // own reply runs.
    run(0.1);
    takeCommands();
    CHECK(log == "12345 answer");
}

TEST_CASE_FIXTURE(RequestFixture, "a connection that ends comes back, and loses nothing on either side")
{
    accept();
    chat("12345");
    // The test body runs once for each of these endings, and the checks below hold for all of
    // them.
    SUBCASE("closed by the server") { socket.close(client); }
    SUBCASE("a frame too short") { socket.send(client, "short"); }
    SUBCASE("a frame too long") { socket.send(client, std::string(1'100'000, 'x')); }
    SUBCASE("another network")
    {
        // Gives the channel time to read the rows. Changing the network destroys the socket at
        // once, along with anything not yet read from it.
        run(0.1);
        Request::swichNetWork();
    }
    SUBCASE("a server that is down for a while")
    {
        run(0.1);
        socket.setDown(true);
        run(10);
        CHECK(takeSent() == "");
        socket.setDown(false);
    }
    run(0.1);
    // Queued while the connection may still be down; it has to follow the new authentication.
    Request::socketSend(SocketSend::worldChat, "hello");
    run(4);
    CHECK(log == "12345");
    CHECK(takeSent() == authentication + "17:hello ");
    // The refresh of the record waits until the server accepts the login again.
    CHECK(takeCommands() == "");
    accept();
    CHECK(takeCommands() == catchUp);
}

TEST_CASE_FIXTURE(RequestFixture, "a push that cannot be read costs only itself")
{
    accept();
    // One payload is not compressed, one unpacks to broken JSON, and one unpacks to nine million
    // characters.
    for (const std::string& payload :
         {std::string("1"), zlibDeflate("[1"), zlibDeflate("1" + std::string(9'000'000, ' '))})
        socket.send(client, ByteBuffer().writeInt(PushId::worldChat).writeStringUShort(payload).getBytes());
    socket.send(client, *encodePush({PushId::worldChat, 2}) + std::string(900'000, 'x')); // takes many reads
    push(4711, "{}");
    chat("3");
    run(2);
    CHECK(log == "23");
    // A reconnect would show up here as an authentication, so the connection has survived all of
    // them.
    CHECK(takeSent() == "");
}

TEST_CASE_FIXTURE(RequestFixture,
                  "the third heartbeat without a byte from the server gives the connection up")
{
    accept();
    run(85);
    // Sent at about 40 and 80 s, as every second beat of 20 s finds the connection idle.
    CHECK(takeSent() == "100:{} 100:{} ");
    // Sets the count of misses back to zero. Two more heartbeats follow by 195 s, and the third
    // miss at about 200 s brings the new authentication.
    push(PushId::heartbeat, "{}");
    run(110);
    CHECK(takeSent() == "100:{} 100:{} ");
    run(10);
    CHECK(takeSent() == authentication);
}

TEST_CASE_FIXTURE(RequestFixture, "a logout is heard although the connection ends with it, and is final")
{
    accept();
    listen({GameEvent::GAME_QV_ACCONT_RELOGIN});
    chat("123");
    SUBCASE("logged in elsewhere") { push(PushId::loginEnded, "{}"); }
    // Row 4 stands behind the logout and must not be heard, nor may the last entry raise a second
    // event.
    SUBCASE("by the operator, within a batch") { push(PushId::together, "[[48,{}],[18,4],[4,{}]]"); }
    chat("5");
    socket.close(client);
    run(1);
    CHECK(log == concat("123", GameEvent::GAME_QV_ACCONT_RELOGIN, " "));
    CHECK(AUTH_KEY().empty());
    CHECK(runningView()->alertView);

    takeSent();
    // After a logout a change of network must not open the channel again.
    Request::swichNetWork();
    run(5);
    CHECK_FALSE(Request::getIsConnected());
    CHECK(takeSent() == "");
}

TEST_CASE_FIXTURE(RequestFixture,
                  "a batching socket sends what has piled up as one message, also after a cut")
{
    accept();
    BatchSocket batching;
    // The callback runs at each connect, so "first" is expected anew in the second round, after
    // the cut.
    batching.setConnect(withSession([&] { batching.send(1, "first"); }));
    batching.connect({.host = "127.0.0.1", .port = socket.port()});
    for (int round = 0; round < 2; ++round) {
        batching.sendData(17, "a");
        batching.sendData(19, "b");
        run(6);
        // The two messages arrive as one, a list of [id, data] pairs in the order in which they
        // were given.
        CHECK(takeSent() == R"(1:first 55:[[17,"a"],[19,"b"]] )");
        chat("1");
        socket.close(client);
        run(0.5);
    }
    CHECK(log == "11");
}
