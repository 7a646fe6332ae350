/*
 * Turns touches into a whole number and shows it as a thumb on a partly filled groove. A touch
 * goes through began, moved and ended; a claimed drag or a short tap goes on to chooseAt, which
 * maps the finger to a number, and to choose, which tells the listener. setValue keeps the number
 * within its limits and has show place thumb and fill from it, so that the picture follows value_
 * and not the finger.
 */
#include "engine/ui/slider.h"

#include "base/text.h"
#include "engine/draw/sprite.h"
#include "engine/input/input.h"
#include "engine/ui/light_up.h"
#include "engine/ui/panel.h"
#include "engine/ui/progress_bar.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace qv
{

namespace
{

constexpr float rim = 4;         // of the groove, around what fills it
constexpr float finger = 16;     // how far beside it a touch still counts
constexpr float pushedAfter = 4; // less than a list waits for, so that the slider decides first

} // namespace

Slider::Slider(Size size)
    : groove_(&add(create<Panel>("bar_back"))),
      fill_(&add(create<ProgressBar>())),
      thumb_(&add(create<Sprite>("slider_thumb.png")))
{
    setAnchor(0.5f, 0.5f);
    thumb_->setName("thumb");
    setSize(size);
    listen(TouchListener{.began = [this](const Touch& touch) { return began(touch); },
                         .moved = [this](const Touch& touch) { moved(touch); },
                         .ended = [this](const Touch& touch) { ended(touch); },
                         .cancelled = [this](const Touch&) { letGo(); }});
    lightUp(*thumb_, *this);
}

void Slider::setRange(int first, int last)
{
    // A least that still equals the old start moves along with it; one set apart from it stays.
    least_ = least_ == first_ ? first : least_;
    first_ = first;
    last_ = std::max(first, last);
    setValue(value_);
}

void Slider::setLeast(int least)
{
    least_ = least;
    setValue(value_);
}

void Slider::setValue(int value)
{
    // The range outweighs the least: with a least of 8 in 0 to 5 the value is 5. clamp needs
    // first_ <= last_, which setRange sees to.
    value_ = std::clamp(std::max(value, least_), first_, last_);
    show();
}

std::string Slider::shownText() const { return concat(value_); }

void Slider::sizeChanged()
{
    groove_->setSize(size());
    groove_->setPosition(area().center());
    fill_->setSize(std::max(0.0f, width() - 2 * rim), std::max(0.0f, height() - 2 * rim));
    fill_->setPosition(area().center() + Point{0, 0.5f});
    show();
}

/// From an end of the groove to the thumb's middle when it stands there.
float Slider::inset() const { return std::min(width(), height()) / 2; }

void Slider::show()
{
    const float share =
        last_ > first_ ? static_cast<float>(value_ - first_) / static_cast<float>(last_ - first_) : 1;
    // At 300 by 30 and half way: 15 + 0.5 * 270 = 150, and the fill, 292 wide, gets 100 * 146 /
    // 292 = 50 percent.
    const float x = inset() + share * (width() - 2 * inset());
    thumb_->setPosition(x, height() / 2);
    fill_->setPercent(fill_->width() > 0 ? 100 * (x - rim) / fill_->width() : 0);
}

bool Slider::began(const Touch& touch)
{
    const Point at = toLocal(touch.at);
    const Rect near{-finger, -finger, width() + 2 * finger, height() + 2 * finger};
    if (!near.contains(at))
        return false;
    // A thumb at 150 that is taken at 155 gives -5, so it does not jump under the finger.
    gripOffset_ = thumb_->box().contains(at) ? thumb_->position().x - at.x : 0;
    thumb_->run(action::scaleTo(0.08, 1.15f));
    return true;
}

void Slider::moved(const Touch& touch)
{
    const Point way = touch.at - touch.start;
    if (!drawn_ && std::abs(way.x) > std::max(pushedAfter, std::abs(way.y)))
        drawn_ = theInput().claim(touch.finger, *this);
    if (drawn_)
        chooseAt(touch.at);
}

void Slider::ended(const Touch& touch)
{
    // Asked before letGo(), which clears drawn_.
    const bool tapped = !drawn_ && touch.at.distance(touch.start) < finger;
    letGo();
    if (tapped)
        chooseAt(touch.at);
}

void Slider::letGo()
{
    drawn_ = false;
    thumb_->stopAllActions();
    thumb_->run(action::scaleTo(0.15, 1, ease::backOut));
}

void Slider::chooseAt(Point world)
{
    // The way is 0 when the slider is no wider than high; 1 keeps the division defined.
    const float way = std::max(1.0f, width() - 2 * inset());
    const float share = std::clamp((toLocal(world).x + gripOffset_ - inset()) / way, 0.0f, 1.0f);
    choose(first_ + static_cast<int>(std::lround(static_cast<double>(share) * (last_ - first_))));
}

void Slider::choose(int value)
{
    const int before = value_;
    setValue(value);
    // Compared after clamping, so a finger that goes on beyond an end tells nothing more.
    if (const auto listener = onChange_; listener && value_ != before)
        listener(value_);
}

} // namespace qv
