/*
 * Shows one barracks' queue as a row of icons and, in Use::Edit, lets minus buttons and drags
 * change it. shown_ is the model's list reversed and icons_ runs parallel to it, so one index
 * serves both, slot() and a QueueEdit. refresh() makes new icons only when the sequence of
 * soldiers differs, and otherwise updates numbers and times. A touch that rests on an icon becomes
 * a drag: lift() sets drag_ and copy_, carry() picks the target, endDrag() hands a Move to
 * queueEditor(). A refresh may come in mid-drag, so rebuild() either resumes the drag or ends it.
 */
#include "client/army/barracks/queue_strip.h"

#include "client/kit/press_and_hold.h"
#include "client/player/create_soldier_model.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/values/time_format.h"

#include <algorithm>
#include <cmath>

namespace qv
{

using namespace action;

namespace
{

constexpr float slotWidth = 125, edgeZone = 60;
constexpr float restingFinger = 5; // one that moves further wants to scroll
constexpr double liftsAfter = 0.5;
constexpr int liftTag = 1, edgeTag = 2, slideTag = 3, ringTag = 4;

} // namespace

// Zero and negative times give "0" and do not reach the formatter.
std::string durationText(int64_t seconds)
{
    return seconds > 0 ? GlobalTimeFormat(seconds, {.shortForm = true, .isDuration = true}) : "0";
}

// May be called at every refresh: a clock already in the wanted state is left alone, so its swing
// does not start anew.
void letRing(Node& clock, bool rings)
{
    if (rings == clock.hasAction(ringTag))
        return;
    clock.stopActionsByTag(ringTag);
    // The stop may catch the clock in mid-swing, so it is set upright here.
    clock.setRotation(0);
    if (rings)
        clock.run(forever(sequence(repeat(sequence(rotateTo(0.06, 12), rotateTo(0.06, -12)), 3),
                                   rotateTo(0.06, 0), delay(1.6))),
                  ringTag);
}

QueueStrip::QueueStrip(MapId barracks, Size size, Use use)
    : ScrollView(ScrollWays::Horizontal, size), barracks_(std::move(barracks)), use_(use)
{
    setBar(false);
    setContentSize(size);
    if (use == Use::Edit)
        listenForDrags();
    refresh();
}

// Compares only soldier ids. A changed count keeps the icons, and with them a minus button that is
// being held; an entry that is new, gone or moved has them all made anew.
void QueueStrip::refresh()
{
    Batches queue = createSoldierModel().getSoldierList(barracks_);
    std::ranges::reverse(queue);
    const bool hasSameKinds = std::ranges::equal(queue, shown_, {}, &Batch::soldierId, &Batch::soldierId);
    shown_ = std::move(queue);
    if (!hasSameKinds)
        rebuild();
    for (size_t entry = 0; entry < icons_.size(); ++entry)
        showEntry(*icons_[entry], entry);
    if (drag_)
        showEntry(*copy_, drag_->entry);
}

// A pending lift is stopped because it holds an index that may now mean another entry. The scroll
// position is kept as a distance from the right end, since the head sits there and the row grows
// to the left.
void QueueStrip::rebuild()
{
    stopActionsByTag(liftTag);
    content().removeChildren();
    icons_.clear();
    const float fromHead = furthest().x - scrolled().x;
    setContentSize({std::max(width(), slotWidth * static_cast<float>(shown_.size())), height()});
    scrollTo({std::clamp(furthest().x - fromHead, 0.f, furthest().x), 0});
    for (size_t entry = 0; entry < shown_.size(); ++entry) {
        NodeIconView& icon = content().add(makeIcon(shown_[entry]));
        icons_.push_back(&icon);
        icon.setPosition(slot(entry));
        icon.enements.setVisible("btn_reduce", use_ == Use::Edit);
        onPressAndHold(icon.enements.child("btn_reduce"),
                       {.step = [this, entry, id = icon.getId()] { return removeOne(entry, id); },
                        .ended = [] { queueEditor().post(); }});
    }
    if (!drag_)
        return;
    // An index from the tail survives a finished head, so the drag goes on while its entry holds
    // the same soldier. endDrag() empties drag_ before it calls rebuild() again, which therefore
    // stops at the check above.
    if (drag_->entry >= shown_.size() || shown_[drag_->entry].soldierId != drag_->soldierId)
        return endDrag(false); // those under the finger are finished
    // The queue may have become shorter: with 3 entries, a target of 4 becomes 2. The size is not
    // zero, as drag_->entry is below it.
    drag_->to = std::min(drag_->to, shown_.size() - 1);
    showLifted();
}

std::unique_ptr<NodeIconView> QueueStrip::makeIcon(const Batch& batch)
{
    auto icon = create<NodeIconView>(
        NodeIconView::Params{.type = NodeIconView::s_4, .id = batch.soldierId, .num = batch.count});
    icon->data<Ui>() = Layout::loadNode("barracks/Node_Countdown");
    icon->data<Ui>().addTo(*icon);
    return icon;
}

// Relies on shown_ being up to date, as the last entry there gets the bar and the time. With 30 of
// 120 seconds left the bar stands at 90 of 120. The count is compared before it is set, so only a
// change makes the icon bounce.
void QueueStrip::showEntry(NodeIconView& icon, size_t entry)
{
    const CreateSoldierModel& model = createSoldierModel();
    const bool isHead = entry + 1 == shown_.size();
    const int64_t full = model.getFirstBuildTime(barracks_), left = model.getFirstTimeLeft(barracks_);
    if (icon.getNum() != shown_[entry].count)
        icon.bg().run(sequence(scaleTo(0.04, 1.07f), scaleTo(0.06, 1)));
    icon.setNum(shown_[entry].count);
    icon.enements.setVisible("bar_bg", isHead);
    icon.enements.setVisible("bar", isHead);
    icon.enements.setShare("bar", full - left, full);
    icon.data<Ui>().setText("ttf_left", isHead ? durationText(left) : "");
}

// isLast is read before the edit, which may change shown_ through a refresh. The id goes along
// with the index so that the edit cannot hit another soldier's entry.
bool QueueStrip::removeOne(size_t entry, int64_t soldierId)
{
    const bool isLast = shown_[entry].count == 1;
    queueEditor().edit(barracks_, {QueueEdit::Remove, soldierId, entry});
    if (isLast) // the button has gone with him
        queueEditor().post();
    return !isLast;
}

// Measured from the right end. In a content 500 wide, the head of three entries is centred at
// 437.5 and the tail at 187.5.
Point QueueStrip::slot(size_t entry) const
{
    const auto fromHead = static_cast<float>(shown_.size() - entry);
    return {content().width() - (fromHead - 0.5f) * slotWidth, height() / 2 + 6};
}

// --- another order, by a drag --------------------------------------------------------------------

void QueueStrip::listenForDrags()
{
    // Before the lift, distance from the start decides: a shift of (3, 4) is exactly 5 and still
    // rests, (4, 4) stops the timer.
    const auto moved = [this](const Touch& touch) {
        if (drag_) {
            drag_->finger = touch.at;
            carry();
        } else if (std::hypot(touch.at.x - touch.start.x, touch.at.y - touch.start.y) > restingFinger) {
            stopActionsByTag(liftTag);
        }
    };
    content().listen(TouchListener{.began = [this](const Touch& touch) { return touched(touch); },
                                   .moved = moved,
                                   .ended = [this](const Touch&) { endDrag(true); },
                                   .cancelled = [this](const Touch&) { endDrag(false); }});
}

bool QueueStrip::touched(const Touch& touch)
{
    for (size_t entry = 0; entry < icons_.size(); ++entry)
        if (icons_[entry]->worldBox().contains(touch.at)) {
            after(
                liftsAfter, [this, entry, finger = touch.at] { lift(entry, finger); }, liftTag);
            return true;
        }
    return false;
}

// The copy belongs to the strip's parent, so it does not move with the scrolling content. drag_
// must be set before showLifted(), which reads it. The edge timer is needed because a finger
// resting there reports no moves.
void QueueStrip::lift(size_t entry, Point finger)
{
    drag_ = Drag{entry, entry, shown_[entry].soldierId, finger};
    setTouchable(false);
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec6);
    copy_ = &parent()->add(makeIcon(shown_[entry]), 1);
    copy_->enements.setVisible("btn_reduce", false);
    copy_->data<Ui>().setVisible("light", true);
    copy_->setPosition(parent()->toLocal(content().toWorld(slot(entry))));
    copy_->run(scaleTo(0.15, 1.12f, ease::backOut));
    showEntry(*copy_, entry);
    showLifted();
    every(
        0.01, [this] { scrollAtEdges(); }, edgeTag);
}

