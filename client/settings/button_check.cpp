/*
 * Drives one on/off switch whose state lives in the setting model, not in the object. A tap hands
 * the opposite of the present state to the callback and then redraws from the model, so the
 * callback must have stored the new value by the time it returns. The words are set apart from the
 * state, so a change of language redraws only them.
 */
#include "client/settings/button_check.h"

#include "base/text.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/setting_model.h"
#include "client/tables/config_help.h"

namespace qv
{

ButtonCheck::ButtonCheck(Ui& ui, std::string_view key, std::string_view textKey, Callback<bool> onSwitch)
    : ui_(ui), path_(concat("btn_", key, "/")), setting_(concat(key, "_value")), textKey_(textKey)
{
    ui.onTap(concat("btn_", key), [this, onSwitch] {
        onSwitch(!isOn());
        show(0.15);
    });
    GameEvent::addEventListener(GameEvent::EVENT_QV_CHANGE_LANGUAGE, {this, &ButtonCheck::label});
    label();
    // No slide at first: the knob starts at the side of the stored value.
    show(0);
}

bool ButtonCheck::isOn() const { return SettingModel::getInstance().getSettingData(setting_) > 0; }

void ButtonCheck::label()
{
    ui_.setText(path_ + "ttf_name", ConfigHelp::getTipStr(textKey_));
    ui_.setText(path_ + "ttf_open", ConfigHelp::getTipStr("setting_on"));
    ui_.setText(path_ + "ttf_close", ConfigHelp::getTipStr("setting_off"));
}

void ButtonCheck::show(double seconds)
{
    ui_.setVisible(path_ + "choose", isOn());
    ui_.setVisible(path_ + "un_choose", !isOn());
    ui_.child(path_ + "icon").setGrey(isOn() ? Grey::None : Grey::Alone);

    constexpr float inset = 18;
    Node& knob = ui_.child(path_ + "knob");
    // In a parent 100 wide the knob rests at 82 when on and at 18 when off.
    const Point end{isOn() ? knob.parent()->width() - inset : inset, knob.position().y};
    // Ends a slide still under way from an earlier tap, so that two moves do not pull at the knob.
    knob.stopAllActions();
    if (seconds > 0)
        knob.run(action::moveTo(seconds, end, ease::backOut));
    else
        knob.setPosition(end);
}

} // namespace qv
