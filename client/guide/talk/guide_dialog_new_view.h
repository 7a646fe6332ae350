#pragma once

#include "client/guide/talk/speaker.h"
#include "client/kit/pop_up_base_mask.h"

namespace qv
{

/// A talk of the tutorial: each tap leads to the next line, and after the last one it tells so and goes.
class GuideDialogNewView : public BaseMaskLayer
{
public:
    GuideDialogNewView(GuideItemModel step, Callback<> onClose);
    void onEnter() override;
    void onTouchEnded(const Touch&) override;
    std::string_view className() const override { return "GuideDialogNewView"; }

private:
    void begin();
    void showNext();
    void close();

    GuideItemModel step_;
    Callback<> onClose_;
    Ref<Speaker> speaker_;
    NodeRef veil_;
    size_t next_ = 0;
    bool isCanTouch_ = false;
    bool isClosing_ = false;
};

/// The first line of a talk over a screen that leads on by itself, and that can be touched meanwhile.
class GuideFightDialogNewView : public Speaker
{
public:
    explicit GuideFightDialogNewView(const GuideItemModel& step) : Speaker(step, sideOf(step)) {}
    void onEnter() override;
    std::string_view className() const override { return "GuideFightDialogNewView"; }
};

/// The player's city from afar, with one line, before anybody speaks.
class FirstCityView : public BaseMaskLayer
{
public:
    explicit FirstCityView(Callback<> onClose);
    void onEnter() override;
    std::string_view className() const override { return "FirstCityView"; }

private:
    Callback<> onClose_;
    LoadedLayout layout_;
};

} // namespace qv
