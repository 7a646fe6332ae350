#pragma once

#include <optional>
#include <string>
#include <utility>

namespace qv
{

/// Why something from outside (a file, an answer, a player's input) was not accepted; for the log.
struct Failure {
    std::string text;
};

inline Failure fail(std::string text) { return Failure{std::move(text)}; }

/// What a function answers when the outside world can make it fail. Must be looked at.
/// Broken promises inside our own code throw instead (see error.h).
template <class T>
class [[nodiscard]] Result
{
public:
    Result(T value) : value_(std::move(value)) {}
    Result(Failure failure) : failure_(std::move(failure)) {}

    bool ok() const { return value_.has_value(); }
    explicit operator bool() const { return ok(); }

    T& operator*() { return value_.value(); }
    const T& operator*() const { return value_.value(); }
    T* operator->() { return &value_.value(); }
    const T* operator->() const { return &value_.value(); }
    T valueOr(T other) const { return value_ ? *value_ : std::move(other); }

    /// Empty text when all went well.
    const std::string& error() const { return failure_.text; }
    const Failure& failure() const { return failure_; }

private:
    std::optional<T> value_;
    Failure failure_;
};

template <>
class [[nodiscard]] Result<void>
{
public:
    Result() = default;
    Result(Failure failure) : failure_(std::move(failure)), ok_(false) {}

    bool ok() const { return ok_; }
    explicit operator bool() const { return ok_; }
    const std::string& error() const { return failure_.text; }
    const Failure& failure() const { return failure_; }

private:
    Failure failure_;
    bool ok_ = true;
};

} // namespace qv
