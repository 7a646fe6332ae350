#pragma once

#include "client/guide/models/army_hints.h"
#include "client/runtime/events/callback.h"
#include "engine/scene/node.h"

namespace qv
{

/// What the two short guides of new players, to a hero and to better soldiers, show over rewards; each makes
/// a view.
struct NewPlayerViews {
    using View = std::unique_ptr<Node>;
    static constexpr auto noView = [](const auto&...) { return View(); };

    /// `kind`: "goldBox" or "purpleBox".
    std::function<View(std::string_view kind)> purpleBox = noView;
    /// `target` may be empty.
    std::function<View(NodeRef target, int step, Callback<> onDone)> heroMask = noView, soldierMask = noView;
    std::function<View(NodeRef badge, const std::string& words, Callback<> onDone)> heroSkill = noView;
};
NewPlayerViews& newPlayerViews();

/// Lets the tutorial and those guides follow the displays of rewards.
void hintAtRewards();

} // namespace qv
