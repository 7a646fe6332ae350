/*
 * Draws a picture that a tap selects, and follows a press from the finger going down to the
 * callback. A touch goes through `began`, which tests it against the rectangles and may shrink the
 * box, then `moved`, which may spoil the tap, then `release`, which undoes the shrinking; a good
 * tap ends in `setSelected`. `image_` is the picture on show and `look_` the border or figure over
 * it, so deselecting undoes one or the other, depending on the kind of `params_.selected`.
 */
#include "client/kit/widgets/check_box_ex.h"

#include "client/runtime/screen/display.h"
#include "client/runtime/screen/node_tool.h"
#include "engine/anim/figure.h"
#include "engine/ui/light_up.h"

#include <cmath>
#include <utility>

namespace qv
{

namespace
{

constexpr int borderTag = 1000, animationTag = 1111;
constexpr float mayTremble = 10;

std::unique_ptr<Sprite> makeSprite(const CheckBoxEx::Image& image)
{
    auto sprite = create<Sprite>(image.image);
    if (const auto& rect = image.rect) {
        // Measured on the picture's own size, so this must come before `setSize` changes it. With
        // a `rect` of {20, 20, 8, 8} the stretching part ends at 28, and the far inset is the
        // width less 28.
        sprite->setInsets(
            {rect->x, rect->y, sprite->width() - rect->right(), sprite->height() - rect->top()});
        sprite->setSize(image.size);
    }
    return sprite;
}

} // namespace

CheckBoxEx::CheckBoxEx(Params params) : params_(std::move(params))
{
    // Shown first, because the box takes its size from the picture. Pictures shown later leave
    // that size alone, and with it the area that takes taps.
    show(params_.normal);
    setSize(image_->size());
    lightUp(*this);
    listen(TouchListener{.began = [this](const Touch& touch) { return began(touch); },
                         .moved = [this](const Touch& touch) { moved(touch); },
                         .ended =
                             [this](const Touch&) {
                                 // Back at rest before `onChange` runs, so that the callback finds
                                 // the box in its usual place and scale.
                                 release();
                                 if (canClick_)
                                     setSelected();
                             },
                         .cancelled = [this](const Touch&) { release(); },
                         .swallow = false});
}

// --- state ---------------------------------------------------------------------------------------

void CheckBoxEx::setSelected(bool notify)
{
    if (!isEnable_ || (isClicked_ && !repeatResponse_))
        return;
    // A repeated selection skips the look, which is there already, and goes straight to the
    // callback.
    if (!std::exchange(isClicked_, true))
        showLook();
    if (notify && params_.onChange)
        params_.onChange(*this);
}

void CheckBoxEx::setDefault()
{
    if (!isEnable_ || !std::exchange(isClicked_, false))
        return;
    NodeTool::remove(look_);
    if (std::holds_alternative<Image>(params_.selected))
        show(params_.normal);
}

void CheckBoxEx::changeEnabled(Image image)
{
    params_.normal = std::move(image);
    show(params_.normal);
    // The border is centred on the picture, so it is laid anew over one that may have another
    // size.
    if (isClicked_ && std::holds_alternative<Border>(params_.selected))
        showLook();
}

CheckBoxEx& CheckBoxEx::setEnabled(bool enabled)
{
    isEnable_ = enabled;
    return *this;
}

CheckBoxEx& CheckBoxEx::setIsScale(float pressScale)
{
    params_.pressScale = pressScale;
    return *this;
}

CheckBoxEx& CheckBoxEx::closeRepeatResponse()
{
    repeatResponse_ = false;
    return *this;
}

// --- looks ---------------------------------------------------------------------------------------

void CheckBoxEx::show(const Image& image)
{
    NodeTool::remove(image_);
    image_ = add(makeSprite(image));
    image_->setAnchor(0, 0);
    if (params_.dark)
        darkNode(image_);
}

// An animation without a name draws nothing, though the box counts as selected all the same.
void CheckBoxEx::showLook()
{
    if (const auto* image = std::get_if<Image>(&params_.selected)) {
        show(*image);
    } else if (const auto* border = std::get_if<Border>(&params_.selected)) {
        addLook(makeSprite(border->border), borderTag, 0);
    } else if (const auto& name = std::get<Animation>(params_.selected).animateName; !name.empty()) {
        auto figure = create<Figure>(name);
        figure->playMovement(1, Loop::Yes);
        addLook(std::move(figure), animationTag, 2);
    }
}

void CheckBoxEx::addLook(std::unique_ptr<Node> look, int tag, float lift)
{
    NodeTool::remove(look_);
    look->setTag(tag);
    look->setPosition(image_->area().center() + Point{0, lift});
    look_ = add(std::move(look), 1);
}

// --- touch ---------------------------------------------------------------------------------------

bool CheckBoxEx::began(const Touch& touch)
{
    // Without a grandparent there are no coordinates to test `clickRect_` in, and that limit is
    // skipped.
    const Node* outer = parent() ? parent()->parent() : nullptr;
    if (!isEnable_ || (touchRect_ && !touchRect_->contains(touch.at)) ||
        (clickRect_ && outer && !clickRect_->contains(outer->toLocal(touch.at))) ||
        !area().contains(toLocal(touch.at)))
        return false;
    canClick_ = true;
    if (const auto& press = params_.pressScale) {
        // The anchor moves to the middle and the position with it, so the box shrinks where it
        // stands. At (100, 100) with size 100 and anchor 0, `middle` is (150, 150) and the shift
        // (50, 50).
        const Point middle = transform().apply(area().center());
        atRest_ = AtRest{anchor(), middle - position(), scaleX(), scaleY()};
        setAnchor(0.5f, 0.5f);
        setPosition(middle);
        setScale(scaleX() * *press, scaleY() * *press);
    }
    return true;
}

void CheckBoxEx::moved(const Touch& touch)
{
    const Point by = touch.at - touch.start;
    const float way =
        std::hypot(params_.axis == Axis::Vertical ? 0 : by.x, params_.axis == Axis::Horizontal ? 0 : by.y);
    // Once spoiled, a tap stays so until the next press, even if the finger comes back. The limit
    // itself still counts: (6, 8) is a way of exactly 10.
    canClick_ &= way <= mayTremble;
}

void CheckBoxEx::release()
{
    if (const auto rest = std::exchange(atRest_, std::nullopt)) {
        setScale(rest->scaleX, rest->scaleY);
        setAnchor(rest->anchor);
        // The shift is taken off the present position, so a move made during the press is kept.
        setPosition(position() - rest->shift);
    }
}

} // namespace qv
