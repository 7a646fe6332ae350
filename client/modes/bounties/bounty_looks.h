#pragma once

#include "client/kit/icons/node_icon_view.h"
#include "client/modes/models/reward_offer_model.h"

/// What the board of bounties and its dialogs have in common.
namespace qv
{

/// Its title, in the colour of its quality.
void showBountyTitle(Ui& ui, std::string_view label, const RewardTask& task);
/// A thing with its count, that tells of itself when tapped: fills the piece `bounty_award`.
void showBountyAward(Ui& ui, const std::string& path, const Value& thing, int64_t count);
/// Fills the piece `bounty_task`: title, story and all awards.
void showBountyTask(Ui& ui, const RewardTask& task);
/// In place of what was there, side by side around its middle.
void layInRow(Node& place, std::vector<std::unique_ptr<Node>> nodes, float gap = 14);

} // namespace qv
