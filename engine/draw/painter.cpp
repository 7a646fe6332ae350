/*
 * Walks the node tree and draws each node through the Batcher, with a pen that gathers what its
 * ancestors hand down. paintTree makes the pen, drops branches that show nothing and puts an
 * outermost map between beginMap and endMap. paintNode then draws the children behind, the node
 * itself and the children in front, going back to paintTree for each child.
 */
#include "engine/draw/painter.h"

#include "engine/draw/batcher.h"
#include "engine/draw/kept_picture.h"
#include "engine/guard.h"
#include "engine/scene/node.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace qv
{

namespace
{

Pen penFor(Node& node, const Pen& outer)
{
    constexpr float share = 1.0f / 255;
    const Color tint = node.color();
    // Factors multiply down the tree: half opacity within half gives a quarter. A layer of the
    // node's own replaces the inherited one. Grey::Alone is left out here, as children must not
    // inherit it.
    return {outer.toPixels * node.transform(),
            outer.red * (static_cast<float>(tint.r) * share),
            outer.green * (static_cast<float>(tint.g) * share),
            outer.blue * (static_cast<float>(tint.b) * share),
            outer.opacity * (node.opacity() * share),
            (outer.grey || node.grey() == Grey::Tree) && node.kind() != "text",
            outer.adds || (node.hasData<Blend>() && node.data<Blend>() == Blend::Add),
            node.hasData<MapLayer>() ? node.data<MapLayer>() : outer.layer,
            outer.lit || node.lit()};
}

bool showsNothing(const Pen& pen)
{
    // Half a step of 255, below which a colour rounds to nothing.
    constexpr float faintest = 0.5f / 255;
    const Transform& t = pen.toPixels;
    return pen.opacity < faintest || t.a * t.d == t.b * t.c; // a scale of 0
}

/// Without what is in it.
void paintAlone(Node& node, Batcher& canvas, const Pen& pen)
{
    canvas.setPen(pen);
    if (node.grey() == Grey::Alone)
        canvas.loseColors();
    if (node.hasData<Shade>() && node.kind() != "text")
        canvas.shade(node.data<Shade>());
    node.draw(canvas);
}

void paintNode(Node& node, Batcher& canvas, const Pen& pen)
{
    const auto& children = node.children();
    // Relies on the children being sorted by z: all before the first that is not negative go
    // behind the node.
    const auto inFront = std::find_if(children.begin(), children.end(),
                                      [](const std::unique_ptr<Node>& child) { return child->z() >= 0; });
    const auto paintChildren = [&](auto from, auto to) {
        if (from == to)
            return;
        canvas.setPen(pen);
        node.beforeChildren(canvas);
        for (auto child = from; child != to; ++child)
            paintTree(**child, canvas, pen);
        // The children have set pens of their own, so the node's must come back before its closing
        // hook.
        canvas.setPen(pen);
        node.afterChildren(canvas);
    };

    paintChildren(children.begin(), inFront);
    paintAlone(node, canvas, pen);
    if (pen.lit && !pen.adds && node.kind() != "text") { // whose thin lines would melt
        Pen light = pen;
        light.opacity *= 0.14f;
        light.adds = true;
        paintAlone(node, canvas, light); // now, since what lies above covers it: light would add up
    }
    paintChildren(inFront, children.end());
}

/// An error costs this node and no more.
void paintGuarded(Node& node, Batcher& canvas, const Pen& pen)
{
    // A node that fails may leave clips open, which would cut all that is drawn later. Each child
    // is guarded by itself, so its siblings are still painted.
    const size_t clips = canvas.clipCount();
    const auto paint = [&] { paintNode(node, canvas, pen); };
    if (!guard(node.name().empty() ? node.kind() : node.name(),
               std::ref(paint))) // by reference: no memory for it
        while (canvas.clipCount() > clips)
            canvas.popClip();
}

} // namespace

void paintTree(Node& node, Batcher& canvas, const Pen& outer)
{
    if (!node.visible())
        return;
    const Pen pen = penFor(node, outer);
    if (showsNothing(pen))
        return;
    // A map within a map is painted as a plain node into the outer one.
    if (!isMap(node) || canvas.onMap())
        return paintGuarded(node, canvas, pen);
    paintGuarded(node, canvas, canvas.beginMap(node.data<KeptPicture>(), pen));
    canvas.endMap();
}

} // namespace qv
