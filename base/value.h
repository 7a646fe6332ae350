#pragma once

#include "base/result.h"

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace qv
{

/// The one dynamic type: what comes from or goes to the server, rows read by name, payloads of events.
/// A plain value with cheap copies. Reading never fails: a missing field answers nothing.
class Value
{
public:
    enum class Kind : uint8_t { None, Bool, Int, Real, Text, List, Map };
    using Items = std::vector<Value>;
    struct Entry;

    Value() = default;
    Value(const Value&) = default;
    Value& operator=(const Value&) = default;
    /// The source is nothing afterwards.
    Value(Value&& other) noexcept
        : kind_(std::exchange(other.kind_, Kind::None)), int_(other.int_), shared_(std::move(other.shared_))
    {
    }
    Value& operator=(Value&& other) noexcept
    {
        Value taken(std::move(other));
        std::swap(kind_, taken.kind_);
        std::swap(int_, taken.int_);
        shared_.swap(taken.shared_);
        return *this;
    }
    template <class T, std::enable_if_t<std::is_same_v<T, bool>, int> = 0>
    Value(T flag) : kind_(Kind::Bool), int_(flag)
    {
    }
    template <class T, std::enable_if_t<
                           (std::is_integral_v<T> && !std::is_same_v<T, bool>) || std::is_enum_v<T>, int> = 0>
    Value(T number) : kind_(Kind::Int), int_(static_cast<int64_t>(number))
    {
    }
    Value(double number) : kind_(Kind::Real), real_(number) {}
    Value(char) = delete; // a letter or a number?
    Value(std::string text);
    Value(std::string_view text) : Value(std::string(text)) {}
    Value(const char* text) : Value(std::string(text)) {}

    static Value list(std::initializer_list<Value> items = {});
    static Value list(Items items);
    /// Keeps the order in which the entries were set.
    static Value map(std::initializer_list<Entry> entries = {});

    Kind kind() const { return kind_; }
    bool isNone() const { return kind_ == Kind::None; }
    bool isBool() const { return kind_ == Kind::Bool; }
    bool isNumber() const { return kind_ == Kind::Int || kind_ == Kind::Real; }
    bool isText() const { return kind_ == Kind::Text; }
    bool isList() const { return kind_ == Kind::List; }
    bool isMap() const { return kind_ == Kind::Map; }

    /// Entries of a list or map, bytes of a text, else 0.
    size_t size() const;
    bool empty() const { return size() == 0; }

    // The compiler refuses a reference into a value that ends with its statement.
    /// Nothing when this is no map or has no such entry.
    const Value& operator[](std::string_view key) const [[clang::lifetimebound]];
    /// Counted from 0. Nothing outside, or when this is no list.
    const Value& operator[](int index) const [[clang::lifetimebound]];
    const Value& operator[](size_t index) const [[clang::lifetimebound]];
    const Value& operator[](const char* key) const [[clang::lifetimebound]]
    {
        return (*this)[std::string_view(key)];
    }
    /// Present and not nothing; 0 and false count as present.
    bool has(std::string_view key) const { return !(*this)[key].isNone(); }

    /// Nothing becomes a map; any other kind is a broken promise. A value of nothing removes the entry.
    void set(std::string_view key, Value value);
    void erase(std::string_view key);
    /// Nothing becomes a list; any other kind is a broken promise.
    void push(Value value);

    /// For loops; empty for any other kind.
    const Items& items() const [[clang::lifetimebound]];
    const std::vector<Entry>& entries() const [[clang::lifetimebound]];

    /// The nearest whole number, halves up; a text that holds a number counts; else 0 (also for NaN).
    int64_t toInt() const;
    /// A text that holds a number counts; else 0.
    double toReal() const;
    /// 5.0 gives "5", true "true", nothing "", lists and maps their JSON.
    std::string toText() const;
    /// Everything but nothing and false is true, 0 and "" included.
    bool toBool() const;
    /// The text itself, or an empty one for any other kind. Valid as long as this value.
    std::string_view textView() const [[clang::lifetimebound]];

    /// Deep; 1 and 1.0 are equal, 1 and "1" are not.
    bool operator==(const Value& other) const;

private:
    Kind kind_ = Kind::None;
    union {
        int64_t int_ = 0;
        double real_;
    };
    std::shared_ptr<const void> shared_; // text, items or map; copied before a write when others hold it

    template <class Body>
    const Body& body() const;
    template <class Body>
    Body& ownBody(Kind kind);
};

struct Value::Entry {
    std::string key;
    Value value;
};

/// floor(x + 0.5); 0 for anything that is no number.
inline int64_t checkint(const Value& value) { return value.toInt(); }

/// Refuses nesting deeper than 128 and invalid UTF-8.
Result<Value> parseJson(std::string_view text);
std::string writeJson(const Value& value);

} // namespace qv
