#pragma once

#include "client/runtime/events/game_event.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace qv
{

/// Named events of one object for those who hold it, such as the "click" of a dialog. What concerns the whole
/// game goes through GameEvent.
class EventEmitter
{
public:
    void addEventListener(std::string_view name, GameEvent::Listener callback)
    {
        listeners_.emplace_back(name, std::move(callback));
    }
    void dispatchEvent(std::string_view name, const Value& fields = {})
    {
        const auto listeners = listeners_; // they may add others, or end this object
        for (const auto& [wanted, callback] : listeners)
            if (wanted == name)
                callback({std::string(name), fields, {}});
    }

private:
    std::vector<std::pair<std::string, GameEvent::Listener>> listeners_;
};

} // namespace qv
