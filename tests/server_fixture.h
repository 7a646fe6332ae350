#pragma once

#include "client/channel/codec/command_codes.h"
#include "server/game.h"
#include "server/players/make_player.h"

#include <doctest/doctest.h>

namespace qv::server
{

/// The stand-in's rules without network or client, and a sample player who has logged in.
struct ServerFixture {
    Clock clock{1'700'000'000};
    Game game;
    std::string uid = "100001", key;
    Value answer; // the whole last one, with its deltas

    explicit ServerFixture(std::string_view player = "grown", std::string_view nation = "human",
                           Handlers handlers = allHandlers())
        : game(clock, "", std::move(handlers))
    {
        const Profile profile = sampleProfile(player, nation).value();
        game.run("", [&](Call& call) { call.addPlayer(makePlayer(uid, profile, call.now())); });
        key = game.logIn(uid);
        ask(ACT_GET_USER_INFO_CODE, R"({"userId": ["100001"], "type": 0})");
    }

    /// The result of a command whose data is given as JSON.
    Value ask(int command, std::string_view json = "{}")
    {
        const Result<Value> data = parseJson(json);
        REQUIRE_MESSAGE(data.ok(), std::string(json));
        answer = game.answer(game.carryOut({.uid = uid, .authKey = key, .code = command, .data = *data}));
        return answer["result"];
    }
    /// The code with which it is refused; empty when it is not. A refusal must leave the record as it was.
    std::string refusalOf(int command, std::string_view json = "{}")
    {
        with([](Player&) {}); // what is due by now is no part of it
        const Value before = record();
        const std::string code = ask(command, json)["errorCode"].toText();
        CHECK((code.empty() || record() == before));
        return code;
    }

    Value record() { return game.world().record(uid); }
    /// By a path: `me("buildings.10009_0.level")`.
    Value me(std::string_view path)
    {
        Value found = record();
        for (const std::string& name : split(path, '.'))
            found = Value(found[name]);
        return found;
    }
    int64_t number(std::string_view path) { return me(path).toInt(); }
    void set(std::string_view path, const Value& value)
    {
        with([&](Player& player) { player.setIn(split(path, '.'), value); });
    }
    /// With the server's tables at hand.
    void with(const std::function<void(Player&)>& work)
    {
        REQUIRE(game.run(uid, [&](Call& call) { work(call.me()); }) == "");
    }

    /// Lets the time pass, and answers what the socket would send then.
    std::vector<Outgoing> wait(double seconds)
    {
        clock.advance(seconds);
        game.catchUp();
        return game.takePushes(uid);
    }
};

} // namespace qv::server
