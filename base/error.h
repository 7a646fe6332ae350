#pragma once

#include <source_location>
#include <stdexcept>
#include <string>
#include <string_view>

namespace qv
{

/// A mistake in our own code. The frame loop catches it at the timer, click, answer or action
/// that made it, hands it to the error trap and goes on. Nobody else catches it.
class BrokenPromise : public std::logic_error
{
public:
    explicit BrokenPromise(const std::string& text, std::source_location at = std::source_location::current())
        : std::logic_error(text), at_(at)
    {
    }
    /// "file.cpp:12 in function", for the trace of an error report.
    std::string where() const;

private:
    std::source_location at_;
};

/// Throws BrokenPromise(text) unless `kept`.
inline void ensure(bool kept, std::string_view text,
                   std::source_location at = std::source_location::current())
{
    if (!kept)
        throw BrokenPromise(std::string(text), at);
}

} // namespace qv
