#pragma once

#include "client/kit/common_bg_view.h"
#include "client/kit/lists/row_list.h"
#include "client/player/season_track.h"

namespace qv
{

class CommonTipView;

/// The season: on the left the player and his heroes, on the right the track of whom he has chosen.
class SeasonView : public CommonBgView
{
public:
    /// `hero`: whose track it opens with; 0: the player's.
    explicit SeasonView(int64_t hero);

private:
    // --- whose track
    void fillHead(Ui& cell, int64_t hero);
    void select(int64_t hero);

    // --- the track
    void fillTier(Ui& cell, const SeasonTier& tier);
    void showRoad(Ui& cell, const SeasonTier& tier);
    void showMarker(Ui& cell, const SeasonTier& tier);
    void showAward(Ui& cell, const SeasonTier& tier);
    void claim(const SeasonTier& tier);
    void scrollToCurrentItem(double seconds);
    void followScrolling();
    void refreshTitle(int64_t stage);

    int64_t trophies() const;
    bool isTaken(const SeasonTier& tier) const;
    bool isOver() const;

    void setSeasonNote();
    void showTimeLeft();
    /// First what the end of a season has left him; else a stage that he has newly reached.
    void checkSeasonReset();
    void checkStage();

    int64_t hero_;
    SeasonTrack track_;
    int64_t shownStage_ = 0;
    RowList<int64_t> heads_; // 0 for the player, then the heroes
    RowList<SeasonTier> tiers_;
    NodeRef reset_;
    Ref<CommonTipView> note_;
};

} // namespace qv
