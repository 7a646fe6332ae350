#pragma once

#include "client/kit/lists/list_row.h"
#include "engine/ui/list_view.h"

#include <optional>
#include <vector>

namespace qv
{

struct AutoScrollParams {
    Ref<ListView> scroll; // a `list` of a layout
    ScrollWays scroll_dir = ScrollWays::Vertical;
    float item_height = 0; // of a vertical list: its rows stand by their upper left corner
    float item_width = 0;  // of a horizontal one: by the middle of their left edge
    float spacingXY = 3;
    float sidePadingT = 0; // free before the first row
    float add_height = 0;  // and after the last one
    float offsetY = 0;     // lifts every row
    NodeRef myItem;        // the player's own entry beside the list; shown while no row shows it
    std::optional<int64_t> taskId;
};

/// The part of ComAutoScrollView that knows no elements.
class RecyclingRows : public std::enable_shared_from_this<RecyclingRows>
{
public:
    virtual ~RecyclingRows() = default;

    /// Brings a row to the middle in 0.2 s. A vertical list stays where it is for its very first rows.
    void moveToItem(int index, std::optional<int64_t> taskId = {});
    /// Whether it has scrolled since its owner last set this to false.
    bool getIsSlide() const { return isSlide_; }
    void setIsSlide(bool isSlide) { isSlide_ = isSlide; }
    /// All row nodes, also those that wait to be used again.
    const std::vector<Ref<ListRow>>& scroll_item_list() const { return rows_; }

protected:
    explicit RecyclingRows(AutoScrollParams params) : params_(std::move(params)) {}

    /// With new rows, from the start.
    void build();
    void refill();

private:
    virtual int count() const = 0;
    virtual std::unique_ptr<ListRow> makeRow(int index) = 0;
    virtual void fillRow(ListRow& row, bool recycled) = 0;

    bool upright() const { return params_.scroll_dir != ScrollWays::Horizontal; }
    float rowLength() const { return upright() ? params_.item_height : params_.item_width; }
    std::unique_ptr<Node> makeSlot(int index);
    void fillSlot(Node& slot, int index);
    void handTaskTo(ListRow& row) const;
    void showMyItem();

    AutoScrollParams params_;
    std::vector<Ref<ListRow>> rows_;
    bool isSlide_ = false;
};

/// A list of any length with nodes only for what is in sight: any row must be able to show any element.
/// It lives at least as long as its view shows it, so a screen keeps it only to talk to it.
template <class Element>
class ComAutoScrollView final : public RecyclingRows
{
public:
    using Factory = typename RowOf<Element>::Factory;

    /// Takes the view over, with its scroll listener.
    static std::shared_ptr<ComAutoScrollView> create(AutoScrollParams params, std::vector<Element> list,
                                                     Factory getItem)
    {
        const std::shared_ptr<ComAutoScrollView> made(
            new ComAutoScrollView(std::move(params), std::move(getItem)));
        made->itemChangeRefreshItem(std::move(list));
        return made;
    }

    /// As many elements as before: the rows show them where they stand.
    void dataChangeRefreshItem(std::vector<Element> list)
    {
        list_ = std::move(list);
        refill();
    }
    /// Any number of elements: all is built anew.
    void itemChangeRefreshItem(std::vector<Element> list)
    {
        list_ = std::move(list);
        build();
    }

private:
    ComAutoScrollView(AutoScrollParams params, Factory getItem)
        : RecyclingRows(std::move(params)), getItem_(std::move(getItem))
    {
    }

    const Element& at(int index) const { return list_[static_cast<size_t>(index - 1)]; }
    int count() const override { return static_cast<int>(list_.size()); }
    std::unique_ptr<ListRow> makeRow(int index) override { return getItem_(at(index)); }
    void fillRow(ListRow& row, bool recycled) override
    {
        static_cast<RowOf<Element>&>(row).initItem(at(row.itemID), row.itemID, recycled);
    }

    std::vector<Element> list_;
    Factory getItem_;
};

} // namespace qv
