#pragma once

#include "client/kit/ui.h"
#include "client/player/season_track.h"

/// What a stage of the season shows: its celebration and the tips share it.
namespace qv
{

/// "Stage 3", or "Badge 2" of a hero, whose first stage has none.
std::string stageTitle(int64_t hero, const SeasonTier& stage);
std::string stagePicture(int64_t hero, const SeasonTier& stage);

/// Each fills a node with a row around its middle. They answer the entries, for whoever lets them enter.
/// `tapped` may be empty.
std::vector<NodeRef> showStageHeroes(Node& place, const SeasonTier& stage,
                                     const std::function<void(Node&, int64_t hero)>& tapped = {});
std::vector<NodeRef> showStageItems(Node& place, const SeasonTier& stage);
/// What the hero wears from then on.
std::vector<NodeRef> showBadgeAndFrame(Node& place, int64_t hero, const SeasonTier& stage);

} // namespace qv
