#pragma once

#include "client/kit/rewards/reward.h"
#include "client/kit/ui.h"

namespace qv
{

/// The card on which a chest shows one reward after the other, with its middle at its position.
class ChestCard : public Node
{
public:
    ChestCard();

    /// It springs from the chest. `owned`: before this reward. `onShown` when it stands still.
    void reveal(const Reward& reward, int64_t owned, std::function<void()> onShown);
    /// Lets it stand still at once.
    void finish();

private:
    void showEmblems(const Value& item, int64_t owned, int64_t gained);
    void showProgress(int64_t have, int64_t need);

    Ui ui_;
};

} // namespace qv
