#pragma once

#include <memory>
#include <string>

namespace qv
{

/// Reads a layout with its pieces now. While the answer is kept, loading it does not go to the disk.
[[nodiscard]] std::shared_ptr<const void> holdLayout(const std::string& file);

} // namespace qv
