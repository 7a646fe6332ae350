#pragma once

#include "client/guide/models/guide_item_model.h"
#include "client/guide/models/hole_step.h"
#include "client/guide/talk/speaker.h"

namespace qv
{

/// A step of the tutorial that points at a control of the screen below, by the tag that it has there. The
/// control may come late, and anew: it is looked for as long as the step lasts.
class PointingView : public Node
{
public:
    explicit PointingView(GuideItemModel step);
    void init() override;
    void onEnter() override;

protected:
    const GuideItemModel& step() const { return step_; }
    /// What to add around the control; `signs` goes where it goes.
    virtual void decorate(Node& signs, Rect hole) = 0;
    /// There is no control yet.
    virtual void missed() {}

private:
    void look();

    GuideItemModel step_;
    NodeRef hole_;
    int looks_ = 0;
};

/// Only that control can be touched, and the tutor says why.
class GuideMaskView : public PointingView
{
public:
    using PointingView::PointingView;
    void init() override;
    std::string_view className() const override { return "GuideMaskView"; }

protected:
    void decorate(Node& signs, Rect hole) override;
    void missed() override { speak({}); }

private:
    void speak(Rect hole);

    Ref<Speaker> speaker_;
};

/// The same with a few words beside the control in place of the tutor.
class GuideDialogSelectView : public PointingView
{
public:
    using PointingView::PointingView;
    std::string_view className() const override { return "GuideDialogSelectView"; }

protected:
    void decorate(Node& signs, Rect hole) override;
};

} // namespace qv
