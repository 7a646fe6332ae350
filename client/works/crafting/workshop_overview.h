#pragma once

#include "client/kit/lists/row_list.h"
#include "client/rules/map_id.h"

namespace qv
{

class BuildItemModel;

/// The second tab of the crafting window: each workshop of a kind that the player has, or could have.
class WorkshopOverview
{
public:
    using Pick = std::function<void(const MapId&)>;

    /// On the `list` of the window's layout.
    WorkshopOverview(Ui& window, Pick onGo, Pick onCollect);
    /// As the record has them now.
    void show(int64_t buildingId);

private:
    struct Slot {
        int64_t buildingId = 0;
        int64_t number = 0;                       // from 1
        std::shared_ptr<BuildItemModel> workshop; // none: not built yet
    };

    void fillRow(Ui& row, const Slot& slot) const;
    void fillOwned(Ui& row, const Slot& slot) const;

    Pick onGo_, onCollect_;
    RowList<Slot> slots_;
};

} // namespace qv
