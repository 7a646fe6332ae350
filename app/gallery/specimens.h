#pragma once

#include "engine/scene/node.h"

#include <memory>
#include <span>

namespace qv
{

/// One thing in one of its states, with its caption below.
struct Specimen {
    const char* caption; // a key of galleryText()
    /// Fills a box of `specimenSide`.
    void (*fill)(Node& box);
};

constexpr float specimenSide = 130;

/// A page with all of them, side by side.
std::unique_ptr<Node> pageOf(std::span<const Specimen> specimens, Size size);

} // namespace qv
