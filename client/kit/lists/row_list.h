#pragma once

#include "client/kit/ui.h"
#include "engine/ui/list_view.h"

#include <functional>
#include <memory>
#include <vector>

namespace qv
{

struct RowListNames {
    std::string row;                 // the layout of a row, with a `size`
    std::string list = "list";       // the `list` node: it says gap, padding, columns and ways
    std::string empty = "ttf_empty"; // shown while there is no row; "": nothing
    Size size = {};                  // of a row, when not that of its layout
};

/// The part of RowList that knows no elements.
class LayoutRows
{
protected:
    LayoutRows(Ui& screen, const RowListNames& names, std::function<void(Ui& row, size_t index)> fill);
    void showCount(size_t count);
    void showRemoval(size_t index);

    Ref<ListView> view_;

private:
    NodeRef empty_;
};

/// A list whose rows are a layout, with nodes only for what is in sight. In a single column, rows become as
/// wide as the list. `fill` replaces all that a row showed; its taps capture the element by value.
///     RowList<Letter> letters_{ui, {.row = "mail/Node_Letter"}, [](Ui& row, const Letter& letter) { ... }};
template <class Element>
class RowList : LayoutRows
{
public:
    using Fill = std::function<void(Ui& row, const Element&)>;

    RowList(Ui& screen, const RowListNames& names, Fill fill)
        : RowList(screen, names, std::move(fill), std::make_shared<std::vector<Element>>())
    {
    }

    const std::vector<Element>& elements() const { return *elements_; }
    /// For scrollToRow() and row().
    ListView& view() const { return *view_; }

    /// In place of the earlier ones; the list stays where it was scrolled to.
    void show(std::vector<Element> elements)
    {
        *elements_ = std::move(elements);
        refresh();
    }
    /// Fills the rows anew: what they ask besides their element has changed.
    void refresh() { showCount(elements_->size()); }
    /// The rows behind close the gaps. Answers whether any went.
    bool removeIf(const std::function<bool(const Element&)>& goes)
    {
        const size_t before = elements_->size();
        for (size_t index = before; index-- > 0;)
            if (goes((*elements_)[index])) {
                elements_->erase(elements_->begin() + static_cast<ptrdiff_t>(index));
                showRemoval(index);
            }
        return elements_->size() < before;
    }

private:
    RowList(Ui& screen, const RowListNames& names, Fill fill, std::shared_ptr<std::vector<Element>> elements)
        : LayoutRows(screen, names,
                     [fill, elements](Ui& row, size_t index) { fill(row, elements->at(index)); }),
          elements_(elements)
    {
    }

    std::shared_ptr<std::vector<Element>> elements_; // with the view, which may outlive this
};

} // namespace qv
