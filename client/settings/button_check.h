#pragma once

#include "client/kit/ui.h"
#include "client/runtime/events/callback.h"

namespace qv
{

/// Makes a switch of the piece `setting_switch` called "btn_KEY". It shows the setting "KEY_value".
class ButtonCheck : public Node
{
public:
    /// `onSwitch` hears what the player wants, and changes the setting.
    ButtonCheck(Ui& ui, std::string_view key, std::string_view textKey, Callback<bool> onSwitch);

private:
    bool isOn() const;
    void label();
    void show(double seconds);

    Ui& ui_;
    std::string path_, setting_, textKey_;
};

} // namespace qv
