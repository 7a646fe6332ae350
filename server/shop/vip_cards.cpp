#include "server/shop/vip_cards.h"

#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/vip_gift_row.h"
#include "server/draw_by_weight.h"

namespace qv::server
{

namespace
{

constexpr int64_t hour = 3600, day = 24 * hour;
constexpr int64_t sweepTicket = 50106;

struct Card {
    const char *field, *today;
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

/// Nothing when he has had it today.
Gain giveToday(Call& call, const Card& card)
{
    Player& me = call.me();
    const std::vector<std::string> given = {"secret", "vip_day", card.field};
    const int64_t today = me.now() / day;
    if (!holds(me, card) || me.at(given).toInt() == today)
        return {};
    me.setIn(given, today);
    const Value benefits = benefitsOf(card);
    Awards awards = {{"credits", benefits["credits"].toInt()},
                     {"box_key_purple", benefits["box_key_purple"].toInt()},
                     {sweepTicket, benefits["mop_up_ticket"].toInt()}};
    const auto weightOf = [](const Value& pair) { return pair[1].toInt(); };
    for (int64_t i = 0; i < benefits["random_item_num"].toInt(); ++i)
        awards.push_back({drawByWeight(benefits["random_item_list"].items(), call.random(), weightOf)[0], 1});
    return me.give(awards);
}

} // namespace

Gain extendVipCard(Call& call, int64_t item)
{
    Player& me = call.me();
    const Card& card = item == superVipCard ? cards[1] : cards[0];
    const int64_t from = std::max(me[card.field]["vip_end"].toInt(), me.now());
    me.set(card.field, Value::map({{"vip_end", from + tableOf<VipGiftRow>().at(item).duration_time * hour}}));
    if (!me.secret("vip_workers").has(card.field)) {
        const int64_t workers = benefitsOf(card)["work_line"].toInt();
        me.setIn({"secret", "vip_workers", card.field}, workers);
        me.set("worker_line_num", me["worker_line_num"].toInt() + workers);
    }
    return giveToday(call, card);
}

Value giveVipDay(Call& call)
{
    Value today = Value::map();
    for (const Card& card : cards)
        if (const Gain gain = giveToday(call, card); !gain.awards.empty())
            today.set(card.today, gain.awards);
    return today;
}

void endVipCards(Call&, Player& player)
{
    for (const Card& card : cards)
        if (player.secret("vip_workers").has(card.field) && !holds(player, card)) {
            player.set("worker_line_num",
                       player["worker_line_num"].toInt() - player.secret("vip_workers")[card.field].toInt());
            player.setIn({"secret", "vip_workers", card.field}, {});
        }
}

int64_t hiredWorkers(const Player& player)
{
    int64_t lent = 0;
    for (const Value::Entry& card : player.secret("vip_workers").entries())
        lent += card.value.toInt();
    return player["worker_line_num"].toInt() - lent;
}

} // namespace qv::server
