/*
 * Runs the endless motions that draw the eye to a node, and timelines of layouts on any node. The
 * motions of scale share one tag, so a new one ends the one before. Breathing can also be switched
 * off and on later, through a function left in the node's click data.
 */
#include "client/runtime/effects/motions.h"

#include "client/runtime/screen/click.h"
#include "engine/layout/timelines.h"

namespace qv
{

using namespace action;

namespace
{

// Two motions at once would both set the scale, so the one with the same tag is stopped first.
void runInPlaceOf(NodeRef node, int tag, Action motion)
{
    if (!node)
        return;
    node->stopActionsByTag(tag);
    node->run(std::move(motion), tag);
}

void breathe(NodeRef node, NodeRef mask, bool on)
{
    if (mask)
        mask->setVisible(on);
    if (on) {
        runInPlaceOf(node, breatheTag, getBreatheAction());
        runInPlaceOf(mask, breatheMaskTag, getBreatheMaskAction());
        return;
    }
    node->stopActionsByTag(breatheTag);
    if (mask)
        mask->stopActionsByTag(breatheMaskTag);
}

} // namespace

void GlobalBtnJump(NodeRef node)
{
    // The targets are absolute: whatever scale an interrupted motion left, the first round ends at
    // 1.
    runInPlaceOf(node, breatheTag,
                 forever(sequence(scaleTo(0.2, 1.1f), scaleTo(0.1, 0.95f), scaleTo(0.1, 1.05f),
                                  scaleTo(0.1, 1), delay(0.5))));
}

void boxCanOpen(NodeRef node)
{
    runInPlaceOf(
        node, breatheTag,
        forever(sequence(scaleTo(0.2, 0.9f), delay(0.1), scaleTo(0.2, 1.1f), scaleTo(0.2, 1), delay(2))));
}

Action getBreatheAction() { return forever(sequence(scaleTo(0.4, 1.05f), delay(0.1), scaleTo(0.4, 1))); }

Action getBreatheMaskAction()
{
    // Has the same times as getBreatheAction, so that light and size swell together.
    return forever(sequence(tintTo(0.4, {255, 255, 255}), delay(0.1), tintTo(0.4, {0, 0, 0})));
}

void startBreathing(NodeRef node, NodeRef img_mask)
{
    if (!node)
        return;
    node->data<ClickFields>().breathe = [node, img_mask](bool on) { breathe(node, img_mask, on); };
    breathe(node, img_mask, true);
}

void PlayTimelineByLayout(NodeRef node, std::string_view layout, Loop loop, bool rewindAtEnd)
{
    if (!node)
        return;
    Timeline& timeline = timelineOn(*node, layout);
    timeline.onEvent = [&timeline, rewindAtEnd](const std::string& event) {
        // Going to the first frame also ends the play, even with Loop::Yes. Pass false for a
        // timeline that shall loop on.
        if (rewindAtEnd && event == "end")
            timeline.goTo(0);
    };
    timeline.play(loop);
}

} // namespace qv
