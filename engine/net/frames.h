#pragma once

#include "base/result.h"

#include <optional>
#include <string>
#include <string_view>

namespace qv
{

/// Messages on a stream, each behind its length: 4 bytes, the highest first.
std::string frame(std::string_view message);

/// Puts messages together from the pieces in which a stream arrives.
class FrameReader
{
public:
    void add(std::string_view bytes);
    /// Nothing until the message's last byte is there. After a failure (a length that no message has) the
    /// stream cannot be read any further.
    Result<std::optional<std::string>> next();

private:
    std::string bytes_;
    size_t position_ = 0;
};

} // namespace qv
