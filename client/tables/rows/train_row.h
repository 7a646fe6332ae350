#pragma once

#include "client/tables/table.h"

#include <array>

namespace qv
{

/// A battle of the training hall.
struct TrainRow : TableRow {
    static constexpr const char* table = "train";

    struct Drop {
        int id = 0;
        int weight = 0; // out of 10000
        int count = 0;

        static void describe(Columns<Drop>& c);
    };

    int id = 0;
    std::array<std::string, 3> rule_ttf; // what each star asks for
    std::string icon;                    // "diamond": its title shows a star
    int boxId = 0;                       // the chest that it can bring
    std::vector<Drop> awardItems;
    int armyId = 0; // who defends; the rest is for the server too
    int award_num = 0;
    int mu_base_coin = 0;
    int mu_base_wood = 0;
    int mu_base_exp = 0;

    static void describe(Columns<TrainRow>& c);
    static void check(TableFaults& faults);
    static void curves(Curves& curves);
};

} // namespace qv
