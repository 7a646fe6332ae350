#pragma once

#include "client/hud/home_view.h"
#include "client/kit/lists/row_list.h"
#include "client/kit/tips/common_tip_view.h"

namespace qv::hud
{

/// What a visitor may do: go home; with a friend or guild mate, spar; with a friend, open his chest, steal
/// his soldiers and go on to the next friend.
class VisitControls : public Node
{
public:
    VisitControls(HomeView& home, std::function<void()> goHome);

private:
    void onPress(std::string_view button, std::function<void()> action);
    void openFriendList();

    HomeView& home_;
    Ui ui_;
};

/// The soldiers that can be stolen in a friend's city, along the lower edge.
class StealPanel : public Node
{
public:
    explicit StealPanel(std::string uid);

private:
    struct Loot {
        int64_t soldier, count, level;
    };

    void fillCell(Ui& cell, const Loot& loot);
    void showCapacity();
    void fold();
    void steal(int64_t soldier);
    void stolen(int64_t soldier, const Value& answer);

    std::string uid_;
    Ui ui_;
    RowList<Loot> loot_;
    Ref<CommonTipView> tip_;
    bool isFolded_ = false;
};

} // namespace qv::hud
