/*
 * Translates between indices in a text and places in its layout: where a cursor stands, which
 * index is nearest to a point, and what a selection fills. It rests on edgeBefore, which finds the
 * x of an index within a line, and on edgeIn, which divides a cluster evenly among its characters.
 * Heights grow upwards, so further lines have lower tops.
 */
#include "engine/text/text_cursor.h"

#include "engine/text/text_layout.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

/// Where one of the characters of a cluster begins, or, for `index` behind the last one, where it ends.
float edgeIn(const TextLayout::Cluster& cluster, size_t clusterEnd, size_t index)
{
    // In a cluster of three characters that is 30 wide and begins at 10, the second character
    // begins at 20, or at 30 from right to left. `index` must not lie before the cluster.
    const float share = static_cast<float>(index - cluster.character) /
                        static_cast<float>(std::max<size_t>(clusterEnd - cluster.character, 1));
    return cluster.left + cluster.width * (cluster.rightToLeft ? 1 - share : share);
}

/// The character behind a cluster's last one. Clusters stand in the order in which they are seen.
size_t endOf(const TextLayout& layout, size_t line, const TextLayout::Cluster& cluster)
{
    // The neighbour on the screen need not be the next in the text, so this looks for the lowest
    // start beyond the cluster's own.
    size_t end = layout.lines[line].seenEnd;
    for (const TextLayout::Cluster& other : layout.clustersOf(line))
        if (other.character > cluster.character)
            end = std::min(end, other.character);
    return end;
}

/// Behind the character before `index`, on the side where the next one will come.
float edgeBefore(const TextLayout& layout, size_t line, size_t index)
{
    const TextLayout::Line& place = layout.lines[line];
    const size_t seen = std::min(index, place.seenEnd);
    const size_t character = seen > place.start ? seen - 1 : place.start;
    const TextLayout::Cluster* found = nullptr;
    // The cluster with the last start that is not beyond the character is the one that contains
    // it.
    for (const TextLayout::Cluster& cluster : layout.clustersOf(line))
        if (cluster.character <= character && (!found || cluster.character > found->character))
            found = &cluster;
    // Stays so for a line without clusters: its left edge, or its right one when it runs from
    // right to left.
    float x = place.left + (place.rightToLeft ? place.width : 0);
    if (found)
        x = edgeIn(*found, endOf(layout, line, *found), seen);
    // Spaces at the end of a line that wraps have no place in it, but the player typed them.
    constexpr float space = 0.26f;
    // Two such spaces at size 20 move the cursor on by 10.4; the clamp below keeps it within the
    // layout.
    const float spaces = found ? static_cast<float>(index - seen) * space * found->size : 0;
    return std::clamp(x + (place.rightToLeft ? -spaces : spaces), 0.0f, layout.size.width);
}

} // namespace

size_t lineOf(const TextLayout& layout, CursorPlace cursor)
{
    size_t line = 0;
    while (line + 1 < layout.lines.size() && layout.lines[line + 1].start <= cursor.index)
        ++line;
    const bool wraps = line > 0 && layout.lines[line - 1].end == cursor.index;
    return cursor.endsLine && wraps ? line - 1 : line;
}

Rect boxOf(const TextLayout& layout, CursorPlace cursor)
{
    const size_t line = lineOf(layout, cursor);
    const TextLayout::Line& place = layout.lines[line];
    return {edgeBefore(layout, line, cursor.index), place.top - place.height, 0, place.height};
}

CursorPlace cursorNear(const TextLayout& layout, size_t line, float x,
                       const std::function<bool(size_t)>& mayStand)
{
    const TextLayout::Line& place = layout.lines[line];
    // The start of the line is the first candidate and is taken without asking mayStand, so there
    // is an answer even if that refuses the others.
    size_t best = place.start;
    float nearest = std::abs(edgeBefore(layout, line, best) - x);
    for (size_t i = place.start + 1; i <= place.end; ++i) {
        const float distance = std::abs(edgeBefore(layout, line, i) - x);
        if (distance < nearest && mayStand(i)) {
            nearest = distance;
            best = i;
        }
    }
    // Without endsLine, lineOf would put a cursor at the end of a wrapped line onto the next one.
    return {best, best == place.end};
}

CursorPlace cursorNear(const TextLayout& layout, Point at, const std::function<bool(size_t)>& mayStand)
{
    size_t line = 0;
    // A point above the text falls to the first line, and one below it to the last.
    while (line + 1 < layout.lines.size() && at.y < layout.lines[line + 1].top)
        ++line;
    return cursorNear(layout, line, at.x, mayStand);
}

std::vector<Rect> boxesOf(const TextLayout& layout, size_t start, size_t end)
{
    std::vector<Rect> boxes;
    for (size_t line = 0; line < layout.lines.size(); ++line) {
        const TextLayout::Line& place = layout.lines[line];
        const size_t first = boxes.size();
        for (const TextLayout::Cluster& cluster : layout.clustersOf(line)) {
            const size_t clusterEnd = endOf(layout, line, cluster);
            const size_t from = std::max(start, cluster.character), to = std::min(end, clusterEnd);
            if (from >= to)
                continue;
            // From right to left the later character has the smaller x, hence the minimum and the
            // absolute width.
            const float a = edgeIn(cluster, clusterEnd, from), b = edgeIn(cluster, clusterEnd, to);
            const float left = std::min(a, b), width = std::abs(a - b);
            // Joins boxes that touch, but not with one from an earlier line, which `first` rules
            // out.
            if (boxes.size() > first && std::abs(boxes.back().right() - left) < 0.01f)
                boxes.back().width += width;
            else
                boxes.push_back({left, place.top - place.height, width, place.height});
        }
    }
    return boxes;
}

} // namespace qv
