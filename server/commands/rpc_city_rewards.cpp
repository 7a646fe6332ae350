// What waits to be taken: keys, the chests of the week and of the defence, and what fragments make.

#include "client/channel/codec/command_codes.h"
#include "client/tables/config_items.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/emblem_compose_row.h"
#include "server/city/chests.h"
#include "server/city/keys.h"
#include "server/draw_by_weight.h"
#include "server/goals/deeds.h"
#include "server/goals/goals.h"
#include "server/shop/delivery.h"

namespace qv::server
{

namespace
{

// Keys that have come due are banked into box_key_num first, then moved to box_key. The count must
// be zeroed after it is read, or the next call would give the same keys again.
Value collectKeys(Call& call)
{
    Player& me = call.me();
    bankKeys(me);
    me.give("box_key", me["defend_produce"]["box_key_num"].toInt());
    me.setIn({"defend_produce", "box_key_num"}, 0);
    return done({{"defend_produce", me["defend_produce"]}, {"box_key", me["box_key"]}});
}

Value openDefenceChest(Call& call)
{
    Player& me = call.me();
    me.pay("def_box_key", ConfigHelp::getItemConfigNeedKeyNum(BoxOfDefenseId));
    // One number from 0 to 999 picks the finding, and the counts of its content are then
    // multiplied by five.
    Awards content = awardsIn(findings(me, call.random().whole(0, 999)));
    for (Award& part : content)
        part.count *= 5;
    did(me, "openbox", 1, std::to_string(BoxOfDefenseId));
    Value answer = done({{"def_box_key", me["def_box_key"]}});
    tellChest(answer, BoxOfDefenseId, me.give(content, Source::bought));
    return answer;
}

// The flag is set before delivery and makes a second request fail at isChestDue.
Value openWeeklyChest(Call& call)
{
    Player& me = call.me();
    require(isChestDue(me));
    me.set("isAwardWeekly", 1);
    return deliver(call, awardsIn(me["awards"]));
}

void markItemSeen(Player& me, int64_t item) { me.setIn({"items_sign", std::to_string(item)}, {}); }

Value lookAtItem(Call& call)
{
    markItemSeen(call.me(), call["itemId"].toInt());
    return done();
}

// The recipe's figures hold item numbers with their weights beside named entries such as needNum
// and needCoin. Keys that do not read as a positive number get weight 0, so a price can never be
// drawn as an item.
int64_t drawFrom(const EmblemComposeRow& recipe, Random& luck)
{
    const auto weightOf = [](const auto& figure) { return checkint(figure.first) > 0 ? figure.second : 0; };
    return checkint(drawByWeight(recipe.figures, luck, weightOf).first);
}

// Pays for the whole batch before drawing, then draws once for each piece, so one batch may yield
// different items. At 50 fragments a piece, 2 pieces take 100 of 120 and leave 20.
Value joinFragments(Call& call)
{
    Player& me = call.me();
    const EmblemComposeRow* recipe = tableOf<EmblemComposeRow>().find(call["itemId"].toInt());
    require(recipe != nullptr);
    const int64_t times = call.number("num", 1, 9999);
    me.pay(recipe->number, times * recipe->figures.at("needNum"));
    me.pay("coin", times * recipe->figures.at("needCoin"));
    markItemSeen(me, recipe->number);
    Awards made;
    for (int64_t i = 0; i < times; ++i)
        made.push_back({drawFrom(*recipe, call.random()), 1});
    return done({{"awards", me.give(made).awards}});
}

} // namespace

void addCityRewards(Handlers& handlers)
{
    handlers.commands.insert({
        {ACT_YIELD_KEY_CODE, collectKeys},
        {ACT_OPEN_DEF_KEYBOX_CODE, openDefenceChest},
        {ACT_GET_ACTIVE_BOX, openWeeklyChest},
        {ACT_PACK_OPEN_CODE, lookAtItem},
        {ACT_FRAGMENT_SYNTHESIS_CODE, joinFragments},
    });
}

} // namespace qv::server
