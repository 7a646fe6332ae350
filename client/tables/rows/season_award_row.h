#pragma once

#include "client/tables/table.h"

namespace qv
{

/// A node of the season's track. The server sends the track that counts; this one is its first form.
struct SeasonAwardRow : TableRow {
    static constexpr const char* table = "seasonAward";

    int trophy_min = 0;
    int type = 0; // 0 pays, 1 opens a stage, 2 pays and shows a cup
    int stage_index = 0;
    int coin = 0;
    int wood = 0;
    int credits = 0;
    Awards award_item; // only the first counts, and goes before the others

    static void describe(Columns<SeasonAwardRow>& c);
    static void check(TableFaults& faults);
};

/// A node of the track that each hero has.
struct SeasonAwardHeroRow : TableRow {
    static constexpr const char* table = "seasonAwardHero";

    int trophy_min = 0;
    int type = 0;
    int stage_index = 0;
    std::vector<std::string> head_bg; // of a stage: its badge, its frame, and one that is not drawn
    std::map<std::string, Awards, std::less<>> awards; // by hero

    static void describe(Columns<SeasonAwardHeroRow>& c);
    static void check(TableFaults& faults);
};

} // namespace qv
