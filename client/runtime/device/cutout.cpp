/*
 * Turns the width of a display's cut-out into design units, keeps it in the session and moves or
 * resizes nodes by it. GlobalCheckLiuHai() has to run first, as the moving and sizing functions
 * read what it stored. They change a node relative to how it stands, so calling one twice counts
 * the width twice. GlobalAutoAdaptTablet() does without the width and compares sizes.
 */
#include "client/runtime/device/cutout.h"

#include "client/runtime/session/session.h"
#include "engine/host/host.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace qv
{

namespace
{
struct Cutout {
    float width = 0; // design units
};

/// In pixels of the device; the left side counts when both have one.
float cutoutPixels()
{
    const Size frame = theStage().frameSize();
    // A desktop window of 2340 by 1080 (2.17) gets 50; 1920 by 1080 (1.78) gets none.
    if (theHost().isDesktop())
        return frame.width / frame.height > 2.03f ? 50 : 0;
    const Value cutout = theHost().cutout();
    const double left = cutout["left"].toReal();
    const double right = cutout["right"].toReal();
    return static_cast<float>(left > 0 ? left : std::max(right, 0.0));
}

void shift(Node& node, float widths)
{
    node.setPosition(node.position() + Point{widths * GlobalLiuHaiW(), 0});
}
} // namespace

float GlobalLiuHaiW() { return session().get<Cutout>().width; }

void GlobalCheckLiuHai()
{
    session().get<Cutout>().width = cutoutPixels() * theStage().size().width / theStage().frameSize().width;
}

void GlobalLiuHaiMove(NodeRef node, bool back)
{
    if (node)
        shift(*node, back ? -1 : 1);
}

void GlobalLiuHaiChangeSize2(NodeRef node, bool shrink)
{
    if (node && GlobalIsLiuHai())
        node->setSize(node->width() + (shrink ? -GlobalLiuHaiW() : GlobalLiuHaiW()), node->height());
}

void GlobalLiuHaiChangeSize(NodeRef node, bool keepRight, bool shrink)
{
    GlobalLiuHaiChangeSize2(node, shrink);
    // Growing by W around an anchor at 0.25 pushes the left edge out by W/4; this shift takes that
    // back.
    if (node)
        shift(*node, keepRight ? 1 - node->anchor().x : node->anchor().x);
}

void GlobalLiuHaiChangeSizeAndMove(NodeRef node, bool keepRight, bool shrink)
{
    GlobalLiuHaiChangeSize(node, keepRight, shrink);
    GlobalLiuHaiMove(node, keepRight);
}

void reachUnderCutout(Node& node)
{
    node.setSize(node.width() + 2 * GlobalLiuHaiW(), node.height());
    // With the anchor at 0.25 and W = 40, growth moves the left edge by 20 and this shift by 20
    // more: 40 on both sides.
    shift(node, 2 * node.anchor().x - 1);
}

void GlobalAutoAdaptTablet(NodeRef node, NodeRef reference)
{
    if (!node || !reference)
        return;
    // A size of 0 must not divide, and one beyond the screen gives 1 instead of shrinking.
    const auto factor = [](float screen, float own) { return own > 0 && own < screen ? screen / own : 1; };
    const Size screen = theStage().size();
    node->setScale(
        std::min(factor(screen.width, reference->width()), factor(screen.height, reference->height())));
}

} // namespace qv
