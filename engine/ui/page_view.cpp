/*
 * Lays pages side by side, each as large as the view, and scrolls by whole pages. Adding, removing
 * and resizing go through arrange(), which ends in showPage() just as a finger or a wheel does.
 * showPage() keeps the index within the pages, scrolls, and then tells the listener if the index
 * changed.
 */
#include "engine/ui/page_view.h"

#include "base/error.h"
#include "engine/draw/sprite.h"
#include "engine/guard.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace qv
{

namespace
{

constexpr float flick = 350;      // units per second: turns the page however short the way was
constexpr float farEnough = 0.2f; // of a page, for a slow finger
constexpr float dotStep = 17;

} // namespace

PageView::PageView(Size size) : ScrollView(ScrollWays::Horizontal, size) { setBar(false); }

Node& PageView::addPage()
{
    Node& added = content().add(create<Node>());
    arrange(current_);
    return added;
}

void PageView::removePage(int index)
{
    page(index).remove();
    // When a page before the current one goes, the same page stays in view under an index one
    // lower, which the listener hears of.
    arrange(index < current_ ? current_ - 1 : current_);
}

void PageView::removePages()
{
    content().removeChildren();
    arrange(0);
}

Node& PageView::page(int index)
{
    ensure(index >= 0 && index < pageCount(), "there is no such page");
    return *content().children()[static_cast<size_t>(index)];
}

void PageView::sizeChanged() { arrange(current_); }

void PageView::arrange(int shown)
{
    float x = 0;
    for (const auto& page : content().children()) {
        page->setSize(size());
        page->setPosition(x, 0);
        x += width();
    }
    setContentSize({x, height()});
    showPage(shown);
}

void PageView::showPage(int index, double seconds)
{
    index = std::clamp(index, 0, std::max(0, pageCount() - 1));
    const bool turns = std::exchange(current_, index) != index;
    const Point goal{static_cast<float>(index) * width(), 0};
    scrollTo(goal, goal == scrolled() ? 0 : seconds);
    if (const auto listener = onTurn_; turns && listener) // it may put another in its place
        guard("turning a page", [&] { listener(index); });
}

void PageView::release(Point speed)
{
    if (!x_.resting() || width() <= 0)
        return; // a tap while it turns by itself
    const float place = scrolled().x / width();
    const bool onward = place > static_cast<float>(current_);
    // From page 2, a place of 2.15 gives ceil(1.95) and goes back to 2, while 2.25 gives
    // ceil(2.05) and goes on to 3.
    float goal = onward ? std::ceil(place - farEnough) : std::floor(place + farEnough);
    // For a flick 2.05 is enough to reach 3. A goal beyond the ends is clamped in showPage().
    if (std::abs(speed.x) > flick)
        goal = speed.x < 0 ? std::ceil(place) : std::floor(place);
    showPage(static_cast<int>(goal), turnTime);
}

// Only the direction counts, not how far it turned; turns that come while a page still moves are
// dropped.
bool PageView::turned(Point by, Point)
{
    // A touchpad sends many small turns, which would race through all pages.
    if (const float way = by.x - by.y; way != 0 && x_.resting())
        showPage(current_ + (way > 0 ? 1 : -1), turnTime);
    return pageCount() > 1;
}

void PageDots::show(int current, int count)
{
    removeChildren();
    for (int i = 0; count > 1 && i < count; ++i) {
        auto& dot =
            add(create<Sprite>(i == current ? "commom_select_point_2.png" : "commom_select_point_1.png"));
        // Centred around 0: three dots stand at -17, 0 and 17, two at -8.5 and 8.5.
        dot.setPosition((static_cast<float>(i) - static_cast<float>(count - 1) / 2) * dotStep, 0);
    }
}

} // namespace qv
