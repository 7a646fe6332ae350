#pragma once

#include "client/battle/rules/battle_kind.h"
#include "client/battle/skills/tool_press.h"
#include "client/kit/ui.h"

namespace qv
{

/// The two switches of battles against the computer: automatic play and double speed. The device remembers
/// both, and a stage of the training hall opens them.
class AutoSpeed : public Node
{
public:
    static bool isOfferedIn(battle::BattleKind kind);

    explicit AutoSpeed(GiveCommand give);
    /// Hidden until then. Applies what the player chose last time.
    void start();
    std::string_view className() const override { return "AutoSpeed"; }

private:
    void addSwitch(const char* button, const char* setting, std::function<void(bool)> apply);
    void showSwitch(const std::string& button, bool isOn);

    GiveCommand give_;
    Ui ui_;
};

} // namespace qv
