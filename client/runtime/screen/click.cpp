/*
 * Turns touches on a node into clicks. Each registration creates one object: began() takes or
 * refuses the press, and a release inside ends in the common click(), which applies the time and
 * second-tap guards before the handler runs. Registrations of one node share its ClickFields, and
 * list items also share one press lock. The two newer variants keep their last registration on the
 * node, so that the next one can take over its resting look and remove its listener, while the two
 * older ones just add a listener.
 */
#include "client/runtime/screen/click.h"

#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/second_tap.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/runtime/sound/sound.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/start/app.h"
#include "client/runtime/values/constants.h"
#include "engine/engine.h"
#include "engine/scene/stage.h"
#include "engine/ui/light_up.h"

#include <cmath>
#include <limits>

namespace qv
{

using namespace action;

namespace
{

/// What the variants have in common: one object for each registration, held by its touch listener.
/// A handler may remove the node or register anew, so nothing follows the call of click().
class Click
{
public:
    // The node's scale and colour at this moment become the look that a press returns to, and its
    // area the place where touches count, so all three should be set before registering.
    Click(Node& node, ClickHandler onClick, std::optional<float> pressScale, std::optional<Rect> clip = {})
        : node_(node),
          onClick_(std::move(onClick)),
          rect_(node.area()),
          clip_(clip),
          baseX_(node.scaleX()),
          baseY_(node.scaleY()),
          pressScale_(pressScale.value_or(DEFAULT_SCALE)),
          colour_(node.color())
    {
    }
    virtual ~Click() = default;

    virtual bool began(const Touch& touch) = 0;
    virtual void moved(const Touch&) {}
    virtual void ended(const Touch& touch) = 0;
    /// Like a release outside.
    virtual void cancelled() = 0;

    /// Follows an earlier registration of the same node, which may be pressed or still moving.
    void takeOver(Click& before)
    {
        // Ends the old press as a cancel would. For a list item this also frees the lock, which
        // would otherwise stay taken until its 2 seconds are up.
        if (before.pressed_)
            before.cancelled();
        if (!node_->hasAction(fields().look))
            return;
        // The new object has measured a node in mid-animation, so the resting look comes from the
        // earlier one.
        baseX_ = before.baseX_;
        baseY_ = before.baseY_;
        colour_ = before.colour_;
    }

    static ListenerId listen(std::shared_ptr<Click> click, bool swallow = true)
    {
        lightUp(*click->node_);
        return click->node_->listen(TouchListener{
            .began = [click](const Touch& touch) { return click->pressed_ = click->began(touch); },
            .moved = [click](const Touch& touch) { click->moved(touch); },
            .ended =
                [click](const Touch& touch) {
                    // Cleared before the handler can run: if that registers anew, takeOver() must
                    // not cancel a press that is already over.
                    click->pressed_ = false;
                    click->ended(touch);
                },
            .cancelled =
                [click](const Touch&) {
                    click->pressed_ = false;
                    click->cancelled();
                },
            .swallow = swallow,
        });
    }

protected:
    ClickFields& fields() const { return node_->data<ClickFields>(); }

    bool inside(const Touch& touch) const { return rect_.contains(node_->toLocal(touch.at)); }
    bool inClip(const Touch& touch) const
    {
        Point at = touch.at;
        // A point beyond the stage's width is moved back by one width before the test: on a stage
        // 1280 wide, x 1300 becomes 20.
        if (at.x > theStage().size().width)
            at.x -= theStage().size().width;
        return !clip_ || clip_->contains(at);
    }

    void rest()
    {
        node_->stop(fields().look);
        node_->setScale(baseX_, baseY_);
        node_->setColor(colour_);
    }
    void shrink() { node_->setScale(baseX_ * pressScale_, baseY_ * pressScale_); }
    /// To the usual scale and so much more. Mirrored nodes have a negative one.
    Action scaleBeyond(double seconds, float more) const
    {
        // A base of -1 with 0.05 more gives -1.05, so a mirrored node grows and stays mirrored.
        return scaleTo(seconds, baseX_ + std::copysign(1.f, baseX_) * more,
                       baseY_ + std::copysign(1.f, baseY_) * more);
    }
    void bounce(double seconds)
    {
        fields().look = node_->run(sequence(scaleBeyond(seconds, 0.05f), scaleBeyond(seconds, 0)));
    }

