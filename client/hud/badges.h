#pragma once

#include "client/hud/hud_part.h"

namespace qv::hud
{

inline constexpr int mainCityForHeroes = 3; // and for the formations
inline constexpr int mainCityForTraining = 4;

/// What waits behind the buttons, which of them the main city has opened, and the group that folds away.
class Badges : Part
{
public:
    explicit Badges(HomeView& home);

    /// Folds the group, or unfolds it.
    void onGroupControlHandle();

private:
    void badge(std::string_view button, int64_t count);
    void showSigns();
    void showGroup();
    void countGuildChat(const Event& line);
    void showLevelGates();

    bool isUnfolded_ = false;
};

} // namespace qv::hud
