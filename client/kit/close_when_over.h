#pragma once

#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"

namespace qv
{

/// Closes a window or dialog when the event that it shows is over, and says so: its buttons would only be
/// refused. Behind a battle it waits for the player. An `endTime` of 0 never comes.
template <class Window>
void closeWhenOver(Window& window, int64_t endTime)
{
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME,
                                {&window, [&window, endTime] {
                                     const bool isInBattle = runningView() && runningView()->isInFightView();
                                     if (endTime <= 0 || SERVERTIME() < endTime || isInBattle)
                                         return;
                                     TipLayer::play2(ConfigHelp::getTipStr("event_over"));
                                     window.onClose();
                                 }});
}

} // namespace qv
