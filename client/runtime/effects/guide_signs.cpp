/*
 * Makes the signs of the tutorial from layouts, a figure and a framed label. Each function hands
 * over a new object without a parent, so placing it is left to the caller.
 */
#include "client/runtime/effects/guide_signs.h"

#include "client/runtime/screen/layout.h"
#include "client/runtime/text/labels.h"
#include "client/runtime/text/language_text.h"
#include "engine/draw/sprite.h"

namespace qv
{

LoadedLayout guideArrowAction(bool play, ArrowDirection direction, float rotation)
{
    LoadedLayout arrow = Layout::loadNode("guide/anim_zsjiantou2");
    // Direction and rotation have no effect on an arrow that stands still.
    if (!play)
        return arrow;
    if (direction == ArrowDirection::Under) {
        arrow.timeline().play("under", Loop::Yes);
        // The slanted timelines ignore the rotation.
        arrow.root().setRotation(rotation);
    } else {
        arrow.timeline().play(direction == ArrowDirection::Left ? "left" : "right", Loop::Yes);
    }
    return arrow;
}

LoadedLayout guideButtonLight() { return Layout::loadNode("guide/layer_Guide_light"); }

std::unique_ptr<Figure> addGuideAperture(float scale)
{
    auto halo = create<Figure>("qv_dl");
    halo->setScale(scale);
    halo->playMovement(1, Loop::Yes);
    return halo;
}

std::unique_ptr<Node> addGuideKuang(std::string_view text, Align alignment)
{
    auto frame = create<Sprite>("insufficient_resources_guide_kuang_bg.png");
    Label& label = frame->add(LabelTTF({}, 22, {200, 0}));
    label.setName("ttf");
    label.setTextColor({82, 52, 14});
    label.setLineSpacing(6);
    label.setAlign(alignment);
    // Text and style must be set before the frame is measured: it takes the label's size plus 20
    // on each side, so a label 200 wide gives a frame of 240.
    GlobalLanguageHandle(label, text, {.keepAlign = alignment == Align::Center});
    frame->setSize(label.width() + 40, label.height() + 40);
    label.setPosition(frame->area().center());
    return frame;
}

} // namespace qv
