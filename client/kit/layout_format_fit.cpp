/*
 * Fits labels that are too wide by shrinking the font, widening the box or letting the text run.
 * Both scaling functions share `fit` and differ in where the label stands after widening. The
 * marquee stores the label's former place on the label, so that a later call can stop the run and
 * measure afresh.
 */
#include "client/kit/layout_format.h"

#include "engine/text/label.h"
#include "engine/ui/scroll_view.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

constexpr float smallestFont = 8; // what is smaller cannot be read
// Marks the run, so that it can be stopped without ending the label's other actions.
constexpr int marqueeTag = 0x3a59;

/// Where a label stood before it began to run.
struct MarqueeHome {
    Point anchor;
    float x = 0;
};

void shrinkFont(NodeRef node, float width)
{
    // A font of 20 on a label 250 wide in a box of 200 gives floor(16) - 1 = 15; the extra step
    // down leaves some air. Nodes that are not labels stay as they are.
    if (const auto label = node.as<Label>())
        label->setFontSize(
            std::max(smallestFont, std::floor(label->fontSize() * width / label->width()) - 1));
}

/// `middle`: the share of the box's new width at which the label stands.
void fit(NodeRef box, NodeRef label, LayoutFormat::FitOptions options, float middle)
{
    // The box's own width goes before `options.width`; if neither is positive, nothing is changed.
    const float width = box && box->width() > 0 ? box->width() : options.width;
    if (!label || width <= 0 || label->width() <= width)
        return;
    if (!options.widen || !box) {
        shrinkFont(label, width);
        return;
    }
    // Leaves 6 units on each side: a label of 250 makes a box of 262, with the label's middle at x
    // 131 for a share of 0.5 and at 0 for a share of 0.
    box->setSize(label->width() + 12, box->height());
    label->setAnchor(0.5f, label->anchor().y);
    label->setPosition(box->width() * middle, label->position().y);
}

void stopMarquee(Node& label)
{
    if (!label.hasAction(marqueeTag))
        return;
    label.stopActionsByTag(marqueeTag);
    // Only x and the anchor return, since the run moves sideways only; a y set in the meantime is
    // kept.
    const auto& home = label.data<MarqueeHome>();
    label.setAnchor(home.anchor);
    label.setPosition(home.x, label.position().y);
}

} // namespace

void LayoutFormat::autoScaleText(NodeRef box, NodeRef label, FitOptions options)
{
    fit(box, label, options, 0.5f);
}

void LayoutFormat::autoScaleSpecialText(NodeRef box, NodeRef label, bool widen)
{
    fit(box, label, {.widen = widen}, 0);
}

NodeRef LayoutFormat::horseRaceLampTTF(NodeRef label, NodeRef box)
{
    if (!label || !box)
        return label;
    if (const auto view = box.as<ScrollView>())
        view->setTouchable(false);
    // The old run has to end before the new place is stored, or a position from the middle of the
    // run would count as home.
    stopMarquee(*label);
    if (label->width() <= box->width())
        return label;

    constexpr float margin = 3, unitsPerSecond = 50;
    constexpr double pause = 0.4;
    const float travel = label->width() - box->width() + 2 * margin;
    // The time is rounded to tenths and is at least one second: 106 units take 2.1 s, 7 units a
    // full second.
    const double seconds = std::max(1.0, std::round(travel / unitsPerSecond * 10.0) / 10);
    label->data<MarqueeHome>() = {label->anchor(), label->position().x};
    label->setAnchor(0.5f, label->anchor().y);
    label->setPosition((box->width() + travel) / 2, label->position().y);
    using namespace action;
    // The jump back has the same length as the run, so the rounds do not drift.
    label->run(
        forever(sequence(moveBy(seconds, {-travel, 0}), delay(pause), moveBy(0, {travel, 0}), delay(pause))),
        marqueeTag);
    return label;
}

} // namespace qv
