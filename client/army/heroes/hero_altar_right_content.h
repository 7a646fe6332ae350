#pragma once

#include "client/kit/ui.h"
#include "client/player/hero_model.h"
#include "client/runtime/events/callback.h"

namespace qv
{

class CommonBgView;

/// A hero's level, skills and figures, and the one thing to do next: summon him, raise him, or put him on
/// the altar.
class HeroAltarRightContent : public Node
{
public:
    struct Params {
        CommonBgView* screen = nullptr;               // that holds it; its dialogs go there
        MapId altar;                                  // for which a hero is being chosen; may be empty
        Callback<const HeroModel& /*before*/> heroUp; // he was summoned or raised
        Callback<> changeOrSummon;                    // he was put on the altar
    };
    explicit HeroAltarRightContent(Params params);

    void updateView(const HeroModel& hero);
    Node& getGuideButton() { return ui_.child("btn_up/button"); }

private:
    void showSkills(const HeroModel& hero);
    void showStats(const HeroModel& hero, bool isSameHero);
    void showAction(const HeroModel& hero);
    void showAwakening();

    void levelUp();
    void changeOrSummon();
    void awaken();
    /// Who stands on the altar; 0 for nobody.
    int64_t altarsHero() const;

    Params params_;
    Ui ui_;
    int64_t heroId_ = 0;
};

} // namespace qv
