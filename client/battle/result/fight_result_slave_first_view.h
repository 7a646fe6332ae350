#pragma once

#include "client/battle/result/battle_result.h"
#include "client/kit/pop_up_base_mask.h"
#include "client/kit/ui.h"

namespace qv
{

/// The two sides face each other, each with its fallen and its trophies.
class FightResultSlaveFirstView : public PopUpBaseMask
{
public:
    FightResultSlaveFirstView(const BattleResult& result, Callback<> onGoOn);

    void onEnter() override;
    std::string_view className() const override { return "FightResultSlaveFirstView"; }

protected:
    void onBackKey() override { goOn(); }

private:
    struct Side;
    void showSide(const Side& side);
    void goOn();

    Ui ui_;
    Callback<> onGoOn_;
};

} // namespace qv
