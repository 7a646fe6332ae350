#pragma once

#include "client/guide/models/guide_arrow.h"
#include "client/guide/models/guide_item_model.h"
#include "client/runtime/events/callback.h"
#include "engine/scene/timer.h"

#include <deque>

namespace qv
{

/// What the tutorial shows over the game; each makes a view. See startGuide().
struct GuideViews {
    using View = std::unique_ptr<Node>;
    static constexpr auto noView = [](const auto&...) { return View(); };

    std::function<View(const GuideItemModel&, Callback<> onClose)> dialog = noView;
    std::function<View(const GuideItemModel&)> fightDialog = noView;
    std::function<View(const GuideItemModel&)> mask = noView;
    std::function<View(const GuideItemModel&)> pointer = noView;
    std::function<View()> topMask = noView;
};

/// Runs the tutorial. It runs a step and then waits; the screen that sees the awaited action happen tells it
/// with stepManage(). What the player's record shows as done already is passed over. Screens call all of this
/// without asking first: a finished tutorial ignores them, and so does one of which no login has told yet.
class GuideController : public Lifetime
{
public:
    bool isInGuide() const { return step_ != GuideType::finished; }
    /// The one that the server has on record.
    int64_t getStep() const { return step_; }
    bool isInStep(int64_t step) const { return currentState == step; }

    /// When one of these is awaited: runs it, and awaits the next.
    void stepManage(std::initializer_list<int64_t> steps);
    void stepManage(int64_t step) { stepManage({step}); }
    /// Runs this step, or whichever is awaited.
    void doGuideHandle(std::optional<int64_t> step = {});
    /// Stores and awaits a step without telling the server.
    void reset(int64_t step);

    /// At the login. `checkUsed`: his main city has reached level 2.
    void setStep(int64_t step, bool checkUsed = false);
    void setToMaxStep();
    /// When the city loads: awaits the step, or the earlier one from which it can be reached again.
    void startUp(int64_t step);

    void onOpenFirstDialog() { showDialog(GuideItemModel(GuideType::firstRun)); }
    void showTopMaskLayer();
    /// For a moment, while what shall be touched is on its way.
    void blockTouches(bool isOn);
    void removeGuideLayer();
    /// For the caller to place.
    GuideViews::View getGuideDialog(int64_t step) const { return views.fightDialog(GuideItemModel(step)); }

    /// Takes the last arrow away, and shows this one while one of its steps is awaited. May answer nothing.
    NodeRef addArrow(GuideArrow arrow);
    void removeGuideArrow();
    const NodeRef& guideArrow() const { return guideArrow_; }
    void removeGuideBtnLight();

    /// A building's menu has opened.
    void buildMenuBtn();
    struct StoreItem {
        std::string tab;
        int64_t buildingId = 0;
    };
    /// All that the store may offer now.
    std::optional<StoreItem> buildShopItem() const;
    /// The show of a finished construction or upgrade has ended.
    void buildShopItemEnd();
    /// The player has placed a new building (1), or given that up (0).
    void baseBuildCancelTouch(int kind);

    int64_t currentState = GuideType::finished; // the awaited step
    NodeRef guideTopMaskView;
    GuideViews views;

private:
    void advance();
    void show(const GuideItemModel& step);
    void showLayer(GuideViews::View view, int z);
    void showDialog(const GuideItemModel& step);
    void dialogClosed(const GuideItemModel& step);

    struct Report {
        int64_t step;
        bool hasFollowUp;
    };
    void report(Report report);
    void sendReport();
    void followUp(int64_t step);
    void fetchGift(int64_t step);
    void giftArrived(int64_t step, const Value& answer);

    int64_t step_ = GuideType::finished;
    bool isSetNextStep_ = false;
    std::deque<Report> reports_; // the first is on its way
    Timer retry_, giftRetry_;
    NodeRef guideArrow_;
    NodeRef btnLight_;
};

/// Of the session.
GuideController& guideController();

} // namespace qv
