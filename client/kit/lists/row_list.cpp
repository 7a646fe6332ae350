/*
 * Fills a ListView with rows built from a layout and keeps the node for an empty list in step with
 * the count. The view calls back for a row's length, for new nodes and for filling them; RowMaker
 * answers the first two, the function from RowList the last. RowList changes its elements first
 * and then calls showCount or showRemoval, since a fill reads the elements by index.
 */
#include "client/kit/lists/row_list.h"

#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/second_tap.h"

namespace qv
{

namespace
{

/// Makes the rows of one list. The first is made to be measured, and waits to be used.
struct RowMaker {
    std::string layout;
    Ref<ListView> view;
    Size wanted;
    std::unique_ptr<Node> spare;
    Size size;

    bool upright() const { return view->ways() != ScrollWays::Horizontal; }

    std::unique_ptr<Node> make()
    {
        // The row that length() measured is handed out first, so measuring wastes no node.
        if (spare)
            return std::move(spare);
        Ui row = Layout::loadNode(layout);
        // A wanted size wins over the width of the list; with several columns a row keeps the
        // width of its layout.
        if (wanted != Size())
            row.resize(wanted);
        else if (upright() && view->columns() == 1 && row.root().width() != view->width())
            row.resize({view->width(), row.root().height()});
        std::unique_ptr<Node> node = row.takeRoot();
        // The Ui travels with its node, where the fill callback finds it again by data<Ui>().
        node->data<Ui>() = std::move(row);
        return node;
    }

    float length()
    {
        if (size == Size()) {
            spare = make();
            size = spare->size();
            ensure(size.width > 0 && size.height > 0, concat("the row ", layout, " needs a size"));
        }
        return upright() ? size.height : size.width;
    }
};

} // namespace

LayoutRows::LayoutRows(Ui& screen, const RowListNames& names, std::function<void(Ui&, size_t)> fill)
    : view_(screen.child<ListView>(names.list)),
      empty_(names.empty.empty() ? nullptr : screen.find(names.empty))
{
    // Shared, because two callbacks use the same spare and size, and std::function needs callbacks
    // that can be copied.
    const auto maker = std::make_shared<RowMaker>(RowMaker{names.row, view_, names.size});
    view_->setRows(
        {.make = [maker](int) { return maker->make(); },
         .fill = [fill](Node& row, int index) { fill(row.data<Ui>(), static_cast<size_t>(index)); },
         .length = [maker](int) { return maker->length(); }},
        0);
    if (empty_)
        empty_->setVisible(false); // until the elements are known
}

void LayoutRows::showCount(size_t count)
{
    if (view_) {
        if (static_cast<int>(count) != view_->count())
            changeMeaning(*view_);
        view_->reload(static_cast<int>(count));
    }
    if (empty_)
        empty_->setVisible(count == 0);
}

void LayoutRows::showRemoval(size_t index)
{
    if (!view_)
        return;
    changeMeaning(*view_);
    view_->removed(static_cast<int>(index));
    if (empty_)
        empty_->setVisible(view_->count() == 0);
}

} // namespace qv
