#pragma once

#include <memory>
#include <string_view>

namespace qv
{

class Face;
struct ShapedRun;

/// Shapes a text of one face and direction, or answers what it found when it was asked before.
std::shared_ptr<const ShapedRun> shaped(const Face& face, std::u32string_view text, bool rightToLeft);

} // namespace qv
