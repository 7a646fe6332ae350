#pragma once

#include "client/fight/hub_page.h"

namespace qv
{

class CommonTipView;
class RichTextCountDown;
class ScrollView;

/// The hub's page with the ladder of stages: a trail through a forest.
class TrainingHallView : public HubPage
{
public:
    explicit TrainingHallView(Ui& hub);

private:
    void createCheckpoint();
    void refreshTrainView();
    void setCheckpointView(int64_t stage);
    void onCheckpointTapped(int64_t stage);
    /// In the trail's content.
    float placeOf(int64_t stage) const;
    int64_t jumpNum() const;
    void scrollToCheckpoint(double seconds);
    void showJumpButtons();
    void doGuide();

    void createStarInfo();
    void wireHeaderTips();
    void tick();
    void playKey();

    ScrollView& trail_;
    std::vector<NodeRef> checkpoint_List_;
    Value shownStages_; // the `stage_info` that the trail shows
    int64_t shownStars_ = 0;
    NodeRef arrow_;
    Ref<RichTextCountDown> resetTime_;
    Ref<CommonTipView> tip_;
};

} // namespace qv
