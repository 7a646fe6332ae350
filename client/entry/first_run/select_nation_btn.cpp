/*
 * Lets a player choose one of three nations by dragging or tapping a row of buttons, with a row of
 * heroes that moves along. A touch ends either in snap, after a drag, or in tapped; both lead to
 * chooseMiddle, which announces a new choice with "select_nation". The slots are kept sorted by x,
 * so slots_[1] is the middle one and its nation the chosen one once the touch is done. place is
 * what moves a slot, so button, hero and stored x agree.
 */
#include "client/entry/first_run/select_nation_btn.h"

#include "base/text.h"
#include "client/entry/first_run/nations.h"
#include "client/runtime/assets/skeleton.h"
#include "client/runtime/sound/sound.h"
#include "client/runtime/start/start_up.h"
#include "client/runtime/text/language_text.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"

#include <algorithm>
#include <cmath>

namespace qv
{

using namespace action;

namespace
{

// The resting places come out at 66.5, 321 and 575.5 in a row 642 wide.
constexpr float halfSlot = 66.5f, pitch = 254.5f, middle = halfSlot + pitch, rowWidth = 2 * middle;
constexpr float tremble = 6; // a finger that moves less has tapped

float restingPlace(size_t position) { return halfSlot + pitch * static_cast<float>(position); }

} // namespace

SelectNationBtn::SelectNationBtn(Node& buttons, Node& heroes, int nation) : row_(buttons), chosen_(nation)
{
    for (size_t i = 0; i < slots_.size(); ++i)
        slots_[i] = {buttons.children().at(i), heroes.children().at(i), static_cast<int>(i)};
    // Brings the chosen nation to the middle: with 2 the order becomes 0, 2, 1. The number must be
    // from 0 to 2.
    std::swap(slots_[1].nation, slots_.at(static_cast<size_t>(nation)).nation);
    for (size_t i = 0; i < slots_.size(); ++i) {
        showHero(slots_[i]);
        place(slots_[i], restingPlace(i));
    }
    dressButtons();

    const auto began = [this](const Touch& touch) {
        if (!row_->worldBox().contains(touch.at))
            return false;
        isMoved_ = false;
        dispatchEvent("touchBegan");
        return true;
    };
    // A cancelled touch still lets a dragged row settle, but does not count as a tap.
    listener_ =
        buttons.listen(TouchListener{.began = began,
                                     .moved = [this](const Touch& touch) { dragged(touch); },
                                     .ended = [this](const Touch& touch) { released(touch, false); },
                                     .cancelled = [this](const Touch& touch) { released(touch, true); }});
}

void SelectNationBtn::onExit()
{
    // The listener's callbacks hold this object, so they must not stay on the row after it leaves.
    if (row_)
        row_->unlisten(listener_);
}

void SelectNationBtn::dragged(const Touch& touch)
{
    const bool wasMoved = isMoved_;
    isMoved_ = isMoved_ || std::abs(touch.at.x - touch.start.x) > tremble;
    // The first step counts from where the finger came down, so the distance within the tremble is
    // not lost: from 100, a move to 104 does nothing, 108 shifts the row by 8, and 111 then by 3.
    const float by = touch.at.x - (wasMoved ? touch.previous.x : touch.start.x);
    if (!isMoved_ || by == 0)
        return;
    wentRight_ = by > 0;
    // Stops a slide still under way, which would pull the slots against the finger.
    stopAllActions();
    for (Slot& slot : slots_) { // what leaves at one end comes back at the other
        // Three pitches are 763.5 and the range allowed is 775 wide, so a slot that is moved round
        // lands inside it: -70 becomes 693.5.
        float x = slot.x + by;
        while (x < -halfSlot)
            x += 3 * pitch;
        while (x > rowWidth + halfSlot)
            x -= 3 * pitch;
        place(slot, x);
    }
    std::ranges::sort(slots_, {}, &Slot::x);
}

void SelectNationBtn::released(const Touch& touch, bool isCancelled)
{
    if (isMoved_)
        snap();
    else if (!isCancelled)
        tapped(touch.at);
    dispatchEvent("touchEnd");
}

void SelectNationBtn::tapped(Point at)
{
    const auto hit = std::ranges::find_if(
        slots_, [at](const Slot& slot) { return slot.button->children().front()->worldBox().contains(at); });
    if (hit == slots_.end() || hit->nation == chosen_)
        return;
    // The nations change places, not the slots, so the positions stay and both heroes have to be
    // drawn anew.
    std::swap(hit->nation, slots_[1].nation);
    showHero(*hit);
    showHero(slots_[1]);
    chooseMiddle();
    Node& hero = *slots_[1].hero->children().front();
    // Read after showHero, which has made a new figure with its own scale; the figure grows back
    // to that.
    const float scale = hero.scale();
    hero.setScale(0.8f * scale);
    hero.run(scaleTo(0.3, scale, ease::backOut));
}

// Settles the row by the direction of the last move. A drag of 80 to the left puts the first slot
// at -13.5, so it goes round to 750 and the others move up one place; after a drag of 50 it stands
// at 16.5 and returns.
void SelectNationBtn::snap()
{
    if (!wentRight_ && slots_.front().x < 0)
        slots_.front().x += 3 * pitch;
    else if (wentRight_ && slots_.back().x > rowWidth)
        slots_.back().x -= 3 * pitch;
    std::ranges::sort(slots_, {}, &Slot::x);
    // The slides hold indexes into slots_, which stay right because a drag stops them before it
    // sorts again.
    for (size_t i = 0; i < slots_.size(); ++i)
        run(vary(
            0.2, slots_[i].x, restingPlace(i), [this, i](float x) { place(slots_[i], x); }, ease::sineOut));
    chooseMiddle();
}

void SelectNationBtn::chooseMiddle()
{
    // Stores the new choice and compares the old one in a single step; a row that settles back
    // where it was makes no sound and sends no event.
    if (std::exchange(chosen_, slots_[1].nation) == slots_[1].nation)
        return;
    dressButtons();
    playSound("recieve", false, true);
    dispatchEvent("select_nation", Value::map({{"nation_id", chosen_}}));
}

void SelectNationBtn::showHero(const Slot& slot)
{
    const NationOffer& nation = nationOffers.at(static_cast<size_t>(slot.nation));
    slot.hero->removeChildren();
    Figure& hero =
        slot.hero->add(Skeleton_getAvatar(ConfigHelp::getItemConfig(nation.hero)["hero_lihui"].textView()));
    hero.setScale(IS_TABLET() ? 2 : 1.4f);
    hero.setPosition(halfSlot, 30);
    hero.play("stop", Loop::Yes);
}

void SelectNationBtn::dressButtons()
{
    for (const Slot& slot : slots_) {
        const NationOffer& nation = nationOffers.at(static_cast<size_t>(slot.nation));
        const bool isChosen = slot.nation == chosen_;
        Sprite& button = *NodeRef(slot.button->children().front()).as<Sprite>();
        button.setPicture(
            concat("reg_btn_nation_", nation.word, isChosen ? "_select_" : "_normal_", slot.nation, ".png"));
        button.setScale(isChosen ? 1 : 1.4f); // large enough for a finger at the edge of the row
        button.setColor(isChosen ? Color{255, 255, 255} : Color{200, 200, 200});

        Label& name = *NodeRef(button.childByName("sp_name")).as<Label>();
        GlobalLanguageHandle(name, ConfigHelp::getTipStr(nation.name), {.keepAlign = true});
        name.setOutline(nation.nameOutline, 1);
        name.setShadow(nation.nameShadow, {0, -3}, 0);
        name.setPosition(button.width() / 2, isChosen ? 68 : 15);
    }
}

void SelectNationBtn::place(Slot& slot, float x)
{
    slot.x = x;
    // In the middle the scale is 1 and the light 255; one pitch away they are about 0.68 and 0.
    // The floor of 0 is needed because slots go further out than that during a drag, and a
    // negative number must not be cast to a byte.
    const float fromMiddle = std::abs(x - middle);
    for (const NodeRef& holder : {slot.button, slot.hero}) {
        holder->setPosition(x, 0);
        holder->setScale(1 - 0.4f * fromMiddle / middle);
    }
    const float light = 255 * std::max(0.f, 1 - fromMiddle / pitch); // at rest only the middle hero is seen
    const auto grey = static_cast<uint8_t>(light);
    slot.hero->setOpacity(light);
    slot.hero->setColor({grey, grey, grey});
}

} // namespace qv
