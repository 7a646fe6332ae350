#include "app/bench/figures.h"

#include "app/bench/battle_rules_figures.h"
#include "app/bench/skills_figures.h"

namespace qv
{

std::span<const Measurement> allMeasurements()
{
    static const Measurement all[] = {
        {"client_memory_mb", clientMemoryMb, 1},    // at most 400
        {"scene_sprites_ratio", sceneSpritesRatio}, // at most 2.5
        {"labels_changed_ms", labelsChangedMs},     // at most 1
        {"actions_frame_ms", actionsFrameMs},       // at most 1
        {"tables_load_ms", tablesLoadMs},           // at most 50
        {"tables_memory_mb", tablesMemoryMb},       // at most 40
        {"tables_lookup_ns", tablesLookupNs},       // at most 200

        {"battle_speed_ratio", battleSpeedRatio},                 // at least 1000
        {"battle_heroes_speed_ratio", battleHeroesSpeedRatio},    // at least 500
        {"balance_time_outs_share", balanceTimeOutsShare, 1},     // at most 0.1
        {"balance_worst_stage_share", balanceWorstStageShare, 1}, // at least 0.9
        {"balance_best_nation_share", balanceBestNationShare, 1}, // at most 0.6
        {"balance_misfit_soldiers", balanceMisfitSoldiers, 1},    // 0

        {"skills_none_win_share", skillsNoneWinShare, 1},
        {"skills_auto_win_share", skillsAutoWinShare, 1},
        {"skills_aimed_win_share", skillsAimedWinShare, 1}, // at least 0.3 above none

        {"login_apply_ms", loginApplyMs},           // at most 5
        {"city_scroll_ratio", cityScrollRatio, 3},  // at most 0.25
        {"city_scroll_cpu_ms", cityScrollCpuMs, 3}, // at most 15
        {"city_step_ms", cityStepMs, 3},            // at most 1
        {"city_minute_s", cityMinuteS, 3},          // at most 20
        {"window_frame_ms", windowFrameMs, 3},      // at most 10
        {"city_load_ms", cityLoadMs, 3},            // at most 1500
        {"window_open_ms", windowOpenMs, 1},        // at most 95
        {"tour_slow_frames", tourSlowFrames, 1},    // at most 12
        {"progress_days", progressDays, 1},         // to main city 12, without a dead end
        {"city_sheets_mb", citySheetsMb},           // at most 200
        {"sheets_disk_mb", sheetsDiskMb},           // at most 60

        {"replay_open_ms", replayOpenMs, 3},              // at most 150
        {"battle_disk_mb", battleDiskMb},                 // at most 30, beside those
        {"battle_textures_mb", battleTexturesMb, 1},      // at most 120
        {"battle_frame_ms", battleFrameMs, 3},            // at most 4
        {"battle_casts_frame_ms", battleCastsFrameMs, 3}, // at most 6
    };
    return all;
}

} // namespace qv
