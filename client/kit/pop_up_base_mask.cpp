/*
 * Gives dialogs their dark backdrop and decides when a tap beside them closes them. A touch passes
 * through began, moved and ended, which share isTouched, isMove and begin_point; the handles judge
 * only whether it was inside. While it is in the scene, a dialog is listed with the view that was
 * running at init().
 */
#include "client/kit/pop_up_base_mask.h"

#include "client/runtime/screen/back_key.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/second_tap.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/start/app.h"
#include "engine/scene/stage.h"

#include <cmath>

namespace qv
{

namespace
{
/// A tap may tremble by so much, in design units.
constexpr float steadyHand = 5;

Color blackOf(float alpha) { return {0, 0, 0, static_cast<uint8_t>(std::lround(std::min(alpha, 255.f)))}; }

bool covers(const Node* node, Point screen) { return node && node->area().contains(node->toLocal(screen)); }

/// Its title, too, which stands out above it.
bool hits(const Node& body, Point screen)
{
    return covers(&body, screen) || covers(body.childByName("ribbon"), screen);
}
} // namespace

PopUpBaseMask::PopUpBaseMask(Mask mask) : swallowTouches(mask.swallow)
{
    // Up to 1 the alpha is a share, above that a value out of 255: 0.5 becomes 127.5 and rounds to
    // 128, while 128 stays as it is.
    setFill(blackOf(mask.alpha <= 1 ? mask.alpha * 255 : mask.alpha));
}

void PopUpBaseMask::init()
{
    setAnchor(0, 0);
    setSize(theStage().size());
    listen(TouchListener{
        .began = [this](const Touch& touch) { return onTouchBegan(touch); },
        .moved = [this](const Touch& touch) { onTouchMoved(touch); },
        .ended = [this](const Touch& touch) { onTouchEnded(touch); },
    });
    if (swallowTouches) {
        listen(HoverListener{});
        qv::onBackKey(*this, [this] { onBackKey(); });
    }
    TipLayer::makeWay();
    if (SceneBase* view = runningView()) {
        // Kept for onExit(), which must take the name off this same view even if another one runs
        // by then.
        listedWith_ = view;
        view->addSmallPopList(className());
    }
}

void PopUpBaseMask::onClose()
{
    // Emptied before the call, so that a close from within the callback does not run it again.
    std::exchange(removeFunc, {})();
    remove();
}

void PopUpBaseMask::onClickHandle(const Value& what) { clickCallBack_(what); }

void PopUpBaseMask::setIsCanClick(bool can)
{
    isCanClick_ = can;
    // Without this an earlier timer could lift a newer lock before its 10 s are over.
    stop(freeAgain_);
    if (!can)
        freeAgain_ = after(10, [this] { isCanClick_ = true; });
}

void PopUpBaseMask::onExit()
{
    if (const auto view = listedWith_.as<SceneBase>())
        view->removeSmallPopList(className());
    onExitCallback();
}

bool PopUpBaseMask::onTouchBegan(const Touch& touch)
{
    isMove = false;
    begin_point = touch.at;
    if (node_bg)
        onTouchBeganHandle(hits(node_bg_1 && node_bg_1->visible() ? *node_bg_1 : *node_bg, touch.at));
    else if (swallowTouches)
        onTouchBeganHandle(true);
    else
        return false;
    return true;
}

void PopUpBaseMask::onTouchMoved(const Touch& touch)
{
    // Measured from where the touch began and not reset until the next one, so a finger that
    // returns to its start has still moved.
    if (touch.at.distance(begin_point) > steadyHand)
        isMove = true;
}

void PopUpBaseMask::onTouchEnded(const Touch& touch)
{
    if (node_bg) {
        // A second tap counts as inside and therefore does not close the dialog.
        const bool inside = hits(*node_bg, touch.at) || isSecondTap(*this, touch.at);
        if (!inside)
            noteTap(*this, touch.at);
        onTouchEndedHandle(inside, node_bg->toLocal(touch.at));
    } else if (swallowTouches)
        onTouchEndedHandle(true, {});
}

void PopUpBaseMask::onBackKey()
{
    if (SceneBase* view = runningView())
        view->overGame();
}

void PopUpBaseMask::onTouchBeganHandle(bool inside) { isTouched = inside; }

void PopUpBaseMask::onTouchEndedHandle(bool inside, Point /*point*/)
{
    // A touch that began or ended on the body, or wandered more than 5 units, closes nothing.
    if (!isTouched && !inside && !isMove)
        onClose();
}

BaseMaskLayer::BaseMaskLayer(float alpha) { setFill(blackOf(alpha)); }

void BaseMaskLayer::init()
{
    setAnchor(0, 0);
    setSize(theStage().size());
    listen(TouchListener{
        .began = [](const Touch&) { return true; },
        .ended = [this](const Touch& touch) { onTouchEnded(touch); },
    });
    listen(HoverListener{});
}

} // namespace qv
