/*
 * Connects three controls to nodes of the editor's layout, which they find by name. State comes in
 * through show and setShown; what the player does goes out through the callbacks given at
 * construction, so no control changes a formation itself. ItemPanel and SideBar capture their own
 * address in touch handlers and must stay in place while the layout can still deliver touches.
 * SideBar and DeleteButton keep a flag of where they stand, and move by running actions on their
 * nodes.
 */
#include "client/formation/editor_controls.h"

#include "client/formation/models/editor_gesture.h"
#include "client/runtime/navigation/item_icons.h"

namespace qv::formation
{

using namespace action;

namespace
{
// Node names count from 1: slot 0 is "item1".
std::string slotName(size_t slot) { return concat("item", slot + 1); }

// One round takes 1.2 seconds: 0.2 to squeeze, 0.2 to stretch, 0.4 back to normal size and 0.4 at
// rest.
Action bounce(Point squeezed, Point stretched)
{
    return forever(sequence(scaleTo(0.2, squeezed.x, squeezed.y), scaleTo(0.2, stretched.x, stretched.y),
                            scaleTo(0.4, 1), delay(0.4)));
}
} // namespace

// --- ItemPanel --------------------------------------------------------------------------------------------

ItemPanel::ItemPanel(Ui& ui, bool countsUses, Listener listener)
    : ui_(ui), countsUses_(countsUses), listener_(std::move(listener))
{
    for (size_t slot = 0; slot < ItemSlots::count; ++slot)
        listenTo(slot);
}

// pressed is reported as the finger comes down, tapped as it lifts, so a tap gives both, while a
// drag gives the first alone.
void ItemPanel::listenTo(size_t slot)
{
    Node& node = ui_.child(slotName(slot));
    const auto began = [this, &node, slot](const Touch& touch) {
        if (!node.worldBox().contains(touch.at))
            return false;
        isTap_ = true;
        node.setScale(0.92f);
        listener_.pressed(slot);
        return true;
    };
    const auto moved = [this](const Touch& touch) {
        // Once the finger has gone beyond tapReach the flag stays false, so coming back to the
        // start does not make it a tap again.
        isTap_ = isTap_ && touch.at.distance(touch.start) <= EditorGesture::tapReach;
    };
    // Used alone for a cancelled touch: the slot regains its size and no tap is reported.
    const auto springBack = [&node](const Touch&) { node.run(scaleTo(0.2, 1, ease::backOut)); };
    const auto ended = [this, springBack, slot](const Touch& touch) {
        springBack(touch);
        if (isTap_)
            listener_.tapped(slot);
    };
    node.listen(TouchListener{.began = began, .moved = moved, .ended = ended, .cancelled = springBack});
}

void ItemPanel::show(const ItemSlots& slots)
{
    for (size_t slot = 0; slot < ItemSlots::count; ++slot) {
        const std::optional<BattleItem>& item = slots[slot];
        const std::string path = slotName(slot) + "/";
        ui_.setVisible(path + "light", slot == slots.chosen());
        ui_.setVisible(path + "sign_add", !item);
        ui_.setText(path + "ttf_num", item && countsUses_ ? concat(item->uses) : "");
        // An empty slot counts as id 0, which is also the initial value. The exchange stores the
        // new id while comparing it, so the icon is rebuilt and pops only when the id changes; a
        // mere change in uses rewrites the number above.
        if (const int64_t id = item ? item->id : 0; std::exchange(shown_[slot], id) != id) {
            Node& holder = ui_.child(path + "item");
            ui_.put(path + "item", item ? createItemIcon(id).node : create<Node>());
            holder.setScale(1.4f);
            holder.run(scaleTo(0.25, 1, ease::backOut));
        }
    }
}

// --- SideBar ----------------------------------------------------------------------------------------------

SideBar::SideBar(Ui& ui, const Commands& commands) : ui_(ui)
{
    constexpr float pitch = 66, margin = 22;
    const std::pair<const char*, Callback<>> all[] = {{"btn_clean", commands.clean},
                                                      {"btn_save", commands.save},
                                                      {"btn_read", commands.read},
                                                      {"btn_reset", commands.reset},
                                                      {"btn_cancel", commands.cancel}};
    // Keeps the order of the table, which becomes the order from top to bottom.
    std::vector<Node*> buttons;
    for (const auto& [name, command] : all) {
        ui_.setVisible(name, static_cast<bool>(command));
        ui_.onTap(name, command);
        if (command)
            buttons.push_back(&ui_.child(name));
    }
    Node& back = ui_.child("right_tool_bg");
    // Three commands give a height of 3 * 66 + 2 * 22 = 242, five give 374.
    back.setSize(back.width(), pitch * static_cast<float>(buttons.size()) + 2 * margin);
    back.listen(
        TouchListener{.began = [&back](const Touch& touch) { return back.worldBox().contains(touch.at); }});
    // Begins half a pitch above the first seat, since the loop subtracts before it places. With
    // the top at 400, y starts at 411 and the first button lands at 345, which is margin plus half
    // a pitch below the top. Needs the new height, so it follows setSize.
    float y = back.box().top() - margin + pitch / 2;
    for (Node* button : buttons)
        button->setPosition(button->position().x, y -= pitch);

    ui_.setVisible("commands", false);
    ui_.child("btn_side/icon").setRotation(180);
    ui_.onTap("btn_side", [this] { toggle(); });
}

void SideBar::toggle()
{
    constexpr float way = 166;
    Node& bar = ui_.child("side_slide");
    // The slide is relative, so a second one begun halfway would leave the bar off its two resting
    // places.
    if (bar.hasActions())
        return;
    isOpen_ = !isOpen_;
    // Shown before either slide; after closing, the call at the end hides them again. isOpen_
    // cannot change in between, as toggle refuses while the bar moves.
    ui_.setVisible("commands", true);
    bar.run(sequence(moveBy(0.2, {isOpen_ ? -way : way, 0}, ease::sineOut), call([this] {
                         ui_.setVisible("commands", isOpen_);
                         ui_.child("btn_side/icon").setRotation(isOpen_ ? 0 : 180);
                     })));
}

// --- DeleteButton -----------------------------------------------------------------------------------------

DeleteButton::DeleteButton(Ui& ui, std::function<void()> tapped)
    : holder_(ui.child("delete_slide")), place_(holder_.position())
{
    ui.onTap("btn_delate_item", std::move(tapped));
    ui.child("btn_delate_item/side").run(bounce({1.08f, 0.78f}, {0.93f, 1.12f}));
    ui.child("btn_delate_item/floor").run(bounce({1, 0.96f}, {1, 1.09f}));
    holder_.setVisible(false);
}

void DeleteButton::setShown(bool shown)
{
    // Repeating the current state does nothing, so the slide does not start over.
    if (std::exchange(isShown_, shown) == shown)
        return;
    const Point below = place_ - Point{0, 150};
    // Also drops the hide that ends a descent; otherwise it could hide a button that is rising
    // again.
    holder_.stopAllActions();
    if (shown) {
        holder_.setPosition(below);
        holder_.setVisible(true);
    }
    holder_.run(shown ? moveTo(0.1, place_) : sequence(moveTo(0.1, below), hide()));
}

} // namespace qv::formation
