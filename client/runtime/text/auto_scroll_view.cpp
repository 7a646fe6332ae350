/*
 * Shows a text of any length in a box of fixed size, which gets a bar and bounces only when the
 * text is taller than the box.
 */
#include "client/runtime/text/auto_scroll_view.h"

#include "client/runtime/text/labels.h"

namespace qv
{

AutoScrollView::AutoScrollView(const Params& params)
    : ScrollView(ScrollWays::Vertical, {params.width, params.height}),
      label_(content().add(LabelTTF("", params.size, {params.width - 20, 0})))
{
    setSwallow(false);
    label_.setTextColor(params.color);
    label_.setAnchor(0.5f, 1);
    setString("");
}

AutoScrollView& AutoScrollView::setString(std::string text)
{
    label_.setText(std::move(text));
    const bool scrolls = label_.height() > height();
    setBounces(scrolls);
    setBar(scrolls);
    // The content is never lower than the box, so a short text hangs from the top: 40 in a box of
    // 100 gives 100, and 250 gives 250.
    const float top = std::max(label_.height(), height());
    setContentSize({width(), top});
    label_.setPosition(width() / 2, top);
    scrollTo({0, 0});
    return *this;
}

} // namespace qv