// Runs again after a rebuild in mid-drag, as new icons neither sway nor leave a gap. The lifted
// icon is only hidden, so icons_ still matches shown_.
void QueueStrip::showLifted()
{
    for (const auto& icon : icons_) {
        icon->enements.setVisible("btn_reduce", false);
        icon->run(forever(sequence(rotateTo(0.3, 4), rotateTo(0.3, -4))));
    }
    icons_[drag_->entry]->setVisible(false);
    makeRoom();
}

// The target shifts by whole slots from its present place, cut towards zero: from 2, an offset of
// 130 leads to 3, while -124 changes nothing. A finger 125 or more below the slot resets the
// target to the old place; one too far above keeps the last target. Both fade the copy.
void QueueStrip::carry()
{
    const Point away = content().toLocal(drag_->finger) - slot(drag_->to);
    const bool isBelow = away.y <= -slotWidth;
    const size_t before = drag_->to;
    if (isBelow) {
        drag_->to = drag_->entry;
    } else if (away.y < copy_->height() / 2) {
        const int place = static_cast<int>(drag_->to) + static_cast<int>(away.x / slotWidth);
        drag_->to = static_cast<size_t>(std::clamp(place, 0, static_cast<int>(shown_.size()) - 1));
    }
    copy_->setPosition(parent()->toLocal(drag_->finger));
    copy_->setOpacity(isBelow || away.y >= copy_->height() / 2 ? 100 : 250);
    if (drag_->to != before)
        makeRoom();
}

