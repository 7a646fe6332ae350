#pragma once

#include "client/channel/http.h"
#include "client/events/models/activity_item_model.h"
#include "client/events/models/activity_names.h"
#include "client/events/models/activity_shop_model.h"
#include "client/rules/soldier_model.h"

namespace qv
{

/// The activities that are on, in the order of their menu, and the shop for their vouchers. Each list from
/// the server makes all models anew; a view may go on with one that it holds.
class ActivityModel : public ActivityNames, public Lifetime
{
public:
    using Entry = std::shared_ptr<ActivityItemBaseModel>;
    using Scored = std::shared_ptr<ActivityItemModel>;

    static ActivityModel& getInstance();

    /// Fetches the whole list, for initData.
    void requestData(const Http::OnEnd& onEnd = {});
    /// {activity, player, top1}, each by key. Raises ACT_GET_ACTIVITY_LIST.
    void initData(const Value& list);
    /// The record's "activity". With a shop in it, the list holds that alone until it is fetched.
    void setActivityData(const Value& block);
    bool getIsActivityOpen() const { return isOpen_; }
    /// The festival as it was sent; nothing without one.
    const Value& isHoliday() const { return holiday_; }

    // --- the list -----------------------------------------------------------------------------------------
    const std::vector<Entry>& getData() const { return entries_; }
    /// nullptr for a key that is not on.
    Entry getDataObj(std::string_view key) const;
    /// May be nullptr.
    const std::shared_ptr<ActivityShopModel>& shop() const { return shop_; }
    /// All but the shop, and of those the ones for the window of progress.
    std::vector<Scored> getActivityData() const;
    std::vector<Scored> getActivityProgressData() const;
    /// The first that he could open and has not yet, else the first; nullptr in an empty list.
    Entry onFindNotInitKey() const;

    // --- the badge ----------------------------------------------------------------------------------------
    /// `keys`: of the activities that have changed it; some of them make it raise NEW_STATUS_COMPLATE.
    void setRed(int64_t count, const Value& keys = {});
    int64_t getRed() const { return red_; }
    void reduceRed();

    // --- soldiers at half their price -------------------------------------------------------------------
    void setSpecialHalfPay(const Value& endTimes) { halfPrices_ = endTimes; }
    /// Until when; nothing when he is not, or no more.
    std::optional<int64_t> isSpecialHalfPay(int64_t soldierId) const;
    /// The one who is the face of the offer.
    std::optional<SoldierModel> getMaxNationContactModel() const;

    // --- vouchers; 0 or empty without a shop ------------------------------------------------------------
    std::string getVoucherUrl() const;
    int64_t getVoucherNum() const;
    void setVoucherNum(int64_t count);
    /// Seconds until those of the running issue expire, and those of the last.
    int64_t getVoucherReleaseTime() const;
    int64_t getPrevVoucherReleaseTime() const;
    /// The end of an issue that has a day or less to go; this device is told of each only once.
    std::optional<int64_t> onCheckShopWillComplate();

    /// Where vouchers fly to.
    void setFlyNode(NodeRef node) { flyNode_ = std::move(node); }
    const NodeRef& getFlyNode() const { return flyNode_; }

private:
    std::vector<Entry> entries_;
    std::shared_ptr<ActivityShopModel> shop_;
    bool isOpen_ = false;
    int64_t red_ = 0;
    int64_t announcedRed_ = 0;
    Value halfPrices_;
    Value holiday_;
    NodeRef flyNode_;
};

} // namespace qv
