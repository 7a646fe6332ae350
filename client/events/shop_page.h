#pragma once

#include "client/events/activity_page.h"
#include "client/events/models/activity_shop_model.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

/// How often goods can be bought at once, and the number to begin with.
struct PurchaseRange {
    int64_t most = 1, first = 1;

    static PurchaseRange of(const ActivityShopItemModel& goods, int64_t vouchers);
};

/// The shop for vouchers. While the last issue is still open, a tab leads to each.
class ActivityShopView : public ActivityPage
{
public:
    ActivityShopView(std::shared_ptr<ActivityShopModel> shop, Size size);
    std::string_view className() const override { return "ActivityShopView"; }

private:
    using Issue = ActivityShopModel::Page;

    void showIssues();
    void choose(const Issue& issue);
    void refresh();
    void fillGoods(Ui& card, const ActivityShopItemModel* goods);
    void buy(const ActivityShopItemModel& goods);
    void vouchersChanged();
    void tick();

    std::shared_ptr<ActivityShopModel> shop_;
    std::vector<Issue> open_; // as the tabs show them
    Issue issue_;             // nullptr when all have ended
    int64_t nextEnd_ = 0;
    int64_t vouchers_ = 0;  // of the running issue
    bool isBuying_ = false; // until the answer
    RowList<const ActivityShopItemModel*> goods_;
};

} // namespace qv
