#pragma once

#include "client/kit/lists/list_row.h"
#include "engine/layout/loaded_layout.h"

#include <string>
#include <vector>

namespace qv
{

/// What the lists of the gallery show.
struct Troop {
    std::string soldier; // its id
    int quality = 1;
    int count = 0;
    bool locked = false;
};

/// The soldiers of the game in turn, until there are so many.
std::vector<Troop> someTroops(int count);
/// Fills the `gallery_portrait` and the "ttf_name" of a layout. The page holds "icon_soldier_head".
void showTroop(LoadedLayout& layout, const Troop& troop);

/// A card in a list that goes sideways. A locked one tells why it takes no tap.
class TroopCard : public RowOf<Troop>
{
public:
    static constexpr float cardWidth = 132;

    /// `onTap` gets the index of the troop that the card shows then.
    explicit TroopCard(std::function<void(int)> onTap);
    void initItem(const Troop& troop, int index, bool recycled) override;

private:
    LoadedLayout layout_;
};

} // namespace qv
