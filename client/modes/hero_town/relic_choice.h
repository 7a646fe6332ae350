#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// The rewards of a floor, of which the player takes one.
class HeroTownYiWuSelectView : public Dialog
{
public:
    /// `choice`: {award_type, awards}
    HeroTownYiWuSelectView(int64_t floor, const Value& choice);

    /// What is to be bought moves to the offers; anything else waits on its floor.
    void onClose() override;

private:
    bool isForSale_;
    bool isTaken_ = false;
};

} // namespace qv
