#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// Asks whether to pay diamonds, or to use an hourglass, for something at once. The opener knows the price
/// and does the deed.
///     showDialog<TrainingTroopsTip>(TrainingTroopsTip::Offer{.kind = kind, .diamonds = 12, .func = {this,
///     &View::finish}});
class TrainingTroopsTip : public Dialog
{
public:
    enum Kind {
        SpeedUpTraining = 1,
        ReviveHero, // with an hourglass where he has one
        BuyWood,    // `nums` of it; not shown when his stores would overflow
        BuyCoin,    // likewise
        SpeedUpBuilding,
        SpeedUpBuildings,
        FinishCure,
        BuyWoodForCure,    // `nums` of it
        FinishSlaveWork,   // `other`: the slave's name
        FinishTrainingBox, // `other`: its name
        ClearHelpCooldown,
        TrainingHourglass, // the opener offers hourglasses only where he has one
        BattleItemHourglass,
        SoldierItemHourglass,
        WorkLineHourglass,
    };
    struct Offer {
        Kind kind = SpeedUpTraining;
        int64_t diamonds = 40;
        /// At most once: he has agreed, and can pay at that moment.
        Callback<> func;
        int64_t nums = 0;
        std::string other;
    };
    explicit TrainingTroopsTip(Offer offer);

    /// For a price that falls while he thinks.
    void setDiamonds(int64_t diamonds);
    void onEnter() override;

private:
    void showPrice();
    void confirm();

    Offer offer_;
    int64_t hourglass_ = 0; // that he uses in place of diamonds
};

} // namespace qv
