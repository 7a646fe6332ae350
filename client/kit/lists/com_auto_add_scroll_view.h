#pragma once

#include "client/kit/lists/list_row.h"
#include "client/kit/lists/row_measures.h"
#include "engine/ui/scroll_view.h"

#include <vector>

namespace qv
{

struct AutoAddScrollParams {
    Ref<ScrollView> scroll;
    float item_height = 0; // rows stand by their upper left corner
};

/// The part of ComAutoAddScrollView that knows no elements.
class GrowingRows : public std::enable_shared_from_this<GrowingRows>
{
public:
    virtual ~GrowingRows() = default;

    /// Empty when there is no row.
    Ref<ListRow> getTopItem() const;
    /// Removes a row with its element and closes the gap.
    void onReduceItem(NodeRef row);
    /// The neighbour of the row that was removed last: the one below it, else the one above.
    Ref<ListRow> getNextTarget() const { return nextTarget_; }
    /// Makes the rows that are due where the view stands.
    void onRefreshContainerSizeHandle();
    /// Those made so far, from the top.
    const std::vector<Ref<ListRow>>& rows() const { return rows_; }

protected:
    GrowingRows(AutoAddScrollParams params, int count) : params_(std::move(params)), unmade_(count) {}

    void build();

private:
    virtual std::unique_ptr<ListRow> makeRow(int index) = 0;
    virtual void fillRow(ListRow& row) = 0;

    int count() const { return static_cast<int>(rows_.size()) + unmade_; }
    RowMeasures measures() const { return {.row = params_.item_height, .view = params_.scroll->height()}; }
    void addRow();
    void stack();

    AutoAddScrollParams params_;
    std::vector<Ref<ListRow>> rows_;
    int unmade_; // the elements from 1 up to this one have no row yet
    Ref<ListRow> nextTarget_;
};

/// A vertical list with its last element at the top. It makes rows as the player scrolls down to them, and
/// each keeps its element, so that a screen may remember one as chosen.
/// It lives at least as long as its view shows it.
template <class Element>
class ComAutoAddScrollView final : public GrowingRows
{
public:
    using Factory = typename RowOf<Element>::Factory;

    /// Takes the view over, with its scroll listener.
    static std::shared_ptr<ComAutoAddScrollView> create(AutoAddScrollParams params, std::vector<Element> list,
                                                        Factory getItem)
    {
        const std::shared_ptr<ComAutoAddScrollView> made(
            new ComAutoAddScrollView(std::move(params), std::move(list), std::move(getItem)));
        made->build();
        return made;
    }

private:
    ComAutoAddScrollView(AutoAddScrollParams params, std::vector<Element> list, Factory getItem)
        : GrowingRows(std::move(params), static_cast<int>(list.size())),
          list_(std::move(list)),
          getItem_(std::move(getItem))
    {
    }

    const Element& at(int index) const { return list_[static_cast<size_t>(index - 1)]; }
    std::unique_ptr<ListRow> makeRow(int index) override { return getItem_(at(index)); }
    void fillRow(ListRow& row) override
    {
        static_cast<RowOf<Element>&>(row).initItem(at(row.itemID), row.itemID, false);
    }

    std::vector<Element> list_; // as it was at first: rows keep their index
    Factory getItem_;
};

} // namespace qv
