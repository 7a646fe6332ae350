/*
 * Sells goods for vouchers in issues that follow the clock: the time gives an issue's number, and
 * from that number come its start, its end and its goods. `keepActivityShop` has to run before
 * vouchers are shown, earned or spent in a new issue, because it sets the old balance aside and
 * starts again from zero. `activityShop` then lists the present issue and, while it is open, the
 * one before. `buyForVouchers` pays from the balance of the issue it is asked for and counts
 * purchases for each issue apart.
 */
#include "server/events/activity_shop.h"

#include "client/tables/current.h"
#include "client/tables/rows/activity_row.h"
#include "server/goals/deeds.h"
#include "server/shop/delivery.h"

#include <algorithm>

namespace qv::server
{

namespace
{

// One purchase costs `count` times `price`: five of 59224 at 60 each make 300. The place in the
// list matters, since clients name goods by it and `isSoldIn` goes by it.
struct Goods {
    int64_t item;
    int64_t count; // in one purchase
    int64_t price; // of one item
    int64_t limit; // purchases in an issue; 0 for any
    // The level of the main city from which it can be bought.
    int64_t fromCity = 1;
};
/// The first four change with each issue.
constexpr Goods goods[] = {
    {51306, 1, 2400, 2, 5}, {51303, 1, 2400, 2, 5}, {51301, 1, 2000, 2, 3}, {51302, 1, 2000, 2, 3},
    {59224, 5, 60, 10, 3},  {59239, 1, 300, 5, 4},  {50106, 1, 150, 20},    {56201, 1, 100, 20},
    {59240, 1, 300, 5, 4},  {50077, 5, 20, 0},      {59952, 1, 500, 0},     {58000, 5, 20, 10},
};

// The column holds hours, but the result is in seconds.
int64_t hoursOf(std::string_view column)
{
    return tables().requireConfig(ActivityCommonRow::table)["1"][column].toInt() * 3600;
}
// The division rounds down. With 336 hours an issue lasts 1209600 seconds, so the time 1300000
// falls in issue 1.
int64_t issueAt(int64_t time) { return time / hoursOf("duration_time"); }
int64_t startOf(int64_t issue) { return issue * hoursOf("duration_time"); }
// Counted from the start of the issue, not from the end of its regular time.
int64_t endOf(int64_t issue) { return startOf(issue) + hoursOf("shop_duration_time"); }

Value purchasesIn(const Player& player, int64_t issue)
{
    // Kept by issue number, so the limits begin anew with each issue.
    const Value& bought = player.secret("voucher_goods")[std::to_string(issue)];
    return bought.isMap() ? bought : Value::map();
}

int64_t vouchersOf(const Player& player, int64_t issue)
{
    // The present balance is in `voucher_num`, and one older balance is kept. If he was last here
    // in issue 5 and returns in 7, the kept one belongs to 5, so issue 6 has 0.
    if (issue == issueAt(player.now()))
        return player["voucher_num"].toInt();
    const Value& last = player.secret("last_issue");
    return last["issue"] == issue ? last["vouchers"].toInt() : 0;
}

/// Which of them an issue leaves out.
bool isSoldIn(size_t index, int64_t issue)
{
    // Even issues sell places 0 and 1, odd ones 2 and 3, and both sell everything from place 4 on.
    return index >= 4 || index / 2 == static_cast<size_t>(issue % 2);
}

Value pageOf(const Player& player, int64_t issue)
{
    // Keys are places counted from 1, the same `id` that a purchase sends. Goods left out leave
    // gaps: an even issue has 1, 2, 5 and so on.
    Value list = Value::map();
    for (size_t index = 0; index < std::size(goods); ++index)
        if (const Goods& each = goods[index]; isSoldIn(index, issue))
            list.set(std::to_string(index + 1),
                     Value::map({{"item_id", each.item},
                                 {"buy_num", each.count},
                                 {"price", each.price},
                                 {"buy_limit", each.limit},
                                 {"order", static_cast<int64_t>(index)},
                                 {"is_off", 1},
                                 {"level_limit", Value::list({each.fromCity, 12})}}));
    return Value::map({{"activity_id", issue},
                       {"issue_num", issue},
                       {"end_time", endOf(issue)},
                       {"voucher_num", vouchersOf(player, issue)},
                       {"goods_list", list},
                       {"buy_record", purchasesIn(player, issue)}});
}

} // namespace

void keepActivityShop(Call& call, Player& player)
{
    const int64_t issue = issueAt(call.now());
    const Value known = player.secret("issue");
    if (known == issue)
        return;
    player.setSecret("issue", issue);
    // There is no older issue to set aside, and his vouchers stay as they are.
    if (known.isNone())
        return; // his first
    // Must read the balance before the line below clears it.
    player.setSecret("last_issue",
                     Value::map({{"issue", known}, {"vouchers", player["voucher_num"].toInt()}}));
    player.set("voucher_num", 0);
}

Value activityShop(const Player& player)
{
    const int64_t issue = issueAt(player.now());
    Value shop = Value::map({{"id", 1},
                             {"start_time", startOf(issue)},
                             {"end_time", endOf(issue)},
                             {"cur_shop", pageOf(player, issue)}});
    if (endOf(issue - 1) > player.now())
        shop.set("prev_shop", pageOf(player, issue - 1));
    return shop;
}

Value buyForVouchers(Call& call)
{
    Player& me = call.me();
    const int64_t now = issueAt(call.now()), issue = call.number("action_id", now - 1, now);
    // Refuses the previous issue once its extra time is over.
    require(endOf(issue) > call.now());
    const size_t index =
        static_cast<size_t>(numberIn(Value(call.text("id", 4)).toInt(), 1, std::ssize(goods))) - 1;
    const int64_t times = call.number("num", 1, 99);
    const Goods& wanted = goods[index];
    require(isSoldIn(index, issue));
    require(me.getMainCityBuildLevel() >= wanted.fromCity, Refused::levelTooLow);

    // Works on a copy that already includes this purchase. With a limit of 2 and 1 bought, asking
    // for 2 more gives 3 and is refused. Nothing is stored until every requirement has passed.
    Value bought = purchasesIn(me, issue);
    const std::string item = std::to_string(wanted.item);
    bought.set(item, bought[item].toInt() + times);
    require(wanted.limit == 0 || bought[item].toInt() <= wanted.limit, Refused::tooMany);
    const int64_t price = times * wanted.count * wanted.price, left = vouchersOf(me, issue) - price;
    require(left >= 0, Refused::lacksItems);
    // Charges the same balance that `vouchersOf` has read.
    if (issue == now)
        me.set("voucher_num", left);
    else
        me.setIn({"secret", "last_issue", "vouchers"}, left);
    me.setIn({"secret", "voucher_goods", std::to_string(issue)}, bought);

    did(me, "shop_buy", times, "activity_shop");
    Value answer = deliver(call, {{wanted.item, times * wanted.count}}, Source::bought);
    answer.set("voucher_num", left);
    answer.set("buy_record", bought);
    return answer;
}

} // namespace qv::server
