#pragma once

#include "client/hud/home_view.h"
#include "client/runtime/events/game_event.h"

namespace qv::hud
{

/// One concern of the HUD. It lives as long as the HUD, and so do its listeners and timers.
class Part
{
public:
    Part(const Part&) = delete;

protected:
    explicit Part(HomeView& view) : home(view), ui(view.params()) {}

    /// Draws now, and again at each of these events.
    void follow(std::initializer_list<std::string_view> events, const std::function<void()>& draw)
    {
        for (const std::string_view event : events)
            on(event, draw);
        draw();
    }

    template <class Function>
    void on(std::string_view event, Function hear)
    {
        GameEvent::addEventListener(event, {&home, std::move(hear)});
    }

    /// Of one of the HUD's buttons and figures; the tutorial may hold it back.
    void showControl(std::string_view name, bool isShown) { home.showControl(name, isShown); }

    HomeView& home;
    Ui& ui;
};

/// Head, name, level and experience; of a visited player too.
void showPlayer(Ui& ui, const GameUser& player);

} // namespace qv::hud
