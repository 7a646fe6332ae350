/*
 * Lays one guide step over the screen: a tutor who holds touches back, or just an arrow with an
 * optional text. onEnter() picks the parts from step_, and frame() serves both the arrow's place
 * and the touch tests. With a tutor, leave() ends the step by removing the view and calling
 * onTouched; without one no listener is added, so the owner has to remove the view.
 */
#include "client/modes/bounties/reward_offer_guide_view.h"

#include "client/guide/models/hole_signs.h"
#include "client/player/game_user.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/tables/config_help.h"
#include "engine/draw/shapes.h"
#include "engine/scene/stage.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{
constexpr float reachable = 0.91f; // of the screen's height: the bar above can always be touched
constexpr Color dim{0, 0, 0, 153};
} // namespace

bool isGuidedBounty() { return !ownPlayer().isGuideSignComplete(record::Guidance::REWARDOFFGUIDESIGN); }

RewardOfferGuideView::RewardOfferGuideView(Step step) : step_(std::move(step)) { setSize(theStage().size()); }

void RewardOfferGuideView::onEnter()
{
    if (step_.hasTutor)
        listenAsTutor();
    if (step_.hasTutor && !step_.target)
        add(create<ColorBox>(dim, size())).setAnchor(0, 0);
    if (step_.target)
        pointAtTarget();
    if (step_.hasTutor)
        addTutor();
    else if (!step_.text.empty())
        add(addGuideKuang(getTipStr(step_.text))).setPosition(width() / 2, height() / 5);
}

Rect RewardOfferGuideView::frame() const
{
    constexpr float margin = 5;
    if (!step_.target)
        return {};
    // Worked out anew at each call, so touches are tested where the target stands now. A box of
    // 100 by 40 at (20, 30) gives 110 by 50 at (15, 25).
    const Rect box = step_.target->worldTransform().box(step_.target->area());
    return {box.x - margin, box.y - margin, box.width + 2 * margin, box.height + 2 * margin};
}

void RewardOfferGuideView::listenAsTutor()
{
    // This one does not swallow, so the target still gets the touch that also ends the step. A
    // finger that slides off before lifting ends nothing.
    listen(TouchListener{.began = [this](const Touch& touch) { return frame().contains(touch.at); },
                         .ended =
                             [this](const Touch& touch) {
                                 if (frame().contains(touch.at))
                                     leave();
                             },
                         .swallow = false});
    // Takes the touches that must go nowhere. On a screen 1000 high with a target, a touch outside
    // the frame at 900 is held back, while one at 950 passes.
    listen(TouchListener{.began =
                             [this](const Touch& touch) {
                                 return !step_.target ||
                                        (!frame().contains(touch.at) && touch.at.y < reachable * height());
                             },
                         .ended =
                             [this](const Touch&) {
                                 if (!step_.target)
                                     leave();
                             }});
}

void RewardOfferGuideView::addTutor()
{
    constexpr float belowFirstRow = 45; // which she speaks of
    letTutorSpeak(*this, {.text = getTipStr(step_.text), .sunk = belowFirstRow});
}

void RewardOfferGuideView::pointAtTarget()
{
    const Rect target = frame();
    guideArrowAction().addTo(*this).setPosition(target.center() + Point{0, target.height / 4});
}

void RewardOfferGuideView::leave()
{
    // Copied first, because removing the view may destroy it and step_ with it.
    const Callback<> touched = step_.onTouched;
    remove();
    touched();
}

} // namespace qv
