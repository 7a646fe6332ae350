#pragma once

#include "client/kit/dialog.h"
#include "client/kit/rewards/reward.h"

namespace qv
{

/// Shows what the server has granted. When it closes, the rewards fly to their places on the HUD.
///     RewardView::show(answer);
class RewardView : public Dialog
{
public:
    struct Options {
        bool isVip = false;
        Callback<> onClosed;  // in place of showing the answer's `vipAwards`
        bool isGuide = false; // without a close button
        Value limits;         // in place of the answer's `limitList` or `awardLimit`
    };
    /// `data`: an answer, or a map of awards.
    RewardView(const Value& data, Options options);
    static Ref<RewardView> show(const Value& data, Options options);
    static Ref<RewardView> show(const Value& data) { return show(data, {}); }

    /// Whether a tap outside or the back key closes it.
    void isFreeClose(bool closes) { isCloseStatus_ = closes; }
    void setTitleName(std::string_view text) { setTitle(text); }

    void onEnter() override;

protected:
    void onTouchEndedHandle(bool inside, Point point) override;
    void onBackKey() override;

private:
    void createShowView();
    void launchFlights() const;
    void closed();

    Rewards rewards_;
    Value vipAwards_;
    Callback<> onClosed_;
    bool isCloseStatus_ = true;
};

} // namespace qv
