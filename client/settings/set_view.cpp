/*
 * Builds the settings dialog: a table of switches, the language button and the account buttons
 * that suit the build. A flipped switch first runs its own effect, if it has one, and is then kept
 * in the setting model. A chosen language comes back from the language dialog, is sent, made
 * current and stored, and only then are the open screens relabelled. Nothing here waits for an
 * answer of the server.
 */
#include "client/settings/set_view.h"

#include "base/text.h"
#include "client/channel/rpc_account.h"
#include "client/kit/function_info_view.h"
#include "client/kit/ways/social_ways.h"
#include "client/platform/platform.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/setting_model.h"
#include "client/runtime/start/restart.h"
#include "client/runtime/start/start_up.h"
#include "client/runtime/text/reading_side.h"
#include "client/settings/button_check.h"
#include "client/settings/set_lang_view.h"
#include "client/settings/settings.h"
#include "client/tables/config_help.h"
#include "engine/audio/audio.h"
#include "engine/store/files.h"
#include "engine/store/key_value_store.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

// Playing music is paused rather than stopped, so that switching on again can resume it.
void applyMusic(int value)
{
    RpcCode::changeSet({.music = value});
    if (value > 0)
        theAudio().resumeMusic();
    else
        theAudio().pauseMusic();
}

// The volume goes from 0 to 1, so 100 gives full volume. At 0, effects already playing are cut off
// as well.
void applySound(int value)
{
    RpcCode::changeSet({.sound = value});
    theAudio().setEffectVolume(value / 100.0); // the city has set it by the old value
    if (value == 0)
        theAudio().stopEffects();
}

struct Switch {
    const char *key, *words;
    void (*apply)(int value); // beside keeping it
};
// The two battle switches have no `apply`: they are only kept in the setting model, and this code
// sends nothing about them.
constexpr Switch switches[] = {{"music", "1432", applyMusic},
                               {"sound", "1431", applySound},
                               {"battle_hurt", "setting_damage"},
                               {"battle_level", "setting_level"}};

/// Of the program, and of its newest hot update.
std::string versionLine()
{
    // A manifest that is missing or damaged ends up as an empty value, and the line then shows the
    // program's version alone.
    const Value manifest = parseJson(theFiles().read("res/project.manifest").valueOr("")).valueOr({});
    return manifest.has("version") ? concat(GAME_VERSION(), "_", manifest["version"]) : GAME_VERSION();
}

} // namespace

void openSettings() { showDialog<SetView>(); }

SetView::SetView() : Dialog("alert/setting/Layer_Alert_Set")
{
    addSwitches();
    ui.onTap("btn_language", [this] { chooseLanguage(); });
    label();
    addAccountButtons();
}

void SetView::addSwitches()
{
    for (const Switch& one : switches) {
        // Holding `one` by reference is fine after the loop, since the table it points into lives
        // as long as the program.
        const auto flip = [&one](bool on) {
            const int value = on ? 100 : 0;
            if (one.apply)
                one.apply(value);
            // Kept only after `apply` has run, so whatever `apply` sets off still reads the old
            // value. The switch redraws from the new one as soon as this returns.
            SettingModel::getInstance().setSettingData(concat(one.key, "_value"), value);
        };
        add(create<ButtonCheck>(ui, one.key, one.words, Callback<bool>{this, flip}));
    }
}

void SetView::addAccountButtons()
{
    // Splits the builds in three: without an SDK, with an SDK but no channel, and with both. Each
    // button below belongs to one of these.
    const bool ofStore = IS_SDK() && !CHANNEL_ID().empty();
    // Gives back the node even when it is hidden, so lineUp receives all four buttons whatever the
    // build.
    const auto offer = [this](const char* button, bool shown, void (*pressed)()) {
        ui.setVisible(button, shown);
        ui.onTap(button, pressed);
        return NodeRef(ui.child(button));
    };
    lineUp({offer("btn_4", !IS_SDK(), [] { reStartGame(false); }),
            offer("btn_4_0", IS_SDK() && !ofStore, JniUtil::showUserCentre),
            offer("btn_1", ofStore && CHANNEL_ID() != "HUAWEI", feedbackChannels),
            offer("btn_2", ofStore, openPrivacyPolicy)},
           ui.child("btn_4").position(), 30);
}

/// Not by keys in the layout: the language changes while it is open.
void SetView::label()
{
    for (const auto& [node, key] : {std::pair{"ttf_title", "1433"},
                                    {"ttf_language", "3065"},
                                    {"btn_4", "3069"},
                                    {"btn_4_0", "set_1001"},
                                    {"btn_1", "setting_feedback"},
                                    {"btn_2", "setting_privacy"}})
        ui.setText(node, getTipStr(key));
    ui.setText("ttf_version", formatText(getTipStr("settings_version"), versionLine()));
    // A language without a name in the texts is shown under the Chinese one's name.
    const std::string language = getTipStr("language_" + LANGUAGE());
    ui.setText("btn_language", language.empty() ? getTipStr("language_cn") : language);
}

void SetView::chooseLanguage()
{
    // The close button of the language dialog closes the settings too, through onClose; its back
    // button leaves them open.
    showDialog<SetLangView>(Callback<const std::string&>{this, &SetView::changeLanguage},
                            Callback<>{this, &SetView::onClose});
}

void SetView::changeLanguage(const std::string& code)
{
    // Choosing the current language again sends nothing and redraws nothing.
    if (code == LANGUAGE())
        return;
    RpcCode::onChangeLanguageHandle(code);
    // Has to precede label() and the event, because both this dialog and the switches fetch their
    // words by the current language.
    setLANGUAGE(code);
    theStore().setText("default_lang", code);
    label();
    // The switches listen for this to redraw their words; label() covers only the dialog's own.
    GameEvent::dispatchEvent(GameEvent::EVENT_QV_CHANGE_LANGUAGE);
}

} // namespace qv
