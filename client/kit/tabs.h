#pragma once

#include "client/kit/ui.h"

#include <functional>
#include <string>
#include <vector>

namespace qv
{

/// Buttons of which one is chosen, each with its page and its badge. At first none is: the window chooses
/// when it is ready.
///     Tabs tabs_{ui, {{"btn_1", "friends"}, {"btn_2", "requests"}}, [this](size_t tab) { turned(tab); }};
class Tabs
{
public:
    struct Tab {
        std::string button;
        std::string page = {}; // to be seen while it is chosen; two tabs may share one
        int64_t news = 0;
    };
    using Turned = std::function<void(size_t tab)>;
    using MayTurn = std::function<bool(size_t tab)>;

    /// `turned` hears of each new choice, and not of a tap on the chosen one. `mayTurn` is asked when the
    /// player taps another, and may tell him why not.
    Tabs(Ui& ui, std::vector<Tab> tabs, Turned turned, MayTurn mayTurn = {});
    Tabs(const Tabs&) = delete;
    Tabs& operator=(const Tabs&) = delete;

    void choose(size_t tab);
    /// Where a window opens: the first tab with a badge, for which he has most likely come.
    void chooseNews(size_t otherwise);
    size_t chosen() const { return chosen_; }
    /// On the `tip_num` of its button; hidden at 0.
    void setBadge(size_t tab, int64_t count);

private:
    Ui& ui_;
    std::vector<Tab> tabs_;
    Turned turned_;
    size_t chosen_ = static_cast<size_t>(-1);
};

} // namespace qv
