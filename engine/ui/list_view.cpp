/*
 * Shows a long list with few nodes: lines_ holds where each line begins and ends, rows_ the nodes
 * with the index each shows, or -1 when free. Scrolling comes in through viewChanged(), which
 * gives free nodes to rows that came into reach. Changes go through change(), which measures, maps
 * old indices to new ones, shifts the scroll to keep the view, refills the nodes and lets them
 * slide from their old places. While rows are filled, filling_ makes viewChanged() return and
 * change() fail.
 */
#include "engine/ui/list_view.h"

#include "engine/guard.h"
#include "engine/input/input.h"

#include <algorithm>
#include <utility>

namespace qv
{

namespace
{
constexpr float brim = 20; // shadows and badges reach out of their rows
constexpr double slideTime = 0.2;
constexpr int slideTag = 0x511de;
} // namespace

ListView::ListView(ScrollWays ways, Size size) : ScrollView(ways, size) {}

void ListView::setRows(ListRows rows, int count)
{
    ensure(!filling_, "a list was built anew while it filled a row");
    ensure(rows.make && rows.fill && rows.length, "a list needs to know how to make, fill and measure rows");
    content().removeChildren();
    rows_.clear();
    source_ = std::move(rows);
    lines_ = {};
    // With a count of 0, scrolling back to the start cannot fill rows that have no measured lines
    // yet; reload() brings both.
    count_ = 0;
    scrollTo({});
    reload(count);
}

void ListView::setGap(float gap)
{
    gap_ = gap;
    reload();
}

void ListView::setPadding(float before, float after)
{
    before_ = before;
    after_ = after;
    reload();
}

void ListView::setColumns(int columns)
{
    columns_ = std::max(1, columns);
    reload();
}

void ListView::sizeChanged()
{
    ScrollView::sizeChanged();
    reload();
}

// --- places --------------------------------------------------------------------------------------

ListView::Lines ListView::measureLines(int count) const
{
    // Eight rows of 50 in three columns, with 5 before them and gaps of 10, give lines that start
    // at 5, 65 and 125.
    Lines lines;
    float place = before_;
    for (int index = 0; index < count; index += columns_) {
        lines.starts.push_back(place);
        place += source_.length(index);
        lines.ends.push_back(place);
        place += gap_;
    }
    return lines;
}

int ListView::lineAt(float place) const
{
    // The last line that starts at or before the place, so a gap belongs to the line before it.
    // Before the first line, and in an empty list, it is 0.
    const auto next = std::upper_bound(lines_.starts.begin(), lines_.starts.end(), place);
    return std::max(0, static_cast<int>(next - lines_.starts.begin()) - 1);
}

/// For its anchor, from the upper left corner of the content to the right and down.
Point ListView::placeOf(const Node& row, int index, const Lines& lines) const
{
    const float start = lines.starts[static_cast<size_t>(index / columns_)];
    // Each column counts with a gap of its own: a width of 200 with gaps of 10 gives three steps
    // of 70, with middles at 30, 100 and 170.
    const float room = ((upright() ? width() : height()) + gap_) / static_cast<float>(columns_);
    const float middle = (static_cast<float>(index % columns_) + 0.5f) * room - gap_ / 2;
    const Point corner =
        upright() ? Point{middle - row.width() / 2, start} : Point{start, middle - row.height() / 2};
    return {corner.x + row.anchor().x * row.width(), corner.y + (1 - row.anchor().y) * row.height()};
}

Point ListView::inContent(Point place) const { return {place.x, content().height() - place.y}; }

void ListView::scrollToRow(int index, double seconds, Easing easing)
{
    if (index < 0 || index >= count_)
        return;
    const auto line = static_cast<size_t>(index / columns_);
    const float middle = (lines_.starts[line] + lines_.ends[line]) / 2;
    scrollTo({middle - width() / 2, middle - height() / 2}, seconds, easing);
}

Node* ListView::row(int index) const
{
    for (const Row& row : rows_)
        if (row.index == index && index >= 0)
            return row.node.get();
    return nullptr;
}

int ListView::indexOf(const Node& node) const
{
    // Climbs from the node to the row that holds it. A free row answers -1 as well.
    for (const Node* at = &node; at; at = at->parent())
        for (const Row& row : rows_)
            if (row.node.get() == at)
                return row.index;
    return -1;
}

// --- rows ----------------------------------------------------------------------------------------

void ListView::viewChanged()
{
    if (filling_ || !source_.make)
        return;
    // The list of given up rows is emptied before touches are cancelled, since a change made in
    // answer adds to it again.
    fillSight(false);
    // A finger on them meant what they showed. Those who lose it may change the list.
    for (const NodeRef& row : std::exchange(givenUp_, {}))
        if (row)
            theInput().cancelWithin(*row);
}

void ListView::fillSight(bool anew)
{
    filling_ = true;
    const float view = upright() ? height() : width();
    // Rows of 50 in a view of 300, with the brim on both sides, make 340 units, which touch 8
    // lines at most.
    const int first = lineAt(scrolledAlong() - brim - reach_) * columns_;
    const int end = std::min(count_, (lineAt(scrolledAlong() + view + brim + reach_) + 1) * columns_);
    // Lost nodes are dropped and rows out of reach are freed before the loop below, so that it
    // finds nodes to use again instead of making new ones.
    std::erase_if(rows_, [](const Row& row) { return !row.node; });
    for (Row& row : rows_)
        if (row.index >= 0 && (row.index < first || row.index >= end))
            giveUp(row);
    for (int index = first; index < end; ++index) {
        auto place = findRow(index);
        if (place != rows_.end() && !anew)
            continue;
        if (place == rows_.end())
            place = findRow(-1);
        if (place == rows_.end()) {
            std::unique_ptr<Node> made;
            guard("making a list row", [&] { made = source_.make(index); });
            if (!made)
                break;
            rows_.push_back({content().add(std::move(made))});
            place = rows_.end() - 1;
        }
        fill(*place, index);
    }
    // Only now, as a free node may have got a new row in the loop.
    for (const Row& row : rows_)
        if (row.index < 0 && row.node)
            row.node->setVisible(false);
    filling_ = false;
}

std::vector<ListView::Row>::iterator ListView::findRow(int index)
{
    return std::find_if(rows_.begin(), rows_.end(), [index](const Row& row) { return row.index == index; });
}

void ListView::giveUp(Row& row)
{
    row.index = -1;
    givenUp_.push_back(row.node);
}

void ListView::fill(Row& row, int index)
{
    row.index = index;
    const NodeRef node = row.node;
    if (!node) // it left while others were filled
        return;
    node->setVisible(true);
    // A slide still under way would draw it off to the place of its former element.
    node->stopActionsByTag(slideTag);
    guard("filling a list row", [&] { source_.fill(*node, index); });
    // After filling, which may change the size that its place depends on.
    if (node)
        node->setPosition(inContent(placeOf(*node, index, lines_)));
}

// --- changes -------------------------------------------------------------------------------------

void ListView::reload(int count) { change(count, 0, 0); }

void ListView::inserted(int index, int count) { change(count_ + count, index, count); }

void ListView::removed(int index, int count) { change(count_ - count, index, -count); }

/// From `from` on, elements came (a positive `shift`) or went.
void ListView::change(int count, int from, int shift)
{
    // Before setRows() there is nothing to measure; gaps, padding and columns are just kept.
    if (!source_.make)
        return;
    ensure(!filling_, "a list changed while it filled a row");
    ensure(count >= 0 && from >= 0 && from <= std::min(count, count_), "a list changed where it has no rows");
    // With two removed at 3, 2 stays 2, 3 and 4 are gone, and 5 becomes 3.
    const auto now = [&](int index) { // -1: gone
        return index < from ? index : index < from - shift ? -1 : index + shift;
    };
    const float start = scrolledAlong();
    // If measuring throws, lines and count are still the old ones and fit each other.
    Lines measured = measureLines(count); // first: it calls out
    const Lines old = std::exchange(lines_, std::move(measured));
    count_ = count;
    const float length = std::max(upright() ? height() : width(), lines_.end() + after_);
    // Before any row is placed, as inContent() counts from the height of the content.
    content().setSize(upright() ? Size{width(), length} : Size{length, height()});

    // The first row in view that is still there stays in its place. Who looks at the very start sees what is
    // new.
    for (size_t line = 0; start > 0 && line < old.starts.size(); ++line) {
        const int index = now(static_cast<int>(line) * columns_);
        if (old.ends[line] > start && index >= 0 && index < count_) {
            // Five rows of 50 put in before it move its start by 250, and the scroll follows by as
            // much.
            const float moved = lines_.starts[static_cast<size_t>(index / columns_)] - old.starts[line];
            ScrollView::shift(upright() ? Point{0, moved} : Point{moved, 0});
            break;
        }
    }
    measure();

    for (Row& row : rows_)
        if (row.node && row.index >= 0) {
            const int index = now(row.index);
            if (index < 0)
                giveUp(row);
            row.index = index;
        }
    const bool slides = shift != 0 && running();
    // Rows come sliding from as far off as the list grew or shrank, at most a view, so those
    // beyond the edges have to be filled too.
    if (slides)
        reach_ = std::min(upright() ? height() : width(), std::abs(lines_.end() - old.end()));
    fillSight(true);
    if (slides)
        slideRows(old, from, shift, scrolledAlong() - start);
    show();
}

/// From where they stood on the screen. `drawn`: how far the content has moved since.
void ListView::slideRows(const Lines& old, int from, int shift, float drawn)
{
    const Point along = upright() ? Point{0, drawn} : Point{drawn, 0};
    for (const Row& row : rows_) {
        const bool isNew = row.index >= from && row.index < from + shift;
        if (row.index < 0 || isNew || !row.node)
            continue;
        const int before = row.index < from ? row.index : row.index - shift;
        const Point to = row.node->position();
        // A row that went from 500 to 750 while the view moved by 250 starts where it ends, and so
        // stands still for the player.
        row.node->setPosition(inContent(placeOf(*row.node, before, old) + along));
        row.node->run(action::moveTo(slideTime, to, ease::sineOut), slideTag);
    }
    const auto arrived = [this] {
        reach_ = 0;
        viewChanged();
    };
    // The wait of an earlier change would set reach_ to 0 while this slide still needs it.
    stopActionsByTag(slideTag);
    after(slideTime, arrived, slideTag);
}

} // namespace qv
