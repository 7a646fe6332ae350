/*
 * Stacks paragraphs downwards in a scrolling content and keeps the sum of their heights in
 * height_. addLabel() adds to that sum, and ok() turns it into places. Each placing calls
 * fitContent() first, because y counts up from the content's lower edge and so depends on its
 * height.
 */
#include "client/kit/text/scroll_text_area.h"

namespace qv
{

namespace
{
constexpr float distance = 5;
}

Node& ScrollTextArea::addLabel(std::unique_ptr<Node> node, bool relayout, float shiftY)
{
    Node& added = content().add(std::move(node));
    paragraphs_.push_back({added, shiftY});
    // The dip goes only into the sum, so it leaves room at the end and no gap between paragraphs.
    height_ += added.height() + distance + dipHeight_;
    if (relayout)
        ok();
    return added;
}

void ScrollTextArea::addLabelCentered(std::unique_ptr<Node> node)
{
    if (!node)
        return;
    // Replaces the sum instead of adding to it. The node stays out of paragraphs_, so a later ok()
    // does not move it.
    height_ = node->height();
    node->setAnchor(0.5f, 0.5f);
    node->setPosition(width() / 2, fitContent() / 2);
    content().add(std::move(node));
}

void ScrollTextArea::ok()
{
    float y = fitContent() - distance;
    for (const auto& [node, shiftY] : paragraphs_) {
        if (!node)
            continue;
        y += shiftY;
        node->setPosition(node->position().x, y);
        y -= node->height() + distance;
    }
}

void ScrollTextArea::removeAll()
{
    paragraphs_.clear();
    content().removeChildren();
    height_ = margin;
    fitContent(); // the next text starts at its top
}

float ScrollTextArea::fitContent()
{
    const float whole = std::max(height_, height());
    setContentSize({width(), whole});
    setTouchable(height_ >= height());
    return whole;
}

} // namespace qv
