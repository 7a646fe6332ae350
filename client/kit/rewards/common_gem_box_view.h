#pragma once

#include "client/kit/dialog.h"
#include "client/kit/rewards/reward.h"

#include <map>

namespace qv
{

class ChestCard;
class Figure;

/// Opens the chests of an answer one by one: each bursts, shows its rewards on a card and sums them up.
/// Screens open it with openBoxShowAwards().
class CommonGemBoxView : public Dialog
{
public:
    /// `onDone` runs once, on every way out, before the view goes.
    CommonGemBoxView(const Value& answer, Callback<> onDone);

    /// Offers to skip from the start, not only after the first chest.
    void setAllReturn(bool allReturn);
    bool isAllReturn() const { return allReturn_; }

    void onEnter() override;

private:
    using Step = void (CommonGemBoxView::*)();

    void onBackKey() override { tapped(); }
    void tapped();
    /// What the next tap does; nothing: taps only hurry the card.
    void awaitTap(Step step, bool hints = false);

    void showChest();
    void openChest();
    void revealNext();
    void sumUp();
    void skip();

    /// The sum of all chests that are not summed up yet.
    Value unseen(const Value Chest::*part) const;

    std::vector<Chest> chests_; // those that have a figure come first
    size_t figures_ = 0, chest_ = 0, revealed_ = 0;
    std::map<std::string, int64_t> owned_; // by key, without what is still to be revealed
    bool allReturn_ = false;
    Step next_ = nullptr;
    Ref<Figure> figure_;
    Ref<ChestCard> card_;
};

} // namespace qv
