/*
 * Ties the columns of the portrait table to their fields. The name is a picture without its
 * ending, so head3 stands for head3.png; nation and is_default have no field here.
 */
#pragma once

#include "client/tables/table.h"

namespace qv
{

/// A portrait for players.
struct HeadRow : TableRow {
    static constexpr const char* table = "head";

    std::string name;
    bool isOpen = false; // for choosing
    int serial_number = 0;

    static void describe(Columns<HeadRow>& c)
    {
        c.picture("name", &HeadRow::name, {"{}.png"});
        c.flag("isOpen", &HeadRow::isOpen);
        c.number("serial_number", &HeadRow::serial_number, 1, 99);
        c.unread({"nation", "is_default"});
    }
    static void check(TableFaults& faults);
};

} // namespace qv
