#pragma once

#include "engine/scene/node.h"

#include <cstdint>
#include <functional>
#include <memory>

namespace qv
{

/// What a list asks of a row, whatever it shows. Rows derive from RowOf.
class ListRow : public Node
{
public:
    /// The task that the tutorial points at: the row that shows it reports itself to the guide.
    virtual void setGuideTaskId(int64_t /*taskId*/) {}
    /// Whether it shows the player's own entry.
    virtual bool getIsMe() const { return false; }

    int itemID = 0; // the index of what it shows, from 1; kept by the list
};

template <class Element>
class RowOf : public ListRow
{
public:
    /// Shows an element in place of all that the row showed before; `recycled` is false only the first time.
    /// The row is in the list by then.
    virtual void initItem(const Element& element, int index, bool recycled) = 0;

    using Factory = std::function<std::unique_ptr<RowOf>(const Element&)>;
};

} // namespace qv
