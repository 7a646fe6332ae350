#pragma once

#include <string>

namespace qv
{

/// Draws everything and writes it into `folder`, the manifest last. `draft` draws at half the size.
void makeArt(const std::string& folder, bool draft);

} // namespace qv
