#pragma once

#include "client/kit/dialog.h"

namespace qv
{

class PageView;

/// What is in force for the player, a page for each: VIP cards, his shield, slaves or servitude, cards of
/// experience. Pages with nothing on them are left out.
class HomeVipView : public Dialog
{
public:
    /// `gotoPage`: "vip", "time", "slave" or "exp"; the first one when there is no such page now.
    explicit HomeVipView(std::string_view gotoPage);

private:
    struct Page;
    std::vector<Page> pagesNow() const;
    void onUpdateTitle(int page);

    std::vector<std::string> titles_;
};

/// Lets the HUD remind him of a VIP card that ends.
void startBenefits();

/// Reminds him that a VIP card ends soon or has ended, and leads to new ones.
class HomeVipDisView : public Dialog
{
public:
    explicit HomeVipDisView(Callback<> onClosed);
};

} // namespace qv
