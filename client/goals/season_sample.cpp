/*
 * Lists named samples that open the season's window and its dialogs directly, without playing up
 * to them. The dialogs get fixed numbers and stages from the tables' tracks.
 */
#include "app/samples/sample.h"
#include "client/goals/goals.h"
#include "client/goals/season_stage_tip_view.h"
#include "client/goals/task_season_reset.h"
#include "client/goals/task_season_stage_view.h"
#include "client/player/season_track.h"

namespace qv
{

namespace
{

constexpr int64_t hero = 40001;

// Some entries have a second text between their name and what they open. Stages are taken by
// at(2), the third one, so the tracks used here need at least three.
const Sample samples[] = {
    {"season", [] { openSeason(); }},
    {"season_new", "new", [] { openSeason(); }},
    {"season_full", "full", [] { openSeason(); }},
    {"season_hero", [] { openSeason(hero); }},
    {"season_reset",
     [] {
         // The same pair as in the tests, where 1,800 appears after the first confirmation.
         showDialog<TaskSeasonReset>(Value::list({3500, 1800}));
     }},
    {"season_stage", [] { showDialog<TaskSeasonStageView>(0, stagesOf(playersTrack()).at(2)); }},
    {"season_stage_brings",
     [] { showDialog<TaskSeasonStageView>(0, stagesOf(playersTrack()).at(2), 0, 60); }},
    {"season_badge", [] { showDialog<TaskSeasonStageView>(hero, stagesOf(heroTrack(hero)).at(2), 0, 60); }},
    {"season_tips", [] { showDialog<SeasonStageTipView>(0, 3, playersTrack()); }},
    {"season_tips_hero", [] { showDialog<SeasonStageTipView>(hero, 1, heroTrack(hero)); }},
    {"season_hero_info",
     [] {
         showDialog<SeasonStageTipHeroInfoView>(Point{640, 360}, hero);
     }},
};

} // namespace

} // namespace qv
