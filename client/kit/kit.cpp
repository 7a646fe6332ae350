/*
 * Fills four hooks of `screens()` with functions that build the kit's views, so that they can be
 * opened through the hooks alone. Nothing is created here; each view comes into being when its
 * hook is called.
 */
#include "client/kit/kit.h"

#include "client/kit/icons/icon_view.h"
#include "client/kit/rewards/common_gem_box_view.h"
#include "client/kit/rewards/reward_view.h"
#include "client/kit/training_troops_tip.h"
#include "client/runtime/navigation/screens.h"

namespace qv
{

void startKit()
{
    screens().itemIcon = [](const Value& id, const IconOptions& options) {
        return create<IconView>(id, options);
    };
    screens().rewards = [](const Value& answer, const Value& limits, Callback<> onClosed) {
        return create<RewardView>(answer,
                                  RewardView::Options{.onClosed = std::move(onClosed), .limits = limits});
    };
    screens().chestOpening = [](const Value& answer, bool allReturn, Callback<> onClose) {
        auto view = create<CommonGemBoxView>(answer, std::move(onClose));
        view->setAllReturn(allReturn);
        return view;
    };
    screens().payOffer = [](const PayOffer& offer) {
        // Every kind other than `buyCoin` becomes a wood offer, so a new kind needs its own case
        // here.
        const auto kind =
            offer.kind == PayOffer::buyCoin ? TrainingTroopsTip::BuyCoin : TrainingTroopsTip::BuyWood;
        // The members are filled by position: kind, diamonds, callback, amount. Reordering `Offer`
        // would break this.
        return create<TrainingTroopsTip>(
            TrainingTroopsTip::Offer{kind, offer.diamonds, offer.onSure, offer.amount});
    };
}

} // namespace qv
