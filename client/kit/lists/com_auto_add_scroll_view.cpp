/*
 * Lays out a list whose rows are made only when scrolling reaches them, and are then kept. build()
 * sets the content height for all elements at once, then each scroll notice adds the rows that are
 * due and hides those far off. Elements are taken from the last index down to 1.
 */
#include "client/kit/lists/com_auto_add_scroll_view.h"

#include <algorithm>

namespace qv
{

void GrowingRows::build()
{
    if (!params_.scroll)
        return;
    ensure(params_.item_height > 0, "a list needs to know how high its rows are");
    ScrollView& view = *params_.scroll;
    // The old listener goes first, so that it doesn't hear the changes below.
    view.onScroll({});
    view.setVisible(true);
    view.content().removeChildren();
    view.scrollTo({});
    stack();
    view.onScroll([self = shared_from_this()](ScrollNotice) { self->onRefreshContainerSizeHandle(); });
    onRefreshContainerSizeHandle();
}

Ref<ListRow> GrowingRows::getTopItem() const
{
    const auto top =
        std::find_if(rows_.begin(), rows_.end(), [](const auto& row) { return static_cast<bool>(row); });
    return top == rows_.end() ? nullptr : *top;
}

void GrowingRows::onReduceItem(NodeRef row)
{
    const auto place = std::find(rows_.begin(), rows_.end(), row.as<ListRow>());
    // An empty `row` could match an entry whose node is gone, so it is turned away too.
    if (!row || place == rows_.end())
        return;
    const auto below = rows_.erase(place);
    nextTarget_ = below != rows_.end() ? *below : rows_.empty() ? nullptr : rows_.back();
    row->remove();
    stack();
    onRefreshContainerSizeHandle();
}

void GrowingRows::onRefreshContainerSizeHandle()
{
    if (!params_.scroll)
        return;
    const RowMeasures rows = measures();
    const float scrolled = params_.scroll->scrolled().y;
    while (static_cast<int>(rows_.size()) < rows.reached(scrolled, count()))
        addRow();
    // Hundreds may have been made: those far off are not drawn.
    int place = 0;
    // The place is counted before the row is tested, so an empty entry still takes up its number.
    for (const Ref<ListRow>& row : rows_)
        if (const bool inSight = rows.inSight(++place, scrolled); row)
            row->setVisible(inSight);
}

void GrowingRows::addRow()
{
    Node& content = params_.scroll->content();
    auto row = makeRow(unmade_);
    ensure(row != nullptr, "a list got no row for an element");
    // Set before fillRow(), which finds the element by it. Of 5 elements the first row gets 5, the
    // next 4.
    row->itemID = unmade_--;
    row->setAnchor(0, 1);
    // With content 1000 high, a pitch of 100 and 2 rows made, the third stands at 800.
    row->setPosition(0, content.height() - static_cast<float>(rows_.size()) * measures().pitch());
    rows_.emplace_back(row);
    fillRow(content.add(std::move(row)));
}

void GrowingRows::stack()
{
    const RowMeasures rows = measures();
    float top = rows.length(count());
    const Size content{params_.scroll->width(), top};
    for (const Ref<ListRow>& row : rows_) {
        if (row)
            row->setPosition(0, top);
        top -= rows.pitch();
    }
    params_.scroll->setContentSize(content);
}

} // namespace qv
