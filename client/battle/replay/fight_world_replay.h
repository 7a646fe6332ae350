#pragma once

#include "client/battle/host/fight_screen.h"
#include "client/battle/rules/replay/playback.h"

namespace qv
{

class ReplayControls;

/// A battle that is watched again, from the `replayData` of its setup. It sends nothing, and changes nothing
/// of the viewer's.
class FightWorldReplay : public FightScreen
{
public:
    explicit FightWorldReplay(std::shared_ptr<setFightWorld> setup);

    const battle::Playback& playback() const { return playback_; }

    std::string_view className() const override { return "FightWorldReplay"; }
    void tick(double seconds) override;
    void onEnter() override;
    void onExit() override;

protected:
    void onLoaded() override;
    void step() override { playback_.step(); }
    void onStepped() override;

private:
    void setPause(bool isPause);
    void onOepnAlertBackHandle();
    void onCloseReplayHandle();
    void endBattle();
    void onShowReplay();

    battle::Playback playback_;
    Ref<ReplayControls> controls_;
    bool isPause_ = false;
    bool isCutShort_ = false;
};

} // namespace qv
