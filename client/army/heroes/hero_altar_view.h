#pragma once

#include "client/army/heroes/hero_facts.h"
#include "client/kit/common_bg_view.h"

namespace qv
{

class HeroAltarCenterContent;
class HeroAltarLeftContent;
class HeroAltarRightContent;

/// One hero at a time: who he is on the left, he himself in the middle, what can be done on the right.
class HeroAltarView : public CommonBgView
{
public:
    /// `altar` may be empty. `awaken`: a hero is being chosen for it.
    HeroAltarView(int64_t heroId, MapId altar, bool awaken);

    void onClose() override;

private:
    void refresh();
    void turn(int by);
    void heroRaised(const HeroModel& before);
    void heroPlaced();
    void guideToButton();

    int64_t heroId_;
    MapId altar_;
    bool awaken_;
    HeroRing ring_;
    bool isNeedRefreshShowView_ = false;
    Ref<HeroAltarLeftContent> left_;
    Ref<HeroAltarCenterContent> center_;
    Ref<HeroAltarRightContent> right_;
};

} // namespace qv
