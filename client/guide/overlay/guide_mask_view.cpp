/*
 * Holds a tutorial step on the screen until its control is touched. Entering starts a repeated
 * look for the control's tag; once it is found, showHole() opens a hole over it and later calls
 * back into the subclass for arrow and words. The touch that ends the hole removes the whole view.
 * Touches are blocked from init() until the control is found or patience runs out.
 */
#include "client/guide/overlay/guide_mask_view.h"

#include "client/guide/models/guide_controller.h"
#include "client/guide/models/hole_signs.h"
#include "client/kit/tutor.h"
#include "client/runtime/events/game_event.h"
#include "client/tables/config_help.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace qv
{

namespace
{

constexpr double lookingPause = 0.1;
// The first look comes at once and the others 0.1 s apart, so the fifth falls about 0.4 s after
// entering.
constexpr int patientLooks = 5;

} // namespace

// --- PointingView ----------------------------------------------------------------------------------------

PointingView::PointingView(GuideItemModel step) : step_(std::move(step)) { setSize(theStage().size()); }

void PointingView::init() { guideController().blockTouches(true); }

void PointingView::onEnter()
{
    if (hasActions())
        return;
    look();
    every(lookingPause, [this] { look(); });
}

void PointingView::look()
{
    // The reference goes empty with its overlay, for instance when the control was rebuilt, and
    // then the search resumes.
    if (hole_)
        return;
    if (const NodeRef target = findOnScreen(step_.row().target_tag)) {
        const bool hasPriceAbove = step_.row().target_tag > menuTags;
        hole_ = showHole({.target = target,
                          .grow = {0, hasPriceAbove ? 16.0f : 0.0f},
                          .shift = {0, hasPriceAbove ? 8.0f : 0.0f},
                          .veil = step_.isAddMask() ? HoleStep::Veil::dark : HoleStep::Veil::dim,
                          .decorate = [this](Node& signs, Rect hole) { decorate(signs, hole); },
                          .onTouched = {this, [this] { remove(); }}},
                         this);
        guideController().blockTouches(false);
    } else if (++looks_ == patientLooks) {
        // The count is not reset, so the equality holds once: missed() runs a single time, while
        // the looking goes on.
        guideController().blockTouches(false);
        missed();
    }
}

// --- GuideMaskView ---------------------------------------------------------------------------------------

void GuideMaskView::init()
{
    const int64_t id = step().getStep();
    if (id == GuideType::pointToTasks || id == GuideType::claimTask ||
        id == GuideType::returnToTasks) // the HUD shows its button for them
        GameEvent::dispatchEvent(GameEvent::EVENT_GUIDE, Value::map({{"step", id}}));
    PointingView::init();
}

void GuideMaskView::decorate(Node& signs, Rect hole)
{
    guideController().removeGuideArrow(); // which led here
    pointAtHole(signs, hole, step().row().target_tag > menuTags ? ArrowFrom::right : ArrowFrom::above);
    speak(hole);
}

void GuideMaskView::speak(Rect hole)
{
    // decorate() comes again with a new hole, and missed() may have spoken before; the one speaker
    // stays for the step.
    if (speaker_ || step().row().dialogText.empty())
        return;
    const bool isBelowHer = Speaker::figureArea(Speaker::Side::left, size()).overlaps(hole);
    speaker_ = add(create<Speaker>(step(), isBelowHer ? Speaker::Side::right : Speaker::Side::left));
    after(0.2, [this] { speaker_->say(0); });
}

// --- GuideDialogSelectView -------------------------------------------------------------------------------

void GuideDialogSelectView::decorate(Node& signs, Rect hole)
{
    constexpr float gap = 50, room = 280, margin = 12;
    guideController().removeGuideArrow();
    pointAtHole(signs, hole);
    // Direction 0 prefers the right, others the left, and either gives way when 330 units are
    // lacking there. On a width of 1280, a hole ending at 900 gets its words on the right (1230),
    // one ending at 1000 on the left (1330).
    const bool isOnRight =
        step().row().dialog_dir == 0 ? hole.right() + gap + room < width() : hole.x < gap + room;
    LoadedLayout words = addOtherGuideDialog({.right = !isOnRight,
                                              .text = ConfigHelp::getTipStr(step().row().text),
                                              .playIntro = true,
                                              .narrow = true});
    const float half = words.child("img_text_bg").height() / 2;
    const float level = std::clamp(hole.center().y, half + margin, height() - half - margin);
    words.addTo(signs).setPosition(isOnRight ? hole.right() + gap : hole.x - gap, level);
    Node& tail = words.child("img_arrow");
    // Where the clamp held the bubble back, the tail makes up the difference: centre 30 and level
    // 62 shift it by -32, back to the hole's height.
    tail.setPosition(tail.position() + Point{0, hole.center().y - level});
}

} // namespace qv
