#pragma once

#include "client/formation/models/item_slots.h"
#include "client/kit/ui.h"
#include "client/runtime/events/callback.h"

/// The small controls around the board. Each works on its node of the editor's layout.
namespace qv::formation
{

/// The four slots for battle items, "buff".
class ItemPanel
{
public:
    struct Listener {
        std::function<void(size_t slot)> pressed;
        std::function<void(size_t slot)> tapped;
    };
    ItemPanel(Ui& ui, bool countsUses, Listener listener);

    void show(const ItemSlots& slots);

private:
    void listenTo(size_t slot);

    Ui& ui_;
    bool countsUses_;
    Listener listener_;
    bool isTap_ = false;
    std::array<int64_t, ItemSlots::count> shown_{}; // ids
};

/// The commands that slide in from the right edge, "right_tool".
class SideBar
{
public:
    /// One that is empty has no button.
    struct Commands {
        Callback<> clean;
        Callback<> save;
        Callback<> read;
        Callback<> reset;
        Callback<> cancel;
    };
    SideBar(Ui& ui, const Commands& commands);

    void toggle();

private:
    Ui& ui_;
    bool isOpen_ = false;
};

/// Rises while a unit is selected, "btn_delate_item".
class DeleteButton
{
public:
    DeleteButton(Ui& ui, std::function<void()> tapped);

    void setShown(bool shown);

private:
    Node& holder_;
    Point place_;
    bool isShown_ = false;
};

} // namespace qv::formation
