#pragma once

#include "client/tables/table.h"

namespace qv
{

/// A band of trophies in the game of slaves.
struct SlaveBoxRow : TableRow {
    static constexpr const char* table = "slaveBox";

    int boxId = 0;
    int trophy_min = 0;
    int costCoin = 0; // of looking at another opponent
    int slave_exp_max = 0;
    int slave_key_max = 0;

    static void describe(Columns<SlaveBoxRow>& c)
    {
        c.number("boxId", &SlaveBoxRow::boxId, 1, 99);
        c.number("trophy_min", &SlaveBoxRow::trophy_min, 0, 1e6);
        c.number("costCoin", &SlaveBoxRow::costCoin, 0, 1e6);
        c.number("slave_exp_max", &SlaveBoxRow::slave_exp_max, 1, 1e6);
        c.number("slave_key_max", &SlaveBoxRow::slave_key_max, 1, 1e6);
    }
};

} // namespace qv
