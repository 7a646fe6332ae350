#pragma once

#include "client/channel/request.h"
#include "client/channel/socket_model.h"
#include "tests/player_fixture.h"

namespace qv
{

/// The sample player, for tests of a feature's models. The test speaks for the server.
class FeatureFixture : public PlayerFixture
{
public:
    /// The commands that wait for an answer, as their numbers and data.
    std::string sent()
    {
        deliver();
        std::string commands;
        for (const HttpExchange& exchange : waiting) {
            const CommandRequest command = *decodeRequest(exchange.body(), key);
            commands += concat(command.code, command.data);
        }
        return commands;
    }

    /// To the oldest of them.
    void reply(std::string_view result)
    {
        deliver();
        REQUIRE_FALSE(waiting.empty());
        answer(Value::map({{"result", json(result)}}));
    }

    static void push(int id, std::string_view data)
    {
        Request::setAuthenticated();
        GameEvent::dispatchEvent(GameEvent::EVENT_SOCKET_DATE,
                                 Value::map({{"modId", id}, {"data", json(data)}}));
    }
};

} // namespace qv
