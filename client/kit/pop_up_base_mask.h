#pragma once

#include "base/value.h"
#include "client/runtime/events/callback.h"
#include "engine/draw/shapes.h"

namespace qv
{

/// Base of every modal dialog: darkens the screen, takes the touches, closes on a tap outside its body, and
/// is listed with the running scene under its class name while it is open.
///
/// A subclass builds its content and sets `node_bg`; without a body there is no tap outside. Most derive from
/// Dialog, which does that.
class PopUpBaseMask : public ColorBox
{
public:
    struct Mask {
        bool swallow = false; // takes all touches and the back key, also without a body
        float alpha = 200;    // 0 to 1 as a share, above 1 out of 255
    };
    static const Mask modal;

    PopUpBaseMask() : PopUpBaseMask(Mask{}) {}
    explicit PopUpBaseMask(Mask mask);
    void init() override;

    /// Run by onClose(), before the dialog goes.
    Callback<> removeFunc;
    /// Run when the dialog leaves the scene by any road.
    Callback<> onExitCallback;

    /// Runs removeFunc and removes the dialog.
    virtual void onClose();
    /// What it asks or offers may have changed meanwhile. One that must be answered stays.
    virtual void withdraw()
    {
        if (!mustBeAnswered())
            onClose();
    }
    void setClickHandle(Callback<const Value&> handler) { clickCallBack_ = std::move(handler); }
    virtual void onClickHandle(const Value& what);
    /// A blocked dialog frees itself after 10 s.
    void setIsCanClick(bool can);
    bool getIsCanClick() const { return isCanClick_; }
    /// Whether only its own buttons close it. Here: when it is modal without a body.
    virtual bool mustBeAnswered() const { return swallowTouches && !node_bg; }

    /// Overrides call the base's.
    void onExit() override;
    std::string_view className() const override { return "PopUpBaseMask"; }

protected:
    virtual bool onTouchBegan(const Touch& touch);
    virtual void onTouchMoved(const Touch& touch);
    virtual void onTouchEnded(const Touch& touch);
    /// Here: as if no dialog were open.
    virtual void onBackKey();
    virtual void onTouchBeganHandle(bool inside);
    /// `point`: where the touch ended, in the body's coordinates.
    virtual void onTouchEndedHandle(bool inside, Point point);

    bool swallowTouches = false;
    NodeRef node_bg;   // the dialog's body
    NodeRef node_bg_1; // while visible, takes its place for the beginning of a touch
    bool isTouched = false;
    bool isMove = false;
    Point begin_point;

private:
    NodeRef listedWith_; // the scene that was running when it was made
    Callback<const Value&> clickCallBack_;
    bool isCanClick_ = true;
    ActionId freeAgain_;
};

inline constexpr PopUpBaseMask::Mask PopUpBaseMask::modal{.swallow = true, .alpha = 0.5f};

/// Only keeps touches from what lies behind. `alpha` out of 255.
class BaseMaskLayer : public ColorBox
{
public:
    explicit BaseMaskLayer(float alpha = 153);
    void init() override;
    virtual void onTouchEnded(const Touch&) {}
};

} // namespace qv
