#pragma once

#include "client/kit/lists/row_list.h"
#include "client/rules/map_id.h"
#include "client/runtime/events/callback.h"

namespace qv
{

/// All barracks that a player may ever have, each with its queue.
class BarracksList : public Node
{
public:
    /// `chosen` gets a barracks like `kind`, and its number in the list.
    BarracksList(const MapId& kind, Callback<const MapId&, int> chosen);

private:
    struct Place {
        int number = 0;
        MapId barracks; // empty while it is not built
    };

    void fillRow(Ui& row, const Place& place);
    void showQueue(Ui& row, const Place& place);

    Ui ui_;
    Callback<const MapId&, int> chosen_;
    RowList<Place> rows_;
};

} // namespace qv
