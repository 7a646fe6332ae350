#pragma once

#include "client/runtime/events/game_event.h"

namespace qv
{

/// Answers with rewards are stored silently. This lets all purses show what they hold now.
inline void announcePurses()
{
    using namespace GameEvent;
    for (const std::string_view change :
         {EVENT_QV_WOOD_CHANGE, EVENT_QV_COIN_CHANGE, EVENT_QV_CREDITS_CHANGE})
        dispatchEvent(change);
}

} // namespace qv