// Each tick scrolls by 2 percent, so 50 ticks cross the whole row. carry() follows because another
// slot has come under a finger that did not move.
void QueueStrip::scrollAtEdges()
{
    const Point finger = toLocal(drag_->finger);
    const float way = finger.x < edgeZone ? -2.f : finger.x > width() - edgeZone ? 2.f : 0.f;
    if (way == 0 || furthest().x <= 0 || finger.y > height() || finger.y <= slot(0).y - slotWidth)
        return;
    scrollToPercent({std::clamp(percent().x + way, 0.f, 100.f), 0});
    carry();
}

// Places the others as if the lifted entry were taken out, then opens a gap at the target. With
// entry 1 of four going to 2, entry 2 slides to slot 1 while 0 and 3 stay, which leaves slot 2
// free.
void QueueStrip::makeRoom()
{
    for (size_t entry = 0; entry < icons_.size(); ++entry) {
        const size_t amongOthers = entry - (entry > drag_->entry ? 1 : 0);
        const size_t place = amongOthers + (amongOthers >= drag_->to ? 1 : 0);
        icons_[entry]->stopActionsByTag(slideTag);
        if (entry != drag_->entry)
            icons_[entry]->run(moveTo(0.12, slot(place), ease::sineOut), slideTag);
    }
}

// Also called when no drag has begun, as after a short tap; then it only stops the timers. Taking
// drag_ first makes the rebuild() below lay out plain icons.
void QueueStrip::endDrag(bool isDropped)
{
    stopActionsByTag(liftTag);
    stopActionsByTag(edgeTag);
    const std::optional<Drag> drag = std::exchange(drag_, {});
    if (!drag || !running())
        return;
    copy_->remove();
    setTouchable(true);
    rebuild();
    if (isDropped) {
        queueEditor().edit(barracks_, {QueueEdit::Move, drag->soldierId, drag->entry, drag->to});
        queueEditor().post();
    }
    // Fills in the bar and time that rebuild() leaves unset, and shows the new order if the model
    // has it.
    refresh();
}

} // namespace qv
