#pragma once

#include "client/tables/table.h"

namespace qv
{

/// What guilds research.
struct SociatyTechnologyRow : TableRow {
    static constexpr const char* table = "sociatyTechnology";

    struct Growth {
        std::vector<int64_t> exp; // from level 0 on
        std::vector<int> needCredits;
        std::vector<Awards> needItems;
        std::vector<double> effectValue;

        static void describe(Columns<Growth>& c);
    };
    /// Another one must have reached a level.
    struct Unlock {
        std::string technology; // empty: free from the start
        int level = 0;

        static void describe(Columns<Unlock>& c);
    };

    std::string name;
    std::string effect;
    std::string desc;
    int pos_id = 0; // in the tree
    Unlock unlock;
    double initial_value = 0; // at level 0
    bool useless = false;     // hidden
    Growth growth;

    static void describe(Columns<SociatyTechnologyRow>& c);
    static void check(TableFaults& faults);
};

} // namespace qv
