#pragma once

#include "client/kit/tips/common_tip_view.h"
#include "client/kit/ui.h"

namespace qv
{

/// What the cage page shows of keys and trophies: the slaves' chest, the hourly keys, the season's progress
/// and the guild's gift. While a battle covers the page they stand still, so that its gains can fly in.
class SlaveChest
{
public:
    /// Its listeners end with `page`, of which it is a member.
    SlaveChest(Node& page, Ui& ui, Ui& header);

private:
    void listen();
    void tick();

    void showKeys();
    void onBoxClickHandle();
    void fetchHourlyKeys();
    void setRecoveryTime2();

    void showTrophies();
    void refreshSeason();
    void playKey();

    void onGiftTapped();
    void refreshDailyTrophy();

    Node& page_;
    Ui& ui_;
    Ui& header_;
    Ref<CommonTipView> keyTip_, giftTip_;
    bool isBattleSettlement_ = false;
    int64_t shownKeys_ = 0, shownTrophies_ = 0;
    bool hasRecord_ = false; // the server has told of the hourly keys since the page was made
    bool isFetching_ = false;
    int64_t nextFetch_ = 0; // the earliest, on the server's clock
};

} // namespace qv
