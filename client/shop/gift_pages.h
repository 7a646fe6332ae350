#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// The present for the first purchase with money: the way to the shop, and afterwards the present itself.
class FirstChargeView : public Node
{
public:
    /// `onLeft`: the player is on his way to the shop.
    explicit FirstChargeView(Callback<> onLeft);
    std::string_view className() const override { return "FirstChargeView"; }

private:
    void showHero();
    void showAwards(const Value& awards);
    void press();

    Ui ui;
    bool isReady_ = false; // to be taken
    Callback<> onLeft_;
};

/// All offers that the player can take now, a page for each. It goes with the last of them.
class HomeViewPack : public Dialog
{
public:
    HomeViewPack();

private:
    void refreshPageView();
    void createPageView();
    void addPage(std::unique_ptr<Node> content);
};

} // namespace qv
