/*
 * Lets HttpClient and HttpServer talk over the loopback address on a single thread. Pair polls
 * both in turn until they come to rest, with a clock that moves only when a test changes it, so
 * time-outs take no real time. The path of a request selects what the server does with it: answer,
 * hold, cut short or drop.
 */
#include "engine/net/http_client.h"
#include "engine/net/http_server.h"

#include <doctest/doctest.h>
#include <optional>
#include <vector>

using namespace qv;

namespace
{

/// Client and server on one thread, as in a driven run.
struct Pair {
    double now = 1000;
    std::vector<std::string> received;
    // Keeping an exchange leaves its request waiting; dropping it would close the connection.
    std::vector<HttpExchange> held;
    HttpServer server{[this](HttpExchange exchange) { handle(std::move(exchange)); }};
    HttpClient client;

    // Port 0 lets the system choose a free one, which url() then asks for.
    Pair() { REQUIRE(server.listen(0).ok()); }

    std::string url(const std::string& path) const
    {
        return "http://127.0.0.1:" + std::to_string(server.port()) + path;
    }

    void handle(HttpExchange exchange)
    {
        received.push_back(exchange.path() + "|" + exchange.query() + "|" + exchange.body());
        // For "/lose" no branch applies: the exchange dies unanswered on return, and its
        // connection closes.
        if (exchange.path() == "/hold")
            held.push_back(std::move(exchange));
        else if (exchange.path() == "/cut")
            exchange.answerCut("a long body", 5);
        else if (exchange.path() != "/lose")
            exchange.answer(exchange.path() == "/bad" ? 500 : 200, "answer to " + exchange.body());
    }

    /// Until all is answered but what the server holds back.
    void settle()
    {
        // The limit turns an endless exchange into a failure instead of a hang.
        for (int i = 0; i < 100'000; ++i) {
            client.poll(now);
            // At rest, the server found nothing to do and holds every request that the client
            // still has open. One request to "/hold" gives 1 on both sides.
            if (!server.poll() && client.inFlight() == server.waiting())
                return;
        }
        FAIL("client and server do not come to rest");
    }

    HttpAnswer ask(HttpRequest request)
    {
        std::optional<HttpAnswer> answer;
        client.send(std::move(request), [&](const HttpAnswer& got) { answer = got; });
        settle();
        REQUIRE(answer.has_value());
        return *answer;
    }
};

} // namespace

TEST_CASE("requests and answers arrive whole")
{
    Pair pair;
    CHECK(pair.ask({.url = pair.url("/a?x=1&y=2"), .body = "hello"}).body == "answer to hello");
    CHECK(pair.received.back() == "/a|x=1&y=2|hello");
    const HttpAnswer page = pair.ask({.url = pair.url("/b"), .post = false});
    CHECK(page.status == 200);
    CHECK(page.body == "answer to ");

    // Far more than the server reads at once, so the body arrives over many reads, yet below the
    // size limits of both sides.
    const std::string large(5'000'000, 'x');
    CHECK(pair.ask({.url = pair.url("/large"), .body = large}).body == "answer to " + large);

    const HttpAnswer refused = pair.ask({.url = pair.url("/bad"), .body = "x"});
    CHECK(refused.status == 500);
    CHECK(refused.body == "answer to x");
}

TEST_CASE("whatever is no whole answer counts as no connection")
{
    Pair pair;
    CHECK_FALSE(pair.ask({.url = pair.url("/cut"), .post = false}).connected());
    // "answer to 12345" has 15 bytes, 5 more than allowed.
    CHECK_FALSE(pair.ask({.url = pair.url("/a"), .body = "12345", .largestBody = 10}).connected());
    CHECK_FALSE(pair.ask({.url = "file:///etc/hostname", .post = false}).connected());
    CHECK_FALSE(pair.ask({.url = "no address"}).connected());

    // This also cuts connections kept from earlier requests; once the server is back, a new one
    // must work.
    pair.server.setDown(true);
    CHECK_FALSE(pair.ask({.url = pair.url("/a")}).connected());
    pair.server.setDown(false);
    CHECK(pair.ask({.url = pair.url("/a")}).good());
}

