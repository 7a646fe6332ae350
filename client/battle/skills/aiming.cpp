/*
 * Turns one touch into a target for a skill, either by dragging over the field or on a pad that is
 * scaled up to it. begin() opens the marks and picks the way, follow() moves them, and release()
 * reads the target back from them and closes everything. After begin() the way is told by whether
 * the pad is visible, so a change of the setting does not disturb an aim under way. The caller
 * casts, and only if release() returns a target.
 */
#include "client/battle/skills/aiming.h"

#include "client/battle/view/field_view.h"
#include "client/player/record/modes.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/sound/sound_type.h"
#include "engine/draw/sprite.h"
#include "engine/scene/stage.h"

#include <algorithm>
#include <cmath>

namespace qv
{
namespace
{

constexpr Rect fightLandRect{0, 0, battle::fieldWidth, battle::fieldHeight};
constexpr float shortestDrag = 50;
constexpr float padRadius = 90;
constexpr float cancelReach = 46;
constexpr int marksZ = 100; // above the effects and the numbers

float length(Point way) { return std::hypot(way.x, way.y); }

} // namespace

float distanceMoved(const Touch& touch) { return length(touch.at - touch.start); }

Aiming::Aiming(const battle::Field& field, FieldView& view, Node& cancelSign)
    : view_(&view),
      cancelSign_(&cancelSign),
      marks_(&view.add(create<AimMarks>(field, view), marksZ)),
      pad_(Layout::loadNode("fight_world/Node_Skill_Shape"))
{
    pad_.addTo(*this).setVisible(false);
    listen(KeyListener{.released = [this](Key key) {
        // Asked before cancel(), after which isActive() is false. The result tells whether the key
        // was used up here.
        const bool thinksBetter = key == Key::Back && isActive();
        if (thinksBetter)
            cancel();
        return thinksBetter;
    }});
}

Point Aiming::onField(Point screen) const { return view_->getFightLand().toLocal(screen); }

void Aiming::begin(const SkillModel& skill, From from, const Node& button, const Touch& touch)
{
    // Also hides the pad, which would otherwise make a drag look like aiming on the pad.
    cancel();
    NodeTool::remove(hand_);
    from_ = from;
    hasMoved_ = false;
    marks_->open(skill);
    // On the pad the aim starts from the middle of the field, since the finger is not on the field
    // at all.
    if (record::Modes::getSkillMethod()) {
        openPad(button);
        marks_->setSkillPosition(fightLandRect.center());
    } else {
        // All three calls come after open(), which drops the line and shows the marks. The point
        // lies off the field on purpose, so that release() turns down a finger that never set off.
        marks_->drawLineFrom(onField(touch.at));
        marks_->setVisible(false); // until the finger sets off, so that its name does not lie on the bar
        marks_->setSkillPosition({-fightLandRect.width, 0});
    }
}

void Aiming::openPad(const Node& button)
{
    const bool isCard = from_ == From::card;
    Node& pad = pad_.root();
    pad.setVisible(true);
    pad_.child("bar").setPosition(padRadius, padRadius);
    pad.setPosition(toLocal(button.worldBox().center() + Point{0, isCard ? 20.0f : 52.0f}));

    const float screenWidth = theStage().size().width;
    // The sign goes to the right for a card and to the left for a scroll, clear of the cutout. On
    // a screen 1000 wide with a cutout of 40 that is 880 or 120.
    const float x = isCard ? 0.92f * screenWidth - GlobalLiuHaiW() : 0.08f * screenWidth + GlobalLiuHaiW();
    cancelSign_->setPosition(x, cancelSign_->position().y);
    cancelSign_->setVisible(true);
    setCancelHandle(false);
}

void Aiming::follow(const Touch& touch)
{
    // Once set, it stays set until the next begin(), so a finger that comes back to its start
    // still counts as moved.
    hasMoved_ = hasMoved_ || distanceMoved(touch) > fingerSlack;
    if (!isActive() || !hasMoved_)
        return;
    if (isPadOpen())
        return followOnPad(touch.at);
    const Point point = onField(touch.at);
    marks_->setVisible(true);
    // Set before the position, which reads it to decide whom to mark.
    marks_->setRefused(!fightLandRect.contains(point));
    marks_->setSkillPosition(point);
}

void Aiming::followOnPad(Point finger)
{
    constexpr Point middle{padRadius, padRadius};
    const Point way = pad_.child("bg").toLocal(finger) - middle;
    const bool isOutside = length(way) > padRadius;
    // Inside the pad the finger never cancels, even if the sign lies close by.
    setCancelHandle(isOutside && length(finger - cancelSign_->worldBox().center()) <= cancelReach);

    // Outside the pad the knob stays on its rim in the finger's direction: 120 to the right of the
    // middle becomes 90, so the knob sits at 180, 90.
    const Point knob = middle + (isOutside ? way * (padRadius / length(way)) : way);
    pad_.child("bar").setPosition(knob);
    const Rect area = pad_.child("area").box();
    const float highest = from_ == From::card ? 0.95f : 1;
    // The knob's share of the area becomes the same share of the field, so halfway across one is
    // halfway across the other. A card cannot reach the topmost twentieth.
    marks_->setSkillPosition(
        {std::clamp((knob.x - area.x) / area.width, 0.0f, 1.0f) * fightLandRect.width,
         std::clamp((knob.y - area.y) / area.height, 0.0f, highest) * fightLandRect.height});
}

void Aiming::setCancelHandle(bool isOn)
{
    isCancelling_ = isOn;
    cancelSign_->childByName("move")->setVisible(isOn);
    pad_.setVisible("bg_cancel", isOn);
    pad_.setVisible("bg_normal", !isOn);
    marks_->setRefused(isOn);
}

std::optional<Aiming::Target> Aiming::release(const Touch& touch)
{
    if (!isActive())
        return std::nullopt;
    // Copied before cancel(), which empties the marks.
    std::optional<Target> target = Target{marks_->point(), marks_->marked()};
    if (isPadOpen()) {
        if (isCancelling_ || !hasMoved_) {
            SoundTypeQV::EFFECT(SoundTypeQV::sec6);
            target.reset();
        }
    } else if (!fightLandRect.contains(onField(touch.at)) || !fightLandRect.contains(target->point) ||
               distanceMoved(touch) <= shortestDrag) {
        // A drag has to end on the field and be longer than 50. One between 5 and 50 gets the tip
        // alone; a mere tap also gets the hand.
        TipLayer::playTipCode(1482);
        target.reset();
        if (!hasMoved_)
            showDragFrom(touch.at);
    }
    cancel();
    return target;
}

/// For who has only tapped.
void Aiming::showDragFrom(Point finger)
{
    using namespace action;
    // The hand glides to the middle of the field and is gone after 1.5 seconds. cancel() leaves it
    // alone, but the next begin() takes it away.
    GlobalFun::load(this, "guide");
    hand_ = &add(create<Sprite>("guid_hand.png"));
    hand_->setAnchor(0.33f, 0.95f); // at the tip of its finger
    hand_->setPosition(toLocal(finger));
    const Point field = toLocal(view_->getFightLand().toWorld(fightLandRect.center()));
    hand_->run(sequence(moveTo(0.9, field, ease::sineInOut), delay(0.4), fadeOut(0.2), removeSelf()));
}

void Aiming::cancel()
{
    // May be called at any time, also twice or with nothing open.
    if (marks_)
        marks_->close();
    pad_.root().setVisible(false);
    if (cancelSign_)
        cancelSign_->setVisible(false);
}

} // namespace qv
