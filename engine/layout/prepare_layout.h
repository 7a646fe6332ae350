#pragma once

#include <string>

namespace qv
{

/// Reads a layout with its pieces now, so that loading it later does not go to the disk.
void prepareLayout(const std::string& file);

} // namespace qv