TEST_CASE("a command is never sent twice, also when a kept connection closes without an answer")
{
    Pair pair;
    CHECK(pair.ask({.url = pair.url("/a"), .body = "first"}).good());
    // The first request leaves a connection that can be used again. The server drops this one
    // after having received it, so a repetition would show as a third entry.
    CHECK_FALSE(pair.ask({.url = pair.url("/lose"), .body = "buy"}).connected());
    CHECK(pair.received.size() == 2);
}

TEST_CASE("time-outs follow the game's clock")
{
    Pair pair;
    std::vector<int> statuses;
    const auto keep = [&](const HttpAnswer& answer) { statuses.push_back(answer.status); };
    // The first request reaches its limit for the whole time, the second the default limit of 35 s
    // without a byte, and the third neither.
    pair.client.send({.url = pair.url("/hold"), .seconds = 35, .stalledSeconds = 60}, keep);
    pair.client.send({.url = pair.url("/hold"), .seconds = 60}, keep); // no byte for 35 s
    pair.client.send({.url = pair.url("/hold"), .seconds = 60, .stalledSeconds = 60}, keep);
    // The time counts from the first poll, so this has to come before the clock moves on.
    pair.settle();
    pair.now += 34;
    pair.settle();
    CHECK(pair.server.waiting() == 3);
    // The clock now stands at exactly 35 s, and reaching a limit already ends a request.
    pair.now += 1;
    pair.settle();
    CHECK(statuses == std::vector<int>{0, 0});
    CHECK(pair.server.waiting() == 1); // it notices that the client gave up

    // The first two exchanges have lost their connections, so their answers go nowhere and only
    // the third client callback runs.
    for (HttpExchange& exchange : pair.held)
        exchange.answer(200, "late");
    pair.settle();
    CHECK(statuses == std::vector<int>{0, 0, 200});
}

TEST_CASE("a callback may send, cancel, throw and destroy its asker")
{
    Pair pair;
    struct Screen {
        std::vector<std::string> log;
    };
    auto screen = std::make_unique<Screen>();
    std::vector<std::string> log;
    uint64_t second = 0;
    // The callback destroys the screen that the second callback would use, so cancelling must
    // really prevent that one. Reading `text` afterwards shows that the running callback still
    // owns its captures.
    pair.client.send({.url = pair.url("/1")}, [&, text = std::string("captured")](const HttpAnswer&) {
        screen.reset();
        pair.client.cancel(second);
        pair.client.send({.url = pair.url("/3")}, [&](const HttpAnswer&) { log.push_back("third"); });
        log.push_back(text);
        throw 1;
    });
    second =
        pair.client.send({.url = pair.url("/2")}, [&](const HttpAnswer&) { screen->log.push_back("2"); });
    // The error passes through poll() and settle(). The next settle() must still deliver the
    // request that was sent before the throw.
    CHECK_THROWS(pair.settle());
    pair.settle();
    CHECK(log == std::vector<std::string>{"captured", "third"});
}

TEST_CASE("addresses are judged by what they really lead to")
{
    // In the last two, 127 only looks like this machine: before the @ stands a user name, and
    // 127.example.com is a name, not a number.
    const std::tuple<const char*, bool, bool> cases[] = {
        {"https://example.com/a", true, false},
        {"http://127.0.0.1:8080/", false, true},
        {"http://localhost/", false, true},
        {"http://[::1]:1/", false, true},
        {"http://127.0.0.1@example.com/", false, false},
        {"http://127.example.com/", false, false},
    };
    for (const auto& [url, encrypted, loopback] : cases) {
        CAPTURE(url);
        const auto address = readWebAddress(url);
        REQUIRE(address.has_value());
        CHECK(address->encrypted == encrypted);
        CHECK(address->loopback == loopback);
    }
    for (const char* url : {"", "example.com", "ftp://example.com/", "file:///etc/passwd", "https://"}) {
        CAPTURE(url);
        CHECK_FALSE(readWebAddress(url).has_value());
    }
}
