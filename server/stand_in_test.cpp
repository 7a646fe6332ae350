#include "server/stand_in.h"

#include "base/log.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/codec/envelope.h"
#include "engine/net/http_client.h"
#include "engine/store/asset_updater.h"
#include "engine/store/files.h"
#include "tests/temp_folder.h"

#include <doctest/doctest.h>
#include <optional>

using namespace qv;

namespace
{

/// A client of a server that starts anew whenever the test asks for it.
struct Bench {
    TempFolder folder;
    Clock clock{1'700'000'000};
    HttpClient http;
    std::unique_ptr<StandInServer> server;
    std::string uid;
    std::string authKey;

    Bench() { restart(); }

    void restart()
    {
        server.reset();
        server = std::make_unique<StandInServer>(clock, folder / "players.db");
        REQUIRE(server->listen(0).ok());
    }

    void settle()
    {
        for (bool busy = true; busy;) {
            http.poll(clock.now());
            busy = server->poll() || http.inFlight() > server->heldBack();
        }
    }

    void order(const char* json) { CHECK(server->order(*parseJson(json))["ok"] == Value(true)); }

    HttpAnswer fetch(const std::string& url)
    {
        std::optional<HttpAnswer> got;
        http.send({.url = url}, [&](const HttpAnswer& answer) { got = answer; });
        settle();
        REQUIRE(got.has_value());
        return *got;
    }

    void post(int code, const Value& data, std::function<void(const Value&)> onAnswer)
    {
        const Value address = server->address();
        const CommandRequest request{
            .uid = uid, .authKey = authKey, .code = code, .data = data, .language = "en", .version = "1.0.0"};
        http.send({.url = address["http"].toText(), .body = encodeRequest(request, address["key"].toText())},
                  [key = address["key"].toText(), onAnswer](const HttpAnswer& answer) {
                      onAnswer(answer.good() ? decodeAnswer(answer.body, key).valueOr("no JSON")
                                             : Value("lost"));
                  });
    }

    /// The whole answer.
    Value ask(int code, const Value& data)
    {
        Value answer;
        post(code, data, [&](const Value& got) { answer = got; });
        settle();
        return answer;
    }

    /// What the player sees: the result's error code, or "".
    std::string enroll(const std::string& name, const std::string& password)
    {
        return ask(ACT_REGISTER_NEW_CODE, Value::map({{"account_name", name},
                                                      {"password1", password},
                                                      {"password2", password}}))["result"]["errorCode"]
            .toText();
    }
    Value logIn(const std::string& name, const std::string& password)
    {
        const Value result =
            ask(ACT_LOGIN_CODE, Value::map({{"account_name", name}, {"password", password}}))["result"];
        uid = result["uid"].toText();
        authKey = result["auth_key"].toText();
        return result;
    }
};

} // namespace

TEST_CASE("an account is made once, kept between starts, and opens only with its password")
{
    Bench bench;
    CHECK(bench.enroll("anna", "sesame") == "");
    CHECK(bench.enroll("anna", "other") == "fcec0003");
    CHECK(bench.enroll("霜叶城主", "sesame") == "");
    for (const char* name : {"", " anna", "a\nb", "abcdefghijklmnopqrstu"})
        CHECK(bench.enroll(name, "sesame") == "fcec0004");
    CHECK(bench.enroll("empty_password", "") == "");

    bench.restart();
    CHECK(bench.logIn("anna", "wrong")["errorCode"] == Value("fcec0001"));
    CHECK(bench.logIn("nobody", "sesame")["errorCode"] == Value("fcec0002"));
    const Value login = bench.logIn("anna", "sesame");
    CHECK(login["result"] == Value(1));
    CHECK(login["have_role"] == Value(0));
    CHECK(bench.logIn("empty_password", "")["result"] == Value(1));

    const std::string kept = readFile(bench.folder / "players.db").valueOr("") +
                             readFile(bench.folder / "players.db-wal").valueOr("");
    CHECK(kept.find("anna") != std::string::npos);
    CHECK(kept.find("sesame") == std::string::npos);
}

TEST_CASE("a new account chooses its nation until it has seen its city")
{
    Bench bench;
    bench.enroll("anna", "sesame");
    const auto choose = [&](int nation) {
        return bench.ask(ACT_REGISTER_CODE, Value::map({{"uid", bench.uid}, {"nation", nation}}))["result"];
    };
    bench.logIn("anna", "sesame");
    CHECK(choose(3).has("errorCode"));
    bench.authKey = "guessed";
    CHECK(choose(0)["errorCode"] == "fcec0076");

    CHECK(bench.logIn("anna", "sesame")["have_role"] == Value(0));
    const auto nationSeen = [&] {
        const Value wanted = Value::map({{"userId", Value::list({bench.uid})}, {"type", 0}});
        return bench.ask(ACT_GET_USER_INFO_CODE, wanted)["result"][0]["nation_id"];
    };
    for (const int nation : {1, 2, 2}) // the answer to the first was lost
        CHECK(choose(nation)["result"] == Value(1));
    CHECK(bench.logIn("anna", "sesame")["have_role"] == Value(1));
    CHECK(nationSeen() == Value(2));
    const Value letters = bench.ask(ACT_GET_MAIL_INFO_CODE, Value::map({{"type", 4}}))["result"]["mail"];
    REQUIRE(letters.size() == 1);
    CHECK(letters[0]["arawds"]["credits"] == 20); // his welcome
    CHECK(choose(1)["result"] == Value(1));
    CHECK(nationSeen() == Value(2));
}

TEST_CASE("guessing a password soon has to pause")
{
    Bench bench;
    bench.enroll("anna", "sesame");
    for (int i = 0; i < 5; ++i)
        CHECK(bench.logIn("anna", "wrong")["errorCode"] == Value("fcec0001"));
    CHECK(bench.logIn("anna", "sesame")["errorCode"] == Value("fcec0005"));
    bench.order(R"({"clock": 60})");
    CHECK(bench.logIn("anna", "sesame")["result"] == Value(1));
}

TEST_CASE("commands need the login that is in force")
{
    Bench bench;
    bench.enroll("anna", "sesame");
    const Value report = Value::map({{"msg", "an error"}});
    CHECK(bench.ask(ACT_ERROR_COLLECT_CODE, report)["result"]["errorCode"] == Value("fcec0076"));

    bench.logIn("anna", "sesame");
    const Value wanted = Value::map({{"userId", Value::list({bench.uid})}, {"type", 0}});
    const Value answer = bench.ask(ACT_GET_USER_INFO_CODE, wanted);
    CHECK(answer["servertime"] == Value(1'700'000'000));
    CHECK(answer["result"][0]["uid"] == Value(bench.uid));
    CHECK(answer["result"][0]["name"] == Value("anna"));
    CHECK(bench.ask(ACT_ERROR_COLLECT_CODE, report)["result"]["ret"] == Value(1));

    const std::string older = bench.authKey;
    bench.logIn("anna", "sesame"); // on another device
    bench.authKey = older;
    CHECK(bench.ask(ACT_GET_USER_INFO_CODE, wanted)["result"]["errorCode"] == Value("fcec0076"));
    CHECK(bench.server->sent().at(ACT_GET_USER_INFO_CODE).size() == 2);
}

TEST_CASE("orders decide how the next answers turn out")
{
    Bench bench;
    bench.enroll("anna", "sesame");
    bench.order(R"({"login": {"result": 2, "close_reason": "cheating", "close_end_time": 5}})");
    const Value closed = bench.logIn("anna", "sesame");
    CHECK(closed["close_reason"] == Value("cheating"));
    CHECK_FALSE(closed.has("auth_key"));
    bench.order(R"({"login": {"have_role": 1}})");
    CHECK(bench.logIn("anna", "sesame")["have_role"] == Value(1));

    const Value nobody = Value::map({{"userId", Value::list()}});
    bench.order(R"({"fail": [77, "fcec0027"], "clock": 100})");
    const Value refused = bench.ask(ACT_GET_USER_INFO_CODE, nobody);
    CHECK(refused["result"]["errorCode"] == Value("fcec0027"));
    CHECK(refused["servertime"] == Value(1'700'000'100));

    std::vector<std::string> ends;
    const auto ask = [&](const std::string& name) {
        bench.post(ACT_GET_USER_INFO_CODE, nobody, [&ends, name](const Value& answer) {
            ends.push_back(name + (answer.isMap() ? "" : " lost"));
        });
    };
    bench.order(R"({"delay": [77, 3]})");
    ask("delayed");
    bench.settle();
    bench.order(R"({"lose": 77})");
    ask("never");
    bench.settle();
    ask("at once");
    bench.settle();
    CHECK(bench.server->heldBack() == 2);
    bench.clock.advance(3);
    bench.settle();
    CHECK(ends == std::vector<std::string>{"at once", "delayed"});
    bench.clock.advance(32);
    bench.settle();
    CHECK(ends.back() == "never lost");
    CHECK(bench.server->heldBack() == 0);

    bench.order(R"({"down": true})");
    CHECK(bench.ask(ACT_GET_USER_INFO_CODE, nobody) == Value("lost"));
    bench.order(R"({"down": false})");
    CHECK(bench.ask(ACT_GET_USER_INFO_CODE, nobody).isMap());

    for (const char* wrong : {R"({"clock": 5, "unknown": 1})", R"({"clock": 5, "fail": 77})", "[]"}) {
        CAPTURE(wrong);
        const Value answer = bench.server->order(*parseJson(wrong));
        CHECK(answer["ok"] == Value(false));
        CHECK_FALSE(answer["error"].empty());
    }
    CHECK(bench.ask(ACT_GET_USER_INFO_CODE, nobody)["servertime"] ==
          Value(1'700'000'135)); // no step of them ran
}

TEST_CASE("version check, hot update and log speak with the update scene")
{
    Bench bench;
    const Value address = bench.server->address();
    const std::string check = address["version"].toText() + "version_check.php?version_code=1.0.0";
    CHECK(parseJson(bench.fetch(check).body)->operator[]("ret") == Value(0));
    bench.order(R"({"version": {"ret": 2, "left_time": 120}})");
    CHECK(bench.fetch(check).body == R"({"ret":2,"left_time":120})");
    bench.order(R"({"version": {"status": 500}})");
    CHECK(bench.fetch(check).status == 500);
    bench.order(R"({"version": {"text": "no JSON"}})");
    CHECK(bench.fetch(check).body == "no JSON");

    bench.http.send({.url = address["log"].toText(), .body = R"(logType=update&data={"event_type":"start"})"},
                    [](const HttpAnswer&) {});
    bench.settle();
    CHECK(bench.server->logs().at(0) ==
          Value::map({{"type", "update"}, {"data", Value::map({{"event_type", "start"}})}}));

    Files files({bench.folder / "data", bench.folder / "art", bench.folder / "home"});
    REQUIRE(writeFile(bench.folder / "data/project.manifest", R"({"version": "1.0.0"})").ok());
    AssetUpdater updater("res/project.manifest", address["version"].toText(), files, bench.http);
    UpdateNotice::Kind last{};
    const auto run = [&] {
        updater.start([&](const UpdateNotice& notice) { last = notice.kind; });
        bench.settle();
        return last;
    };
    bench.order(
        R"({"update": {"version": "1.0.1", "files": {"configs/a.json": "1", "configs/b.json": "2"}, "cut": 2}})");
    CHECK(parseJson(bench.fetch(check).body)->operator[]("ret") == Value(3));
    CHECK(run() == UpdateNotice::Kind::FilesFailed);
    bench.order(
        R"({"update": {"version": "1.0.1", "files": {"configs/a.json": "1", "configs/b.json": "2"}}})");
    CHECK(run() == UpdateNotice::Kind::Finished);
    CHECK(files.read("configs/b").valueOr("") == "2");
}
