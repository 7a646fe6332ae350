/*
 * Keeps timelines as data on a node and finds them again by the name of their layout. timelineOn
 * loads a layout file only when the node has no such timeline yet; takeTime and addTimeline do the
 * rest. The list holds pointers, so a reference given out stays valid when the list grows.
 */
#include "engine/layout/timelines.h"

#include "base/log.h"
#include "base/text.h"
#include "engine/layout/find_below.h"
#include "engine/layout/pieces.h"

#include <memory>
#include <vector>

namespace qv
{

namespace
{

using Timelines = std::vector<std::unique_ptr<Timeline>>;

Timeline* find(Node& holder, std::string_view layout)
{
    for (const auto& timeline : holder.data<Timelines>())
        if (timeline->layout() == layout)
            return timeline.get();
    return nullptr;
}

} // namespace

Timeline& timelineOn(Node& node, std::string_view layout)
{
    if (Timeline* known = find(node, layout))
        return *known;
    const std::string file(layout);
    Result<Value> description = theLayoutFiles().complete(file);
    ensure(description.ok(), concat("layout ", file, ": ", description.error()));
    const Value time = takeTime(*description);
    // Only logged: the caller still needs a reference, so the empty description is added too.
    if (time.empty())
        logError(concat("layout ", file, " has no timeline"));
    const Result<void> added = addTimeline(node, node, file, time, true);
    ensure(added.ok(), concat("layout ", file, ": ", added.error()));
    return *find(node, layout);
}

Value takeTime(Value& description)
{
    Value time;
    for (const char* key : {"fps", "keys", "clips", "events"})
        if (description.has(key)) {
            time.set(key, description[key]);
            description.erase(key);
        }
    return time;
}

Result<void> addTimeline(Node& holder, Node& top, std::string layout, const Value& time, bool lenient)
{
    auto timeline = std::make_unique<Timeline>(holder, std::move(layout));
    // An empty path or the top node's own name means the top node itself; other paths are looked
    // up below it.
    const auto find = [&top](std::string_view path) {
        return path.empty() || path == top.name() ? &top : findBelow(top, path);
    };
    // Read before it is stored, so a timeline that fails is never kept.
    if (const Result<void> read = timeline->read(time, find, lenient); !read)
        return read;
    holder.data<Timelines>().push_back(std::move(timeline));
    return {};
}

void settleTimelines(Node& holder)
{
    if (holder.hasData<Timelines>())
        for (const auto& timeline : holder.data<Timelines>())
            timeline->placed();
}

} // namespace qv
