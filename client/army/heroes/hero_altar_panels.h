#pragma once

#include "client/kit/ui.h"
#include "client/player/hero_model.h"
#include "client/runtime/events/callback.h"

namespace qv
{

class CommonTipView;
class Figure;

/// The hero on his stone, between the arrows to his neighbours.
class HeroAltarCenterContent : public Node
{
public:
    /// `turn` hears 1 for the next hero, -1 for the last.
    explicit HeroAltarCenterContent(Callback<int> turn);

    void updateView(const HeroModel& hero, bool hasNeighbours);
    /// He steps onto the stone from the right (1) or the left (-1).
    void enterFrom(int side);
    /// He leaps in the light, and what he has gained rises around him.
    void heroLevelUp(const HeroModel& before, const HeroModel& now);
    void successAniFunc();

private:
    void letSparksRise();

    Ui ui_;
    int64_t shownId_ = 0;
    Ref<Figure> portrait_;
};

/// Who the hero is, where he is, and his trophies.
class HeroAltarLeftContent : public Node
{
public:
    /// Tips and the card to share go onto `screen`.
    explicit HeroAltarLeftContent(Node& screen);

    void updateView(const HeroModel& hero);

private:
    void explain(std::string_view icon, std::string text);
    void showState(const HeroModel& hero);
    NodeRef getShowView();

    Node& screen_;
    Ui ui_;
    int64_t heroId_ = 0;
    std::vector<int64_t> shared_; // as at the opening: the button stays after a share
    NodeRef shareCard_;
    Ref<CommonTipView> tip_;
};

} // namespace qv
