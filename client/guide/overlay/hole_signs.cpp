/*
 * Places the signs that explain a hole, and finds the nodes that holes are made for. The placing
 * functions add to a node as large as the screen and choose the side by the room left around the
 * hole. The finding functions share one search from front to back through the visible nodes of the
 * scene.
 */
#include "client/guide/models/hole_signs.h"

#include "client/kit/tutor.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/screen/click.h"
#include "engine/scene/stage.h"

#include <algorithm>
#include <ranges>

namespace qv
{

using namespace action;

void pointAtHole(Node& signs, Rect hole, ArrowFrom side)
{
    constexpr float arrowLength = 120, within = 0.15f, deepest = 12; // names stand at the top of cards
    float turn = 0;
    // The tip reaches 15% into the hole but at most 12: 9 for a height of 60, 12 instead of 30 for
    // a height of 200.
    Point tip{hole.center().x, hole.top() - std::min(hole.height * within, deepest)};
    // Without 120 units of room on the right, the arrow falls back to above, or to below when the
    // top lacks room too.
    if (side == ArrowFrom::right && hole.right() + arrowLength <= signs.width()) {
        turn = 90;
        tip = {hole.right() - hole.width * within, hole.center().y};
    } else if (hole.top() + arrowLength >= signs.height()) {
        turn = 180;
        tip.y = hole.y + hole.height * within;
    }
    guideArrowAction(true, ArrowDirection::Under, turn).addTo(signs).setPosition(tip);
}

void noteBeside(Node& signs, Rect hole, std::string_view text)
{
    constexpr float gap = 20, margin = 10;
    Node& note = signs.add(addGuideKuang(text));
    const bool isOnLeft = hole.center().x > signs.width() / 2;
    const float half = note.height() / 2 + margin;
    // The anchor is the edge facing the hole, so the gap stays 20 however long the text is.
    note.setAnchor(isOnLeft ? 1.0f : 0.0f, 0.5f);
    note.setPosition(isOnLeft ? hole.x - gap : hole.right() + gap,
                     std::clamp(hole.center().y, half, signs.height() - half));
}

void letTutorSpeak(Node& signs, TutorWords words)
{
    constexpr float room = 350, bubbleEdge = 280;
    const float cutout = GlobalLiuHaiW();
    Node& tutor = signs.add(addOtherGuider(words.right));
    const float home = words.right ? signs.width() - room - cutout : cutout;
    // She starts 350 further out than her place and slides in.
    tutor.setPosition(home + (words.right ? room : -room), -words.sunk);
    tutor.run(moveTo(0.25, {home, -words.sunk}, ease::sineOut));

    GuideDialogOptions options{
        .right = words.right, .text = words.text, .playIntro = true, .awaitsTap = words.awaitsTap};
    // An empty text keeps the default of the options.
    if (!words.buttonText.empty())
        options.buttonText = words.buttonText;
    LoadedLayout bubble = addOtherGuideDialog(options);
    const float edge = cutout + bubbleEdge;
    bubble.addTo(signs).setPosition(words.right ? signs.width() - edge : edge, words.height);
    // The handler outlives this call, so it holds its own copy of the callback.
    if (words.onButton)
        addClickEventListenerNew(bubble.child("btn"), [press = words.onButton](Node&) { press(); });
}

// --- finding ---------------------------------------------------------------------------------------------

namespace
{

NodeRef findIn(Node& node, const std::function<bool(const Node&)>& isMeant)
{
    // A hidden node rules out its whole branch, even children that are visible themselves.
    if (!node.visible())
        return {};
    // Going backwards finds the foremost match, and a child before its parent.
    for (const auto& child : std::views::reverse(node.children()))
        if (const NodeRef found = findIn(*child, isMeant))
            return found;
    return isMeant(node) ? NodeRef(node) : NodeRef();
}

} // namespace

NodeRef findOnScreen(const std::function<bool(const Node&)>& isMeant)
{
    Scene* scene = theStage().scene();
    return scene ? findIn(*scene, isMeant) : NodeRef();
}

NodeRef findOnScreen(std::string_view name)
{
    return findOnScreen([name](const Node& node) { return node.name() == name; });
}

NodeRef findOnScreen(int tag)
{
    return findOnScreen([tag](const Node& node) { return node.tag() == tag; });
}

} // namespace qv
