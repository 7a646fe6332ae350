#pragma once

#include "engine/ui/scroll_view.h"

#include <functional>
#include <memory>
#include <vector>

namespace qv
{

/// What a list shows. Rows are counted from 0.
struct ListRows {
    /// A row that any element can fill; in the scene when it is filled.
    std::function<std::unique_ptr<Node>(int index)> make;
    /// Again and again with other elements: it replaces all that the row showed.
    std::function<void(Node& row, int index)> fill;
    /// Its height, or its width in a list that goes sideways.
    std::function<float(int index)> length;
};

/// A list of any length, in one column or several. It has nodes only for what is in sight: a row that leaves
/// is filled anew.
///     list.setRows({.make = ..., .fill = ..., .length = [](int) { return 90.0f; }}, friendCount);
class ListView : public ScrollView
{
public:
    explicit ListView(ScrollWays ways = ScrollWays::Vertical, Size size = {});

    /// Begins at its start.
    void setRows(ListRows rows, int count);
    int count() const { return count_; }
    /// Between rows, and between columns.
    void setGap(float gap);
    /// Kept free before the first row and after the last one.
    void setPadding(float before, float after);
    /// How many stand side by side. The first of them gives the length of all.
    void setColumns(int columns);
    int columns() const { return columns_; }

    // The elements changed. What is in view stays where it is.
    void reload(int count);
    void reload() { reload(count_); }
    void inserted(int index, int count = 1);
    void removed(int index, int count = 1);

    /// Brings it to the middle, as far as the ends allow.
    void scrollToRow(int index, double seconds = 0, Easing easing = ease::sineOut);
    /// nullptr while it is out of sight.
    Node* row(int index) const;
    /// How far a row begins behind the upper or left edge of the view; negative before it.
    float startOf(int index) const
    {
        return lines_.starts.at(static_cast<size_t>(index / columns_)) - scrolledAlong();
    }
    /// Of the row that a node is, or lies in, such as the button that was clicked; -1 for none.
    int indexOf(const Node& node) const;

    std::string_view kind() const override { return "list"; }

protected:
    void sizeChanged() override;
    void viewChanged() override;

private:
    struct Row {
        NodeRef node;
        int index = -1; // of what it shows; -1: hidden, to be used again
    };
    /// Where the lines start and end, from the start of the content.
    struct Lines {
        std::vector<float> starts, ends;
        float end() const { return ends.empty() ? 0 : ends.back(); }
    };

    bool upright() const { return ways() != ScrollWays::Horizontal; }
    float scrolledAlong() const { return upright() ? scrolled().y : scrolled().x; }
    Lines measureLines(int count) const;
    int lineAt(float place) const;
    Point placeOf(const Node& row, int index, const Lines& lines) const;
    Point inContent(Point place) const;
    void change(int count, int from, int shift);
    void slideRows(const Lines& old, int from, int shift, float drawn);
    /// Sees to it that what is in view has its rows, and only that. `anew`: also those that have one already.
    void fillSight(bool anew);
    std::vector<Row>::iterator findRow(int index);
    void fill(Row& row, int index);
    void giveUp(Row& row);

    ListRows source_;
    int count_ = 0;
    float gap_ = 0, before_ = 0, after_ = 0;
    int columns_ = 1;
    Lines lines_;
    std::vector<Row> rows_;
    std::vector<NodeRef> givenUp_; // fingers may still be on them
    /// How far beyond the view rows are needed: while they slide, they are not in their places.
    float reach_ = 0;
    bool filling_ = false;
};

} // namespace qv
