/*
 * Loads the layout of a replay's buttons and turns their taps into a pause or a change of speed. A
 * pause is drawn here and passed on through `onPause_`, while a speed goes straight to the battle
 * model. The state is `isPause_` and `speed_`, and showSpeed redraws the sign, the marks and the
 * time scale from the latter.
 */
#include "client/battle/replay/replay_controls.h"

#include "base/text.h"
#include "client/battle/models/battle_model.h"
#include "client/runtime/builders/small_nodes.h"
#include "client/runtime/screen/layout.h"
#include "engine/scene/stage.h"

namespace qv
{

namespace
{

struct Speed {
    void (BattleModel::*set)();
    const char* sign;
};
constexpr Speed speeds[] = {{&BattleModel::setSpeedHalf, "x0.5"},
                            {&BattleModel::setSpeedOnce, "x1"},
                            {&BattleModel::setSpeedDouble, "x2"},
                            {&BattleModel::setSpeedFourth, "x4"}};

} // namespace

ReplayControls::ReplayControls(Callback<bool> onPause, Callback<> onHome)
    : ui_(Layout::loadLayer("fight_world/Layer_Replay_Tools")), onPause_(std::move(onPause))
{
    setSize(theStage().size());
    ui_.addTo(*this);
    ui_.child("btn_home").add(GlobalCreateHomeBtn([onHome](Node&) { onHome(); }, 0.8f));
    ui_.onTap("btn_auto", [this] { togglePause(); });
    ui_.onTap("btn_speed", [this] { nextSpeed(); });
    // Only draws: `speed_` begins at 1, so the sign reads "x1", and no setter of the model runs
    // before the first tap.
    showSpeed();
}

void ReplayControls::togglePause()
{
    using namespace action;
    isPause_ = !isPause_;
    ui_.setVisible("sign_pause", !isPause_);
    ui_.setVisible("sign_play", isPause_);
    Node& glow = ui_.child("glow");
    glow.setVisible(isPause_);
    // Ends the endless fade of an earlier pause, which would otherwise run on beside the new one.
    glow.stopAllActions();
    if (isPause_)
        glow.run(forever(sequence(fadeTo(0.6, 110, ease::sineInOut), fadeTo(0.6, 255, ease::sineInOut))));
    onPause_(isPause_);
}

void ReplayControls::nextSpeed()
{
    // Wraps round: after place 3 (x4) comes (3 + 1) % 4 = 0, which is x0.5.
    speed_ = (speed_ + 1) % std::size(speeds);
    (battleModel().*speeds[speed_].set)();
    // Has to follow the setter, because it reads the new speed back from the model.
    showSpeed();
}

void ReplayControls::showSpeed()
{
    ui_.setText("btn_speed/sign", speeds[speed_].sign);
    // Marks are named from 1 but places count from 0: at place 2 (x2) mark1 to mark3 are full and
    // mark4 is dim.
    for (size_t mark = 0; mark < std::size(speeds); ++mark)
        ui_.child(concat("mark", mark + 1)).setOpacity(mark <= speed_ ? 255 : 70);
    // The buttons keep their own pace.
    ui_.root().setTimeScale(static_cast<float>(1 / battleModel().getFightSpeed()));
}

void ReplayControls::keepOnlyHome()
{
    ui_.setVisible("auto_speed", false);
    ui_.root().setTimeScale(1);
}

} // namespace qv
