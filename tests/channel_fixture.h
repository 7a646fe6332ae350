#pragma once

#include "base/text.h"
#include "client/channel/codec/envelope.h"
#include "engine/net/http_client.h"
#include "engine/net/http_server.h"
#include "tests/process_fixture.h"

namespace qv
{

/// A client in the login scene, and a server that answers when and what the test says.
class ChannelFixture : public ProcessFixture
{
public:
    ChannelFixture()
    {
        REQUIRE(server.listen(0).ok());
        startUp().PRODUCT_MODE = false;
        startUp().SERVER_URL = concat("http://127.0.0.1:", server.port(), "/");
        startUp().channelKey = key;
        process.start();
        wait(0.1);
        globals().AUTH_KEY = "first login";
        globals().UID = "7";
    }

    /// Until all that was sent has arrived.
    void deliver()
    {
        while (theHttpClient().inFlight() > waiting.size()) {
            server.poll();
            theEngine().step(0);
        }
    }
    void answer(const Value& value)
    {
        waiting.front().answer(200, encodeAnswer(value, key));
        waiting.erase(waiting.begin());
        deliver();
    }

    static constexpr const char* key = "a key of tests";
    std::string log; // for what a test wants to see in its order
    std::vector<HttpExchange> waiting;
    HttpServer server{[this](HttpExchange exchange) { waiting.push_back(std::move(exchange)); }};
};

} // namespace qv
