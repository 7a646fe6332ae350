/*
 * Reads the awards for points and for ranking places, and checks that both are numbered from 1
 * without gaps. The maps have text keys, among which "10" sorts before "2", so the checks count up
 * to the size of the map and look up the number as text. With the keys "1", "2" and "4" the size
 * is 3, and 3 is found missing.
 */
#include "client/tables/rows/activity_award_row.h"

#include "client/tables/check/table_faults.h"

namespace qv
{

void ActivityCommonStageAwardsRow::Stage::describe(Columns<Stage>& c)
{
    c.number("stage_score", &Stage::stage_score, 1, 1e6);
    c.awards("stage_awards", &Stage::stage_awards, 1, 1e7);
}

void ActivityCommonStageAwardsRow::describe(Columns<ActivityCommonStageAwardsRow>& c)
{
    c.records("stageConfig", &ActivityCommonStageAwardsRow::stageConfig);
}

void ActivityCommonStageAwardsRow::check(TableFaults& faults)
{
    for (const ActivityCommonStageAwardsRow& row : tableOf<ActivityCommonStageAwardsRow>()) {
        int before = 0;
        for (size_t i = 1; i <= row.stageConfig.size(); ++i) {
            const auto stage = row.stageConfig.find(std::to_string(i));
            // The test for a missing stage must come first, as the end of the map has no score to
            // read. Scores of 100, 300 and 300 make stage 3 a fault, since equal is not enough.
            if (stage == row.stageConfig.end() || stage->second.stage_score <= before) {
                faults.add(row, "stageConfig",
                           concat("stage ", i, " should come here, and need more points"));
                // `before` would no longer fit the stages that follow, so a row gets one fault at
                // most.
                break;
            }
            before = stage->second.stage_score;
        }
    }
}

void ActivityCommonRankingAwardsRow::Prize::describe(Columns<Prize>& c)
{
    c.number("ranking", &Prize::ranking, 1, 100);
    c.number("ranking_type", &Prize::ranking_type, 1, 2);
    c.awards("awards", &Prize::awards, 1, 1e7);
}

void ActivityCommonRankingAwardsRow::describe(Columns<ActivityCommonRankingAwardsRow>& c)
{
    c.records("rankingConfig", &ActivityCommonRankingAwardsRow::rankingConfig);
}

void ActivityCommonRankingAwardsRow::check(TableFaults& faults)
{
    for (const ActivityCommonRankingAwardsRow& row : tableOf<ActivityCommonRankingAwardsRow>())
        for (size_t i = 1; i <= row.rankingConfig.size(); ++i)
            if (!row.rankingConfig.contains(std::to_string(i)))
                faults.add(row, "rankingConfig", concat("prize ", i, " is missing"));
}

} // namespace qv
