#pragma once

#include "client/runtime/events/callback.h"

#include <string_view>

/// The way to an opponent, and what victories and defeats lead to.
namespace qv
{

enum class PlayTab { last, activities, training, slaves };

/// `force`: the activities show although they are not open yet.
void openPlayHub(PlayTab tab = PlayTab::last, bool force = false);
/// The chests of the training hall, to ask the guild for help with one.
void openTrainingChestsForHelp();

/// Asks whether to buy the occupied city free. `onFree`: he has paid. `onOver`: it was free before he
/// answered. With too few diamonds none runs.
void offerRansom(Callback<> onFree = {}, Callback<> onDeclined = {}, Callback<> onOver = {});
void offerSlaveRelease(std::string_view uid, Callback<> onReleased = {});

} // namespace qv
