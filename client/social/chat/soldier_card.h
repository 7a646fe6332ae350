#pragma once

#include "client/rules/soldier_request.h"

#include <memory>

namespace qv
{

class NodeIconView;

/// Soldiers of one kind that somebody asks for or gives, as a card with its middle at its position.
struct SoldierCard {
    int64_t id = 0, count = 0, level = 1;
    bool isLeast = false; // any higher level will do as well
};
std::unique_ptr<NodeIconView> createSoldierCard(const SoldierCard& card);
/// Only changes what it says.
void showLevel(NodeIconView& view, const SoldierCard& card);

} // namespace qv
