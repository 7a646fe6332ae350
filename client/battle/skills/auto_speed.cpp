/*
 * Shows the switches for automatic play and double speed and carries out what they say. start()
 * adds both, and addSwitch() at once applies the stored choice, so the battle follows it without a
 * tap. Automatic play is given as a battle command, while speed is set straight on the battle
 * model. Each later tap flips the stored flag first and then applies it.
 */
#include "client/battle/skills/auto_speed.h"

#include "client/battle/models/battle_model.h"
#include "client/player/game_user.h"
#include "client/player/record/modes.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "engine/store/key_value_store.h"
#include "engine/text/label.h"

namespace qv
{

bool AutoSpeed::isOfferedIn(battle::BattleKind kind)
{
    return kind == TYPE_HERO_TOWER || kind == TYPE_TRAIN || kind == TYPE_ACTIVE_1 || kind == TYPE_ACTIVE_2 ||
           kind == TYPE_TEST;
}

AutoSpeed::AutoSpeed(GiveCommand give)
    : give_(std::move(give)), ui_(Layout::loadNode("fight_world/Node_Auto_Speed"))
{
    ui_.addTo(*this);
    setVisible(false);
}

void AutoSpeed::start()
{
    setVisible(true);
    setOpacity(0);
    run(action::fadeIn(0.3));
    addSwitch("btn_auto", "isAutoBattle", [this](bool isOn) { give_(battle::SetAuto{isOn}); });
    addSwitch("btn_speed", "isGameSpeed",
              [](bool isOn) { isOn ? battleModel().setSpeedDouble() : battleModel().setSpeedOnce(); });
}

void AutoSpeed::addSwitch(const char* button, const char* setting, std::function<void(bool)> apply)
{
    // Asked once, when the switch is added; a tap later on goes by this answer.
    const record::Modes::Opening opening = ownPlayer().isCanAutoBattle();
    // The tap handler keeps copies of both pointers, so button and setting must be strings that
    // outlive it, as literals do.
    const auto set = [=, this](bool isOn) {
        apply(isOn);
        showSwitch(button, isOn);
    };
    set(opening.isOpen && theStore().flag(setting));
    ui_.onTap(button, [=] {
        if (!opening.isOpen)
            return TipLayer::play(
                formatText(ConfigHelp::getTipStr("fight_train_cannot_auto"), opening.stage));
        theStore().setFlag(setting, !theStore().flag(setting));
        set(theStore().flag(setting));
    });
}

void AutoSpeed::showSwitch(const std::string& button, bool isOn)
{
    using namespace action;
    ui_.setPicture(button, isOn ? "common_btn_new_single_3.png" : "common_btn_new_single_5.png");
    auto& title = ui_.child<Label>(button + "/ttf");
    title.setTextColor(isOn ? Color{} : Color{183, 183, 183});

    Node& glow = ui_.child(button + "/glow");
    glow.setVisible(isOn);
    // Stopped first, so that switching on again does not run two pulses at once, and switching off
    // ends the one that runs.
    glow.stopAllActions();
    if (isOn)
        glow.run(forever(sequence(fadeTo(0.8, 130, ease::sineInOut), fadeTo(0.8, 255, ease::sineInOut))));
}

} // namespace qv
