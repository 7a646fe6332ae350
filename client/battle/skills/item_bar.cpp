/*
 * Shows one slot for each item in the player's hand and turns touches on it into UseItem commands.
 * The constructor fills the slots in the order of the hand, so an index into `slots_` is also an
 * index into `hand().items`, and that order must not change afterwards. Each frame refresh()
 * compares the hand with what a slot last showed. A touch goes through press(), then the follow
 * calls, then lift() or letGo(); a potion is used by a tap, a scroll by an aim that Aiming carries
 * from press to release.
 */
#include "client/battle/skills/item_bar.h"

#include "client/battle/models/battle_model.h"
#include "client/battle/rules/field.h"
#include "client/battle/skills/aiming.h"
#include "client/kit/icons/icon_view.h"
#include "client/player/game_user.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_items.h"
#include "engine/host/host.h"

#include <cmath>

namespace qv
{

ItemBar::ItemBar(Ui& ui, const battle::Field& field, Aiming& aiming, GiveCommand give)
    : ui_(ui), field_(field), aiming_(aiming), give_(std::move(give))
{
    int potions = 0, scrolls = 0;
    // Potions and scrolls are numbered apart: a hand of scroll, potion, scroll takes the nodes
    // buff1, item1, buff2. The count is stored at once, so the first refresh sees no change and
    // pops nothing.
    for (const battle::ItemSlot& carried : field_.hand().items) {
        slots_.push_back(
            {carried.isScroll ? concat("buff", ++scrolls) : concat("item", ++potions), carried.count});
        // The slot has to be in the list already, because fillSlot() reads its node name from
        // there.
        fillSlot(slots_.size() - 1);
    }
    placeContainers(potions, scrolls);
}

const battle::ItemSlot& ItemBar::item(size_t place) const { return field_.hand().items[place]; }

// --- looks

void ItemBar::fillSlot(size_t place)
{
    const battle::ItemSlot& carried = item(place);
    const std::string& name = slots_[place].name;
    ui_.setVisible(name, true);
    ui_.put(name + "/item", create<IconView>(carried.item), 2);
    ui_.child(name + "/item").setColor(carried.count > 0 ? Color{} : spentTint);
    ui_.setPicture(name + "/win", carried.isScroll ? "qv_fw_touch_item_2.png" : "qv_fw_click_item_2.png");
    ui_.setPicture(name + "/sign", carried.isScroll ? "qv_fight_icon_move.png" : "qv_fight_icon_click.png");
    ui_.setVisible(name + "/sign", true);
    ui_.setText(name + "/ttf_num", shopNum(carried.count));
    // Without a command to give there is no listener, so press() and lift() never run and an empty
    // `give_` is never called.
    if (give_)
        ui_.child(name).listen(TouchListener{.began = std::bind_front(&ItemBar::press, this, place),
                                             .moved =
                                                 [this](const Touch& touch) {
                                                     press_.follow(touch);
                                                     aiming_.follow(touch);
                                                 },
                                             .ended = std::bind_front(&ItemBar::lift, this),
                                             .cancelled = [this](const Touch&) { letGo(); }});
}

void ItemBar::placeContainers(int potions, int scrolls)
{
    Node& potionBox = ui_.child("medicen_cont");
    Node& scrollBox = ui_.child("buff_cont");
    // The x of the second scroll slot serves as the step between slots. With two scrolls the
    // potions start two steps to the right of the scroll box, with none they start where it does.
    // The place is copied before either box is moved for the cutout, so both start from the
    // layout's own position.
    const float pitch = ui_.child("buff2").position().x;
    potionBox.setPosition(scrollBox.position() + Point{pitch * static_cast<float>(scrolls), 0});
    GlobalLiuHaiMove(&potionBox);
    GlobalLiuHaiMove(&scrollBox);

    // Two empty frames tell a player without items that he could have brought some.
    const bool isBare = potions + scrolls == 0 && give_ && ownPlayer().isHaveBuildByType("make");
    scrollBox.setVisible(scrolls > 0);
    potionBox.setVisible((potions > 0 || isBare) && !battle::isDefMode(field_.kind()) &&
                         !battle::isTutorial(field_.kind()));
    if (isBare) {
        potionBox.setOpacity(150);
        ui_.setVisible("item1", true);
        ui_.setVisible("item2", true);
    }
}

void ItemBar::showSlot(size_t place)
{
    const battle::ItemSlot& now = item(place);
    Slot& slot = slots_[place];
    // The exchange stores the new count and compares the old one in the same step, so a change is
    // shown once.
    if (std::exchange(slot.count, now.count) != now.count) {
        ui_.setNumber(slot.name + "/ttf_num", now.count);
        ui_.child(slot.name + "/item").setColor(now.count > 0 ? Color{} : spentTint);
        popTool(ui_.child(slot.name));
    }
    // Rounded up, so 0.2 seconds still read as 1, and 0 means that the rest is really over.
    const int secondsLeft = static_cast<int>(std::ceil(now.cooldown));
    // Only an item that was idle and still is leaves here. When the rest has just ended, the old
    // value is not 0, and the code below runs once more to empty the mask and the text.
    if (secondsLeft == 0 && slot.secondsLeft == 0)
        return;
    // The mask moves in each frame of the rest, the text below only when the whole second changes.
    showCooldown(ui_.child(slot.name + "/mask"), now.cooldown / now.cd);
    if (std::exchange(slot.secondsLeft, secondsLeft) == secondsLeft)
        return;
    ui_.setText(slot.name + "/ttf_cd", secondsLeft > 0 ? concat(secondsLeft) : "");
    if (secondsLeft == 0)
        popTool(ui_.child(slot.name));
}

void ItemBar::refresh()
{
    for (size_t place = 0; place < slots_.size(); ++place)
        showSlot(place);
}

// --- touches

bool ItemBar::press(size_t place, const Touch& touch)
{
    Node& node = ui_.child(slots_[place].name);
    // One finger at a time holds an item, and none while an aim is under way, since Aiming is
    // shared with the cards. After false `touched_` is unchanged.
    if (touched_ || aiming_.isActive() || field_.outcome() || !node.area().contains(node.toLocal(touch.at)))
        return false;

    const battle::ItemSlot& carried = item(place);
    touched_ = place;
    // Readiness is kept as it was at the press, because lift() must release only an aim that was
    // begun here. An item that is not ready is still held, so that its description can be read.
    isSelected_ = carried.isReady();
    press_.begin(node, ConfigHelp::getItemConfigDescribe1(carried.item), 0.1f);
    if (!isSelected_)
        shakeTool(node);
    if (!carried.isScroll)
        return true;

    SoundTypeQV::EFFECT(SoundTypeQV::sec6);
    if (isSelected_)
        aiming_.begin(SkillModel(carried.skill, 1), Aiming::From::scroll, node, touch);
    else
        toastNotReady(2896);
    return true;
}

void ItemBar::lift(const Touch& touch)
{
    const battle::ItemSlot& carried = item(*touched_);
    bool isUsed = false;
    if (!carried.isScroll) {
        const bool isOnIt = ui_.child(slots_[*touched_].name + "/bg").worldBox().contains(touch.at);
        // The order matters: a finger that has slid off, or has read the description, must not
        // reach `give_`. Readiness is not asked here; a refused command simply leaves `isUsed`
        // false.
        isUsed = isOnIt && !press_.hasTold() && give_(battle::UseItem{.item = carried.item});
        if (isUsed)
            SoundTypeQV::EFFECT(SoundTypeQV::sec6);
    } else if (std::optional<Aiming::Target> target = isSelected_ ? aiming_.release(touch) : std::nullopt) {
        // Reached only with a target: an aim that never began or was given up yields none, and the
        // scroll is kept.
        isUsed = give_(battle::UseItem{carried.item, target->point, std::move(target->marked)});
    }
    if (isUsed && BattleModel::isCanVibrate(carried.item))
        theHost().vibrate(0.2);
    letGo();
}

void ItemBar::letGo()
{
    // Also runs after a successful release and for a ready potion, so cancel() is called even when
    // no aim is open.
    if (std::exchange(isSelected_, false))
        aiming_.cancel();
    touched_.reset();
    press_.end();
}

} // namespace qv
