#pragma once

#include "art/drawing.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace qv
{

/// Leaves at most `most` colours, the ones that the picture needs, and the clear pixels as they are. That
/// makes its file three times as small, and nobody sees it.
void reduceColors(Drawing& drawing, size_t most = 250);

/// A picture as a list of its colours and the number of one for each pixel.
struct Indexed {
    std::vector<uint32_t> colors; // premultiplied, in rising order
    std::vector<uint8_t> pixels;
};
/// Nothing when there are more than 256 colours.
std::optional<Indexed> indexed(const Drawing& drawing);

} // namespace qv
