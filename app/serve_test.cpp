/*
 * Runs the server as a process of its own and checks it in two ways. One plays the same commands
 * against it and against the built-in server and compares the players' records. The other sends
 * sales over HTTP, kills the server between answers, starts it again on the same file and looks
 * whether the record agrees with what was confirmed. The server's first line of output tells both
 * where to connect.
 */
#include "app/driver/mirror.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/codec/envelope.h"
#include "client/channel/rpc_city.h"
#include "client/player/game_user.h"
#include "client/player/owned.h"
#include "engine/net/http_client.h"
#include "tests/game_fixture.h"
#include "tests/temp_folder.h"

#include <csignal>
#include <filesystem>
#include <set>
#include <sys/wait.h>
#include <unistd.h>

using namespace qv;

namespace
{

/// The program of ./serve, which lies beside this one. It is killed without warning at the end.
class Serve
{
public:
    explicit Serve(const std::string& file)
    {
        const std::string program =
            std::filesystem::read_symlink("/proc/self/exe").parent_path() / "quorvale-serve";
        int output[2];
        REQUIRE(pipe(output) == 0);
        process_ = fork();
        REQUIRE(process_ >= 0);
        if (process_ == 0) {
            dup2(output[1], STDOUT_FILENO);
            execl(program.c_str(), program.c_str(), "0", file.c_str(), nullptr);
            // Reached only if execl fails; _exit leaves out the exit handlers that the child has
            // copied from the test.
            _exit(1);
        }
        // With this end still open here, read() would never report the end of the output, and a
        // server that dies early would hang the test.
        close(output[1]);
        std::string line;
        for (char c = 0; read(output[0], &c, 1) == 1 && c != '\n';)
            line += c;
        close(output[0]);
        address = parseJson(line).valueOr({});
        REQUIRE(address.isMap());
    }
    ~Serve()
    {
        kill(process_, SIGKILL);
        // Reaps the process, so it is gone for certain before another opens the same file.
        waitpid(process_, nullptr, 0);
    }
    Serve(const Serve&) = delete;

    Value address;

private:
    pid_t process_;
};

/// Times, and what a mine has made by then, follow the clock that ./serve takes from the machine.
Value withoutTimes(const Value& value)
{
    Value rest = value;
    // "ime" catches both "time" and "startTime"; such fields are set to an empty Value, at any
    // depth that the recursion reaches.
    for (const auto& [key, field] : value.entries())
        rest.set(key, key.ends_with("ime") || key == "harvestNum" ? Value() : withoutTimes(field));
    return rest;
}

Value afterAnAfternoon(Options options)
{
    GameFixture game("grown", std::move(options));
    const auto settle = [&] { game.play({"wait 0.5"}); };
    settle();
    RpcCode::saveMap({.sellItems = {MapId("10013_0"), MapId("10804_1")}}, {});
    settle();
    RpcCode::onFragnentSynthesis(58012, 1, {});
    settle();
    RpcCode::onBuildUpdateHandle(MapId("10003_1"), {});
    game.play({"wait 0.5", "expect user buildings.10013_0 0", "expect user buildings.10003_1.level 10",
               "expect mirror"});
    return withoutTimes(ownedBy(ownPlayer()));
}

} // namespace

TEST_CASE("the same play gives the same record against ./serve as against the built-in server")
{
    const TempFolder folder;
    const Serve serve(folder / "players.db");
    CHECK(differences(afterAnAfternoon({}), afterAnAfternoon({.server = serve.address})) == "");
}

TEST_CASE("killed at any moment, the server has every command that it confirmed, and none in part")
{
    const TempFolder folder;
    HttpClient http;
    std::optional<Serve> serve;
    CommandRequest login;
    const auto send = [&](int code, const Value& data, std::function<void(const Value&)> onResult) {
        const std::string key = serve->address["key"].toText();
        const CommandRequest request{.uid = login.uid, .authKey = login.authKey, .code = code, .data = data};
        // The callback copies key and onResult, since send returns before the answer arrives. An
        // answer that cannot be decoded reaches onResult as a value without content.
        http.send({.url = serve->address["http"].toText(), .body = encodeRequest(request, key)},
                  [=](const HttpAnswer& answer) {
                      onResult(decodeAnswer(answer.body, key).valueOr({})["result"]);
                  });
    };
    const auto drain = [&] {
        while (http.inFlight() > 0) {
            http.poll(0);
            usleep(1000);
        }
    };
    const auto ask = [&](int code, const Value& data) {
        Value result;
        send(code, data, [&](const Value& got) { result = got; });
        drain();
        return result;
    };
    const Value account =
        *parseJson(R"({"account_name": "anna", "password": "x", "password1": "x", "password2": "x",
                                         "sample": {"player": "grown", "nation": "human"}})");
    // 28 / 9 = 3, so three rounds sell the walls 0 to 26, and a fourth start only checks the
    // record.
    constexpr int walls = 28, wallsInRound = 9, refund = 20;
    std::set<std::string> confirmed;
    int64_t worth = 0; // his wood, and what his walls would bring

    for (int round = 0; round <= walls / wallsInRound; ++round) {
        serve.emplace(folder / "players.db");
        if (round == 0)
            ask(ACT_REGISTER_NEW_CODE, account);
        const Value answer = ask(ACT_LOGIN_CODE, account);
        login = {.uid = answer["uid"].toText(), .authKey = answer["auth_key"].toText()};
        const Value record =
            ask(ACT_GET_USER_INFO_CODE, Value::map({{"userId", Value::list({login.uid})}}))[0];
        int64_t now = record["wood"].toInt();
        for (const auto& [id, row] : record["buildings"]["all"].entries()) {
            CHECK_FALSE(confirmed.contains(id));
            // A sale takes a wall and gives 20 wood, so wood plus 20 for each wall left stays the
            // same; a sale stored by half would shift the sum.
            now += row["cid"] == 10013 ? refund : 0;
        }
        CHECK(now == (round == 0 ? worth = now : worth));
        if (round == walls / wallsInRound)
            break;

        // One, three and five new confirmations in rounds 0, 1 and 2, so the kill falls at
        // different points of the nine sales.
        const size_t enough = confirmed.size() + 1 + 2 * static_cast<size_t>(round);
        for (int i = 0; i < wallsInRound; ++i) {
            const std::string id = concat("10013_", round * wallsInRound + i);
            send(ACT_SAVEMAP_CODE, Value::map({{"sellItems", Value::list({id})}}),
                 [&, id](const Value& result) {
                     if (result.has("sellItemsResult"))
                         confirmed.insert(id);
                 });
        }
        while (confirmed.size() < enough && http.inFlight() > 0)
            http.poll(0);
        serve.reset(); // with the others under way
        // Answers sent before the kill may still come in and count as confirmed, which the next
        // round then checks too.
        drain();
        CHECK(confirmed.size() >= enough);
    }
}
