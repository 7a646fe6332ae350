#pragma once

#include "engine/scene/node.h"

#include <memory>
#include <span>

namespace qv
{

/// One thing in one of its states, with its caption below.
struct Sample {
    const char* caption; // a key of galleryText()
    /// Fills a box of `sampleSide`.
    void (*fill)(Node& box);
};

constexpr float sampleSide = 130;

/// A page with all of them, side by side.
std::unique_ptr<Node> pageOf(std::span<const Sample> samples, Size size);

} // namespace qv
