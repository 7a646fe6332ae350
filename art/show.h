#pragma once

#include <string>

namespace qv
{

/// Draws all pictures whose name or sheet contains `word` side by side into one file, to look at while one
/// works on their recipes; a draft shows them in half their size. False when there are none.
bool showArt(const std::string& word, const std::string& file, bool draft);

} // namespace qv
