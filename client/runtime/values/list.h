#pragma once

#include "base/value.h"

#include <deque>
#include <functional>

namespace qv
{

/// A queue with two ends. Entries are numbered; the numbers stay when something is put or taken in front, so
/// the first one may be below or above 0.
class List
{
public:
    using CallBack = std::function<void(const List&)>;

    /// `callBack` runs after each pushlast().
    explicit List(CallBack callBack = {}) : callBack_(std::move(callBack)) {}

    void pushfirst(Value value);
    void pushlast(Value value);
    /// Nothing when the list is empty.
    Value popfirst();
    Value poplast();
    const Value& first() const;
    int getSize() const { return static_cast<int>(entries_.size()); }
    int firstNumber() const { return firstNumber_; }
    void removeAll();
    /// By its number. Those behind it move up.
    void remove(int number);
    /// The first one that equals `value`.
    void removeObj(const Value& value);

private:
    std::deque<Value> entries_;
    int firstNumber_ = 0;
    CallBack callBack_;
};

} // namespace qv
