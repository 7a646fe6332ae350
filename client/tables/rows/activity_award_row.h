#pragma once

#include "client/tables/table.h"

namespace qv
{

/// What the points of an activity bring.
struct ActivityCommonStageAwardsRow : TableRow {
    static constexpr const char* table = "activityCommonStageAwards";

    struct Stage {
        int stage_score = 0;
        Awards stage_awards;

        static void describe(Columns<Stage>& c);
    };

    std::map<std::string, Stage, std::less<>> stageConfig; // from "1"

    static void describe(Columns<ActivityCommonStageAwardsRow>& c);
    static void check(TableFaults& faults);
};

/// What places in the ranking of an activity bring.
struct ActivityCommonRankingAwardsRow : TableRow {
    static constexpr const char* table = "activityCommonRankingAwards";

    struct Prize {
        int ranking = 0;
        int ranking_type = 0; // 1 for a place, 2 for the best percent
        Awards awards;

        static void describe(Columns<Prize>& c);
    };

    std::map<std::string, Prize, std::less<>> rankingConfig; // from "1"

    static void describe(Columns<ActivityCommonRankingAwardsRow>& c);
    static void check(TableFaults& faults);
};

} // namespace qv
