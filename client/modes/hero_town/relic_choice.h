#pragma once

#include "client/kit/dialog.h"

namespace qv
{

class RewardCards;

struct TakenRelic {
    int64_t id = 0;
    Point place; // of its card on the screen
};

/// The rewards of a floor, of which the player takes one.
class HeroTownYiWuSelectView : public Dialog
{
public:
    /// `choice`: {award_type, awards}
    HeroTownYiWuSelectView(int64_t floor, const Value& choice, Callback<TakenRelic> onRelic = {});

    /// What is to be bought moves to the offers; anything else waits on its floor.
    void onClose() override;

private:
    Ref<RewardCards> cards_;
    bool isForSale_;
    bool isTaken_ = false;
};

} // namespace qv
