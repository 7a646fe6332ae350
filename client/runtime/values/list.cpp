/*
 * Keeps the entries in a deque and beside it the number of the first, from which the others follow
 * by their place. pushfirst() and popfirst() move that number along, so the remaining entries keep
 * theirs.
 */
#include "client/runtime/values/list.h"

#include <algorithm>

namespace qv
{

void List::pushfirst(Value value)
{
    entries_.push_front(std::move(value));
    --firstNumber_;
}

void List::pushlast(Value value)
{
    entries_.push_back(std::move(value));
    // Runs once the entry is in, so the callback already sees it. pushfirst() does not call it.
    if (callBack_)
        callBack_(*this);
}

Value List::popfirst()
{
    if (entries_.empty())
        return {};
    Value value = std::move(entries_.front());
    entries_.pop_front();
    ++firstNumber_;
    return value;
}

Value List::poplast()
{
    if (entries_.empty())
        return {};
    Value value = std::move(entries_.back());
    entries_.pop_back();
    return value;
}

const Value& List::first() const
{
    // The result is a reference, so an empty list needs a value that outlives the call.
    static const Value nothing{};
    return entries_.empty() ? nothing : entries_.front();
}

void List::removeAll()
{
    entries_.clear();
    firstNumber_ = 0;
}

void List::remove(int number)
{
    // With a first number of -1, number 2 is at index 3. Numbers outside the list are ignored.
    const int index = number - firstNumber_;
    if (index >= 0 && index < getSize())
        entries_.erase(entries_.begin() + index);
}

void List::removeObj(const Value& value)
{
    const auto found = std::find(entries_.begin(), entries_.end(), value);
    if (!value.isNone() && found != entries_.end())
        entries_.erase(found);
}

} // namespace qv