    void click(const Touch& touch)
    {
        const double now = theClock().now();
        // A dropped click does not extend the wait: after one at 0 s, another at 0.15 s is ignored
        // and a third at 0.35 s counts. The initial clickedAt of -1 lets a first click pass even
        // when the clock stands at 0.
        if (now < fields().clickedAt + Global_Click_Time || isSecondTap(*node_, touch.at))
            return;
        // Both are noted before the handler runs, since it may remove the node or bring something
        // new under the finger.
        fields().clickedAt = now;
        noteTap(*node_, touch.at);
        if (onClick_)
            onClick_(*node_);
    }

    NodeRef node_;
    ClickHandler onClick_;
    Rect rect_; // where a touch counts, in the node's coordinates
    std::optional<Rect> clip_;
    float baseX_, baseY_;
    float pressScale_;
    Color colour_;
    bool pressed_ = false;
};

/// The two older variants: another look at once, while the finger is down.
class PlainClick final : public Click
{
public:
    PlainClick(Node& node, ClickHandler onClick, const PlainClickOptions& options)
        : Click(node, std::move(onClick), options.pressScale),
          sound_(options.soundName),
          refreshRect_(options.refreshRect),
          scales_(options.scaleOnPress)
    {
    }
    PlainClick(Node& node, ClickHandler onClick, const TintClickOptions& options)
        : Click(node, std::move(onClick), options.pressScale),
          sound_(options.soundName),
          refreshRect_(options.refreshRect),
          ownRect_(options.rect),
          pressColour_(options.pressColour)
    {
    }

    bool began(const Touch& touch) override
    {
        // The rectangle from the options is applied last and so wins over a fresh measurement.
        // With neither, the area from the registration counts.
        if (refreshRect_)
            rect_ = node_->area();
        if (ownRect_)
            rect_ = *ownRect_;
        if (!fields().isTouched || !inside(touch))
            return false;
        if (scales_)
            shrink();
        if (pressColour_)
            node_->setColor(*pressColour_);
        return true;
    }
    void ended(const Touch& touch) override
    {
        cancelled();
        if (!inside(touch))
            return;
        // Played before click() decides, so a tap that comes too soon is heard although it does
        // nothing.
        playSound(sound_);
        click(touch);
    }
    /// What a press does not change belongs to the screen.
    void cancelled() override
    {
        if (scales_)
            node_->setScale(baseX_, baseY_);
        if (pressColour_)
            node_->setColor(colour_);
    }

private:
    std::string sound_;
    bool refreshRect_;
    // Stays true for the tint variant, whose options have no such switch; there a pressScale of 1
    // keeps the size.
    bool scales_ = true;
    std::optional<Rect> ownRect_;
    std::optional<Color> pressColour_;
};

// Alpha is kept and fractions are cut off: 200 becomes 156 and 255 becomes 199.
Color darkened(Color colour)
{
    const auto part = [](uint8_t channel) { return static_cast<uint8_t>(channel * 0.784f); };
    return {part(colour.r), part(colour.g), part(colour.b), colour.a};
}

class StandardClick final : public Click
{
public:
    StandardClick(Node& node, ClickHandler onClick, const ClickOptions& options)
        : Click(node, std::move(onClick), options.pressScale, options.clipRect), options_(options)
    {
    }

