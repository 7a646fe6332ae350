#pragma once

#include "client/rules/map_id.h"
#include "client/runtime/events/callback.h"

#include <string_view>

/// Where the buttons of the HUD, and the ways of other screens, lead.
namespace qv
{

/// By the name of a button: "build", "shop", "task" ... `code` and `building` go with "build_menu" and
/// "map_build". A name without an action does nothing.
void menu_click(std::string_view name, int code = 0, const MapId& building = {});

/// What the main scene does for SceneBase::goTo.
void goToPlace(std::string_view target, const Value& a = {}, const Value& b = {});

/// What a press has to know of the HUD, or to tell it. The HUD fills this in.
struct HudHints {
    /// A hint points at that button.
    bool chatGuideShow = false, shopFreeShow = false, arrayGuideShow = false;
    Callback<> removeTipGuideUi;
    /// The frame and arrow on the button of the new player's tasks.
    Callback<> removeGuideKuang;
    /// So many keys of the defence were collected.
    Callback<int64_t> onGetKeyCartoon;
};
HudHints& hudHints();

} // namespace qv
