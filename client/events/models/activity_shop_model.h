#pragma once

#include "client/channel/http.h"
#include "client/events/models/activity_item_base_model.h"
#include "client/rules/item_model.h"

namespace qv
{

/// One of the goods on a page of the shop.
class ActivityShopItemModel
{
public:
    ActivityShopItemModel(std::string key, Value row);

    const std::string& getKey() const { return key_; }
    const Value& getData() const { return row_; }
    const ItemModel& item() const { return item_; }
    const Value& getItemId() const { return item_.getId(); }
    std::string getName() const { return item_.getName(); }
    std::string getNameStr() const { return item_.getNameStr(); }
    /// Vouchers for one item, and the items in one purchase.
    int64_t getPrice() const;
    int64_t getNum() const;
    int64_t getCost() const { return getPrice() * getNum(); }

    /// Purchases: allowed, made and left.
    int64_t getBuyLimit() const;
    int64_t getBuyRecord() const { return bought_; }
    void setBuyRecord(int64_t purchases) { bought_ = purchases; }
    int64_t getCanBuyNum() const { return getBuyLimit() - bought_; }
    /// It has no limit, whatever the name says.
    bool isLimit() const { return getBuyLimit() == 0; }
    bool isCanBuy() const { return isLimit() || getCanBuyNum() > 0; }

    bool isOff() const { return row_.has("is_off") && row_["is_off"].toInt() == 0; }
    bool isCityLevel() const;
    /// It is sold for some days only.
    bool isDurationTime() const { return row_["duration_time"].toReal() > 0; }
    int64_t getEndTime() const;
    /// Seconds left.
    int64_t getDurationTime() const;

private:
    std::string key_;
    Value row_;
    ItemModel item_;
    int64_t bought_ = 0;
};

/// One issue of the shop, with goods and vouchers of its own.
class ActivityShopPageModel : public Lifetime
{
public:
    /// Raises VOUCHER, as each change of its vouchers does.
    ActivityShopPageModel(std::string key, Value record);

    /// "cur_shop" or "prev_shop".
    const std::string& getKey() const { return key_; }
    const Value& getActivityId() const { return record_["activity_id"]; }
    int64_t getEndTime() const;
    /// Seconds until its vouchers expire.
    int64_t getVoucherReleaseTime() const;

    int64_t getVoucherNum() const { return vouchers_; }
    void setVoucherNum(int64_t count);
    /// What the player can be offered now, in its order. Valid as long as the page.
    std::vector<const ActivityShopItemModel*> getCurGoodsModels() const;
    /// Purchases by item.
    void setBuyRecord(const Value& purchases);
    /// Raises GOODS_BOUGHT when the answer has come.
    void onRequestShopBuy(const std::string& goods, int64_t purchases, Http::OnEnd onEnd = {});

    /// The pictures of its style where we have them, else the usual ones.
    std::string getButtonNormalUrl() const;
    std::string getButtonSelectUrl() const;
    std::string getItemBgUrl() const;
    std::string getVoucherUrl() const;
    /// A file name without a folder; empty for none.
    std::string getShopBgUrl() const;

private:
    std::string getStypeUrl(std::string_view picture, std::string_view usual) const;
    bool isOddIssue() const { return record_["issue_num"].toInt() % 2 != 0; }
    void bought(const Value& answer);

    std::string key_;
    Value record_;
    std::vector<ActivityShopItemModel> goods_;
    int64_t vouchers_ = 0;
};

/// Where the vouchers of activities are spent. The last issue stays open for a while beside the running one.
class ActivityShopModel : public ActivityItemBaseModel
{
public:
    using Page = std::shared_ptr<ActivityShopPageModel>;
    static constexpr std::string_view cur_shop = "cur_shop";
    static constexpr std::string_view prev_shop = "prev_shop";

    explicit ActivityShopModel(Value data);

    /// The running issue; an empty page when the server sent none.
    const Page& getCurGoodsModel() const { return current_; }
    /// May be nullptr.
    const Page& getPrevGoodsModel() const { return previous_; }
    bool isHadPrevObj() const { return previous_ != nullptr; }
    /// The older first.
    std::vector<Page> getDataArray() const;
    /// The open issue that closes first; nullptr when the player can buy nothing there for his vouchers.
    Page getExpiringPage() const;

    std::string getShopBgUrl() const override { return current_->getShopBgUrl(); }

private:
    Page previous_;
    Page current_;
};

} // namespace qv
