#pragma once

#include "engine/scene/node.h"
#include "engine/ui/glide.h"

#include <functional>
#include <vector>

namespace qv
{

class Sprite;

enum class ScrollWays { Vertical, Horizontal, Both };

enum class ScrollNotice {
    Began, // it had rested
    Moved,
    Ended,
    Bounced,      // it is beyond an end and springs back
    ReachedStart, // the top, or the left end of what scrolls sideways only
    ReachedEnd,
};

/// Shows a part of a content that is larger. A finger draws it, pushes it on and stops it; the mouse wheel
/// turns it. What is in it goes into content().
///
/// Whatever the finger pressed in the content may have the touch as long as it stays near; then it is
/// cancelled there. Of views within each other the inner one scrolls, unless it has no way to go there.
class ScrollView : public Node
{
public:
    explicit ScrollView(ScrollWays ways = ScrollWays::Vertical, Size size = {});

    Node& content() { return *content_; }
    const Node& content() const { return *content_; }
    /// A change keeps in view what is there.
    void setContentSize(Size size);
    void setWays(ScrollWays ways);
    ScrollWays ways() const { return ways_; }

    /// How far the view's upper left corner has gone in the content, to the right and down.
    Point scrolled() const;
    /// The largest that it can be at rest.
    Point furthest() const;
    /// Slows down at its end, unless told otherwise; at once in no time.
    void scrollTo(Point scrolled, double seconds = 0, Easing easing = ease::sineOut);
    /// 0 is the left end or the top, 100 the right end or the bottom.
    Point percent() const;
    void scrollToPercent(Point percent, double seconds = 0, Easing easing = ease::sineOut);
    void stopScrolling() { scrollTo(scrolled()); }

    /// Whether it goes on a little at its ends. So it does from the start.
    void setBounces(bool bounces);
    /// Whether a thin bar shows the place in the content while that moves. So it does from the start.
    void setBar(bool shown);
    /// Whether fingers and the wheel move it. Changes within a touch hold for this touch, too.
    void setTouchable(bool touchable);
    /// false: what lies behind hears of its touches as well.
    void setSwallow(bool swallow) { swallow_ = swallow; }
    /// One listener; the next takes its place.
    void onScroll(std::function<void(ScrollNotice)> listener) { onScroll_ = std::move(listener); }

    std::string_view kind() const override { return "scroll"; }
    void onEnter() override;
    void update(double seconds) override;
    void beforeChildren(Canvas&) override;
    void afterChildren(Canvas&) override;
    bool clips(Point local) const override { return !area().contains(local); }

protected:
    void sizeChanged() override;
    /// The content or the view changed its place or size.
    virtual void viewChanged() {}

    // --- for views that follow several fingers ---------------------------------------------
    /// Fingers came or went: they hold the content anew.
    virtual void grip();
    /// They moved while they draw it.
    virtual void follow();
    /// Whether they draw it at once, wherever they go.
    virtual bool drawsAtOnce() const { return false; }
    /// Something else than its glides.
    virtual bool stillMoves() const { return false; }
    /// Ends that, since it is sent elsewhere.
    virtual void forgetGoal() {}
    virtual bool turned(Point by, Point at);
    /// The last finger has left, with this speed.
    virtual void release(Point speed);

    struct Finger {
        int number;
        Point at; // from the view's upper left corner, to the right and down
    };
    const std::vector<Finger>& fingers() const { return fingers_; }
    Point middle() const;
    Point fromCorner(Point screen) const;
    bool touchable() const { return touchable_; }
    /// Content or view may have changed in size.
    void measure();
    void show();
    /// The content got longer before what is in view, which stays there, also under a finger.
    void shift(Point by);
    void begin();

    Glide x_, y_;
    Point gripAt_, gripPull_;

private:
    struct Sample {
        double time;
        Point at;
    };

    bool began(const Touch& touch);
    void moved(const Touch& touch);
    void ended(const Touch& touch, bool cancelled);
    bool startsToDraw(const Touch& touch);
    void drawBy(int finger);
    void takeFromContent();
    void letGo(Point speed);
    Point fingerSpeed() const;
    void showBars();
    void notify(ScrollNotice notice);
    void noticeEnds();

    ScrollWays ways_;
    Node* content_;
    Point shown_;     // place of the content
    Sprite* bars_[2]; // for x and y
    bool barShown_ = true;
    double barTime_ = 0; // until it has faded
    bool touchable_ = true;
    bool swallow_ = true;
    std::function<void(ScrollNotice)> onScroll_;
    ListenerId listener_;

    std::vector<Finger> fingers_;
    std::vector<Sample> samples_; // of their middle
    bool drawn_ = false;          // by fingers
    bool taken_ = false;          // from what they pressed in the content
    bool waited_ = false;         // for a view around this one to scroll instead
    bool moving_ = false;
    bool bouncing_ = false;
    bool atStart_ = true, atEnd_ = false;
};

} // namespace qv
