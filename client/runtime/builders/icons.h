#pragma once

#include "engine/scene/node.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace qv
{

/// The picture of an emblem. 0 humans, 1 elves, 2 orcs; any other counts as 0.
std::string getNationIcon(int nation, bool small = false);
/// The image keeps its size.
void setNationNodeIcon(NodeRef image, int nation, bool small = false);

/// The heap for an amount of "coin", "wood" or "credits": a picture of the sheet "item", without ".png".
/// Empty for less than 1 and for other kinds.
std::string getCurrencyIcon(std::string_view kind, int64_t amount);

/// A picture cut to the shape of another, whose size it takes. The caller holds their sheets.
std::unique_ptr<Node> createHeadIcon(std::string_view mask, std::string_view image);

/// The player's word for "weapon", "body", "head", "ado" or "foot"; empty for any other.
std::string equipTypeC(std::string_view slot);

} // namespace qv
