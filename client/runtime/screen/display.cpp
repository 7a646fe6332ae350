/*
 * Changes sprite pictures, greys nodes, draws rounded boxes, pops dialogs open and works out how
 * much a 1280 x 720 layout grows to fill the screen. Both pop functions go through popIn() and
 * differ only in their swing. GlobalGetAutoScale() applies to a node what autoScale() computes
 * from the stage's present size.
 */
#include "client/runtime/screen/display.h"

#include "client/runtime/values/constants.h"
#include "engine/draw/sketch.h"
#include "engine/draw/sprite.h"
#include "engine/scene/stage.h"

namespace qv
{

namespace
{
void popIn(NodeRef node, float swing, std::function<void()> onDone)
{
    if (!node)
        return;
    const Point middle = theStage().center();
    node->setAnchor(0.5f, 0.5f);
    // A position counts in the parent's coordinates, so the middle of the screen is converted
    // first.
    node->setPosition(node->parent() ? node->parent()->toLocal(middle) : middle);
    node->stopAllActions();
    // The pop ends at the scale found here: from 0.5 with a swing of 1.5 it goes to 0.75 and back
    // to 0.5.
    const float scale = node->scale();
    using namespace action;
    // The node's actions are stopped before onDone runs, so those that onDone starts on it go on.
    node->run(sequence(scaleTo(0.1, swing * scale), scaleTo(0.1, scale), call([node, onDone] {
                           node->stopAllActions();
                           if (onDone)
                               onDone();
                       })));
}
} // namespace

void GlobalUpdateSpriteFrame(NodeRef sprite, std::string_view picture, bool keepSize)
{
    const auto shown = sprite.as<Sprite>();
    if (shown && thePictures().exists(picture))
        shown->setPicture(picture, keepSize);
}

void GlobalUpdateSpriteFrameNew(NodeRef sprite, std::string_view picture)
{
    GlobalUpdateSpriteFrame(std::move(sprite), picture, true);
}

bool showFromAnySheet(Sprite& sprite, std::string_view picture, bool keepSize)
{
    // Held until the function returns, so that the sheet stays until the sprite has taken the
    // picture.
    const auto meanwhile = thePictures().has(picture) ? nullptr : thePictures().holdSheetOf(picture);
    if (!thePictures().has(picture))
        return false;
    sprite.setPicture(picture, keepSize);
    return true;
}

void GlobalPopViewActionQv(NodeRef node, std::function<void()> onDone)
{
    popIn(std::move(node), 1.1f, std::move(onDone));
}

void GlobalPopViewActionQv2(NodeRef node, std::function<void()> onDone)
{
    popIn(std::move(node), 1.5f, std::move(onDone));
}

NodeRef darkNode(NodeRef node)
{
    if (node)
        node->setGrey(Grey::Tree);
    return node;
}

void Scale9SpriteSetGray(NodeRef sprite)
{
    if (sprite)
        sprite->setGrey(Grey::Alone);
}

void drawNodeRoundRect(NodeRef sketch, const Rect& rect, float borderWidth, float radius, Color borderColor,
                       Color fillColor)
{
    // The box starts at its lower edge: y 100 with height 40 gives 60.
    if (const auto paper = sketch.as<Sketch>())
        paper->shape(Polygon::roundedBox({rect.x, rect.y - rect.height, rect.width, rect.height}, radius),
                     fillColor, borderWidth, borderColor);
}

float autoScale()
{
    const Size screen = theStage().size();
    // The limit lies just above 4:3, so 1280 x 960 goes by height: 960 / 720 = 1.33. Wider screens
    // go by width, but never below 1.
    if (screen.width / screen.height <= 1.34f)
        return screen.height / DEVICE_DEFAULT_HEIGHT;
    return std::max(1.f, screen.width / DEVICE_DEFAULT_WIDTH);
}

float GlobalGetAutoScale(NodeRef node, bool setSize)
{
    const float scale = autoScale();
    if (node) {
        if (setSize)
            node->setSize(DEVICE_DEFAULT_WIDTH, DEVICE_DEFAULT_HEIGHT);
        node->setScale(scale);
    }
    return scale;
}

} // namespace qv