    bool began(const Touch& touch) override
    {
        if (options_.refreshRect)
            rect_ = node_->area();
        if (options_.customRect)
            rect_ = *options_.customRect;
        if (!fields().isTouched || !inClip(touch) || !inside(touch))
            return false;
        slidOff_ = false;
        // The last release may still be bouncing. Unless it is stopped, it would work against the
        // new press.
        rest();
        shrink();
        node_->setColor(options_.darkenOwnColour ? darkened(colour_) : Color{200, 200, 200});
        // The shrunken size shows only at first. From there the node moves to 0.05 below its
        // resting scale, so one of scale 2 settles at 1.95 whatever pressScale is.
        fields().look = node_->run(scaleBeyond(0.1, -0.05f));
        return true;
    }
    void moved(const Touch& touch) override
    {
        // The pressed look ends with the first slide off and does not return. ended() asks only
        // where the finger lifts, so sliding back inside still clicks.
        if (slidOff_ || inside(touch))
            return;
        slidOff_ = true;
        node_->stop(fields().look);
        node_->setColor(colour_);
        bounce(0.05);
    }
    void ended(const Touch& touch) override
    {
        rest();
        if (!inside(touch))
            return;
        // Started before click(), so that a handler that registers anew finds the animation
        // running and takeOver() passes on the resting look.
        bounce(0.1);
        SoundTypeQV::QUORVALE_EFFECT(options_.sound);
        click(touch);
    }
    void cancelled() override { rest(); }

private:
    ClickOptions options_;
    bool slidOff_ = false;
};

/// Only one item of a list is pressed at a time. Each press has a number, so that whoever frees the lock late
/// leaves that of a newer press alone.
struct PressLock {
    uint64_t holder = 0;

    static uint64_t take()
    {
        const uint64_t press = ++session().get<PressLock>().holder;
        globals().isAddClickEventListenerAndMoveCancel = true;
        // Frees the list even if no release arrives. If press 1 began at 0 s and press 2 at 1.5 s,
        // the timer of press 1 fires at 2 s, finds 2 as the holder and changes nothing.
        delayCallBack(getRunningScene(), 2, [press] { free(press); });
        return press;
    }
    static void free(uint64_t press)
    {
        if (session().get<PressLock>().holder == press)
            globals().isAddClickEventListenerAndMoveCancel = false;
    }
};

class ListClick final : public Click
{
public:
    ListClick(Node& node, ClickHandler onClick, const ListClickOptions& options)
        : Click(node, std::move(onClick), options.pressScale, options.clipRect), options_(options)
    {
        // Read only here, so a screen has to set it before it registers the node.
        if (const auto& special = fields().spcial_rect)
            rect_ = *special;
    }

    bool began(const Touch& touch) override
    {
        // Asked before isProhibit, so that onProhibited hears only of presses that land on the
        // visible part of the item while no other is pressed.
        if (globals().isAddClickEventListenerAndMoveCancel || !inClip(touch) || !inside(touch))
            return false;
        if (fields().isProhibit) {
            if (options_.onProhibited)
                options_.onProhibited(*node_);
            return false;
        }
        if (theClock().now() < fields().isChange)
            return false;
        dragged_ = false;
        breathe(false);
        // Refuses further presses until the release puts a real time here, in
        // setBtnTouchChangColor().
        fields().isChange = std::numeric_limits<double>::infinity();
        setBtnTouchChangColor(node_, true, std::abs(baseX_) * pressScale_, options_.liftNode);
        press_ = PressLock::take();
        return true;
    }
    // Once set it stays set, so dragging away and back is still no click. Exactly 25 points, such
    // as 15 across and 20 up, still counts as a click.
    void moved(const Touch& touch) override { dragged_ |= touch.at.distance(touch.start) > 25; }
    void ended(const Touch& touch) override
    {
        release();
        // After a click the breathing stays off; a drag starts it again.
        if (dragged_) {
            breathe(true);
        } else if (inside(touch)) {
            playSound(options_.soundName);
            click(touch);
        }
    }
    void cancelled() override
    {
        release();
        breathe(true);
    }

private:
    void release()
    {
        setBtnTouchChangColor(node_, false, std::abs(baseX_), options_.liftNode);
        PressLock::free(press_);
    }
    void breathe(bool start)
    {
        if (fields().breathe)
            fields().breathe(start);
    }

