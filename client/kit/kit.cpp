#include "client/kit/kit.h"

#include "client/kit/icons/icon_view.h"
#include "client/kit/training_troops_tip.h"
#include "client/runtime/navigation/screens.h"

namespace qv
{

void startKit()
{
    screens().itemIcon = [](const Value& id, const IconOptions& options) {
        return create<IconView>(id, options);
    };
    screens().payOffer = [](const PayOffer& offer) {
        const auto kind =
            offer.kind == PayOffer::buyCoin ? TrainingTroopsTip::BuyCoin : TrainingTroopsTip::BuyWood;
        return create<TrainingTroopsTip>(
            TrainingTroopsTip::Offer{kind, offer.diamonds, offer.onSure, offer.amount});
    };
}

} // namespace qv
