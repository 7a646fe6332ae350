/*
 * Checks three things about the account commands: what a store's login sends and what its answer
 * sets, that the awards of a certified name are shown once, and that a record refused as old is
 * asked for again only one time. The cases send a command, let it go out with `deliver` or
 * `happened`, and then hand in the server's answer as JSON or as a value.
 */
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_account.h"

#include "client/channel/socket_model.h"
#include "engine/host/recording_host.h"
#include "tests/navigation_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(NavigationFixture,
                  "a store's login is sent without a key, and only some stores hear of the account")
{
    auto& host = static_cast<RecordingHost&>(theHost());
    startUp().IMEI = "device";
    const struct {
        void (*logIn)(const Value&);
        int code;
        const char* accountField;
        bool storeHears;
    } cases[] = {
        {RpcCode::onMiLogin, ACT_MI_LOGIN_CALLBACK_CODE, "accountId", false},
        {RpcCode::ucLogin, ACT_UC_LOGIN_CALLBACK_CODE, "accountId", true},
        {RpcCode::guopanLogin, ACT_GUOPAN_LOGIN_CALLBACK_CODE, "other", false},
        {RpcCode::channelLogin, ACT_CHANNEL_LOGIN_CALLBACK_CODE, "other", false},
    };
    // The loop passes the same SUBCASE line several times; the command's code in the name keeps
    // doctest from taking the passes for one and the same.
    for (const auto& each : cases)
        SUBCASE(concat("command ", each.code).c_str())
        {
            // The answer further down carries an `auth_key`, so a key left over from another pass
            // could spoil the check that this login goes out without one.
            globals().AUTH_KEY.clear();
            each.logIn(Value::map({{"sid", "s"}}));
            deliver();
            const CommandRequest sent = *decodeRequest(waiting.back().body(), key);
            CHECK(sent.code == each.code);
            CHECK(sent.data ==
                  *parseJson(
                      R"({"data":{"sid":"s"},"pay_channel_id":2,"platform":"android","imei":"device"})"));

            const Value endpoint = Value::map({{"url", "game.example"}, {"port", each.code}});
            answer(Value::map({{"result", Value::map({{"result", "1"},
                                                      {"uid", 12},
                                                      {"auth_key", "k"},
                                                      {"gameServer", endpoint},
                                                      {each.accountField, 55}})}}));
            CHECK(UID() == "12");
            CHECK(socketModel().gameServer == endpoint);
            // The bool counts as a number: exactly 1 call for `ucLogin`, 0 for the other three.
            CHECK(std::ranges::count(host.calls, "setAccountId", &RecordingHost::Call::method) ==
                  each.storeHears);
        }
}

TEST_CASE_FIXTURE(NavigationFixture, "what a certified name brings is shown")
{
    for (const char* result :
         {R"({"ret":1})", R"({"ret":0,"awards":{"coin":5}})", R"({"ret":1,"awards":{"coin":5}})"}) {
        // Checked before each answer, so the third pass proves that neither `ret` 1 without awards
        // nor awards with `ret` 0 has shown anything.
        CHECK(shown("rewards").empty());
        RpcCode::realNameCertification("proof");
        happened();
        reply(result);
    }
    CHECK(shown("rewards").size() == 1);
}

TEST_CASE_FIXTURE(NavigationFixture,
                  "an error that shows an old record asks for a new one, but not in a circle")
{
    for (const char* code : {"fcec0027", "fcec0028"}) {
        const std::string refusal = concat(R"({"errorCode":")", code, R"("})");
        RpcCode::updatePlayerInfo();
        happened();
        CHECK(reply(refusal) == concat("send(", ACT_REQUEST_UPDATE_USERDATA_CODE, R"(,{"type":2}))"));
        // The refused request of type 2 must not send another one, or request and refusal would
        // follow each other without end.
        CHECK(reply(refusal) == "");
    }
}
