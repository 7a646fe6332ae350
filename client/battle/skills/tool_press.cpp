/*
 * Makes a tool sink in under a finger and opens its description after a second of rest. begin()
 * stores the tool that the other calls work on, follow() drops the bubble once the finger strays,
 * and end() brings the tool back to size. Scaling and shaking have separate tags: each replaces a
 * motion of its own kind and runs alongside the other.
 */
#include "client/battle/skills/tool_press.h"

#include "client/battle/skills/aiming.h"
#include "client/kit/tips/common_tip_view.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "engine/draw/gauge.h"

namespace qv
{
namespace
{

using namespace action;

constexpr int scaleTag = 1, shakeTag = 2;

void scaleBy(Node& tool, Action motion)
{
    tool.stopActionsByTag(scaleTag);
    tool.run(std::move(motion), scaleTag);
}

/// Descriptions are coloured for parchment, and the bubble is dark.
std::string forDarkGround(std::string text)
{
    return replaceAll(replaceAll(std::move(text), "color=A65D00", "color=FFFFFF"), "color=37b00d",
                      "color=03ff03");
}

} // namespace

void ToolPress::begin(Node& tool, std::string description, float arrowAt)
{
    // The former tool has to spring back and lose its timer before `tool_` is replaced.
    end();
    hasTold_ = false;
    tool_ = &tool;
    scaleBy(tool, scaleTo(0.06, 0.9f));
    CommonTipView::Params tip{.value = forDarkGround(std::move(description)),
                              .posNode = tool_,
                              .touchNode = tool_,
                              .width = 300,
                              .anchorPointX = arrowAt,
                              .extraHeight = 10};
    // The timer runs on the tool itself. Once set, `hasTold_` stays true until the next begin(),
    // even when the bubble is gone, so the release can still see it.
    waiting_ = tool.after(1, [this, tip = std::move(tip)] {
        hasTold_ = true;
        tipView_ = &runningView()->add(create<CommonTipView>(tip), Layer::belowDialogs);
    });
}

void ToolPress::follow(const Touch& touch)
{
    if (distanceMoved(touch) > fingerSlack)
        clearTipView();
}

void ToolPress::end()
{
    // This needs `tool_` to stop the timer, so it comes before the reset below.
    clearTipView();
    if (tool_)
        scaleBy(*tool_, scaleTo(0.15, 1, ease::backOut));
    tool_ = {};
}

void ToolPress::clearTipView()
{
    if (tool_)
        tool_->stop(waiting_);
    if (tipView_)
        tipView_->remove();
}

void showCooldown(Node& mask, double share)
{
    // A mask that is not a Gauge is left as it is. A share of 0.4 becomes 40 percent.
    if (auto* sweep = dynamic_cast<Gauge*>(&mask))
        sweep->setPercent(static_cast<float>(100 * share));
}

void popTool(Node& tool) { scaleBy(tool, sequence(scaleTo(0.08, 1.15f), scaleTo(0.2, 1, ease::backOut))); }

void shakeTool(Node& tool)
{
    // The angles are absolute, so a shake that is cut short by a new one still ends upright.
    tool.stopActionsByTag(shakeTag);
    tool.run(sequence(rotateTo(0.05, -7), rotateTo(0.08, 6), rotateTo(0.07, -3), rotateTo(0.05, 0)),
             shakeTag);
}

void toastNotReady(int what)
{
    TipLayer::play(formatText(ConfigHelp::getTipStr("fight_someone_loading"), ConfigHelp::getTipStr(what)));
}

} // namespace qv
