#pragma once

#include "client/kit/common_bg_view.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

class HeroTownGiftOrBuyItemView;
class HeroTownRefreshGuide;
class HeroTownSelectDiffictView;
class HeroTownYiWuSelectView;

/// The hero town: a tower to climb, floor by floor. Whoever opens it has asked the server for the run before.
class HeroTownView : public CommonBgView
{
public:
    HeroTownView();

    void onEnter() override;

private:
    void wireButtons();
    void refresh();
    void fillFloor(Ui& card, int64_t floor);
    void showGarrison(Node& place, const Value& soldiers);
    void showTreasure(Ui& card, int64_t floor);
    void showGuildGift(Ui& card, int64_t floor);
    void showFriends(Ui& card, int64_t floor);
    /// The arrows tell on which side the current floor lies, when it is out of sight.
    void showWayBack();
    void scrollTo(int64_t floor, double seconds);

    void startBattle(int64_t floor);
    void battleEnded(const Event& event);
    void battleLeft(const Event& event);
    void openChoice(int64_t floor);
    /// A victory may bring an offer for him alone.
    void offerGift(const Value& answer);

    void tick();
    void reloadSeason();
    void announceSeason();
    void chooseDifficulty();
    void showOffers();
    void showWayIn();

    RowList<int64_t> floors_;
    Ref<HeroTownSelectDiffictView> difficulty_;
    Ref<HeroTownRefreshGuide> notice_;
    Ref<HeroTownYiWuSelectView> choice_;
    Ref<HeroTownGiftOrBuyItemView> merchants_;
    double startedAt_ = -10;
    int reloads_ = 0; // since the season has ended
    bool isReloading_ = false;
};

} // namespace qv
