/*
 * Covers the screen with a clear layer that closes a tip at a touch beside its body.
 * onTouchBegan() sorts touches into body, spared area and the rest, and only the rest leads to
 * onToDoSomeThing(). The back key takes the same way out, so both run removeFunc_.
 */
#include "client/kit/tips/common_tip_base.h"

#include "client/runtime/screen/back_key.h"
#include "engine/scene/stage.h"

namespace qv
{

CommonTipBase::CommonTipBase(Callback<> removeFunc, bool isShieldButton)
    : removeFunc_(std::move(removeFunc)), isShieldButton_(isShieldButton)
{
    setSize(theStage().size());
    listen(TouchListener{.began = [this](const Touch& touch) { return onTouchBegan(touch); }});
    onBackKey(*this, [this] { onToDoSomeThing(); });
}

CommonTipBase& CommonTipBase::setCantTouchArea(const Rect& area)
{
    cantTouchArea_ = area;
    return *this;
}

CommonTipBase& CommonTipBase::setCantTouchObject(NodeRef node)
{
    if (!node)
        return *this;
    const Rect box = restingBox(*node);
    taget_position = {box.x + box.width * node->anchor().x, box.y};
    return setCantTouchArea(box);
}

void CommonTipBase::onToDoSomeThing()
{
    // The callback may itself remove the tip, so the reference tells whether there is still
    // something to remove. Taking the callback out of the member first keeps it alive while it
    // runs and lets it run only once.
    const NodeRef self = this;
    std::exchange(removeFunc_, {})();
    if (self)
        remove();
}

bool CommonTipBase::onTouchBegan(const Touch& touch)
{
    // The body takes the touch, unless isShieldButton_ lets it through; the tip stays open either
    // way.
    if (bg && bg->area().contains(bg->toLocal(touch.at)))
        return !isShieldButton_;
    if (!cantTouchArea_ || !cantTouchArea_->contains(touch.at))
        onToDoSomeThing();
    return false;
}

Rect CommonTipBase::restingBox(const Node& node)
{
    const Rect box{node.position().x - node.anchor().x * node.width(),
                   node.position().y - node.anchor().y * node.height(), node.width(), node.height()};
    return node.parent() ? node.parent()->worldTransform().box(box) : box;
}

} // namespace qv
