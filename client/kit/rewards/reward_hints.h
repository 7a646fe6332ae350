#pragma once

#include "client/runtime/events/callback.h"
#include "client/runtime/session/session.h"

namespace qv
{

/// Where the tutorial steps in while rewards are shown. It puts its own functions here.
struct RewardHints {
    std::function<void(Node& popUp, Node& confirm)> popUpOpened = [](Node&, Node&) {};
    std::function<void()> popUpClosed = [] {};
    /// Keys fly to a chest that the player is to open. `hide` takes its display away.
    std::function<void(Node& chest, Callback<> hide)> keysShown = [](Node&, Callback<>) {};
};

inline RewardHints& rewardHints() { return session().get<RewardHints>(); }

} // namespace qv
