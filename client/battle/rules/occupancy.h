#pragma once

#include "client/battle/rules/board.h"

#include <span>
#include <vector>

namespace qv::battle
{

class FightItem;

/// Who covers which tile, so that nobody has to look at all units. Any tile may be asked for. A column
/// outside the board is one of the neighbouring row: whoever asks tests real positions afterwards.
class Occupancy
{
public:
    static constexpr int getGridIndex(int x, int y) { return y * gridNum + x; }

    /// In the order in which they came; valid until the next change.
    std::span<FightItem* const> at(int x, int y) const
    {
        const auto slot = static_cast<size_t>(getGridIndex(x, y) + margin);
        return slot < cells_.size() ? cells_[slot] : std::span<FightItem* const>();
    }
    /// On every tile of its footprint, from its tileX and tileY.
    void add(FightItem& unit);
    void remove(FightItem& unit);

private:
    static constexpr int margin = gridNum; // for those who wait left of the lowest row

    std::vector<FightItem*>& cell(int x, int y);

    std::vector<std::vector<FightItem*>> cells_;
};

} // namespace qv::battle
