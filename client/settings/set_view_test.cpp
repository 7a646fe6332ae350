/*
 * Plays through the settings dialog as a player would and checks the effects on audio, stored
 * settings, messages to the server and visible buttons. The fixture opens the dialog before each
 * case; cases that need another build close it, change the start-up values and open it again,
 * because the buttons are chosen while the dialog is built. The waits between taps let dialogs and
 * knobs finish moving.
 */
#include "client/channel/codec/command_codes.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/setting_model.h"
#include "client/runtime/sound/sound.h"
#include "client/runtime/start/start_up.h"
#include "client/settings/settings.h"
#include "engine/audio/audio.h"
#include "engine/store/key_value_store.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

// A new player with the settings already open. Call open() again after a restart or a change of
// build.
struct SettingsOpen : GameFixture {
    SettingsOpen() : GameFixture("new") { open(); }
    void open()
    {
        openSettings();
        run.wait(0.4);
    }
};

} // namespace

TEST_CASE_FIXTURE(SettingsOpen, "a switch holds at once and after a restart; the server hears only of sound")
{
    playMusic("loading", true);
    play({"tap btn_music", "wait 0.3", "tap btn_battle_hurt", "wait 0.3"});
    CHECK(theAudio().music() == "");
    CHECK_FALSE(SettingModel::getInstance().isBattleHurt());
    // Exactly one message: the battle switch was flipped as well but must send nothing.
    CHECK(sent(ACT_CHANGE_SET) == std::vector{Value::map({{"music_value", 0}})});

    play({"player again"});
    open();
    // After the restart two switches are off, music and battle damage; the next line makes sure
    // that music is one of them.
    CHECK(count("un_choose") == 2);
    CHECK(count("btn_music/un_choose") == 1);
    // Asked for while music is off, so that the tap on the switch has something to bring back.
    playMusic("loading", true);
    play({"tap btn_music", "wait 0.3", "tap btn_sound", "wait 0.3", "sounds", "tap btn_battle_level"});
    CHECK(theAudio().music() != "");
    // The tap on the battle switch comes after sound went off, so it must leave no sound behind.
    CHECK(ask("sounds")["sounds"].size() == 0);
}

TEST_CASE_FIXTURE(SettingsOpen, "the settings stay usable while the server is silent, and it hears of them")
{
    // Both a setting and the language change while no answer comes; neither may bring up a loading
    // sign or a question.
    play({R"(server {"down": true})", "tap btn_music", "wait 0.3", "tap btn_language", "wait 0.4",
          "tap btn_cn", "wait 5"});
    CHECK(count("Loading") + count("AlertYesNo") == 0);
    // Music was switched off early in the silence and sound late in it. Both values must reach the
    // server once it is back.
    play({"tap btn_sound", "wait 2", R"(server {"down": false})", "wait 30",
          "expect user setting.music_value 0", "expect user setting.sound_value 0"});
}

TEST_CASE_FIXTURE(SettingsOpen, "the language changes while the settings stay open")
{
    // The first tap on English picks the current language, so no message may go out. Then the
    // server refuses the change to Chinese, and the words must change all the same.
    play({"tap btn_language", "wait 0.4", "tap btn_en", "gone SetLangView", "wait 0.3", "tap btn_language",
          "wait 0.4", "tap btn_back", "gone SetLangView", "expect sent ACT_CHANGE_LANGUAGE_CODE 0",
          R"(server {"fail": ["ACT_CHANGE_LANGUAGE_CODE", "fcec0300"]})", "wait 0.3", "tap btn_language",
          "wait 0.4", "tap btn_cn", "wait 0.4", "expect text 设置", "expect text 音乐",
          "expect sent ACT_CHANGE_LANGUAGE_CODE 1"});
    CHECK(theStore().text("default_lang") == "cn");
    // The close button of the language dialog must take the settings with it, unlike the back
    // button used above.
    play({"tap btn_language", "wait 0.4", "tap SetLangView/btn_close", "gone SetView 1"});
}

TEST_CASE_FIXTURE(SettingsOpen, "whoever tries another language finds his own again")
{
    // At first the language is one of those for all and no other is stored, so there is no third
    // button.
    play({"tap btn_language", "wait 0.4", "gone btn_own 0.2", "tap btn_back", "wait 0.4"});
    setLANGUAGE("ar");
    // Leaving "ar" for English stores it, which is what makes the own button lead back.
    play({"tap btn_language", "wait 0.4", "tap btn_en", "wait 0.4", "tap btn_language", "wait 0.4",
          "tap btn_own", "wait 0.4"});
    CHECK(LANGUAGE() == "ar");
}

TEST_CASE_FIXTURE(SettingsOpen, "a build without a legal page shows the game's own words on privacy")
{
    // Closed first, since an open dialog keeps the buttons of the build it was made for.
    play({"tap btn_close"});
    startUp().IS_SDK = true;
    startUp().CHANNEL_ID = "HUAWEI";
    open();
    play({"tap btn_2", "until FunctionInfoView", "expect text Privacy policy"});
}

TEST_CASE_FIXTURE(SettingsOpen, "each build has its own buttons for the account")
{
    // From no SDK to a store's channel; the last row differs from the one before only in lacking
    // the feedback button.
    const struct {
        bool isSdk;
        const char *channel, *buttons;
    } builds[] = {{false, "", "btn_4 "},
                  {true, "", "btn_4_0 "},
                  {true, "MI", "btn_1 btn_2 "},
                  {true, "HUAWEI", "btn_2 "}};
    for (const auto& build : builds) {
        play({"tap btn_close", "wait 0.5"});
        startUp().IS_SDK = build.isSdk;
        startUp().CHANNEL_ID = build.channel;
        open();
        // Names are gathered in a fixed order, each with a space after it, to match the table's
        // texts.
        std::string shown;
        for (const std::string button : {"btn_4", "btn_4_0", "btn_1", "btn_2"})
            shown += count("SetView/" + button) ? button + " " : "";
        CHECK(shown == build.buttons);
    }
}
