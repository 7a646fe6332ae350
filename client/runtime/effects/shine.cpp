/*
 * Lets a light run over a node, visible only inside a clip that has the shape of what lies below.
 * The clip is the node's child with a fixed tag, by which it is found, replaced and removed. Its
 * shape comes first, because the light's way is derived from the clip's final size.
 */
#include "client/runtime/effects/shine.h"

#include "client/runtime/assets/global_fun.h"
#include "client/runtime/screen/node_tool.h"
#include "engine/draw/clip.h"
#include "engine/draw/sprite.h"

#include <algorithm>

namespace qv
{

using namespace action;

namespace
{

/// The way of the light, counted from the middle of its clip.
struct Sweep {
    Point from, to;
    double seconds = 1;
    float scale = 1, opacity = 255, rotation = 0;
};

Sweep sweepOf(ShineStyle style, Size clip)
{
    if (style == ShineStyle::Diagonal) {
        const Point far{2 * clip.width, 2 * clip.height};
        return {far * -1, far, 1.5, 5, 155, -161.82f};
    }
    if (style == ShineStyle::ShopDiscount)
        return {{-200, -200}, {200, 200}, 2, 1, 155, -126.15f};
    // On a long bar the light must not rest or vanish in sight.
    const float outside = clip.width / 2 + clip.height / 2 + 40;
    // A clip of 196 x 40 gives 98 + 20 + 40 = 158, so the least distances hold: from -250 to 200.
    // One of 896 x 19.2 gives 497.6, which replaces both.
    return {{-std::max(250.0f, outside), 0}, {std::max(200.0f, outside), 0}};
}

void stretch(Clip& clip, std::string_view stencil, Size size)
{
    clip.setPicture(stencil);
    // A node smaller than the margin taken off would give a negative size; it becomes 0.
    clip.setSize(std::max(size.width, 0.0f), std::max(size.height, 0.0f));
}

void shape(Clip& clip, const ShineOptions& options, Size node)
{
    switch (options.style) {
    case ShineStyle::Bar:
    case ShineStyle::Diagonal:
        GlobalFun::load(clip, "common_progress");
        return stretch(clip, "common_progress_finish.png",
                       options.clipSize.value_or(Size{node.width - 4, node.height * 0.8f}));
    case ShineStyle::ShopDiscount:
        clip.setPicture("shop_icon_discount.png");
        // The size is that of the picture just set, so the order counts. Neither the node's size
        // nor `clipSize` matters here.
        return clip.setSize(clip.size() * 0.9f);
    case ShineStyle::ItemDiscount:
        return clip.setPicture("node_icon_discount.png");
    case ShineStyle::NewSign:
        return clip.setPicture("shop/shop_new_sign_light.png");
    case ShineStyle::Badge:
        return stretch(clip, "tip_bg_2.png", {node.width - 2, node.height});
    case ShineStyle::ShopLabel:
        return stretch(clip, "shop_most_bg.png", {node.width - 2, node.height * 0.8f});
    }
}

} // namespace

NodeRef CreateProgressBarGuang(NodeRef node, const ShineOptions& options)
{
    if (!node)
        return {};
    // Must come before the new clip is added, which has the same tag and could be removed in its
    // stead.
    RemoveBtnGuang(node);
    Clip& clip = node->add(create<Clip>());
    clip.setTag(shineTag);
    shape(clip, options, node->size());
    Point offset = options.offset;
    // Replaces the caller's y; x is kept.
    if (options.style == ShineStyle::NewSign)
        offset.y = 8; // the sign has a tip below
    clip.setPosition(node->area().center() + offset);

    const Sweep sweep = sweepOf(options.style, clip.size());
    const Point middle = clip.area().center();
    Node& light = clip.add(create<Sprite>("common_line_guang.png"));
    light.setPosition(middle + sweep.from);
    light.setScale(sweep.scale);
    light.setOpacity(sweep.opacity);
    light.setRotation(sweep.rotation);
    // The first run starts at once. Later the light jumps back to its start and rests there for 1
    // s, outside the clip.
    light.run(
        forever(sequence(moveTo(sweep.seconds, middle + sweep.to), place(middle + sweep.from), delay(1))));
    // The answer is the clip, not the light in it, so hiding it hides the whole shine.
    return clip;
}

NodeRef CreateBtnGuang(NodeRef button)
{
    if (!button)
        return {};
    // Leaves 7.5 free on each side.
    return CreateProgressBarGuang(button, {.clipSize = Size{button->width() - 15, button->height() - 15}});
}

void RemoveBtnGuang(NodeRef node) { NodeTool::remove(lightNode(std::move(node))); }

NodeRef lightNode(NodeRef node) { return node ? node->childByTag(shineTag) : nullptr; }

} // namespace qv
