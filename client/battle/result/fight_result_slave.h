#pragma once

#include "client/battle/result/battle_result.h"
#include "client/battle/result/result_flow.h"
#include "client/kit/pop_up_base_mask.h"
#include "client/kit/ui.h"

namespace qv
{

class FightResultBase;

/// Leads through the screens of a result: the cartoon, and then those that the battle's type has.
class FightResultSlave : public PopUpBaseMask
{
public:
    explicit FightResultSlave(BattleResult result);

    /// Begins with the cartoon.
    virtual void onShow();
    /// Begins with a panel, or goes on with one; its go-on button closes.
    FightResultBase& showPanel(std::unique_ptr<FightResultBase> panel);

    void onClose() override { closeFunc(); }
    /// Ends the battle's screen. `gotoModel`: what the city opens then.
    void closeFunc(std::string_view gotoModel = {});

    std::string_view className() const override { return "FightResultSlave"; }

protected:
    void onTouchEnded(const Touch& touch) override;
    void onBackKey() override { skipCartoon(); }
    /// What follows it.
    virtual void leaveCartoon();

    BattleResult result_;

private:
    void onRunWellcomeCartoonHandle();
    void cartoonArrived();
    void skipCartoon();
    void onSlaveHandle();
    void onGoonHandle();
    void onHeroTownHandle();
    void onAgainHandle();
    /// The player's soldiers who found no bed; the tutorial and replays keep silent about them.
    int64_t bedless() const;

    ResultFlow flow_;
    Ui cartoon_;
    bool isCartoonComplete_ = false;
    bool isClosed_ = false;
};

} // namespace qv
