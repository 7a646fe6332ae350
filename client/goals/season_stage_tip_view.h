#pragma once

#include "client/kit/dialog.h"
#include "client/player/season_track.h"

namespace qv
{

class PageView;

/// What each stage of a track brings, a page for each.
class SeasonStageTipView : public Dialog
{
public:
    /// `hero`: 0 for the player's track. `stage`: the page that it opens on, from 1.
    SeasonStageTipView(int64_t hero, int64_t stage, const SeasonTrack& track);

private:
    void fillPage(Node& page, const SeasonTier& stage);
    void updateTitle(int page);

    int64_t hero_;
    std::vector<SeasonTier> stages_;
    PageView& pages_;
};

/// A hero at his first level: name, figures and skills. Any touch closes it.
class SeasonStageTipHeroInfoView : public PopUpBaseMask
{
public:
    SeasonStageTipHeroInfoView(Point middle, int64_t hero);
    std::string_view className() const override { return "SeasonStageTipHeroInfoView"; }

private:
    void onTouchEnded(const Touch&) override { onClose(); }
    void onBackKey() override { onClose(); }
};

} // namespace qv
