/*
 * Models the voucher shop as one or two issues, each a page with its goods, its purchases and its
 * vouchers. A page is filled from the server's record at construction, and later by the answers to
 * purchases, which pass through the same two setters. Offers are filtered anew on each call,
 * because they depend on the city's level and the clock. The shop joins the pages and picks the
 * one whose vouchers run out first.
 */
#include "client/events/models/activity_shop_model.h"

#include "client/events/models/activity_names.h"
#include "client/events/rpc_events.h"
#include "client/player/record/reading.h"
#include "client/rules/figure.h"
#include "client/rules/limits.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/tables/player_facts.h"
#include "engine/draw/pictures.h"

#include <algorithm>

namespace qv
{

// item_ is declared after row_, so it must be built from the member; the argument has been moved
// from by then.
ActivityShopItemModel::ActivityShopItemModel(std::string key, Value row)
    : key_(std::move(key)), row_(std::move(row)), item_(row_["item_id"])
{
}

int64_t ActivityShopItemModel::getPrice() const { return figureOf(row_["price"]); }

int64_t ActivityShopItemModel::getNum() const { return figureOf(row_["buy_num"]); }

int64_t ActivityShopItemModel::getBuyLimit() const { return figureOf(row_["buy_limit"]); }

bool ActivityShopItemModel::isCityLevel() const
{
    constexpr int64_t formerTopLevel = 10; // the server's goods still end there when they mean the top
    // A level below 1 counts as 1, so such a city still gets the goods for beginners.
    const int64_t level = std::max<int64_t>(playerFacts().getMainCityBuildLevel(), 1);
    const Value& range = row_["level_limit"];
    // Goods without a range are offered at level 1 only.
    if (range.items().empty())
        return level == 1;
    // Both ends are included. A range of 5 to 10 reaches up to topMainCityLevel(), while 5 to 9
    // really stops at 9.
    const int64_t highest = range[1].toInt() == formerTopLevel ? topMainCityLevel() : range[1].toInt();
    return level >= range[0].toInt() && level <= highest;
}

int64_t ActivityShopItemModel::getEndTime() const
{
    // The duration is in days and may have a fraction, so it is multiplied before it becomes a
    // whole number: 1.5 days add 129600 seconds.
    return figureOf(row_["start_time"]) + figureOf(row_["duration_time"].toReal() * 86400);
}

int64_t ActivityShopItemModel::getDurationTime() const { return getEndTime() - SERVERTIME(); }

ActivityShopPageModel::ActivityShopPageModel(std::string key, Value record)
    : key_(std::move(key)), record_(std::move(record))
{
    for (const auto& [goodsKey, row] : record::entriesOf(record_["goods_list"]))
        goods_.emplace_back(goodsKey, row);
    std::ranges::stable_sort(goods_, {}, [](const auto& goods) { return goods.getData()["order"].toInt(); });
    // Has to follow the filling of goods_, because it writes the counts into the goods that are
    // there.
    setBuyRecord(record_["buy_record"]);
    // Dispatches VOUCHER before the creator has the page in hand, so listeners have to go by the
    // event's own num, key and icon.
    setVoucherNum(record_[ActivityNames::VOUCHER_NUM].toInt());
}

int64_t ActivityShopPageModel::getEndTime() const { return figureOf(record_["end_time"]); }

int64_t ActivityShopPageModel::getVoucherReleaseTime() const { return getEndTime() - SERVERTIME(); }

void ActivityShopPageModel::setVoucherNum(int64_t count)
{
    vouchers_ = count;
    GameEvent::dispatchEvent(ActivityNames::VOUCHER,
                             Value::map({{"num", count}, {"key", key_}, {"icon", getVoucherUrl()}}));
}

std::vector<const ActivityShopItemModel*> ActivityShopPageModel::getCurGoodsModels() const
{
    // The pointers lead into goods_, which grows only in the constructor; adding goods later would
    // make them dangle.
    std::vector<const ActivityShopItemModel*> listed;
    // An is_off of 0 takes goods off the list, and a row without the field stays on it. Goods that
    // are sold out are listed too, since isCanBuy is not asked.
    for (const ActivityShopItemModel& goods : goods_)
        if (!goods.isOff() && goods.isCityLevel() && (!goods.isDurationTime() || goods.getDurationTime() > 0))
            listed.push_back(&goods);
    return listed;
}

void ActivityShopPageModel::setBuyRecord(const Value& purchases)
{
    // Sets the count of all goods anew, so `purchases` must be the whole record and not just the
    // latest purchase. Goods with the same item share one count.
    for (ActivityShopItemModel& goods : goods_)
        goods.setBuyRecord(figureOf(purchases[goods.getItemId().toText()]));
}

void ActivityShopPageModel::onRequestShopBuy(const std::string& goods, int64_t purchases, Http::OnEnd onEnd)
{
    RpcCode::onActivityShopBuy(getActivityId(), goods, purchases, {this, &ActivityShopPageModel::bought},
                               std::move(onEnd));
}

void ActivityShopPageModel::bought(const Value& answer)
{
    // Vouchers and purchases are updated ahead of GOODS_BOUGHT, so its listeners find both
    // current. Either may be missing from the answer and then stays as it was.
    GameEvent::raiseAfter([&] {
        if (answer.has(ActivityNames::VOUCHER_NUM))
            setVoucherNum(answer[ActivityNames::VOUCHER_NUM].toInt());
        if (answer.has("buy_record"))
            setBuyRecord(answer["buy_record"]);
        GameEvent::dispatchEvent(ActivityNames::GOODS_BOUGHT);
    });
}

std::string ActivityShopPageModel::getStypeUrl(std::string_view picture, std::string_view usual) const
{
    const std::string_view own = record_["style"][picture].textView();
    // A picture that the style names but thePictures() does not have gives way to the usual one.
    return std::string(!own.empty() && thePictures().has(own) ? own : usual);
}

std::string ActivityShopPageModel::getButtonNormalUrl() const
{
    return getStypeUrl("btn_normal", "common_btn_new_pack_left_normal.png");
}

std::string ActivityShopPageModel::getButtonSelectUrl() const
{
    return getStypeUrl("btn_select", "common_btn_new_pack_left_select.png");
}

std::string ActivityShopPageModel::getItemBgUrl() const
{
    return getStypeUrl("item_bg",
                       isOddIssue() ? "activity_shop_grid_normal.png" : "insufficient_item_kuang.png");
}

std::string ActivityShopPageModel::getVoucherUrl() const
{
    // The usual picture alternates, so two issues in a row can be told apart: issue 7 gets card1,
    // issue 8 gets card2.
    return getStypeUrl("voucher_icon",
                       isOddIssue() ? "common_activity_card1.png" : "common_activity_card2.png");
}

std::string ActivityShopPageModel::getShopBgUrl() const
{
    const std::string_view file = record_["style"]["shop_bg"].textView();
    // A name that has a folder, or that isSafeRelativePath refuses, gives an empty string. Unlike
    // getStypeUrl, this does not ask whether the picture is present.
    return std::string(isSafeRelativePath(file) && file.find('/') == file.npos ? file : "");
}

ActivityShopModel::ActivityShopModel(Value data)
    : ActivityItemBaseModel(std::move(data), std::string(ActivityNames::ACTIVITY_SHOP))
{
    // Built before the current page, so the VOUCHER event of the running issue is the last to be
    // dispatched.
    if (!getData()[prev_shop].entries().empty())
        previous_ = std::make_shared<ActivityShopPageModel>(std::string(prev_shop), getData()[prev_shop]);
    // Made even from an empty record, so current_ is never null; ActivityModel and getShopBgUrl
    // use it without a test.
    current_ = std::make_shared<ActivityShopPageModel>(std::string(cur_shop), getData()[cur_shop]);
}

std::vector<ActivityShopModel::Page> ActivityShopModel::getDataArray() const
{
    return previous_ ? std::vector{previous_, current_} : std::vector{current_};
}

ActivityShopModel::Page ActivityShopModel::getExpiringPage() const
{
    std::vector<Page> open = getDataArray();
    std::erase_if(open, [](const Page& page) { return page->getVoucherReleaseTime() <= 0; });
    // Of two pages that end together this takes the older, which comes first in the list.
    const auto first = std::ranges::min_element(open, {}, &ActivityShopPageModel::getEndTime);
    // Cost is for a whole purchase: at a price of 20 for each of 5 items, 99 vouchers are not
    // enough.
    const auto isInReach = [&](const ActivityShopItemModel* goods) {
        return goods->isCanBuy() && goods->getCost() <= (*first)->getVoucherNum();
    };
    // With no page open `first` is the end, so this test must come before the lambda reads through
    // it. Only that one page is tried; the other is not a substitute when nothing there is in
    // reach.
    const bool canSpend =
        first != open.end() && std::ranges::any_of((*first)->getCurGoodsModels(), isInReach);
    return canSpend ? *first : nullptr;
}

} // namespace qv
