#pragma once

#include "client/kit/ui.h"
#include "client/runtime/events/callback.h"
#include "engine/scene/node.h"

namespace qv
{

/// The buttons of a replay: pause, the four speeds, and home. It sets the speed itself, in the BattleModel.
class ReplayControls : public Node
{
public:
    ReplayControls(Callback<bool> onPause, Callback<> onHome);

    /// At the end, when there is nothing left to hold or to hurry.
    void keepOnlyHome();

    std::string_view className() const override { return "ReplayControls"; }

private:
    void togglePause();
    void nextSpeed();
    void showSpeed();

    Ui ui_;
    Callback<bool> onPause_;
    bool isPause_ = false;
    size_t speed_ = 1; // its place among the speeds
};

} // namespace qv
