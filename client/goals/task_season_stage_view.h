#pragma once

#include "client/kit/dialog.h"
#include "client/player/season_track.h"

namespace qv
{

/// Celebrates a new stage: first its sign, then what it brings. It goes by itself, and with any touch.
class TaskSeasonStageView : public Dialog
{
public:
    /// `hero`: whose badge it is; 0: the player's stage. The times are seconds.
    TaskSeasonStageView(int64_t hero, SeasonTier stage, double signTime = 2, double bringsTime = 4.7);

    void onEnter() override;

private:
    void onTouchEnded(const Touch&) override { onClose(); }
    void showWhatItBrings();

    int64_t hero_;
    SeasonTier stage_;
    double bringsTime_;
};

} // namespace qv
