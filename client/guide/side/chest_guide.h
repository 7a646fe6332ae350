#pragma once

#include "engine/scene/node.h"

#include <string_view>

/// From the city to the first chest that a player opens with his keys.
namespace qv
{

/// Without `talks` it begins at once at the shop's button.
void startChestGuide(bool isGold, bool talks = true);
/// The shop's part of the way, see TutorialState::pointAtChest.
bool pointAtChest(Node& target, int step, std::string_view chest);
/// What the tutor says to its content. It keeps nothing from being touched.
std::unique_ptr<Node> chestComment(std::string_view chest);

} // namespace qv
