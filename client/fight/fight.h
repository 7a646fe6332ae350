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

/// Asks whether to buy the occupied city free. `onFree`: it is, by the ransom or because its time ran out.
/// With too few diamonds neither runs.
void offerRansom(Callback<> onFree = {}, Callback<> onDeclined = {});
void offerSlaveRelease(std::string_view uid, Callback<> onReleased = {});

} // namespace qv
