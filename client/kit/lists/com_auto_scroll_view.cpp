/*
 * Runs a list view on row nodes that show one element after another. build() hands the view
 * callbacks that make and fill slots, each slot holding one row; refill() has the view fill them
 * again from changed elements. The view counts from 0, while rows and elements count from 1. After
 * a build, a refill or a scroll, the player's own entry beside the list is shown or hidden anew.
 */
#include "client/kit/lists/com_auto_scroll_view.h"

#include "client/kit/lists/row_measures.h"

#include <algorithm>
#include <utility>

namespace qv
{

namespace
{

/// What the view moves about. It has the size of a place in the list, which the row in it need not have.
struct Slot : Node {
    Ref<ListRow> row;
    // Tells fillRow() whether the row has been filled before.
    bool filled = false;
};

} // namespace

void RecyclingRows::build()
{
    if (!params_.scroll)
        return;
    ensure(rowLength() > 0, "a list needs to know how long its rows are");
    ListView& view = *params_.scroll;
    const auto self = shared_from_this();
    const ListRows rows{.make = [self](int index) { return self->makeSlot(index + 1); },
                        .fill = [self](Node& slot, int index) { self->fillSlot(slot, index + 1); },
                        .length = [length = rowLength()](int) { return length; }};
    rows_.clear();
    view.onScroll({});
    view.setRows(rows, 0); // so that no row is filled for each of the changes below
    view.setVisible(true);
    view.setBar(false);
    view.setWays(params_.scroll_dir);
    view.setGap(params_.spacingXY);
    const float lift = upright() ? params_.offsetY : 0;
    // The lift is taken from one end and added to the other, so the whole length stays the same:
    // paddings 10 and 20 with offsetY 4 become 6 and 24.
    view.setPadding(params_.sidePadingT - lift, params_.add_height + lift);
    view.reload(count());
    // Set after the reload, so that filling the list doesn't count as a slide.
    view.onScroll([self](ScrollNotice) {
        self->isSlide_ = true;
        self->showMyItem();
    });
    showMyItem();
}

void RecyclingRows::refill()
{
    if (!params_.scroll)
        return;
    params_.scroll->reload();
    showMyItem();
}

std::unique_ptr<Node> RecyclingRows::makeSlot(int index)
{
    auto row = index <= count() ? makeRow(index) : nullptr;
    if (!row)
        return nullptr;
    const Size view = params_.scroll->size();
    auto slot = create<Slot>();
    slot->setSize(upright() ? Size{view.width, rowLength()} : Size{rowLength(), view.height});
    row->setAnchor(0, upright() ? 1 : 0.5f);
    // An upright row hangs from the top of its slot, as its offset is already in the padding. In a
    // horizontal view 200 high, offsetY 5 gives 105.
    row->setPosition(0, upright() ? rowLength() : view.height / 2 + params_.offsetY);
    slot->row = slot->add(std::move(row));
    rows_.push_back(slot->row);
    return slot;
}

void RecyclingRows::fillSlot(Node& node, int index)
{
    auto& slot = static_cast<Slot&>(node);
    if (!slot.row)
        return;
    slot.row->itemID = index;
    if (index > count()) // refreshed with too few elements: it keeps what it showed
        return;
    fillRow(*slot.row, std::exchange(slot.filled, true));
    // Asked again, since filling runs the row's own code.
    if (slot.row)
        handTaskTo(*slot.row);
}

void RecyclingRows::handTaskTo(ListRow& row) const
{
    if (params_.taskId)
        row.setGuideTaskId(*params_.taskId);
}

void RecyclingRows::showMyItem()
{
    const auto showsMe = [](const Ref<ListRow>& row) {
        // A row in a hidden slot may still hold the player's element, but nobody sees it.
        return row && row->parent()->visible() && row->getIsMe();
    };
    if (params_.myItem)
        params_.myItem->setVisible(std::none_of(rows_.begin(), rows_.end(), showsMe));
}

void RecyclingRows::moveToItem(int index, std::optional<int64_t> taskId)
{
    // Rows filled later get this task from fillSlot(). Leaving it out clears the last one.
    params_.taskId = taskId;
    if (!params_.scroll)
        return;
    ListView& view = *params_.scroll;
    const RowMeasures measures{rowLength(), params_.spacingXY, upright() ? view.height() : view.width()};
    const auto goal = measures.centring(index, upright() ? view.furthest().y : view.furthest().x);
    if (goal && (*goal > 0 || !upright()))
        view.scrollTo({*goal, *goal}, 0.2);
    if (!upright())
        return;
    // Rows already in sight may not be filled again, so they get the task here.
    for (const Ref<ListRow>& row : std::vector(rows_)) // a row that reports itself may change the list
        if (row && row->parent()->visible())
            handTaskTo(*row);
}

} // namespace qv
