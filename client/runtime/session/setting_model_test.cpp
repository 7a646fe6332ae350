/*
 * Follows settings along their whole way: from the device's store into the model, over them the
 * server's record, back to the store, and through a new session. The second case runs a whole game
 * to see what the server keeps of partial changes; the last checks the texts made from the build's
 * values.
 */
#include "client/runtime/session/setting_model.h"

#include "app/game_run.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_account.h"
#include "engine/store/key_value_store.h"
#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture,
                  "settings come from the device, then from the server, and outlast a restart")
{
    theStore().setText("music_value", "0");
    // An empty text counts as not set and gives 100, unlike the "0" above.
    theStore().setText("sound_value", "");
    SettingModel& settings = SettingModel::getInstance();
    CHECK(settings.getSettingData("music_value") == 0);
    CHECK(settings.getSettingData("sound_value") == 100);
    CHECK(settings.getSettingData("unheard_of") == 0);
    // Goes to the device too, which is why it is still off after the new session below.
    settings.setSettingData("battle_hurt_value", 0);

    // Numbers may come as text or as numbers, and the flags as JSON within the JSON.
    settings.setSettingDatas(*parseJson(
        R"({"music_value": "100", "sound_value": 0, "battle_level_value": 0, "gift_prompt": "{\"a\":1}"})"));
    CHECK_FALSE(settings.isBattleLevel());
    // A list, broken JSON and an empty text are no maps: the flags stay {"a":1}.
    for (const char* noMap : {"[1]", "{broken", ""})
        settings.setSettingDatas(Value::map({{"gift_prompt", noMap}}));
    CHECK(settings.getCommonData() == Value::map({{"a", 1}}));

    // The new model knows only what the store holds: the flags are gone, and the level setting is
    // back at its default of 100.
    process.renewSession();
    const SettingModel& later = SettingModel::getInstance();
    CHECK(later.getSettingData("music_value") == 100);
    CHECK(later.getSettingData("sound_value") == 0);
    CHECK_FALSE(later.isBattleHurt());
    CHECK(later.isBattleLevel()); // of the server's record the device keeps music and sound alone
    CHECK(later.getCommonData().empty());
}

TEST_CASE("the server keeps each setting that it is sent, and leaves the others alone")
{
    GameRun run({.drive = true});
    run.wait(5);
    const Value account = Value::map(
        {{"account_name", "Lena"}, {"password", "sesame"}, {"password1", "sesame"}, {"password2", "sesame"}});
    // Gives each request time to be answered before the next step builds on it.
    const auto sent = [&] { run.wait(0.2); };
    Http::post(ACT_REGISTER_NEW_CODE, account);
    sent();
    Http::post(ACT_LOGIN_CODE, account,
               {.apply = [](const Value& answer) { RpcCode::onLoginCallback(answer); }});
    sent();
    RpcCode::changeSet({.music = 0});
    // Each call sends the merged map, so the second one must still carry "a".
    for (const char* flag : {"a", "b"}) {
        SettingModel::getInstance().addCommonData(Value::map({{flag, 1}}));
        sent();
    }
    Value kept;
    RpcCode_getUsersInfo({UID()}, 0, {.apply = [&](const Value& players) { kept = players[0]["setting"]; }});
    sent();
    // No "sound_value": changeSet() was given music alone. The flags are kept as one JSON text.
    CHECK(kept == Value::map({{"music_value", 0}, {"gift_prompt", R"({"a":1,"b":1})"}}));
}

TEST_CASE_FIXTURE(ProcessFixture, "the privacy page and the customer service are those of the build")
{
    startUp().legalHost = "https://law.example";
    startUp().serviceAccount = "4711";
    startUp().serviceMail = "help@law.example";
    CHECK(SettingModel::getLinkUrl() == "https://law.example/static/qv7_legal.html");
    startUp().CHANNEL_ID = "MI";
    CHECK(SettingModel::getLinkUrl() == "https://law.example/static/legal_mi.html");
    // The text comes from the language's table, with the account filled in before the address.
    setLANGUAGE("cn");
    CHECK(SettingModel::getService() == "客服账号：4711\n客服邮箱：help@law.example");
}
