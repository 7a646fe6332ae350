#pragma once

#include "engine/ui/scroll_view.h"

namespace qv
{

/// Pages of its own size, side by side. A swipe or the wheel turns them, and it always comes to rest on one.
/// Without swiping: setTouchable(false). Pages count from 0.
class PageView : public ScrollView
{
public:
    static constexpr double turnTime = 0.3;

    explicit PageView(Size size = {});

    /// An empty one, after the others.
    Node& addPage();
    /// The page that is shown stays, unless it is this one: then the next takes its place.
    void removePage(int index);
    void removePages();
    int pageCount() const { return static_cast<int>(content().children().size()); }
    Node& page(int index);

    /// The one that is shown, or that it is on its way to.
    int current() const { return current_; }
    /// At once in no time. Beyond the first or last page it is that one.
    void showPage(int index, double seconds = 0);
    /// current() has changed, whoever caused it. One listener; the next takes its place.
    void onTurn(std::function<void(int index)> listener) { onTurn_ = std::move(listener); }

    std::string_view kind() const override { return "pages"; }

protected:
    void sizeChanged() override;
    void release(Point speed) override;
    bool turned(Point by, Point at) override;

private:
    void arrange(int shown);

    int current_ = 0;
    std::function<void(int)> onTurn_;
};

/// A row of dots around its position, one for each page, with that of the current page lit. A single page
/// has none.
class PageDots : public Node
{
public:
    void show(int current, int count);
    void show(const PageView& view) { show(view.current(), view.pageCount()); }

    std::string_view kind() const override { return "dots"; }
};

} // namespace qv
