#pragma once

#include "client/tables/table.h"

#include <array>

namespace qv
{

/// A difficulty of the hero town.
struct TrialTowerDifficultyRow : TableRow {
    static constexpr const char* table = "trialTowerDifficulty";

    std::vector<int> lv_limit; // the levels of main cities that it suits

    static void describe(Columns<TrialTowerDifficultyRow>& c);
};

/// A floor of the hero town at a difficulty.
struct TrialTowerRow : TableRow {
    static constexpr const char* table = "trialTower";

    /// Something that may be drawn.
    struct Draw {
        std::string thing;
        int count = 0;
        int weight = 0;

        static void describe(Columns<Draw>& c);
    };

    int id = 0;
    int difficulty = 0;
    int voucher_num = 0;
    Awards awards;                 // its chest
    std::vector<int> sociaty_gift; // (item, count) for the guild; the rest is for the server
    std::array<int, 5> army_list{};
    std::string choice_awards_type;              // "" for none
    std::vector<std::vector<int>> choice_awards; // (relic, weight), or (thing, count, weight)
    std::vector<Draw> random_award;
    int random_award_num = 0;

    static void describe(Columns<TrialTowerRow>& c);
    static void check(TableFaults& faults);
    static void curves(Curves& curves);
};

/// What a floor brings beside its chest, in four grades; for the server.
struct TrialTowerAwardRow : TableRow {
    static constexpr const char* table = "trialTowerAward";

    Awards award0;
    Awards award1;
    Awards award2;
    Awards award3;

    static void describe(Columns<TrialTowerAwardRow>& c);
};

} // namespace qv
