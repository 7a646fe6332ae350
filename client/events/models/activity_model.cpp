/*
 * Holds the current activities with their badge, half-price offers and vouchers. Both the answer
 * to requestData and a shop inside the record end in initData, which replaces the entries, sorts
 * them for the menu and tells the views by an event. Voucher calls are handed on to the pages of
 * the shop. The badge keeps two counts, the real one and the last one announced, so that a
 * repeated push stays quiet.
 */
#include "client/events/models/activity_model.h"

#include "client/channel/codec/command_codes.h"
#include "client/events/rpc_events.h"
#include "client/festival/models/festival_model.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "engine/store/key_value_store.h"

#include <algorithm>

namespace qv
{
namespace
{

/// Notes on the device that the end of an issue was announced. False when it had been already.
bool markAnnounced(const Value& issue)
{
    constexpr std::string_view storeKey = "activity_id";
    constexpr size_t remembered = 3;
    // A stored text that cannot be parsed counts as an empty list, so the issue is then announced
    // again.
    const Result<Value> stored = parseJson(theStore().text(storeKey));
    Value::Items issues = stored.ok() ? stored->items() : Value::Items{};
    if (std::ranges::find(issues, issue) != issues.end())
        return false;
    issues.push_back(issue);
    // Keeps the newest three: 4, 5, 6 and a new 7 become 5, 6, 7.
    if (issues.size() > remembered)
        issues.erase(issues.begin(), issues.end() - remembered);
    theStore().setText(storeKey, writeJson(Value::list(issues)));
    return true;
}

} // namespace

ActivityModel& ActivityModel::getInstance() { return session().get<ActivityModel>(); }

void ActivityModel::requestData(const Http::OnEnd& onEnd)
{
    RpcCode::onGetActivityList({this, &ActivityModel::initData}, onEnd);
}

void ActivityModel::initData(const Value& list)
{
    // The lambda borrows `list`, so it has to run before initData returns. The pages of a new shop
    // dispatch VOUCHER from their constructors, when shop_ is still null and entries_ incomplete.
    GameEvent::raiseAfter([&] {
        entries_.clear();
        // Without this, a list that has no shop would leave the old one answering for vouchers.
        shop_.reset();
        // The shop is held twice, in entries_ for the menu and in shop_ for the voucher calls.
        for (const auto& [key, data] : list["activity"].entries()) {
            if (key == ACTIVITY_SHOP)
                entries_.push_back(shop_ = std::make_shared<ActivityShopModel>(data));
            else
                entries_.push_back(
                    std::make_shared<ActivityItemModel>(data, key, list["player"][key], list["top1"][key]));
        }
        // Entries with the same sort number keep the order of the server's list.
        std::ranges::stable_sort(entries_, {}, &ActivityItemBaseModel::getGroupSortId);
        GameEvent::dispatchEvent(GameEvent::ACT_GET_ACTIVITY_LIST);
    });
}

void ActivityModel::setActivityData(const Value& block)
{
    // Each part of the block is optional, and one that is missing leaves the present state alone.
    if (block.has("is_open"))
        isOpen_ = block["is_open"].toInt() != 0;
    // Wrapped in the shape of a full list; `player` and `top1` can be left out because the shop's
    // branch does not read them.
    if (block.has(ACTIVITY_SHOP))
        initData(
            Value::map({{"activity", Value::map({{std::string(ACTIVITY_SHOP), block[ACTIVITY_SHOP]}})}}));
    if (block.has("acitivty_con_login"))
        FestivalModel::getInstance().initLoginData(block["acitivty_con_login"]);
    if (block.has("holiday_activity")) {
        holiday_ = block["holiday_activity"];
        FestivalModel::getInstance().initFiveOneData(holiday_);
    }
}

ActivityModel::Entry ActivityModel::getDataObj(std::string_view key) const
{
    const auto found = std::ranges::find(entries_, key, &ActivityItemBaseModel::getKey);
    return found == entries_.end() ? nullptr : *found;
}

std::vector<ActivityModel::Scored> ActivityModel::getActivityData() const
{
    std::vector<Scored> scored;
    // The cast gives null for the shop, which leaves it out; the rest stay in menu order.
    for (const Entry& entry : entries_)
        if (Scored activity = std::dynamic_pointer_cast<ActivityItemModel>(entry))
            scored.push_back(std::move(activity));
    return scored;
}

std::vector<ActivityModel::Scored> ActivityModel::getActivityProgressData() const
{
    std::vector<Scored> shown = getActivityData();
    std::erase_if(shown, [](const Scored& activity) { return !activity->isProgressShow(); });
    return shown;
}

ActivityModel::Entry ActivityModel::onFindNotInitKey() const
{
    // The shop counts as opened through the base class, so it can only be returned as the fallback
    // below.
    for (const Entry& entry : entries_)
        if (!entry->getIsFirstOpen() && !entry->isLimitCityLevel())
            return entry;
    return entries_.empty() ? nullptr : entries_.front();
}

void ActivityModel::setRed(int64_t count, const Value& keys)
{
    const bool isWorthShowing = std::ranges::any_of(
        keys.items(), [](const Value& key) { return activityGroupOf(key.textView()).tip; });
    red_ = count;
    if (keys.empty()) { // the record, which tells of it before the push does
        // Only ever lowers the announced count. With 3 announced, a record of 5 leaves it at 3, so
        // the push of 5 that follows is still news; a record of 1 lowers it to 1.
        announcedRed_ = std::min(announcedRed_, count);
        return;
    }
    // The exchange stands first so that the count is noted even when no key is worth showing. A
    // later push of the same count then stays quiet, whatever its keys.
    if (std::exchange(announcedRed_, count) != count && isWorthShowing)
        GameEvent::dispatchEvent(NEW_STATUS_COMPLATE);
}

void ActivityModel::reduceRed()
{
    // Stops at 0: 3 becomes 2, and 0 stays 0.
    red_ = std::max<int64_t>(red_, 1) - 1;
    // Lowered along with the badge, so that a push which brings the count back up is announced
    // again.
    announcedRed_ = std::min(announcedRed_, red_);
    GameEvent::dispatchEvent(GameEvent::EVENT_UPDATE_NEW_SIGN);
}

std::optional<int64_t> ActivityModel::isSpecialHalfPay(int64_t soldierId) const
{
    const int64_t end = halfPrices_[concat(soldierId)].toInt();
    // Gives the end itself, not the seconds left; an offer that ends this very second is over.
    return end > SERVERTIME() ? std::optional(end) : std::nullopt;
}

std::optional<SoldierModel> ActivityModel::getMaxNationContactModel() const
{
    std::optional<SoldierModel> best;
    // The strict comparison keeps the first of several soldiers with equal contact.
    for (const Value::Entry& offer : halfPrices_.entries())
        if (const SoldierModel soldier(checkint(offer.key));
            !best || soldier.getNationContact() > best->getNationContact())
            best = soldier;
    return best;
}

std::string ActivityModel::getVoucherUrl() const
{
    // A shop has a current page even when the server sent none, so shop_ is the only pointer to
    // test.
    return shop_ ? shop_->getCurGoodsModel()->getVoucherUrl() : "";
}

int64_t ActivityModel::getVoucherNum() const
{
    return shop_ ? shop_->getCurGoodsModel()->getVoucherNum() : 0;
}

void ActivityModel::setVoucherNum(int64_t count)
{
    if (shop_)
        shop_->getCurGoodsModel()->setVoucherNum(count);
}

int64_t ActivityModel::getVoucherReleaseTime() const
{
    return shop_ ? shop_->getCurGoodsModel()->getVoucherReleaseTime() : 0;
}

int64_t ActivityModel::getPrevVoucherReleaseTime() const
{
    // Unlike the current page, the previous one may be missing and needs a test of its own.
    return shop_ && shop_->isHadPrevObj() ? shop_->getPrevGoodsModel()->getVoucherReleaseTime() : 0;
}

std::optional<int64_t> ActivityModel::onCheckShopWillComplate()
{
    constexpr int64_t oneDay = 86400;
    if (!shop_)
        return {};
    // markAnnounced must stay last in the condition, since it writes to the store: with 90000
    // seconds left the issue is not marked yet, with 3600 it is. One call reports one page, the
    // older first; a page already announced lets the loop go on to the next.
    for (const ActivityShopModel::Page& page : shop_->getDataArray())
        if (const int64_t left = page->getVoucherReleaseTime();
            left > 0 && left <= oneDay && markAnnounced(page->getActivityId()))
            return page->getEndTime();
    return {};
}

} // namespace qv
