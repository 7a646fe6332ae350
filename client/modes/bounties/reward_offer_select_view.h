#pragma once

#include "client/kit/dialog.h"
#include "client/kit/lists/row_list.h"
#include "client/modes/models/bounty_unit.h"

namespace qv
{

class RewardOfferGuideView;

/// Chooses whom to send on a task.
class RewardOfferSelectView : public Dialog
{
public:
    /// `onClosed` hears whether the task was accepted.
    RewardOfferSelectView(std::string taskId, RewardTask task, Callback<bool> onClosed);

    void onEnter() override;
    void onClose() override;

private:
    void rebuild();
    void fillCard(Ui& card, const BountyUnit& unit);
    std::unique_ptr<Node> makeSlot(int64_t unitId);
    void press(const BountyUnit& unit);
    void showSlots();
    void confirm();
    void accepted();
    /// A new day brings a new board.
    void closeWhenGone();

    bool isReady() const;
    /// A newcomer's next step: a unit, or the button that sends them.
    void pointOn();

    std::string taskId_;
    RewardTask task_;
    Callback<bool> onClosed_;
    std::vector<int64_t> slots_; // who is chosen; 0: nobody yet
    RowList<BountyUnit> cards_;
    Ref<RewardOfferGuideView> pointer_;
    bool isAccepted_ = false;
};

} // namespace qv
