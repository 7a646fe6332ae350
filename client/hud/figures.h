#pragma once

#include "client/hud/hud_part.h"
#include "client/kit/tips/common_tip_view.h"

namespace qv
{
class HomeViewWorkLine;
}

namespace qv::hud
{

/// The numbers along the upper edge: who the player is, his purses, population, defence, builders and
/// trophies.
class Figures : Part
{
public:
    explicit Figures(HomeView& home);

private:
    void followPurses();
    void followCity();
    void followWorkers();
    void refreshSeason();
    /// Shows the first value at once, and counts to later ones.
    void count(std::string_view label, int64_t value, const char* sign = "");
    void explain(std::string_view box, std::function<std::vector<TipRow>()> rows);
    void toggleWorkLines();
    void changeItemAniPlay(std::string_view reward);

    bool isShown_ = false;
    Ref<CommonTipView> tip_;
    Ref<HomeViewWorkLine> workLines_;
};

} // namespace qv::hud