    ListClickOptions options_;
    bool dragged_ = false;
    uint64_t press_ = 0;
};

/// The last registration by the two newer variants, which replace each other.
struct Registration {
    std::shared_ptr<Click> click;
    ListenerId listener;
};

template <class NewClick, class Options>
void registerAnew(NodeRef node, ClickHandler onClick, const Options& options, bool swallow)
{
    auto& last = node->data<Registration>();
    const auto click = std::make_shared<NewClick>(*node, std::move(onClick), options);
    if (last.click) {
        click->takeOver(*last.click);
        node->unlisten(last.listener);
    }
    last = {click, Click::listen(click, swallow)};
}

/// It stays where it is, but scales around its middle.
void anchorAtMiddle(Node& node)
{
    // The middle is worked out before the anchor changes, because the position then means another
    // point of the node. One of 100 by 100, anchored by its corner at (100, 100) with scale 1,
    // moves to position (150, 150).
    const Rect area = node.area();
    const Point middle = node.transform().apply(area.center());
    node.setAnchor(0.5f, 0.5f);
    node.setPosition(middle);
}

} // namespace

void addClickEventListener(NodeRef node, ClickHandler onClick, PlainClickOptions options)
{
    if (node)
        Click::listen(std::make_shared<PlainClick>(*node, std::move(onClick), options));
}

void addClickEventListenerChangeColor(NodeRef node, ClickHandler onClick, TintClickOptions options)
{
    if (node)
        Click::listen(std::make_shared<PlainClick>(*node, std::move(onClick), options));
}

void addCloseButtonListener(NodeRef node, ClickHandler onClick)
{
    if (!node)
        return;
    constexpr Size reach{120, 80}; // more than the picture: it is small and sits in a corner
    // Puts the reach around the picture's middle: a centre at (20, 20) gives a corner at (-40,
    // -20).
    const Point corner = node->area().center() - Point{reach.width / 2, reach.height / 2};
    addClickEventListenerChangeColor(node, std::move(onClick),
                                     {.pressScale = 1,
                                      .refreshRect = true,
                                      .pressColour = Color{175, 175, 175},
                                      .rect = Rect{corner.x, corner.y, reach.width, reach.height}});
}

void addClickEventListenerNew(NodeRef node, ClickHandler onClick, ClickOptions options)
{
    if (!node)
        return;
    anchorAtMiddle(*node);
    registerAnew<StandardClick>(node, std::move(onClick), options, true);
}

void addClickEventListenerAndMoveCancel(NodeRef node, ClickHandler onClick, ListClickOptions options)
{
    if (!node)
        return;
    if (!node->data<ClickFields>().spcial_rect)
        anchorAtMiddle(*node);
    registerAnew<ListClick>(node, std::move(onClick), options, false); // the list scrolls meanwhile
}

// The scale is a size without sign and goes to both axes, each of which keeps the sign it has, so
// callers pass an absolute value.
void setBtnTouchChangColor(NodeRef node, bool pressed, float scale, NodeRef liftNode)
{
    if (!node)
        return;
    auto& fields = node->data<ClickFields>();
    const auto to = [&](double seconds, float size) {
        return scaleTo(seconds, std::copysign(size, node->scaleX()), std::copysign(size, node->scaleY()));
    };
    if (!fields.noNeedScaleAction) {
        node->stop(fields.look);
        fields.look =
            node->run(pressed ? to(0.1, scale) : sequence(to(0.05, scale + 0.05f), to(0.05, scale)));
    }
    // The next press has to wait for the spring back, two halves of 0.05 s. Without an animation
    // the node is free at once.
    if (!pressed)
        fields.isChange = theClock().now() + (fields.noNeedScaleAction ? 0 : 0.1);
    // These moves are relative, so each call for a press needs one for its release, or the node
    // stays 20 points off.
    if (liftNode)
        liftNode->run(moveBy(0.1, {0, pressed ? 20.f : -20.f}));
}

} // namespace qv
