#pragma once

#include "client/rules/map_id.h"

/// What the buttons of a building's menu do.
namespace qv
{

/// `code`: one of MenuCode; those without an action do nothing.
void menuClick(int code, const MapId& building);
/// Opens the window in which a building does its work; false when it has none.
bool buildInfo(const MapId& building);
/// Offers a plot that the player does not own yet.
void extendLand(int64_t landId);

/// The altar from which the editor of the defence was opened, whose menu comes back after it; asking forgets
/// it.
MapId takeGarrisonBid();

} // namespace qv
