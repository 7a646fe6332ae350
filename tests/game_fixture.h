#pragma once

#include "app/driver/driver.h"
#include "app/game_run.h"
#include "server/stand_in.h"

#include <doctest/doctest.h>

namespace qv
{

/// The whole game with its server, and a sample player in his city.
struct GameFixture {
    explicit GameFixture(std::string player = "grown", Options options = {})
        : run(driven(options)), driver(run)
    {
        run.playAs(player);
        play({"until GameWorldController", "gone LoadingView"});
    }

    /// Orders as in a play script; the test ends at the first that fails.
    void play(std::initializer_list<std::string_view> orders)
    {
        for (const std::string_view order : orders)
            ask(order);
    }
    /// One order, with its answer: `ask("texts")["texts"]`.
    Value ask(std::string_view order)
    {
        Value answer = driver.order(order);
        REQUIRE_MESSAGE(answer["ok"].toBool(), std::string(order), ": ", answer["error"].toText());
        return answer;
    }
    /// How many nodes of this name, path or text can be seen.
    size_t count(std::string_view query) { return ask("find " + std::string(query))["found"].size(); }
    /// The words of the front-most of them.
    std::string textOf(std::string_view query)
    {
        return ask("find " + std::string(query))["found"][0]["text"].toText();
    }
    /// The data of each such command that the server got.
    std::vector<Value> sent(int command)
    {
        const auto& all = run.server()->sent();
        return all.contains(command) ? all.at(command) : std::vector<Value>();
    }

    GameRun run;
    Driver driver;

private:
    static Options driven(Options options)
    {
        options.drive = true;
        return options;
    }
};

} // namespace qv
