/*
 * Turns a row of a short guide's table into a hole with its signs and puts it over the city.
 * sideMask finds the target and hands makeHole a callback that calls decorateSide once the hole's
 * place is known. showOverCity then lists the result among the scene's windows and settles how
 * high it lies.
 */
#include "client/guide/side/side_step.h"

#include "client/guide/models/hole_signs.h"
#include "client/runtime/screen/pop_window.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr int ok = 2062;
constexpr float aboveRewards = 280;

} // namespace

void decorateSide(const SideStep& step, Node& signs, Rect hole)
{
    // A step without a target has a hole of no width, and then arrow and note are left out even if
    // the row names them.
    const bool hasHole = hole.width > 0;
    if (step.hasArrow && hasHole)
        pointAtHole(signs, hole, step.menuCode != 0 ? ArrowFrom::right : ArrowFrom::above);
    if (step.note && hasHole)
        noteBeside(signs, hole, getTipStr(step.note));
    if (!step.speech)
        return;
    // Kept for the button, whose press comes later and has to end the whole overlay, not just the
    // signs.
    const NodeRef overlay = signs.parent();
    TutorWords words{.text = getTipStr(step.speech),
                     .right = step.tutor == SideStep::Tutor::right,
                     .awaitsTap = step.touch == HoleStep::Touch::anywhere};
    // On signs 640 high this gives 320 + 280 = 600.
    if (step.touch == HoleStep::Touch::none) // it comments on rewards, which lie in the middle
        words.height = signs.height() / 2 + aboveRewards;
    if (step.hasButton) {
        words.buttonText = getTipStr(ok);
        words.onButton = [overlay] { endHole(overlay); };
    }
    letTutorSpeak(signs, std::move(words));
}

std::unique_ptr<Node> sideMask(const SideStep& step, NodeRef target, Callback<> onTouched)
{
    // A target from the caller wins; the search by tag is for steps that name a menu button and
    // were given none.
    if (!target && step.menuCode != 0)
        target = findOnScreen(menuTags + step.menuCode);
    if (!target && step.menuCode != 0) // another menu, or none
        return {};
    // The row is copied into the callback, so it need not outlive this call. A step that takes no
    // touches gets no veil either.
    return makeHole(
        {.target = target,
         .share = step.share,
         .grow = {step.grow, step.grow},
         .veil = step.touch == HoleStep::Touch::none ? HoleStep::Veil::none : HoleStep::Veil::dark,
         .touch = step.touch,
         .slop = step.slop,
         .endsFromOutside = step.endsFromOutside,
         .decorate = [step](Node& signs, Rect hole) { decorateSide(step, signs, hole); },
         .onTouched = std::move(onTouched)});
}

bool showOverCity(std::unique_ptr<Node> view, const NodeRef& target)
{
    SceneBase* scene = runningView();
    // On refusal the view is destroyed with its pointer, so its callback will not run.
    if (!scene || !view || (target && isCovered(*target)))
        return false;
    const Node* window = target.get();
    // Climbs to the ancestor that hangs directly on the scene. If there is none, it ends with null
    // and the view keeps its own height.
    while (window && window->parent() != scene)
        window = window->parent();
    // Taken before the move below, which leaves `view` empty.
    const NodeRef shown = view;
    view->data<PopWindow>().isHideMainScene = false;
    scene->addToPopList(std::move(view), true);
    if (shown && window)
        shown->setZ(window->z());
    return true;
}

} // namespace qv
