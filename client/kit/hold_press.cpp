/*
 * Turns the touches on a node into counted steps. A touch starts a timer, the timer makes the
 * first step of a hold and then repeats it, and lifting early makes the single step of a tap.
 * Sliding off, lifting and cancelling all meet in `end`, which stops the timer and reports the end
 * of the press.
 */
#include "client/kit/hold_press.h"

#include "client/runtime/sound/sound_type.h"
#include "engine/scene/node.h"

namespace qv
{

namespace
{

constexpr double holdSeconds = 0.4;

/// Lives as long as the node that it listens on.
class Holding
{
public:
    void listenOn(Node& node, HoldPress press)
    {
        press_ = std::move(press);
        // The listeners read `press_` at each touch, so replacing it is enough. Listening again
        // would make every tap count twice.
        if (node_)
            return;
        node_ = node;
        restingScale_ = node.scale();
        node.listen(TouchListener{.began = [this](const Touch& touch) { return begin(touch); },
                                  .moved = [this](const Touch& touch) { follow(touch); },
                                  .ended = [this](const Touch&) { lift(); },
                                  .cancelled = [this](const Touch&) { end(); }});
    }

private:
    bool begin(const Touch& touch)
    {
        pressed_ = node_->worldBox();
        if (!pressed_.contains(touch.at))
            return false;
        isDown_ = true;
        hasStepped_ = false;
        // With a period of 0.1, a hold of 0.75 seconds steps at 0.4, 0.5, 0.6 and 0.7, and the
        // lift adds none. The repeat is stored before the first step, so that this step can
        // already stop it.
        timer_ = node_->after(holdSeconds, [this] {
            timer_ = node_->every(press_.period, [this] { step(); });
            step();
        });
        return true;
    }

    void step()
    {
        hasStepped_ = true;
        SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec6);
        // A pulse may still be running when the next step comes. Each starts from the resting
        // scale, so they do not add up.
        node_->stop(pulse_);
        node_->setScale(restingScale_ * 0.92f);
        pulse_ = node_->run(action::scaleTo(0.15, restingScale_, ease::backOut));
        // Calls a copy, since the callback may register another press and so replace the function
        // that is running. A refusal stops only the repeat; `onEnd` still waits for the finger.
        if (const auto onStep = press_.onStep; !onStep() && node_)
            node_->stop(timer_);
    }

    void follow(const Touch& touch)
    {
        if (!pressed_.contains(touch.at))
            end();
    }

    void lift()
    {
        if (isDown_ && !hasStepped_ && node_)
            step();
        end();
    }

    void end()
    {
        // Clearing the flag first makes the end happen once: a finger that slides off and lifts
        // later comes here twice.
        if (!std::exchange(isDown_, false) || !node_)
            return;
        node_->stop(timer_);
        if (const auto onEnd = press_.onEnd)
            onEnd();
    }

    NodeRef node_;
    HoldPress press_;
    Rect pressed_; // on the screen, before any pulse
    float restingScale_ = 1;
    ActionId timer_, pulse_;
    bool isDown_ = false;
    bool hasStepped_ = false;
};

} // namespace

void addHoldListener(Node& node, HoldPress press) { node.data<Holding>().listenOn(node, std::move(press)); }

} // namespace qv
