#pragma once

#include "client/runtime/events/callback.h"
#include "engine/scene/node.h"

#include <optional>

namespace qv
{

/// Base of all tips: a clear layer of the screen's size that goes at the next touch beside its body. That
/// touch still reaches what lies there. A subclass sets `bg`.
class CommonTipBase : public Node
{
public:
    /// `removeFunc` runs when a touch closes it. With `isShieldButton` touches pass through the body.
    explicit CommonTipBase(Callback<> removeFunc = {}, bool isShieldButton = false);

    /// Touches in this part of the screen leave it open: the button that opened it closes it by itself.
    CommonTipBase& setCantTouchArea(const Rect& area);
    /// The same for the place of a node.
    virtual CommonTipBase& setCantTouchObject(NodeRef node);
    /// Closes it.
    virtual void onToDoSomeThing();

    std::string_view className() const override { return "CommonTipBase"; }

protected:
    /// Answers whether nothing behind hears of the touch.
    virtual bool onTouchBegan(const Touch& touch);
    /// On the screen, without its own scale: the button that opens a tip is still pressed small.
    static Rect restingBox(const Node& node);

    NodeRef bg;
    Point taget_position; // on the lower edge of the node of setCantTouchObject(), below its anchor

private:
    Callback<> removeFunc_;
    bool isShieldButton_;
    std::optional<Rect> cantTouchArea_;
};

} // namespace qv
