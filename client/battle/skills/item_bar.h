#pragma once

#include "client/battle/rules/skills/hand.h"
#include "client/battle/skills/tool_press.h"
#include "client/kit/ui.h"

namespace qv
{

namespace battle
{
class Field;
}
class Aiming;

/// The potions and scrolls that the player has brought. It works on the nodes of `medicen_cont` and
/// `buff_cont` in the tools' layout.
class ItemBar
{
public:
    /// Without `give` it only shows.
    ItemBar(Ui& ui, const battle::Field& field, Aiming& aiming, GiveCommand give);
    ItemBar(const ItemBar&) = delete;

    /// Follows the field; for each frame.
    void refresh();

private:
    struct Slot {
        std::string name; // of its node
        int count = 0;    // as they are shown
        int secondsLeft = 0;
    };
    const battle::ItemSlot& item(size_t place) const;

    void fillSlot(size_t place);
    void placeContainers(int potions, int scrolls);
    void showSlot(size_t place);

    bool press(size_t place, const Touch& touch);
    void lift(const Touch& touch);
    void letGo();

    Ui& ui_;
    const battle::Field& field_;
    Aiming& aiming_;
    GiveCommand give_;
    ToolPress press_;
    std::vector<Slot> slots_; // as in the hand
    std::optional<size_t> touched_;
    bool isSelected_ = false; // it was ready when the finger came
};

} // namespace qv
