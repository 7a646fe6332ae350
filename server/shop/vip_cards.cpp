/*
 * Pays out what the two cards bring for each day and lends their workers while they run. For each
 * card secret.vip_day holds the last day paid and secret.vip_workers the number lent. Extending a
 * card and logging in both pay through takeDue, which moves the day on before it answers, so no
 * day is paid twice.
 */
#include "server/shop/vip_cards.h"

#include "base/time_spans.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/vip_gift_row.h"
#include "server/draw_by_weight.h"

namespace qv::server
{

namespace
{

constexpr int64_t sweepTicket = 50106;
constexpr int64_t remindedFor = 2 * day; // of a card that has ended, at each login

struct Card {
    const char *field, *awards;
    int64_t item;
};
constexpr Card cards[] = {{"vip1", "vip1Awards", ordinaryVipCard}, {"vip", "vipAwards", superVipCard}};

bool holds(const Player& player, const Card& card)
{
    return player[card.field]["vip_end"].toInt() > player.now();
}

Value benefitsOf(const Card& card)
{
    return ConfigHelp::getSystemVIPConfig(card.item == superVipCard)["vipAward"];
}

/// For each day since the last time, as many as the card lasts in all.
Awards takeDue(Call& call, const Card& card)
{
    Player& me = call.me();
    const std::vector<std::string> given = {"secret", "vip_day", card.field};
    // Without a record yesterday counts as paid, so that today is due.
    const int64_t last = me.at(given).isNone() ? me.now() / day - 1 : me.at(given).toInt();
    // The day on which the card ends is not paid. A card bought at noon of day 100 for 30 days
    // ends on day 130, so the last day paid is 129: days 100 to 129, 30 in all.
    const int64_t through = std::min(me.now() / day, me[card.field]["vip_end"].toInt() / day - 1);
    if (through <= last)
        return {};
    me.setIn(given, through);
    const Value benefits = benefitsOf(card);
    const int64_t days = through - last;
    Awards awards = {{"credits", days * benefits["credits"].toInt()},
                     {"box_key_purple", days * benefits["box_key_purple"].toInt()},
                     {sweepTicket, days * benefits["mop_up_ticket"].toInt()}};
    const auto weightOf = [](const Value& pair) { return pair[1].toInt(); };
    // Each draw is made from the full list, so the same item can come more than once.
    for (int64_t i = 0; i < days * benefits["random_item_num"].toInt(); ++i)
        awards.push_back({drawByWeight(benefits["random_item_list"].items(), call.random(), weightOf)[0], 1});
    return awards;
}

} // namespace

Gain extendVipCard(Call& call, int64_t item)
{
    Player& me = call.me();
    const Card& card = item == superVipCard ? cards[1] : cards[0];
    // This must come before the end and the day record change, or unpaid days of the earlier card
    // would be lost.
    Awards due = takeDue(call, card); // of an earlier one
    // Days without a card are skipped: one that ended on day 130 and is bought again on day 140
    // has its record moved to 139, so only day 140 is due. The maximum keeps the record from going
    // back.
    if (!holds(me, card))
        me.setIn({"secret", "vip_day", card.field},
                 std::max(me.secret("vip_day")[card.field].toInt(), me.now() / day - 1));
    // A running card is extended from its end, a lapsed one from now.
    const int64_t from = std::max(me[card.field]["vip_end"].toInt(), me.now());
    me.set(card.field, Value::map({{"vip_end", from + tableOf<VipGiftRow>().at(item).duration_time * hour}}));
    // Workers come once for as long as the record stands, so an extension adds none.
    if (!me.secret("vip_workers").has(card.field)) {
        const int64_t workers = benefitsOf(card)["work_line"].toInt();
        me.setIn({"secret", "vip_workers", card.field}, workers);
        me.set("worker_line_num", me["worker_line_num"].toInt() + workers);
    }
    const Awards today = takeDue(call, card);
    due.insert(due.end(), today.begin(), today.end());
    return me.give(due);
}

Value giveVipDays(Call& call)
{
    Value given = Value::map();
    for (const Card& card : cards) {
        // What is due is taken before an old card is cleared below, as it is worked out from
        // vip_end.
        if (const Awards due = takeDue(call, card); !due.empty())
            given.set(card.awards, call.me().give(due).awards);
        if (call.me()[card.field]["vip_end"].toInt() <= call.now() - remindedFor)
            call.me().set(card.field, Value::map());
    }
    return given;
}

void endVipCards(Call&, Player& player)
{
    for (const Card& card : cards)
        if (player.secret("vip_workers").has(card.field) && !holds(player, card)) {
            // Takes back the number recorded when they were lent, not what the configuration says
            // now.
            player.set("worker_line_num",
                       player["worker_line_num"].toInt() - player.secret("vip_workers")[card.field].toInt());
            player.setIn({"secret", "vip_workers", card.field}, {});
        }
}

int64_t hiredWorkers(const Player& player)
{
    // With 4 worker lines of which cards lend 1, 3 are his own.
    int64_t lent = 0;
    for (const Value::Entry& card : player.secret("vip_workers").entries())
        lent += card.value.toInt();
    return player["worker_line_num"].toInt() - lent;
}

} // namespace qv::server
